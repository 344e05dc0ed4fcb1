import { useState } from 'react';
import { noConnection, reload, useAction } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { Button, Card, ResultDialog, Row, Status, Text } from '@/components';
import { pay } from '@/payments';
import { useAccount, useKept } from '@/storage';
import { readCourse } from '../content';
import type { CourseItem } from '../player/items';
import { mayBeSubmitted, TestPage } from '../player/TestPage';
import { noteCompleted } from '../progress';
import { toQuestion } from '../testQuestions';
import { PaymentHistory } from './PaymentHistory';
import { orderReattempt, reattemptGateway, reattemptPayment } from './reattempt';
import {
  getMyCourse,
  myCourseAction,
  removeTestAnswers,
  studyWords,
  submitTest,
  type TestOf,
} from './requests';
import { hasPassed, percentageOf, type Standing, standingIn } from './standing';

const paymentWords = {
  offline: noConnection.snackbar,
  failed: (message?: string) => snackbar(message || 'Something went wrong please try again later', 'long'),
};

interface Result {
  passed: boolean;
  message: string;
  /** A score that is no number is neither passed nor failed. */
  mayRepeat: boolean;
}

const resultTexts = {
  passed: (score: string) =>
    `Congratulations, you have received an ${score}% score on your test. A certificate has been issued to you.`,
  failed: (score: string) =>
    `Unfortunately, you have received an ${score}% score on your test. A certificate will not be available.`,
};

interface Props extends TestOf {
  item: CourseItem;
}

/** A test of the learner's course: how it stands, and the way to take it, again if need be. */
export function TestCard({ item, ...test }: Props) {
  const { course, courseId, testId } = test;
  const account = useAccount();
  const answers = useKept<Record<string, string[]>>(account, `courseTest.${courseId}.${testId}`, {});
  const [taking, setTaking] = useState(false);
  const [result, setResult] = useState<Result>();
  const questions = (item.test?.questions ?? []).map(toQuestion);
  /** What the portal has just said holds until the course is read anew; a passed test stays so. */
  const [told, setTold] = useState<{ standing: Standing; units: unknown }>();
  const isNewer = told?.units === course.units;
  const standing =
    told && (isNewer || told.standing === 'passed') ? told.standing : standingIn(course, testId);
  const tell = (now: Standing) => setTold({ standing: now, units: course.units });
  const isFree = course.isReattemptFreeOrPaid === 'free';

  const submit = useAction({
    ask: () => submitTest(account, test, questions, answers.value),
    // The same answers again have the same score.
    mayRepeat: true,
    words: studyWords,
    async done({ percentage, message }) {
      show(toast('Test submitted successfully.'));
      const passed = hasPassed(percentage);
      const score = String(percentage || 0);
      setResult({
        passed,
        message: message || resultTexts[passed ? 'passed' : 'failed'](score),
        mayRepeat: !passed && !Number.isNaN(percentageOf(score)),
      });
      setTaking(false);
      answers.change({});
      tell(passed ? 'passed' : 'failed');
      // Without a connection it stays on the device until it is told.
      const completion = { courseId, learnerUid: course.learnerUid, itemId: testId };
      if (passed) await noteCompleted(account, completion).catch(() => {});
      void reload(myCourseAction);
    },
  });

  const reopen = useAction({
    ask: () => removeTestAnswers(account, test),
    mayRepeat: true,
    accept: ({ success }) => success === true || success === 'true',
    words: studyWords,
    done({ message }) {
      tell('open');
      show(snackbar(message || 'Progress updated successfully.', 'long'));
    },
    changes: [myCourseAction],
  });

  const order = useAction({
    ask: () => orderReattempt(account),
    mayRepeat: true,
    words: paymentWords,
    async done(ordered) {
      const outcome = await pay(reattemptPayment(account, test, ordered), reattemptGateway);
      if (outcome?.state === 'paid') tell('open');
    },
  });
  /** What is on the screen may be older than the last payment: only the portal says that another one is due. */
  const payAgain = useAction({
    ask: getMyCourse(account, courseId).ask,
    mayRepeat: true,
    words: paymentWords,
    async done({ data }) {
      if (standingIn(readCourse(data), testId) === 'failed') await order.run();
      else void reload(myCourseAction);
    },
  });

  const handIn = async () => {
    if (await mayBeSubmitted(questions, answers.value)) await submit.run();
  };
  const again = () => {
    setResult(undefined);
    // What costs something is offered on the card, where it says so.
    if (isFree) void reopen.run();
  };
  const started = Object.keys(answers.value).length > 0;
  const { marks = '', duration = '', learnerTestResult = '' } = item.test ?? {};

  return (
    <>
      <Card>
        {standing === 'failed' && <Status word="Not passed" tone="red" icon="times" />}
        <Row label="Questions" value={String(questions.length)} />
        <Row
          label="Marks"
          value={standing === 'open' || isNewer ? String(marks) : `${learnerTestResult || 0} of ${marks}`}
        />
        <Row label="Time" value={`${duration} Min`} />
        {standing !== 'passed' && <Text tone="quiet">You pass with 75% or more.</Text>}
        {standing === 'open' && (
          <Button
            full
            label={started ? 'Continue Test' : 'Start Test'}
            disabled={!answers.read}
            onPress={() => setTaking(true)}
          />
        )}
        {standing === 'failed' && isFree && (
          <Button full label="Re-attempt" loading={reopen.running} onPress={again} />
        )}
        {standing === 'failed' && !isFree && (
          <>
            <Text>This test can be taken again for a fee, which you see before you pay.</Text>
            <Button
              full
              label="Pay Re-attempt Fee"
              loading={payAgain.running}
              onPress={() => void payAgain.run()}
            />
          </>
        )}
        <PaymentHistory testId={testId} />
      </Card>
      <TestPage
        open={taking}
        title={item.name}
        onClose={() => setTaking(false)}
        questions={questions}
        answers={answers.value}
        onAnswer={(id, given) => answers.change({ ...answers.value, [id]: given })}
        clearable
        head={
          <Button
            full
            kind="tint"
            label="Submit Test"
            loading={submit.running}
            onPress={() => void handIn()}
          />
        }
      />
      <ResultDialog
        open={result !== undefined}
        onClose={() => setResult(undefined)}
        failed={!result?.passed}
        title={result?.passed ? 'Test successful!' : 'Test unsuccessful!'}
        text={result?.message}
        action={result?.mayRepeat ? { label: 'Re-attempt', onPress: again } : undefined}
      />
    </>
  );
}
