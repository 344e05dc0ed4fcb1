import { usePagedList } from '@/api';
import { capitalised } from '@/basics';
import { Card, EmptyState, List, Screen, Text } from '@/components';
import { useAccount } from '@/storage';
import { getOwnAnswers } from '../requests';

export default function MyPostedAnswers() {
  const answers = usePagedList(getOwnAnswers(useAccount()));
  return (
    <Screen ownScroll>
      <List
        {...answers}
        renderRow={({ subject, answer, type, timestamp }) => (
          <Card>
            <Text tone="quiet">{subject}</Text>
            <Text kind="strong">{answer}</Text>
            <Text kind="note" tone="quiet">
              {[capitalised(type), timestamp].filter(Boolean).join(' · ')}
            </Text>
          </Card>
        )}
        empty={<EmptyState icon="comments" text="You've not posted any answers." />}
      />
    </Screen>
  );
}
