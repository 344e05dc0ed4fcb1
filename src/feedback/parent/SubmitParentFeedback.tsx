import { Text } from '@/components';
import { go, useParams } from '@/navigation';
import { AnswerForm } from '../answering/AnswerForm';

export default function SubmitParentFeedback() {
  const { item, user } = useParams<'SubmitParentFeedback'>();
  return (
    <AnswerForm
      answering={{
        account: 'parent',
        feedbackId: item.feedbackId,
        instituteId: user.InstituteId,
        acaYear: user.acaYear,
        submitAction: 'submitParentFeedback',
        person: { parent_id: user.parentId },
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
