import { changeRows, findRow, reload } from '@/api';
import { sameId } from '@/basics';
import { go, useParams } from '@/navigation';
import { AnswerForm } from './answering/AnswerForm';
import { isSubmitted } from './forms';
import { kindOf } from './kinds';

export default function SubmitFeedback() {
  const { item, account } = useParams<'SubmitFeedback'>();
  const { getForms, routes, submitAction, person, ...words } = kindOf(account);
  const forms = getForms(account, { status: '', type: '' });
  const isThis = ({ feedbackId }: typeof item) => sameId(feedbackId, item.feedbackId);
  return (
    <AnswerForm
      {...words}
      account={account}
      answering={{ feedbackId: item.feedbackId, submitAction, person: person(account) }}
      arrived={async () => {
        const now = await findRow(forms, isThis);
        return now !== undefined && isSubmitted(now);
      }}
      onDone={() => {
        changeRows<typeof item>([forms.name], isThis, { submissionStatus: 'submit' });
        void reload(forms.name);
        void go(routes.list);
      }}
    />
  );
}
