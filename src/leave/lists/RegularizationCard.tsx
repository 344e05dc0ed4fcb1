import { dateText, timeText } from '@/basics';
import { Card, CardHead, Text } from '@/components';
import type { Regularization } from '../records';
import { statusOf } from '../words';

interface Props {
  row: Regularization;
  /** Says whose it is. */
  ofTeam?: boolean;
  onPress: () => void;
}

/** A corrected day, one's own or that of somebody in the team. */
export function RegularizationCard({ row, ofTeam, onPress }: Props) {
  const { typeTitle, addedOn } = row;
  const name = ofTeam && row.person;
  const times = [timeText(row.inTime), timeText(row.outTime)].filter(Boolean).join(' to ');
  // A note may follow the name of a type.
  const [typeName] = typeTitle.split('(');
  return (
    <Card onPress={onPress}>
      <CardHead title={name || typeName?.trim()} status={statusOf(row.status)} />
      <Text kind="strong">{[dateText(row.date), !name && times].filter(Boolean).join(', ')}</Text>
      {!!name && <Text>{typeTitle}</Text>}
      {!!addedOn && <Text tone="quiet">{`Raised on ${addedOn}`}</Text>}
    </Card>
  );
}
