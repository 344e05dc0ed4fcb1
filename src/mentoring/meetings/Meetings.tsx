import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { formatDate, writeDay } from '@/basics';
import {
  Button,
  Choice,
  EmptyState,
  FilterDateSelection,
  FilterRow,
  List,
  Screen,
  SearchField,
  space,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { DaysBetween } from '../DaysBetween';
import { JoinedMeeting, PlannedMeeting } from './MeetingCard';
import { byDay, type Meeting } from './records';
import { getMeetings, noFilter } from './requests';

const mentorStates = ['Today', 'Upcoming', 'Pending', 'Completed'];
const menteeStates = ['Today', 'Upcoming', 'Completed'];

/** All mentoring meetings: those that one holds, or those to which one is called. */
export default function Meetings() {
  const account = useAccount();
  const isMentor = account.kind === 'faculty';
  const [filter, setFilter] = useState(noFilter);
  const meetings = usePagedList(getMeetings(account, filter));
  const change = (some: Partial<typeof filter>) => setFilter({ ...filter, ...some });
  const rows = isMentor ? meetings.rows : byDay(meetings.rows);
  const states = isMentor ? mentorStates : menteeStates;
  const today = writeDay(new Date());

  return (
    <Screen
      ownScroll
      footer={
        isMentor && (
          <Button full icon="plus" label="Create Meeting" onPress={() => void go('CreateMeeting')} />
        )
      }
    >
      <List
        {...meetings}
        rows={rows}
        header={
          <View style={{ gap: space.medium }}>
            <SearchField
              value={filter.text}
              placeholder="Enter Meeting Name"
              onChange={(text) => change({ text })}
            />
            <FilterRow>
              <Choice
                pill
                label="Status"
                placeholder="All"
                options={states.map((state) => ({ value: state, label: state }))}
                value={filter.state}
                onChange={(state) => change({ state })}
                onClear={() => change({ state: '' })}
              />
              {isMentor ? (
                <FilterDateSelection
                  label="Date"
                  currentSelected={filter.from}
                  onSelect={(from) => change({ from })}
                />
              ) : (
                <DaysBetween {...filter} onChange={change} />
              )}
            </FilterRow>
          </View>
        }
        renderRow={(meeting, at) =>
          isMentor ? (
            <PlannedMeeting meeting={meeting} />
          ) : (
            <View style={styles.row}>
              <Day meeting={meeting} before={rows[at - 1]} today={today} />
              <View style={{ flex: 1 }}>
                <JoinedMeeting meeting={meeting} menteeId={account.learnerId} />
              </View>
            </View>
          )
        }
        empty={<EmptyState icon="comments" text="Meetings are not available." />}
      />
    </Screen>
  );
}

/** Beside the first meeting of each day. */
function Day({ meeting, before, today }: { meeting: Meeting; before?: Meeting; today: string }) {
  const isFirst = meeting.editdate !== before?.editdate;
  const tone = meeting.editdate === today ? 'blue' : 'quiet';
  return (
    <View style={styles.day}>
      {isFirst && (
        <>
          <Text kind="heading" tone={tone}>
            {formatDate(meeting.editdate, 'DD')}
          </Text>
          <Text kind="note" tone={tone}>
            {formatDate(meeting.editdate, 'ddd')}
          </Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.small },
  day: { width: 32, alignItems: 'center', paddingTop: space.page },
});
