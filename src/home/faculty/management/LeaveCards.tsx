import { StyleSheet, View } from 'react-native';
import { Card, colors, Icon, Status, space, Text } from '@/components';
import { filled } from '@/storage';
import { Box, InstituteLine } from './CardParts';
import { consumedLeave, leaveDay, leaveLength } from './formats';
import type { KeyPersonLeave, LeaveDefaulter } from './records';

const badges: Record<string, { word: string; tone: 'blue' | 'amber' }> = {
  upcoming: { word: 'Upcoming Leave', tone: 'blue' },
  onLeave: { word: 'On Leave', tone: 'amber' },
};

export function KeyPersonCard({ person }: { person: KeyPersonLeave }) {
  const { leaveDurationType, leaveCount, startDate, endDate } = person;
  const badge = badges[leaveDurationType];
  const details = [
    leaveDurationType === 'onLeave' ? '' : String(leaveCount),
    leaveLength(person.duration, person.leaveTypeName),
    `${leaveDay(startDate)}\nTo\n${leaveDay(endDate)}`,
  ].filter(Boolean);
  return (
    <Card>
      <View style={[styles.row, styles.head]}>
        <View style={styles.name}>
          <Text kind="heading">{person.facultyName}</Text>
          <Text tone="quiet">{person.designation}</Text>
        </View>
        {badge && <Status {...badge} />}
      </View>
      <InstituteLine name={person.instituteName} />
      <View style={styles.row}>
        {details.map((detail) => (
          <Box key={detail} style={styles.detail}>
            <Text center>{detail}</Text>
          </Box>
        ))}
      </View>
    </Card>
  );
}

export function DefaulterCard({ person }: { person: LeaveDefaulter }) {
  return (
    <Card>
      <Text kind="heading">{person.facultyName}</Text>
      <Text tone="quiet">{[person.designation, person.stream_name].filter(filled).join(' | ')}</Text>
      <InstituteLine name={person.instituteName} />
      <Box style={[styles.row, { alignItems: 'center' }]}>
        <Icon name="calendar" size={16} color={colors.quiet} />
        <Text style={styles.fill}>{consumedLeave(person.leaveConsumed)}</Text>
      </Box>
    </Card>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', gap: space.small },
  // On a narrow phone the badge goes below the name.
  head: { flexWrap: 'wrap' },
  name: { flexGrow: 1, flexShrink: 1, flexBasis: 170 },
  detail: { flex: 1, justifyContent: 'center', paddingHorizontal: space.small },
});
