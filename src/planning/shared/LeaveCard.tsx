import { StyleSheet, View } from 'react-native';
import { Card, CardHead, colors, Icon, space, Text } from '@/components';
import { statusMark } from './leave';

export interface LeaveCardProps {
  title: string;
  status: string;
  /** The days, and the hours of a leave that is shorter. */
  time: string;
  details: string;
  reason?: string;
  note?: string;
  /** In the list, where a long reason is cut short. */
  onPress?: () => void;
}

/** One leave request, as learners see their own and teachers those of their students. */
export function LeaveCard({ title, status, time, details, reason, note, onPress }: LeaveCardProps) {
  const mark = statusMark(status);
  return (
    <Card onPress={onPress}>
      <CardHead title={title} status={mark} />
      <View style={styles.line}>
        <Icon name="calendar-alt" size={14} color={colors.quiet} />
        <Text style={{ flex: 1 }}>{time}</Text>
      </View>
      <Text tone="quiet">{details}</Text>
      {!!reason && <Text numberOfLines={onPress && 2}>{reason}</Text>}
      {!!note && (
        <Text tone="quiet" style={styles.note}>
          {note}
        </Text>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  note: { fontSize: 14 },
});
