import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Reply, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  Button,
  Card,
  EmptyState,
  ErrorState,
  ProgressBar,
  ProgressDialog,
  ResultDialog,
  Screen,
  Spinner,
  space,
  Text,
} from '@/components';
import { useLeaveQuestion } from '@/navigation';
import { AnswerField } from './AnswerField';
import { QuestionPanel } from './QuestionPanel';
import {
  type Answers,
  answerTo,
  type FeedbackQuestion,
  isAnswered,
  performanceOf,
  validateSubmission,
} from './questions';
import { type Answering, getQuestions, submitAnswers } from './requests';
import { useSubmission } from './useSubmission';

interface Props {
  answering: Answering;
  /** "Questions 1 of 5", in the account kind's words. */
  counter: (number: number, count: number) => ReactNode;
  /** Said when "Next" is pressed too early. */
  unansweredText: string;
  /** How often a refused submission is sent again by itself. */
  repeats?: number;
  /** Said when the portal has taken the answers. */
  thanks: (reply: Reply) => { title: string; text?: string };
  /** The thanks have been closed. */
  onDone: () => void;
}

/** Asks the questions of a feedback form one at a time and sends all answers together. */
export function AnswerForm(props: Props) {
  const { value: questions, ...load } = useLoad(getQuestions(props.answering));
  if (questions?.length) return <Questions {...props} questions={questions} />;
  if (load.asking) {
    return (
      <View style={styles.loading}>
        <Spinner large />
        <Text>Loading Feedback Question...</Text>
      </View>
    );
  }
  if (load.failed) return <ErrorState onRetry={load.refresh} />;
  return <EmptyState text="No feedback data available." />;
}

function Questions(props: Props & { questions: FeedbackQuestion[] }) {
  const { answering, questions, counter, unansweredText, repeats = 0, thanks, onDone } = props;
  const [answers, setAnswers] = useState<Answers>({});
  const [position, setPosition] = useState(0);
  const submission = useSubmission({
    ready: () => validateSubmission(questions, answers),
    submit: () => submitAnswers(answering, performanceOf(questions, answers)),
    repeats,
  });
  const begun = questions.some((one) => isAnswered(one, answers));
  useLeaveQuestion(begun && !submission.reply, {
    title: 'Leave this feedback?',
    message: 'Your answers have not been submitted and will be lost.',
    yes: 'Leave',
    no: 'Stay',
  });

  const at = Math.min(position, questions.length - 1);
  const question = questions[at] as FeedbackQuestion;
  const answered = isAnswered(question, answers);
  const isLast = at === questions.length - 1;

  return (
    <Screen
      // Each question starts at its top.
      key={question.que_id}
      footer={
        <View style={styles.buttons}>
          <View style={styles.button}>
            {at > 0 && <Button full kind="tint" label="Previous" onPress={() => setPosition(at - 1)} />}
          </View>
          <View style={styles.button}>
            {!isLast && (
              <Button
                full
                kind={answered ? 'filled' : 'tint'}
                label="Next"
                onPress={() => (answered ? setPosition(at + 1) : show(toast(unansweredText)))}
              />
            )}
            {isLast && answered && (
              <Button full label="Submit" loading={submission.waiting} onPress={submission.start} />
            )}
          </View>
        </View>
      }
    >
      <View style={{ gap: space.small }}>
        <View style={styles.head}>
          <View style={{ flex: 1 }}>{counter(at + 1, questions.length)}</View>
          <QuestionPanel
            answered={questions.map((one) => isAnswered(one, answers))}
            current={at}
            onChoose={setPosition}
          />
        </View>
        <ProgressBar label="Questions" value={(at + 1) / questions.length} />
      </View>
      <Card>
        <Text kind="heading">{`Q.${at + 1} ${question.quetxt}`}</Text>
        <AnswerField
          question={question}
          answer={answerTo(question, answers)}
          onChange={(answer) => setAnswers({ ...answers, [String(question.que_id)]: answer })}
        />
      </Card>
      <ProgressDialog open={submission.sending} text="Submitting Feedback" />
      <ResultDialog
        {...(submission.reply && thanks(submission.reply))}
        open={submission.reply !== undefined}
        onClose={onDone}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.medium },
  head: { flexDirection: 'row', alignItems: 'center' },
  buttons: { flexDirection: 'row', gap: space.medium },
  button: { flex: 1 },
});
