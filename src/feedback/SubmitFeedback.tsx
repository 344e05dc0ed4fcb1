import { changeRows, findRow } from '@/api';
import { sameId } from '@/basics';
import { go, useParams } from '@/navigation';
import { AnswerForm } from './answering/AnswerForm';
import { kindOf } from './kinds';

export default function SubmitFeedback() {
  const { item, account } = useParams<'SubmitFeedback'>();
  const { getForms, routes, submitAction, person, ...words } = kindOf(account);
  const submitted = getForms(account, { status: 'submit', type: '' });
  const isThis = ({ feedbackId }: typeof item) => sameId(feedbackId, item.feedbackId);
  return (
    <AnswerForm
      {...words}
      account={account}
      answering={{ feedbackId: item.feedbackId, submitAction, person: person(account) }}
      arrived={async () => (await findRow(submitted, isThis)) !== undefined}
      onDone={() => {
        // Coming back to a long list asks for its first page only.
        changeRows<typeof item>([submitted.name], isThis, { submissionStatus: 'submit' });
        void go(routes.list);
      }}
    />
  );
}
