/*
 * Shows a line chart of one month's points, with buttons to the months beside it and a picker for
 * a month further off. The chosen month is the only thing that drives the request: each way of
 * changing it goes through `monthFrom`, and the new value makes another load. The picker's open
 * state is kept apart, so opening or cancelling it leaves the chart as it is.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { formatDate, writeDay } from '@/basics';
import {
  Button,
  Card,
  colors,
  DayPicker,
  HeaderButton,
  LineChart,
  Loaded,
  Section,
  Text,
  touchSize,
} from '@/components';
import { useAccount } from '@/storage';
import { monthFrom } from './months';
import { getDailyCredits } from './requests';

/** The points of each day in a month that is chosen here. */
export function DailyCredits() {
  const today = writeDay(new Date());
  // Held as the first day of the month, such as "2027-01-01", which the request needs as its start
  // date. In this form texts compare like dates: "2026-12-01" is less than "2027-01-01", so the
  // next button shows, and in the current month an empty view of its width takes its place.
  const [month, setMonth] = useState(monthFrom(today));
  const [picking, setPicking] = useState(false);
  const days = useLoad(getDailyCredits(useAccount(), month));
  return (
    <Section title="Credits by Day">
      <Card>
        <View style={styles.month}>
          <HeaderButton
            icon="chevron-left"
            label="Previous month"
            onPress={() => setMonth(monthFrom(month, -1))}
          />
          <Button kind="plain" label={formatDate(month, 'MMM YYYY')} onPress={() => setPicking(true)} />
          {month < monthFrom(today) ? (
            <HeaderButton
              icon="chevron-right"
              label="Next month"
              onPress={() => setMonth(monthFrom(month, 1))}
            />
          ) : (
            <View style={{ width: touchSize }} />
          )}
        </View>
        <Loaded load={days} count={1} height={230}>
          {(known) =>
            known.length > 0 ? (
              <LineChart
                places={known.map(({ day }) => day)}
                series={[{ label: 'Points', color: colors.blue, values: known.map(({ points }) => points) }]}
              />
            ) : (
              <Text tone="quiet" center>
                No credits in this month.
              </Text>
            )
          }
        </Loaded>
      </Card>
      <DayPicker
        open={picking}
        label="Month"
        value={month}
        to={today}
        onCancel={() => setPicking(false)}
        onPick={(day) => {
          setPicking(false);
          // The picker gives a day, so "2027-01-15" is brought back to "2027-01-01" before it is
          // kept.
          setMonth(monthFrom(day));
        }}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  month: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
