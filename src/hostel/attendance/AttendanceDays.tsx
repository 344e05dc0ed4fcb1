import { useState } from 'react';
import { usePagedList } from '@/api';
import { daysFrom, formatDate, show, toast, weekdayOf, writeDay } from '@/basics';
import { Card, EmptyState, FilterDateSelection, FilterRow, List, Screen, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getDays } from './requests';

/** Newest first, as far as the first day. */
const daysOf = (from: string, to: string) => {
  const days: string[] = [];
  for (let day = to; day >= from && days.length < 366; day = daysFrom(day, -1)) days.push(day);
  return days;
};

/** The days whose attendance the hostel keeps. */
export default function AttendanceDays() {
  const account = useAccount();
  const today = writeDay(new Date());
  const [first, setFirst] = useState('');
  const [last, setLast] = useState('');
  const from = first || `${today.slice(0, 8)}01`;
  const to = last || today;
  const days = usePagedList(getDays(account, from, to));
  // The days themselves are known without the portal.
  const rows = days.rows.length > 0 || days.loading ? days.rows : daysOf(from, to);
  return (
    <Screen ownScroll>
      <List
        {...days}
        failed={days.failed && days.rows.length > 0}
        rows={rows}
        header={
          <FilterRow>
            <FilterDateSelection
              label="From Date"
              currentSelected={from}
              maxDate={today}
              onSelect={(day) => {
                if (day > to) show(toast('Select date before the end date'));
                else setFirst(day);
              }}
            />
            <FilterDateSelection
              label="To Date"
              currentSelected={to}
              minDate={from}
              maxDate={today}
              onSelect={setLast}
            />
          </FilterRow>
        }
        renderRow={(day) => (
          <Card onPress={() => void go('AttendanceLog', { selectedDate: day })}>
            <Text kind="heading">{formatDate(day, 'Do MMM, YYYY') || day}</Text>
            <Text tone="quiet">{weekdayOf(day)}</Text>
          </Card>
        )}
        empty={<EmptyState icon="calendar-alt" text="No days in this range." />}
      />
    </Screen>
  );
}
