import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { listIn } from '@/basics';
import { Filters, Row, Status, space, Text } from '@/components';
import { availabilityOn, weekdays } from './availability';
import type { Occurrence } from './records';

interface Props {
  occurrences?: Record<string, Occurrence>;
  stop?: string;
}

/** Day by day: when a bus runs, and in which weeks of the month. */
export function Availability({ occurrences, stop }: Props) {
  const [day, setDay] = useState<(typeof weekdays)[number]>('Monday');
  const { start, atStop, weeks } = availabilityOn(day, listIn<Occurrence>(occurrences));
  return (
    <View style={{ gap: space.small }}>
      <Filters
        label="Day"
        options={weekdays.map((value) => ({ value, label: value.slice(0, 3) }))}
        value={day}
        onChange={setDay}
      />
      <Row label="Start Time" value={start} />
      <Row label="Timing of Your Stop" value={atStop} />
      {!!stop && <Row label="Stop" value={stop} />}
      <Text kind="strong">Weekly Bus Availability :</Text>
      <View style={styles.weeks}>
        {weeks.length > 0 ? (
          weeks.map((week) => <Status key={week} word={`${week} Week`} tone="blue" />)
        ) : (
          <Text tone="quiet">No Occurance</Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ weeks: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small } });
