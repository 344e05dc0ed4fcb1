import { ask } from '@/api';
import { go, useParams } from '@/navigation';
import { AnswerForm } from './answering/AnswerForm';
import { kindOf } from './kinds';

export default function SubmitFeedback() {
  const { item, account } = useParams<'SubmitFeedback'>();
  const { getForms, routes, submitAction, person, ...words } = kindOf(account);
  return (
    <AnswerForm
      {...words}
      account={account}
      answering={{ feedbackId: item.feedbackId, submitAction, person: person(account) }}
      arrived={async () => {
        const { ask: read, rows } = getForms(account, { status: 'submit', type: '' });
        const submitted = rows(await ask(() => read(0, []), { mayRepeat: true }));
        return submitted.some(({ feedbackId }) => String(feedbackId) === String(item.feedbackId));
      }}
      onDone={() => void go(routes.list)}
    />
  );
}
