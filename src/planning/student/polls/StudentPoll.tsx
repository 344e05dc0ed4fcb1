import { useState } from 'react';
import { Image, type ImageSourcePropType } from 'react-native';
import { commonWords, useAction, useLoad } from '@/api';
import { useServerTime } from '@/app/clock';
import {
  Button,
  EmptyState,
  ErrorState,
  ProgressDialog,
  Screen,
  Spinner,
  show,
  Text,
  toast,
} from '@/components';
import { FullPage } from '@/components/FullPage';
import pollPicture from '@/images/poll.png';
import questionsPicture from '@/images/Questions.png';
import { useLearner } from '../learner';
import { PollBar } from './PollBar';
import { PollQuestionCard } from './PollQuestionCard';
import { getPollList, type PolledSession, submitPoll } from './pollApi';
import { type Answers, givenAnswers, isSubmitted, pollsOf, questionsOf, timeLeft } from './polls';
import { RemainingTimer } from './RemainingTimer';

interface Props extends PolledSession {
  onClose: () => void;
}

/** The polls of one lecture, over the screen that lists it. */
export const StudentPoll = ({ onClose, ...session }: Props) => (
  <FullPage open title="Session Poll" onClose={onClose}>
    <Polls {...session} />
  </FullPage>
);

const empty = (source: ImageSourcePropType, text: string) => (
  <EmptyState
    picture={<Image source={source} resizeMode="contain" style={{ width: 216, height: 180 }} />}
    text={text}
  />
);

function Polls(session: PolledSession) {
  const learner = useLearner();
  const now = useServerTime(1000);
  const [at, setAt] = useState(0);
  /** What was entered, by poll: moving to another poll and back loses nothing. */
  const [drafts, setDrafts] = useState<Record<string, Answers>>({});
  const [sent, setSent] = useState<string[]>([]);

  const load = useLoad({
    name: 'academicPlanning_getStudentPollDetails',
    input: { ...learner, ...session },
    onReturn: false,
    ask: () => getPollList(learner, session),
    read: pollsOf,
    words: commonWords,
  });
  const submit = useAction({
    ask: (id: string) => submitPoll(learner, session, id, drafts[id] ?? {}),
    done: async ({ status, message = '' }, id) => {
      if (status !== 'fail') {
        setSent([...sent, id]);
        await load.refresh();
      }
      show(toast(message, 'long'));
    },
    words: commonWords,
  });

  const polls = load.value ?? [];
  const poll = polls[at];
  if (!poll) {
    return (
      <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
        {load.loading && <Spinner large />}
        {load.failed && <ErrorState onRetry={load.refresh} />}
        {load.value && empty(pollPicture, 'Polls are not available for this session at the moment.')}
      </Screen>
    );
  }

  const id = String(poll.uniqueId);
  const questions = questionsOf(poll);
  const submitted = isSubmitted(poll) || sent.includes(id);
  const left = timeLeft(poll, now);
  const isOpen = !submitted && left > 0;
  const answers = isSubmitted(poll) ? givenAnswers(poll) : (drafts[id] ?? {});
  const answer = (questionId: string) => (given: string[]) =>
    setDrafts({ ...drafts, [id]: { ...drafts[id], [questionId]: given } });

  return (
    <>
      <PollBar title={poll.pollText} at={at} count={polls.length} onMove={setAt}>
        {submitted ? (
          <Text kind="strong" tone="green">
            Submitted
          </Text>
        ) : (
          <RemainingTimer left={left} />
        )}
      </PollBar>
      <Screen
        footer={
          isOpen && questions.length > 0 && <Button full label="Submit" onPress={() => void submit.run(id)} />
        }
      >
        {questions.length === 0 && empty(questionsPicture, 'No questions have been added to this poll yet.')}
        {questions.map((question) => (
          <PollQuestionCard
            key={`${id}/${question.questionId}`}
            question={question}
            answer={answers[question.questionId] ?? []}
            onAnswer={isOpen ? answer(String(question.questionId)) : undefined}
          />
        ))}
      </Screen>
      <ProgressDialog open={submit.running} text="Submitting..." />
    </>
  );
}
