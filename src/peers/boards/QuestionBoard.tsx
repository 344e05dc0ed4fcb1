import { useLoad } from '@/api';
import { capitalised } from '@/basics';
import { Card, EmptyState, List, Screen, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { InstituteLink } from '../InstituteLink';
import { type Community, getQuestions, type PeerQuestion } from '../requests';

export function QuestionBoard({ type }: { type: Community }) {
  const questions = useLoad(getQuestions(useAccount(), type));
  return (
    <Screen ownScroll>
      <List
        {...questions}
        rows={questions.value ?? []}
        keyOf={({ pid }) => String(pid)}
        renderRow={(question) => <QuestionCard question={question} />}
        empty={
          <EmptyState icon="comments" text="New posts are not yet available, please try after some time." />
        }
      />
    </Screen>
  );
}

function QuestionCard({ question }: { question: PeerQuestion }) {
  const { subject, userName, userrole, timestamp, count, institute } = question;
  return (
    <Card>
      <Card
        onPress={() => void go('QuestionDetailsScreen', { allValues: question })}
        style={{ borderWidth: 0, padding: 0 }}
      >
        <Text kind="note" tone="quiet">{`${timestamp ?? ''} · ${count || 0} Answer(s)`}</Text>
        <Text kind="heading">{subject}</Text>
        <Text tone="quiet">{`${userName ?? ''} (${capitalised(userrole)})`}</Text>
      </Card>
      <InstituteLink institute={institute} />
    </Card>
  );
}
