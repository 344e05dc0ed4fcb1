import { useEffect, useState } from 'react';
import { acceptTrue, useAction } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { Button, Card, ResultDialog, Row, Status, Text } from '@/components';
import { pay, useProgress, useWhenPaid } from '@/payments';
import { useAccount } from '@/storage';
import type { CourseItem } from '../player/items';
import { hasPassed, percentageOf } from '../player/standing';
import { mayBeSubmitted, TestPage } from '../player/TestPage';
import { notKnown, useAttempt } from '../player/useAttempt';
import { studiedCourse } from '../requests';
import { toQuestion } from '../testQuestions';
import { PaymentHistory } from './PaymentHistory';
import { reattemptGateway, reattemptPayment } from './reattempt';
import { removeTestAnswers, studyWords, submitTest, type TestOf } from './requests';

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
  const { course } = test;
  const account = useAccount();
  const questions = (item.test?.questions ?? []).map(toQuestion);
  const attempt = useAttempt({
    ...test,
    submit: (answers) => submitTest(account, test, questions, answers),
    isPassed: ({ percentage }) => hasPassed(percentage),
    words: studyWords,
  });
  const { standing, answers, read, sending, lost, result } = attempt;
  const isOrdering = useProgress()?.stage === 'ordering';
  const [taking, setTaking] = useState(false);
  // Another attempt starts from nothing, however it came about.
  useEffect(() => {
    if (standing !== 'open') attempt.clear();
  }, [standing]);
  const isFree = course.isReattemptFreeOrPaid === 'free';

  const handIn = async () => {
    if (!lost && !(await mayBeSubmitted(questions, answers))) return;
    const end = await attempt.handIn();
    if (!end) return;
    setTaking(false);
    if (end === 'submitted') show(toast('Test submitted successfully.'));
  };

  const reopen = useAction({
    ask: () => removeTestAnswers(account, test),
    mayRepeat: true,
    accept: acceptTrue,
    words: studyWords,
    done({ message }) {
      attempt.reopen();
      show(snackbar(message || 'Progress updated successfully.', 'long'));
    },
    changes: [studiedCourse],
  });

  const another = reattemptPayment(account, test);
  // Also when nobody has waited for the confirmation.
  useWhenPaid((isSame) => isSame(another) && attempt.reopen());

  const again = () => {
    attempt.closeResult();
    // What costs something is offered on the card, where it says so.
    if (isFree) void reopen.run();
  };
  const started = Object.keys(answers).length > 0;
  const score = String(result?.percentage || 0);
  const passed = hasPassed(score);
  // A score that is no number is neither passed nor failed.
  const mayRepeat = !passed && !Number.isNaN(percentageOf(score));
  const { marks = '', duration = '', learnerTestResult = '' } = item.test ?? {};

  return (
    <>
      <Card>
        {standing === 'failed' && <Status word="Not passed" tone="red" icon="times" />}
        <Row label="Questions" value={String(questions.length)} />
        <Row
          label="Marks"
          value={
            standing === 'open' || attempt.isNewer ? String(marks) : `${learnerTestResult || 0} of ${marks}`
          }
        />
        <Row label="Time" value={`${duration} Min`} />
        {standing !== 'passed' && <Text tone="quiet">You pass with 75% or more.</Text>}
        {standing === 'open' && (
          <Button
            full
            label={started ? 'Continue Test' : 'Start Test'}
            loading={sending}
            disabled={!read}
            onPress={() => {
              attempt.begin();
              setTaking(true);
            }}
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
              loading={isOrdering}
              onPress={() => void pay(another, reattemptGateway)}
            />
          </>
        )}
        <PaymentHistory testId={test.testId} />
      </Card>
      <TestPage
        open={taking}
        title={item.name}
        onClose={() => setTaking(false)}
        questions={questions}
        answers={answers}
        onAnswer={sending || lost ? undefined : attempt.answer}
        clearable
        head={lost && <Text tone="quiet">{notKnown}</Text>}
        last={<Button full label="Submit Test" loading={sending} onPress={() => void handIn()} />}
      />
      <ResultDialog
        open={result !== undefined}
        onClose={attempt.closeResult}
        failed={!passed}
        title={passed ? 'Test successful!' : 'Test unsuccessful!'}
        text={result?.message || resultTexts[passed ? 'passed' : 'failed'](score)}
        action={mayRepeat ? { label: 'Re-attempt', onPress: again } : undefined}
      />
    </>
  );
}
