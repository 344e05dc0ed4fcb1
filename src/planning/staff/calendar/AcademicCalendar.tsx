import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { formatDate, readDay, sameId, writeDay } from '@/basics';
import { Card, Choice, eventTints, FilterRow, Icon, List, Screen, space, Text } from '@/components';
import { academicYear, useAccount, useStored } from '@/storage';
import { IconButton } from '../../shared/IconButton';
import { getStreamList } from '../requests';
import { type CalendarEvent, getAcademicCalendarList, getAcademicYearList } from './requests';

function otherMonth(day: string, months: number): string {
  const date = readDay(day) ?? new Date();
  return writeDay(new Date(date.getFullYear(), date.getMonth() + months, 1));
}

/** What the institute and its teachers have planned in a month. */
export function AcademicCalendar() {
  const stored = useStored();
  const account = useAccount();
  const years = useLoad(getAcademicYearList(account));
  const streams = useLoad(getStreamList(account));
  const [chosenYear, setYear] = useState<string>();
  const [chosenStream, setStream] = useState<string>();
  const [month, setMonth] = useState(() => writeDay(new Date()));

  const ownYear = years.value?.find(({ value }) => sameId(value, academicYear(stored)));
  const ownStream = streams.value?.findLast(({ label }) => label === stored.facultyData?.streamName);
  const year = chosenYear ?? (ownYear ?? years.value?.[0])?.value;
  const stream = chosenStream ?? (ownStream ?? streams.value?.[0])?.value;
  const events = useLoad(getAcademicCalendarList(account, { year, stream, month }));
  const monthText = formatDate(month, 'MMMM YYYY');

  return (
    <Screen ownScroll>
      <List
        rows={events.value ?? []}
        keyOf={({ EventTitle, startDate }) => `${startDate} ${EventTitle}`}
        renderRow={(event) => <EventCard event={event} />}
        header={
          <View style={{ gap: space.small }}>
            <FilterRow>
              <Choice
                pill
                label="Academic Year"
                options={years.value ?? []}
                value={year}
                onChange={setYear}
                emptyText="Academic year not found."
                loading={years.asking}
                failed={years.failed}
                retry={years.refresh}
              />
              <Choice
                pill
                label="Department"
                options={streams.value ?? []}
                value={stream}
                onChange={setStream}
                emptyText="Department not found."
                loading={streams.asking}
                failed={streams.failed}
                retry={streams.refresh}
              />
            </FilterRow>
            <View style={styles.month}>
              <Text kind="heading" role="heading" style={{ flex: 1 }}>
                {monthText}
              </Text>
              <IconButton
                label="Previous month"
                icon="chevron-left"
                onPress={() => setMonth(otherMonth(month, -1))}
              />
              <IconButton
                label="Next month"
                icon="chevron-right"
                onPress={() => setMonth(otherMonth(month, 1))}
              />
            </View>
          </View>
        }
        loading={events.loading || years.loading || streams.loading}
        failed={events.failed || years.failed || streams.failed}
        retry={() => void [years, streams, events].map((load) => load.failed && load.refresh())}
        refreshing={events.refreshing}
        refresh={() => void events.refresh()}
        emptyText={`Nothing is planned in ${monthText}.`}
      />
    </Screen>
  );
}

const dayOf = (day: string) => formatDate(day, 'Do MMM, YYYY');

function EventCard({ event }: { event: CalendarEvent }) {
  const [whole, setWhole] = useState(false);
  const { EventOf = '', startDate, endDate, EventTitle, EventDescription } = event;
  const tint = EventOf === 'custom' || EventOf === 'Faculty_post' ? eventTints[EventOf] : eventTints.other;
  return (
    <Card onPress={EventDescription ? () => setWhole(!whole) : undefined} style={{ backgroundColor: tint }}>
      <View style={styles.line}>
        <Icon name="calendar-alt" size={14} />
        <Text style={{ flex: 1 }}>
          {`From ${dayOf(startDate)} ${endDate ? `to ${dayOf(endDate)}` : ''}`.trim()}
        </Text>
      </View>
      <Text kind="heading">{EventTitle}</Text>
      {!!EventDescription && (
        <View style={styles.line}>
          <Icon name="comment-alt" size={14} />
          <Text numberOfLines={whole ? undefined : 2} style={{ flex: 1 }}>
            {EventDescription}
          </Text>
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  month: { flexDirection: 'row', alignItems: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
