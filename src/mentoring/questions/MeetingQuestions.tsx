import { useState } from 'react';
import { View } from 'react-native';
import { acceptStatus, instituteNow, noConnection, readNow, reload, useAction, useLoad } from '@/api';
import { confirm, formatDate, readMoment, show, snackbar } from '@/basics';
import {
  type Answers,
  Button,
  EmptyState,
  isAnswered,
  NoRows,
  PageTitle,
  QuestionPages,
  Screen,
  Status,
  Text,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { Meeting } from '../meetings/records';
import { getMeeting, joinedAction } from '../meetings/requests';
import { answersOf, isPending, type MeetingQuestion } from './questions';
import { getOwnQuestions, ownQuestions, sendAnswers } from './requests';

/** The questions of a meeting for who is called to it: answered once, read after that. */
export default function MeetingQuestions() {
  const { meetingId } = useParams<'MentoringQuestions'>();
  const load = useLoad({ ...getOwnQuestions(useAccount(), meetingId), onReturn: false });
  if (load.value?.length) return <Answering questions={load.value} />;
  return (
    <Screen>
      <NoRows {...load} empty={<EmptyState icon="question-circle" text="Questions are not available." />} />
    </Screen>
  );
}

const hasAnswers = (questions: MeetingQuestion[]) =>
  questions.some((question) => isAnswered(question, answersOf(questions)));

const say = (text: string) => show(snackbar(text, 'long'));

function Answering({ questions }: { questions: MeetingQuestion[] }) {
  const account = useAccount();
  const meeting = useParams<'MentoringQuestions'>();
  const { meetingId, mentorId, meeting_date, meeting_time, meetingName } = meeting;
  const [sent, setSent] = useState(false);
  const [isReading, setReading] = useState(false);
  const stored = answersOf(questions);
  const form = useKeptForm<Answers>({
    name: `mentoring meeting ${meetingId}`,
    start: stored,
    keep: (typed) => typed,
    // What is written here can't be sent any more.
    ...(hasAnswers(questions) && { question: false }),
  });
  // The portal takes the answers of a meeting once, however many there are.
  const isTaken = sent || hasAnswers(questions);

  const sending = useAction<Answers>({
    ask: (answers) => sendAnswers(account, meeting, answers),
    accept: acceptStatus,
    arrived: async () => (hasAnswers(await readNow(getOwnQuestions(account, meetingId))) ? {} : undefined),
    changes: [ownQuestions, joinedAction, 'getindividualmeeting'],
    done: ({ message }) => {
      form.saved();
      setSent(true);
      say(message || 'Your answers have been saved.');
    },
    failed: ({ status }) => {
      if (status !== 'fail') return;
      // Taken from another device: what was sent there shows.
      void reload(ownQuestions);
      form.reset();
      setSent(true);
    },
    words: {
      offline: noConnection.snackbar,
      failed: (message, { status }) =>
        snackbar(
          status === 'fail'
            ? 'You have already submitted this response.'
            : message || 'Something went wrong. Please try again after some time.',
          'long',
        ),
    },
  });

  const isLater = (day = '', time = '') => {
    const start = readMoment(`${day} ${time}`);
    return start !== undefined && start > instituteNow();
  };
  /** It may start earlier than was planned when this page was opened. */
  const isAhead = async () => {
    if (!isLater(meeting_date, meeting_time)) return false;
    setReading(true);
    const now = await readNow(getMeeting(account, meetingId)).catch((): Partial<Meeting> => ({}));
    setReading(false);
    return !now.editdate || isLater(now.editdate, formatDate(now.time || now.date, 'HH:mm'));
  };
  const save = async () => {
    if (!mentorId) return say('The mentor of this meeting is not known yet. Please try again later.');
    if (await isAhead()) return say('You cannot submit questions until the meeting has started.');
    const open = questions.filter((question) =>
      isPending({ ...question, answer: form.values[question.id] ?? [] }),
    ).length;
    // Nobody could tell it from no answers at all.
    if (open === questions.length) return say('Please answer at least one question.');
    const sure = await confirm({
      title: 'Send your answers?',
      message: `${open > 0 ? `${open} of ${questions.length} questions have no answer yet. ` : ''}You can send them only once, and not change them after that.`,
      yes: 'Send',
      no: 'Not Yet',
    });
    if (sure) form.submit(sending.run);
  };

  return (
    <QuestionPages
      questions={questions}
      answers={isTaken && !sent ? stored : form.values}
      onAnswer={
        isTaken || sending.running ? undefined : (questionId, given) => form.change({ [questionId]: given })
      }
      above={(_, at) => (
        <>
          <PageTitle text={meetingName} />
          {isTaken && <Status word="Your answers are with your mentor" tone="green" icon="check" />}
          <Text tone="quiet">{`Question ${at + 1}/${questions.length}`}</Text>
        </>
      )}
      look={({ response }) => ({
        field: { placeholder: 'Enter your response', maxLength: 500 },
        children: !!response && (
          <View>
            <Text kind="strong">Mentor Response:</Text>
            <Text>{response}</Text>
          </View>
        ),
      })}
      last={
        !isTaken && (
          <Button full label="Save" loading={sending.running || isReading} onPress={() => void save()} />
        )
      }
    />
  );
}
