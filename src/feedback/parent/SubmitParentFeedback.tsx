/*
 * Lets a parent answer the opened form by giving the shared `AnswerForm` the parent's action,
 * texts and number of repeats. `arrived` asks the portal's list of submitted forms whether this
 * one is among them, and finishing leads to the list.
 */
import { ask } from '@/api';
import { Text } from '@/components';
import { go, useParams } from '@/navigation';
import { AnswerForm } from '../answering/AnswerForm';
import { getFeedbackForms } from './requests';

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
      arrived={async () => {
        // The list's own `ask` is renamed because it would hide the imported one. Reading changes
        // nothing at the portal, so it may be repeated.
        const { ask: read, rows } = getFeedbackForms(account, 'submit');
        const submitted = rows(await ask(() => read(0, []), { mayRepeat: true }));
        return submitted.some(({ feedbackId }) => String(feedbackId) === String(item.feedbackId));
      }}
      thanks={() => ({ title: 'Feedback Submitted', text: 'Successfully' })}
      onDone={() => void go('FeedbackForParent')}
    />
  );
}
