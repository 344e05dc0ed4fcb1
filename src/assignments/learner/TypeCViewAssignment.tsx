import { useState } from 'react';
import { isDone, noConnection, readNow, together, useAction, useLoad } from '@/api';
import { isSameText, show, toast } from '@/basics';
import {
  type Answers,
  Button,
  EmptyState,
  ErrorState,
  Loaded,
  ProgressDialog,
  QuestionPages,
  Screen,
  Skeleton,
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
import { getPaper, getPerformance, listAction, submitAssignment } from './requests';

const keptName = ({ subAssignmentId }: AssignmentItem) => `assignment.${subAssignmentId}`;
const leave = () => void go('StudentAssignments');

/** An assignment whose questions are answered here; one that was handed in can only be read. */
export default function TypeCViewAssignment() {
  const { item } = useParams<'TypeCViewAssignment'>();
  const account = useAccount();
  const paper = useLoad(getPaper(item));
  // Also for a row that is still pending: it may have been handed in on another device since.
  const handedIn = useLoad(getPerformance(account, item));
  return (
    <Loaded page load={together({ paper, handedIn })}>
      {(found) => {
        const questions = questionsIn(found.paper);
        const answers = readAnswers(found.handedIn, questions);
        if (questions.length === 0)
          return (
            <Screen>
              <AssignmentHead item={item} />
              <EmptyState text="There are no questions." />
            </Screen>
          );
        if (answers) return <Questions item={item} paper={found.paper} answers={answers} />;
        // What is known may be older than the answers.
        if (isHandedIn(item))
          return (
            <Screen>{handedIn.asking ? <Skeleton /> : <ErrorState onRetry={handedIn.refresh} />}</Screen>
          );
        return <Answering item={item} paper={found.paper} onElsewhere={handedIn.refresh} />;
      }}
    </Loaded>
  );
}

interface AnsweringProps {
  item: AssignmentItem;
  paper: PaperPart[];
  /** Other answers may have been handed in before these. */
  onElsewhere: () => unknown;
}

const alreadyThere = 'This assignment was handed in before. The answers that you see now count.';

/** What is answered stays on the device until the portal has it. */
function Answering({ item, paper, onElsewhere }: AnsweringProps) {
  const account = useAccount();
  const answers = useKept<Answers>(account, keptName(item), {});
  const [submitted, setSubmitted] = useState(false);
  const { askForRating, ratingPrompt } = useRatingPrompt({ onNoPrompt: leave, onClose: leave });
  const submit = useAction({
    ask: (given: Answers) => submitAssignment(account, item, submissionOf(paper, given)),
    accept: isDone,
    // Where the portal doesn't tell, sending again does no harm: the first one that arrives is kept.
    async arrived(given) {
      const stored = readAnswers(await readNow(getPerformance(account, item)), questionsIn(paper));
      const [there, sent] = [stored ?? {}, given].map((one) => submissionOf(paper, one).performance);
      return stored && { message: isSameText(there, sent) ? 'Submitted' : alreadyThere };
    },
    earlier: onElsewhere,
    changes: [listAction],
    done: async ({ message }) => {
      if (message === alreadyThere) {
        show(toast(message, 'long'));
        return onElsewhere();
      }
      setSubmitted(true);
      await answers.forget();
      show(toast(message));
      void askForRating();
    },
    failed: (_reply, _given, problem) => problem === 'refused' && onElsewhere(),
    words: {
      offline: noConnection.toast,
      failed: (message) => toast(message ?? 'The assignment was not submitted. Please try again.', 'long'),
      unknown: toast('No answer came. Your answers are kept: please submit them again.', 'long'),
    },
  });
  const send = () => {
    const missing = missingAnswers(paper, answers.value);
    if (missing) show(toast(missing, 'long'));
    else void submit.run(answers.value);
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
