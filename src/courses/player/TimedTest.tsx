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
import { useAccount, useKept } from '@/storage';
import { toQuestion } from '../testQuestions';
import type { CourseItem } from './items';
import { askTestResult, readTestResult, type StudiedTest, submitStudiedTest } from './requests';
import { mayBeSubmitted, TestPage } from './TestPage';

const submitWords = {
  offline: toast('Could not submit test, please check internet connectivity and try again.'),
  failed: toast('Something went wrong could not submit test.'),
};
const reviewWords = {
  offline: toast('Please check internet connectivity and try again.'),
  failed: toast('Something went wrong try again after some time.'),
};
const resultTime = 2000;

const minutesAndSeconds = (seconds: number) =>
  `${Math.floor(seconds / 60)} min ${String(Math.floor(seconds % 60)).padStart(2, '0')} sec`;

interface Props extends StudiedTest {
  item: CourseItem;
  isGiven: boolean;
  onGiven: () => void;
}

/** A test against the clock, and the look back at it. The portal decides whether it counts. */
export function TimedTest({ item, isGiven, onGiven, ...test }: Props) {
  const account = useAccount();
  const answers = useKept<Record<string, string[]>>(
    account,
    `courseTest.${test.courseId}.${test.testId}`,
    {},
  );
  const [end, setEnd] = useState<Date>();
  const [result, setResult] = useState<{ failed: boolean; message: string }>();
  const [review, setReview] = useState<ReturnType<typeof readTestResult>>();
  const questions = (item.test?.questions ?? []).map(toQuestion);
  const { marks = '', duration = '' } = item.test ?? {};
  const minutes = Number.parseInt(String(duration), 10) || 0;
  const isOpen = useRef(false);
  const close = () => {
    isOpen.current = false;
    setEnd(undefined);
  };
  const start = () => {
    isOpen.current = true;
    setEnd(new Date(getCurrentServerTime().getTime() + minutes * 60_000));
  };

  const submit = useAction({
    ask: () => submitStudiedTest(account, test, questions, answers.value),
    // The same answers again have the same score.
    mayRepeat: true,
    words: submitWords,
    done({ status, message }) {
      setResult({ failed: status !== 'success', message: message ?? '' });
      if (status !== 'success') return;
      answers.change({});
      onGiven();
    },
  });
  const handIn = () => {
    // The clock stops here, whatever comes of it.
    close();
    void submit.run();
  };
  const askAndHandIn = async () => {
    // Its time may be over before the question is answered.
    if ((await mayBeSubmitted(questions, answers.value)) && isOpen.current) handIn();
  };
  const look = useAction({
    ask: () => askTestResult(account, test),
    mayRepeat: true,
    words: reviewWords,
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
        {isGiven ? (
          <Button
            full
            kind="tint"
            label="Review Answers"
            loading={look.running}
            onPress={() => void look.run()}
          />
        ) : (
          <Button full label="Start Test" disabled={!answers.read} onPress={start} />
        )}
      </Card>
      <TestPage
        open={end !== undefined}
        title={item.name || item.unitName}
        onClose={close}
        questions={questions}
        answers={answers.value}
        onAnswer={(id, given) => answers.change({ ...answers.value, [id]: given })}
        head={
          questions.length > 0 && (
            <>
              {facts}
              <View style={styles.clock}>
                {end && minutes > 0 && (
                  <Countdown to={end} write={minutesAndSeconds} onOver={(over) => over && handIn()} />
                )}
                <Button kind="tint" label="Submit Test" onPress={() => void askAndHandIn()} />
              </View>
            </>
          )
        }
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
      <ProgressDialog open={submit.running} text="Submitting Test.." />
      <ResultDialog
        open={result !== undefined}
        onClose={() => setResult(undefined)}
        closeAfter={resultTime}
        failed={result?.failed}
        text={result?.message}
      />
    </>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: space.medium },
  clock: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.medium },
});
