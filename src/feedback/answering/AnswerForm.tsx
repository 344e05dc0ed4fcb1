import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Reply, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  type Answers,
  Button,
  colors,
  EmptyState,
  ErrorState,
  Icon,
  isAnswered,
  ProgressBar,
  ProgressDialog,
  type Question,
  QuestionPanel,
  QuestionView,
  ResultDialog,
  Screen,
  Spinner,
  space,
  Text,
  touchSize,
} from '@/components';
import { useKeptForm } from '@/navigation';
import type { Account } from '@/storage';
import { performanceOf, validateSubmission } from './questions';
import { type Answering, getQuestions, submitAnswers } from './requests';
import { useSubmission } from './useSubmission';

interface Props {
  account: Account;
  answering: Answering;
  /** "Questions 1 of 5", in the account kind's words. */
  counter: (number: number, count: number) => ReactNode;
  /** Said when "Next" is pressed too early. */
  unansweredText: string;
  /** How often a refused submission is sent again by itself. */
  repeats?: number;
  /** After a lost answer: whether the portal has the answers. */
  arrived?: () => Promise<boolean>;
  /** Said when the portal has taken the answers. */
  thanks: (reply: Reply) => { title: string; text?: string };
  /** The thanks have been closed. */
  onDone: () => void;
}

/** Asks the questions of a feedback form one at a time and sends all answers together. */
export function AnswerForm(props: Props) {
  const { value: questions, ...load } = useLoad(getQuestions(props.account, props.answering));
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

function Questions(props: Props & { questions: Question[] }) {
  const { account, answering, questions, counter, unansweredText, repeats = 0, thanks, onDone } = props;
  const form = useKeptForm<Answers>({
    name: `feedback.${answering.feedbackId}`,
    keep: (typed) => typed,
    start: Object.fromEntries(questions.map(({ id }) => [id, []])),
    question: {
      title: 'Leave this feedback?',
      message: 'Your answers have not been submitted and will be lost.',
      yes: 'Leave',
      no: 'Stay',
    },
  });
  const answers = form.values;
  const [position, setPosition] = useState(0);
  const [panelOpen, setPanelOpen] = useState(false);
  const submission = useSubmission({
    given: () => (validateSubmission(questions, answers) ? performanceOf(questions, answers) : undefined),
    submit: (given) => submitAnswers(account, answering, given),
    arrived: props.arrived,
    draft: form.draft,
    repeats,
    onSaved: form.saved,
  });

  const at = Math.min(position, questions.length - 1);
  const question = questions[at] as Question;
  const answered = isAnswered(question, answers);
  const isLast = at === questions.length - 1;

  return (
    <Screen
      // Each question starts at its top.
      key={question.id}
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
          <Pressable
            role="button"
            aria-label="All questions"
            onPress={() => setPanelOpen(true)}
            style={styles.opener}
          >
            <Icon name="th" size={18} color={colors.blue} />
          </Pressable>
        </View>
        <ProgressBar label="Questions" value={(at + 1) / questions.length} />
      </View>
      <QuestionView
        number={`Q.${at + 1}`}
        question={question}
        answer={answers[question.id] ?? []}
        onAnswer={(answer) => form.change({ [question.id]: answer })}
        field={{ placeholder: 'Your answer' }}
      />
      <QuestionPanel
        open={panelOpen}
        onClose={() => setPanelOpen(false)}
        questions={questions.map((one) => ({ answered: isAnswered(one, answers) }))}
        current={at}
        onChoose={setPosition}
      />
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
  opener: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  head: { flexDirection: 'row', alignItems: 'center' },
  buttons: { flexDirection: 'row', gap: space.medium },
  button: { flex: 1 },
});
