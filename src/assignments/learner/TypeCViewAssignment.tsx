import { useRef, useState } from 'react';
import { isDone, noConnection, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  type Answers,
  Button,
  EmptyState,
  Loaded,
  ProgressDialog,
  QuestionPages,
  Screen,
  Text,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useRatingPrompt } from '@/rating';
import { useAccount, useKept } from '@/storage';
import { missingAnswers, readAnswers, submissionOf } from '../answers';
import { type AssignmentItem, isHandedIn } from '../assignment';
import { SectionTitle } from '../PaperView';
import { type PaperPart, questionsIn } from '../paper';
import { AssignmentHead } from './AssignmentHead';
import { getPaper, getPerformance, submitAssignment } from './requests';

const keptName = ({ subAssignmentId }: AssignmentItem) => `assignment.${subAssignmentId}`;
const leave = () => void go('StudentAssignments');

/** An assignment whose questions are answered here; one that was handed in can only be read. */
export default function TypeCViewAssignment() {
  const { item } = useParams<'TypeCViewAssignment'>();
  const account = useAccount();
  const paper = useLoad(getPaper(item));
  // Also for a row that is still pending: it may have been handed in on another device since.
  const earlier = useLoad(getPerformance(account, item));
  const handedIn = isHandedIn(item) || readAnswers(earlier.value, []) !== undefined;
  const load = isHandedIn(item) && earlier.value === undefined ? { ...earlier, value: undefined } : paper;

  return (
    <Loaded load={load as typeof paper}>
      {(parts) => {
        if (questionsIn(parts).length === 0)
          return (
            <Screen>
              <AssignmentHead item={item} />
              <EmptyState text="There are no questions." />
            </Screen>
          );
        if (!handedIn) return <Answering item={item} paper={parts} />;
        return (
          <Questions
            item={item}
            paper={parts}
            answers={readAnswers(earlier.value, questionsIn(parts)) ?? {}}
          />
        );
      }}
    </Loaded>
  );
}

/** What is answered stays on the device until the portal has it. */
function Answering({ item, paper }: { item: AssignmentItem; paper: PaperPart[] }) {
  const account = useAccount();
  const answers = useKept<Answers>(account, keptName(item), {});
  const [submitted, setSubmitted] = useState(false);
  const { askForRating, ratingPrompt } = useRatingPrompt({ onNoPrompt: leave, onClose: leave });
  const sent = useRef(false);
  const findSubmission = async () => {
    const { ask, read } = getPerformance(account, item);
    const result = await ask();
    const APIResult = { success: 'true', status: 'success', message: 'Submitted' };
    return { result, found: result.success && read(result.APIResult) ? { ...result, APIResult } : undefined };
  };
  const submit = useAction({
    ask: async () => {
      // The one before may have arrived, though nobody has heard of it.
      if (sent.current) {
        const { result, found } = await findSubmission();
        if (found || !result.success) return found ?? result;
      }
      sent.current = true;
      return submitAssignment(account, item, submissionOf(paper, answers.value));
    },
    accept: isDone,
    // The portal keeps the first one that arrives.
    arrived: async () => (await findSubmission()).found?.APIResult,
    done: async ({ message }) => {
      setSubmitted(true);
      await answers.forget();
      show(toast(message));
      void askForRating();
    },
    words: {
      offline: noConnection.toast,
      failed: (message) => toast(message ?? 'The assignment was not submitted. Please try again.', 'long'),
      unknown: toast('No answer came. Your answers are kept: please submit them again.', 'long'),
    },
  });
  const send = () => {
    const missing = missingAnswers(paper, answers.value);
    if (missing) show(toast(missing, 'long'));
    else void submit.run();
  };
  if (!answers.read) return null;
  return (
    <>
      <Questions
        item={item}
        paper={paper}
        answers={answers.value}
        onAnswer={submitted ? undefined : answers.change}
        last={!submitted && <Button full label="Submit" loading={submit.running} onPress={send} />}
      />
      <ProgressDialog open={submit.running} text="Submitting" />
      {ratingPrompt}
    </>
  );
}

interface QuestionsProps {
  item: AssignmentItem;
  paper: PaperPart[];
  answers: Answers;
  /** Without it the answers can only be read. */
  onAnswer?: (answers: Answers) => void;
  /** What there is to do at the last question. */
  last?: React.ReactNode;
}

const Questions = ({ item, paper, answers, onAnswer, last }: QuestionsProps) => (
  <QuestionPages
    questions={questionsIn(paper)}
    answers={answers}
    onAnswer={onAnswer && ((id, given) => onAnswer({ ...answers, [id]: given }))}
    above={({ section }, at) => (
      <>
        {at === 0 && <AssignmentHead item={item} />}
        {section && <SectionTitle section={section} />}
      </>
    )}
    look={({ number, marks, kind }) => ({
      number: `${number}.`,
      note: <Text tone="quiet">{`Marks : ${marks}`}</Text>,
      clearable: true,
      field: { placeholder: 'Enter your answer...', maxLength: kind === 'word' ? 30 : undefined },
    })}
    nameOf={({ number }) => number}
    last={last}
  />
);
