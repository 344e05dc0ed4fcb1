/*
 * Shows a semester's attendance as an average, a ring and a legend. The figures come from
 * semesterAttendance, and the component keeps no state of its own. Two bases stand side by side:
 * the legend measures against all lectures, the average against those in which attendance was
 * taken.
 */
import { StyleSheet, View } from 'react-native';
import { Card, colors, Donut, space, Text } from '@/components';
import { percent, semesterAttendance } from './attendance';
import type { LearnerSubject } from './subjects';

/** A semester's attendance in figures. */
export function AttendanceSummary({ name, subjects }: { name: string; subjects: LearnerSubject[] }) {
  const { total, present, absent, notUpdated, average } = semesterAttendance(subjects);
  // With 9 present of 16 lectures this gives "9 / 16 | 56.25%", although the average may be far
  // higher, because lectures not updated are part of the total here. With no lectures it gives "0
  // / 0 | 0%".
  const share = (count: number) => `${count} / ${total} | ${percent(count, total)}%`;
  // The texts also serve as React keys below, so they must differ; their leading words see to
  // that.
  const legend = [
    { color: colors.blue, text: `Present ${share(present)}` },
    { color: colors.amber, text: `Absent ${share(absent)}` },
    { color: colors.white, text: `[ Not Updated ${notUpdated} ]` },
  ];
  // Lectures not updated get no slice, so the ring compares just present with absent.
  return (
    <Card>
      <Text kind="heading">{name}</Text>
      <Text kind="strong" tone="blue">{`Average Attendance ${average} %`}</Text>
      <View style={styles.row}>
        <Donut
          size={88}
          slices={[
            { value: present, color: colors.blue },
            { value: absent, color: colors.amber },
          ]}
        />
        <View style={styles.legend}>
          {legend.map(({ color, text }) => (
            <View key={text} style={styles.entry}>
              <View style={[styles.badge, { backgroundColor: color }]} />
              <Text style={styles.figures}>{text}</Text>
            </View>
          ))}
        </View>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.page,
  },
  legend: { flexGrow: 1, maxWidth: '100%', gap: space.small },
  entry: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  badge: { width: 12, height: 12, borderRadius: 6, borderWidth: 1, borderColor: colors.line },
  figures: { flexShrink: 1, fontVariant: ['tabular-nums'] },
});
