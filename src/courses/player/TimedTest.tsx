/*
 * Lets a learner sit a test against a countdown, hands it in and shows the stored answers
 * afterwards. `useAttempt` owns the answers, the sending and the result, while this component owns
 * the clock and the review. Starting sets an end time, which opens the test page; handing in, by
 * button or by clock, closes that page first and sends after that. A review is fetched on request
 * and shown on a second, read-only page.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCurrentServerTime, useAction } from '@/api';
import { toast } from '@/basics';
import {
  Button,
  Card,
  Countdown,
  ProgressDialog,
  ResultDialog,
  Row,
  Status,
  space,
  Text,
} from '@/components';
import { useAccount } from '@/storage';
import type { CourseContents } from '../content';
import { toQuestion } from '../testQuestions';
import type { CourseItem } from './items';
import { askTestResult, readTestResult, submitStudiedTest } from './requests';
import { mayBeSubmitted, TestPage } from './TestPage';
import { notKnown, useAttempt } from './useAttempt';

const submitWords = {
  offline: toast('Could not submit test, please check internet connectivity and try again.'),
  failed: toast('Something went wrong could not submit test.'),
};
const reviewWords = {
  offline: toast('Please check internet connectivity and try again.'),
  failed: toast('Something went wrong try again after some time.'),
};
const resultTime = 2000;

/**
 * 125 becomes "2 min 05 sec". Parts of a second are cut off, and there are no hours: 3600 becomes
 * "60 min 00 sec".
 */
const minutesAndSeconds = (seconds: number) =>
  `${Math.floor(seconds / 60)} min ${String(Math.floor(seconds % 60)).padStart(2, '0')} sec`;

interface Props {
  item: CourseItem;
  course: CourseContents;
  courseId: string;
}

/** A test against the clock, and the look back at it. The portal decides whether it counts. */
export function TimedTest({ item, course, courseId }: Props) {
  const account = useAccount();
  const test = { courseId, learnerUid: course.learnerUid, testId: item.id };
  const questions = (item.test?.questions ?? []).map(toQuestion);
  const attempt = useAttempt({
    course,
    courseId,
    testId: item.id,
    // The questions go in beside the answers, as those left open are sent too.
    submit: (answers) => submitStudiedTest(account, test, questions, answers),
    isPassed: ({ status }) => status === 'success',
    keepsFailed: true,
    words: submitWords,
  });
  const { answers, sending, lost, result } = attempt;
  // In a unit of the older form the result alone says it.
  const isGiven =
    attempt.standing === 'passed' ||
    (item.delay === undefined && item.test?.learnerTestResultAvailability === 'yes');
  // Also true while there is no result at all, which doesn't show, as the dialog is closed then.
  const hasFailed = result?.status !== 'success';
  // The end of the sitting, and at the same time what keeps the test page open: undefined closes
  // it and takes the countdown away.
  const [end, setEnd] = useState<Date>();
  // Set, it opens the review page and adds the scored marks to the facts.
  const [review, setReview] = useState<ReturnType<typeof readTestResult>>();
  const { marks = '', duration = '' } = item.test ?? {};
  // "30" gives 30. Blank or unreadable text gives NaN and so 0, and then no countdown is shown and
  // the test has no time limit.
  const minutes = Number.parseInt(String(duration), 10) || 0;
  // One for each sitting. Its signal goes to the question whether to submit, so that the question
  // ends together with the sitting.
  const sitting = useRef<AbortController>(undefined);
  const close = () => {
    sitting.current?.abort();
    setEnd(undefined);
  };
  // An aborted controller stays aborted, so each start needs a new one; with the old one the
  // question would count as over from the outset.
  const start = () => {
    attempt.begin();
    sitting.current = new AbortController();
    // Counted from the server's time, so a wrong clock on the device doesn't move the end: 30
    // minutes add 1,800,000 milliseconds.
    setEnd(new Date(getCurrentServerTime().getTime() + minutes * 60_000));
  };

  // Both ways of handing in end here: the countdown at zero, and a Yes to the question.
  const handIn = () => {
    // The clock stops here, whatever comes of it.
    close();
    void attempt.handIn();
  };
  // After a No the page stays open and the clock runs on, as nothing has been closed yet.
  const askAndHandIn = async () => {
    if (await mayBeSubmitted(questions, answers, sitting.current?.signal)) handIn();
  };
  const look = useAction({
    ask: () => askTestResult(account, test),
    mayRepeat: true,
    words: reviewWords,
    // A reply without stored answers opens no page, since there would be nothing to look back at.
    done(reply) {
      const read = readTestResult(reply);
      if (!read.isEmpty) setReview(read);
    },
  });

  const facts = (
    <View style={styles.facts}>
      <Text tone="quiet">{`Duration: ${duration} Min`}</Text>
      <Text tone="quiet">{`Marks: ${marks}`}</Text>
      {review && <Text kind="strong">{`Marks Scored: ${review.marks}`}</Text>}
    </View>
  );
  return (
    <>
      <Card>
        {isGiven && <Status word="Submitted" tone="green" icon="check" />}
        <Row label="Questions" value={String(questions.length)} />
        <Row label="Marks" value={String(marks)} />
        <Row label="Duration" value={`${duration} Min`} />
        {isGiven && (
          <Button
            full
            kind="tint"
            label="Review Answers"
            loading={look.running}
            onPress={() => void look.run()}
          />
        )}
        {!isGiven && !lost && <Button full label="Start Test" disabled={!attempt.read} onPress={start} />}
        {!isGiven && lost && (
          <>
            <Text tone="quiet">{notKnown}</Text>
            <Button full label="Submit Test" onPress={() => void attempt.handIn()} />
          </>
        )}
      </Card>
      <TestPage
        open={end !== undefined}
        title={item.name || item.unitName}
        onClose={close}
        questions={questions}
        answers={answers}
        onAnswer={attempt.answer}
        head={
          questions.length > 0 && (
            <>
              {facts}
              {end && minutes > 0 && (
                <Countdown to={end} write={minutesAndSeconds} onOver={(over) => over && handIn()} />
              )}
            </>
          )
        }
        last={<Button full label="Submit Test" onPress={() => void askAndHandIn()} />}
      />
      <TestPage
        open={review !== undefined}
        title={item.name || item.unitName}
        onClose={() => setReview(undefined)}
        questions={questions}
        answers={review?.answers ?? {}}
        solved
        head={facts}
      />
      <ProgressDialog open={sending} text="Submitting Test.." />
      <ResultDialog
        open={result !== undefined}
        onClose={attempt.closeResult}
        closeAfter={resultTime}
        failed={hasFailed}
        text={result?.message || (hasFailed ? 'Test unsuccessful!' : 'Test successful!')}
      />
    </>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: space.medium },
});
