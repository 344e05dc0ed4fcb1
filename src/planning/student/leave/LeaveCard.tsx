import { StyleSheet, View } from 'react-native';
import { Card, colors, Icon, Status, space, Text } from '@/components';
import { lengthOf, type StudentLeaveRequest, statusMark, timeOf } from './leaveRecords';

interface Props {
  request: StudentLeaveRequest;
  /** In the list, where a long reason is cut short. */
  onPress?: () => void;
}

export function LeaveCard({ request, onPress }: Props) {
  const { leaveTypeName, leaveStatus, reason, last_modified_on } = request;
  const status = statusMark(leaveStatus);
  return (
    <Card onPress={onPress} label={[leaveTypeName, timeOf(request), status.word].join(', ')}>
      <View style={styles.head}>
        <Text kind="heading" style={{ flex: 1 }}>
          {leaveTypeName}
        </Text>
        <Status {...status} />
      </View>
      <View style={styles.line}>
        <Icon name="calendar-alt" size={14} color={colors.quiet} />
        <Text style={{ flex: 1 }}>{timeOf(request)}</Text>
      </View>
      <Text tone="quiet">{lengthOf(request)}</Text>
      {!!reason && <Text numberOfLines={onPress && 2}>{reason}</Text>}
      {!!last_modified_on && (
        <Text tone="quiet" style={styles.changed}>
          Updated {last_modified_on}
        </Text>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  changed: { fontSize: 14 },
});
