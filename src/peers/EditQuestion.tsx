import { changeRows, noConnection, readNow, send, useAction, useLoad } from '@/api';
import { sameId, show, toast } from '@/basics';
import { Button, ProgressDialog, Screen, TextField } from '@/components';
import { closeScreen, useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { getQuestions, isReviewed, type PeerQuestion, questionsAction } from './requests';

/** Another wording of a question that nobody has approved yet. */
export default function EditQuestion() {
  const { value, question } = useParams<'EditQuestionScreen'>();
  const isThis = ({ pid }: PeerQuestion) => sameId(pid, value.pid);
  const questions = getQuestions(useAccount(), 'self');
  // The page that led here may not know the newest wording yet.
  const own = useLoad(questions);
  const valuesOf = (known: PeerQuestion) => ({ text: known.subject, reviewed: isReviewed(known) });
  const known = own.value?.find(isThis);
  const form = useKeptForm({
    name: `peer question ${value.postId}`,
    keep: (typed) => typed,
    start: { text: question, reviewed: false, ...(known && valuesOf(known)) },
    check: ({ text, reviewed }) => ({
      text: reviewed ? 'This question has been reviewed meanwhile, so it stays as it is.' : problemOf(text),
    }),
  });
  const saving = useAction({
    ask: ({ text }: { text: string }) =>
      send({
        account: 'none',
        path: 'app/peerlearning/updatequestion.php',
        payload: { pid: value.postId, updatedquestion: text },
        body: 'fields',
      }),
    latest: async () => {
      const now = (await readNow(questions)).find(isThis);
      return form.onTop(now && valuesOf(now));
    },
    mayRepeat: true,
    changes: [questionsAction],
    done: (_, { text }) => {
      changeRows<PeerQuestion>([questionsAction], isThis, { subject: text });
      form.saved();
      show(toast('Question updated successfully.'));
      closeScreen('EditQuestionScreen');
    },
    words: {
      offline: noConnection.retryToast,
      failed: toast('Error occurred while updating question, please try again later.'),
    },
  });
  return (
    <Screen
      footer={<Button full label="Update" loading={saving.running} onPress={() => form.submit(saving.run)} />}
    >
      <TextField label="Question" multiline {...form.field('text')} />
      <ProgressDialog open={saving.running} text="Updating Question please wait..." />
    </Screen>
  );
}

function problemOf(text: string) {
  if (!text.trim()) return 'Question should not be empty.';
  return text.length < 10 ? 'Question should not be less than 10 characters.' : undefined;
}
