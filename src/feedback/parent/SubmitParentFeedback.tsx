import { Text } from '@/components';
import { go, useParams } from '@/navigation';
import { AnswerForm } from '../answering/AnswerForm';

export default function SubmitParentFeedback() {
  const { item, account } = useParams<'SubmitParentFeedback'>();
  return (
    <AnswerForm
      account={account}
      answering={{
        feedbackId: item.feedbackId,
        submitAction: 'submitParentFeedback',
        person: { parent_id: account.userId },
      }}
      counter={(number, count) => (
        <Text>
          Questions <Text kind="strong">{number}</Text> of {count}
        </Text>
      )}
      unansweredText="Please select answer to proceed for next question."
      repeats={3}
      thanks={() => ({ title: 'Feedback Submitted', text: 'Successfully' })}
      onDone={() => void go('FeedbackForParent')}
    />
  );
}
