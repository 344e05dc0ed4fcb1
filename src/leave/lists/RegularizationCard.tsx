import { StyleSheet, View } from 'react-native';
import { dateText, formatDate, plainText, timeText } from '@/basics';
import { Card, Status, space, Text } from '@/components';
import { type Regularization, statusOf } from '../records';

/** The name of a type without the note that may follow it. */
const typeName = (title = '') => plainText(title).split('(')[0]?.trim() ?? '';

interface Props {
  row: Regularization;
  /** Says whose it is. */
  ofTeam?: boolean;
  onPress: () => void;
}

/** A corrected day, one's own or that of somebody in the team. */
export function RegularizationCard({ row, ofTeam, onPress }: Props) {
  const employeeName = ofTeam && row.employeeName;
  const { regularizationTypeTitle: title = '', userInTime, userOutTime } = row;
  const times = [timeText(userInTime), timeText(userOutTime)].filter(Boolean).join(' to ');
  return (
    <Card onPress={onPress}>
      <View style={styles.head}>
        <Text kind="heading" style={{ flex: 1 }}>
          {employeeName ? plainText(employeeName) : typeName(title)}
        </Text>
        <Status {...statusOf(row.status)} />
      </View>
      <Text kind="strong">
        {[dateText(row.regularizationDate), !employeeName && times].filter(Boolean).join(', ')}
      </Text>
      {!!employeeName && <Text>{plainText(title)}</Text>}
      {!!row.addedOn && <Text tone="quiet">{`Raised on ${formatDate(row.addedOn, 'DD MMM, YYYY')}`}</Text>}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
});
