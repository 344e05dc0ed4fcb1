import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { confirm } from '@/basics';
import {
  type Answers,
  colors,
  EmptyState,
  FullPage,
  isAnswered,
  type Question,
  QuestionPages,
  Screen,
  space,
  Text,
} from '@/components';

interface Props {
  open: boolean;
  title: string;
  onClose: () => void;
  questions: Question[];
  answers: Answers;
  /** Without it the test can only be read. */
  onAnswer?: (questionId: string, given: string[]) => void;
  /** Whether the one chosen option can be taken back. */
  clearable?: boolean;
  /** With the right answers and their explanations. */
  solved?: boolean;
  /** Above the questions, such as marks and a clock. */
  head?: ReactNode;
  /** What there is to do at the last question. */
  last?: ReactNode;
}

/** Nothing can be changed after it. `over`: its time is. */
export async function mayBeSubmitted(questions: Question[], answers: Answers, over?: AbortSignal) {
  const open = questions.filter((question) => !isAnswered(question, answers)).length;
  const message = [
    open > 0 && `${open} of ${questions.length} questions are not answered yet.`,
    'Are you sure you want to submit this test?',
  ];
  return confirm(
    { title: 'Submit Test', message: message.filter(Boolean).join('\n'), yes: 'Yes', no: 'No' },
    over,
  );
}

/** A test on a page of its own, question by question. */
export const TestPage = ({ open, title, onClose, ...test }: Props) => (
  <FullPage open={open} title={title} onClose={onClose}>
    {open && <Questions {...test} />}
  </FullPage>
);

function Questions({
  questions,
  answers,
  onAnswer,
  clearable,
  solved,
  head,
  last,
}: Omit<Props, 'open' | 'title' | 'onClose'>) {
  return (
    <View style={styles.page}>
      {head && <View style={styles.head}>{head}</View>}
      {questions.length > 0 ? (
        <QuestionPages
          questions={questions}
          answers={answers}
          onAnswer={onAnswer}
          last={last}
          look={({ kindLabel }, at) => ({
            number: `${at + 1}.`,
            note: (
              <Text kind="note" tone="quiet">
                {kindLabel}
              </Text>
            ),
            clearable,
            solved,
          })}
        />
      ) : (
        <Screen>
          <EmptyState text="Question are not available for this Test." />
        </Screen>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  head: {
    gap: space.small,
    paddingHorizontal: space.page,
    paddingVertical: space.small,
    backgroundColor: colors.card,
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
});
