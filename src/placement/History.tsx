import { formatDate } from '@/basics';
import { Card, Section, Text, Timeline } from '@/components';
import { type HistoryEntry, rowsIn, stateOf } from './records';

/** Who has decided what about an application. */
export function History({ of }: { of: unknown }) {
  const entries = rowsIn<HistoryEntry>(of);
  if (entries.length === 0) return null;
  return (
    <Section title="History">
      <Card>
        <Timeline
          entries={entries.map(({ userName = '', status, comment, added_on }) => ({
            title: userName,
            note: formatDate(added_on, 'Do MMM YY, hh:mm a'),
            status: stateOf(status),
            children: !!comment && <Text>{comment}</Text>,
          }))}
        />
      </Card>
    </Section>
  );
}
