import { useState } from 'react';
import { useLoad } from '@/api';
import { formatDate, timeText } from '@/basics';
import { Card, EmptyState, FilterPeriod, FilterRow, List, Screen, Status, Text } from '@/components';
import { useAccount } from '@/storage';
import { getInterviews } from './requests';

/** When and where one is expected. */
export default function Interviews() {
  const [from, setFrom] = useState('');
  const [to, setTo] = useState('');
  const interviews = useLoad(getInterviews(useAccount(), from, to));
  return (
    <Screen ownScroll>
      <List
        rows={interviews.value ?? []}
        keyOf={({ slotId }) => String(slotId)}
        loading={interviews.loading}
        failed={interviews.failed}
        refresh={interviews.refresh}
        refreshing={interviews.refreshing}
        header={
          <FilterRow>
            <FilterPeriod from={from} to={to} onFrom={setFrom} onTo={setTo} />
          </FilterRow>
        }
        renderRow={({ date, start_time, end_time, ...interview }) => (
          <Card>
            <Text kind="heading">{interview.openingTitle}</Text>
            <Text tone="quiet">{interview.organisationName}</Text>
            {!!interview.SlotName && <Status word={interview.SlotName} tone="green" />}
            <Text kind="strong">
              {[
                formatDate(date, 'Do MMMM YYYY'),
                [timeText(start_time), timeText(end_time)].filter(Boolean).join(' - '),
              ]
                .filter(Boolean)
                .join(', ')}
            </Text>
            {!!interview.openingLocation && <Text>{interview.openingLocation}</Text>}
          </Card>
        )}
        empty={<EmptyState icon="user-tie" text="Upcoming Interviews are not available." />}
      />
    </Screen>
  );
}
