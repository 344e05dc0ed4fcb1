import { StyleSheet, View } from 'react-native';
import { formatDate, shortened } from '@/basics';
import { Card, Icon, Status, space, Text } from '@/components';
import { dayRegistered, type Grievance, raisedBy, statusOf } from './records';

export function GrievanceCard({ grievance, onPress }: { grievance: Grievance; onPress: () => void }) {
  const { Subject = '', DateRegistered, attachmentJson } = grievance;
  return (
    <Card onPress={onPress}>
      <View style={styles.line}>
        <Icon name="calendar-alt" size={14} />
        <Text tone="quiet" style={{ flex: 1 }}>
          {formatDate(DateRegistered, dayRegistered)}
        </Text>
        <Status {...statusOf(grievance)} />
      </View>
      <Text kind="heading">{shortened(Subject, 120)}</Text>
      <View style={styles.line}>
        <Text kind="note" tone="quiet" style={{ flex: 1 }}>
          {raisedBy(grievance)}
        </Text>
        <Icon name="paperclip" size={14} />
        <Text kind="note" tone="quiet">
          {Object.keys(attachmentJson ?? {}).length}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
