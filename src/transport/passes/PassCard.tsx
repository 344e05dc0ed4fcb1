import { capitalised, textIn } from '@/basics';
import { Amount, Card, CardHead, Text, type Tone } from '@/components';
import type { BusPass } from '../records';

const tones = new Map<string, Tone>([
  ['issued', 'green'],
  ['pending', 'amber'],
  ['cancelled', 'quiet'],
]);

/** "issued" counts as approved. */
export function passStatus({ status }: BusPass) {
  const word = textIn(status).toLowerCase();
  return {
    word: word === 'issued' ? 'Approved' : capitalised(word),
    tone: tones.get(word) ?? ('red' as Tone),
  };
}

export const validityOf = ({ fromDate = '', toDate = '' }: Pick<BusPass, 'fromDate' | 'toDate'>) =>
  [fromDate, toDate].filter(Boolean).join(' - ');

export function PassCard({ pass, onPress }: { pass: BusPass; onPress: () => void }) {
  const { requestedFromDays, remainingDays, amount } = pass;
  return (
    <Card onPress={onPress}>
      <CardHead title={pass.routeName} status={!!pass.status && passStatus(pass)} />
      {amount !== undefined && <Amount value={String(amount).trim()} />}
      <Text tone="quiet">{`Pass Validity: ${validityOf(pass)}`}</Text>
      {remainingDays !== undefined && <Text tone="quiet">{`${remainingDays} days left to expire pass`}</Text>}
      {requestedFromDays !== undefined && (
        <Text kind="note" tone="quiet">{`Requested ${requestedFromDays} days ago`}</Text>
      )}
    </Card>
  );
}
