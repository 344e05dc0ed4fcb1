import { useState } from 'react';
import { View } from 'react-native';
import { foundNew, makeApiCall, noConnection, readNow, useAction, useLoad } from '@/api';
import { capitalised, saysWhatWasSent, show, toast } from '@/basics';
import { Button, Card, EmptyState, FullPage, List, Screen, space, Text, TextField } from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { type Id, store, useAccount } from '@/storage';
import { InstituteLink } from './InstituteLink';
import {
  answersAction,
  getAnswers,
  ownAnswersAction,
  type PeerAnswer,
  personOf,
  questionsAction,
  script,
} from './requests';

const instructions = [
  'Dear User,',
  'You can respond to any local or global question.',
  'Your response need not be correct: what counts is that knowledge is shared.',
  "You can also just agree, as in 'I agree with your opinion.' or 'correct answer' below a correct post.",
  'This is a discussion among peers without stress, in which all learn to understand things. Share your thoughts without hesitation.',
  "For queries there is the 'Help Desk'.",
  'Regards,\nTeam orvastine',
];

/** A question with what others have answered. */
export default function QuestionPage() {
  const { allValues: question } = useParams<'QuestionDetailsScreen'>();
  const answers = useLoad(getAnswers(useAccount(), question.pid));
  const [explained, setExplained] = useState(false);
  return (
    <Screen ownScroll>
      <List
        {...answers}
        rows={answers.value ?? []}
        keyOf={({ responseId }) => String(responseId)}
        header={
          <View style={{ gap: space.medium }}>
            <Card>
              <Text kind="title">{question.subject}</Text>
              <Text>{`${question.username || question.userName || ''} (${capitalised(question.userrole)})`}</Text>
              <Text kind="note" tone="quiet">
                {question.timestamp}
              </Text>
              <InstituteLink institute={question.institute} />
            </Card>
            <AnswerForm key={question.pid} pid={question.pid} />
            <Button kind="plain" icon="info-circle" label="Instructions" onPress={() => setExplained(true)} />
            <Text kind="heading" role="heading">
              Answer(s)
            </Text>
          </View>
        }
        renderRow={(answer) => <AnswerCard answer={answer} />}
        empty={<EmptyState icon="comments" text="No one has responded this question. Be the first one." />}
      />
      <FullPage open={explained} title="Instructions" onClose={() => setExplained(false)}>
        <Screen>
          {instructions.map((text) => (
            <Text key={text}>{text}</Text>
          ))}
        </Screen>
      </FullPage>
    </Screen>
  );
}

const AnswerCard = ({ answer }: { answer: PeerAnswer }) => (
  <Card>
    <Text kind="strong">{answer.answer}</Text>
    <Text tone="quiet">{`${answer.username ?? ''} (${capitalised(answer.userRole)})`}</Text>
    <Text kind="note" tone="quiet">
      {answer.timestamp}
    </Text>
    <InstituteLink institute={answer.institute} />
  </Card>
);

function problemOf(text: string) {
  if (!text.trim()) return 'Please post valid answer.';
  return text.length < 5 ? 'Answer should not be less than 5 characters.' : undefined;
}

function AnswerForm({ pid }: { pid: Id }) {
  const account = useAccount();
  const form = useKeptForm({
    name: `answer to ${pid}`,
    keep: (typed) => typed,
    start: { answer: '' },
    check: ({ answer }) => ({ answer: problemOf(answer) }),
  });
  const list = getAnswers(account, pid);
  const posting = useAction({
    draft: form.draft,
    ask: ({ answer }: { answer: string }) => {
      const { name, institute } = personOf(store.now());
      return makeApiCall[account.kind](script, 'postAnswersOfSelectedQuestion', {
        institute,
        instituteId: account.instituteId,
        userName: name,
        ovUserId: account.signInId,
        postId: pid,
        answer,
        userId: account.userId,
        academic_year: account.yearId,
      });
    },
    ...foundNew({
      rows: () => readNow(list),
      idOf: ({ responseId }) => responseId,
      // Several people may answer in the same words, such as "correct answer".
      isSent: (one, { answer }: { answer: string }) =>
        saysWhatWasSent([one.answer, answer], [one.username, personOf(store.now()).name]),
    }),
    changes: [answersAction, ownAnswersAction, questionsAction],
    done: ({ message }) => {
      form.reset();
      show(toast(message || 'Your answer is posted.'));
    },
    words: {
      offline: noConnection.retryToast,
      failed: (message) => toast(message || 'Something went wrong...'),
    },
  });
  return (
    <Card>
      <TextField
        label="Your Answer ( Max 500 characters )"
        multiline
        maxLength={500}
        disabled={posting.running}
        note="Please note that you will loose marks for posting incorrect/misleading/spam answers."
        {...form.field('answer')}
      />
      <Button full label="Post" loading={posting.running} onPress={() => form.submit(posting.run)} />
    </Card>
  );
}
