import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { Screen } from '../page/Screen';
import { Steps } from '../page/Steps';
import { space } from '../theme';
import { QuestionPanel } from './QuestionPanel';
import { QuestionView, type QuestionViewProps } from './QuestionView';
import { type Answers, isAnswered, type Question } from './questions';

interface Props<Asked extends Question> {
  questions: Asked[];
  answers: Answers;
  /** Without it the answers can only be read. */
  onAnswer?: (questionId: string, given: string[]) => void;
  /** How each question looks, beside its answer. */
  look: (question: Asked, at: number) => Omit<QuestionViewProps, 'question' | 'answer' | 'onAnswer'>;
  above?: (question: Asked, at: number) => ReactNode;
  /** What there is to do at the last question. */
  last?: ReactNode;
  /** Ids of the questions to come back to. */
  flagged?: string[];
  /** What the panel calls a question, where its place alone says too little. */
  nameOf?: (question: Asked) => string;
}

/** One question at a time, with the way to any of them. */
export function QuestionPages<Asked extends Question>({
  questions,
  answers,
  onAnswer,
  look,
  above,
  last,
  flagged,
  nameOf,
}: Props<Asked>) {
  const [place, setPlace] = useState(0);
  const [panelOpen, setPanelOpen] = useState(false);
  const at = Math.min(place, questions.length - 1);
  const question = questions[at];
  if (!question) return null;
  const atLast = at === questions.length - 1 && last;
  const hasSteps = questions.length > 1;
  return (
    <>
      <Screen
        // Each question starts at its top.
        key={question.id}
        footer={
          (atLast || hasSteps) && (
            <View style={{ gap: space.small }}>
              {atLast}
              {hasSteps && (
                <Steps
                  at={at}
                  count={questions.length}
                  onMove={setPlace}
                  all="all questions"
                  onAll={() => setPanelOpen(true)}
                  nextKind={onAnswer ? 'filled' : 'tint'}
                />
              )}
            </View>
          )
        }
      >
        {above?.(question, at)}
        <QuestionView
          {...look(question, at)}
          question={question}
          answer={answers[question.id] ?? []}
          onAnswer={onAnswer && ((given) => onAnswer(question.id, given))}
        />
      </Screen>
      <QuestionPanel
        open={panelOpen}
        onClose={() => setPanelOpen(false)}
        questions={questions.map((one) => ({
          answered: isAnswered(one, answers),
          flagged: flagged?.includes(one.id),
          label: nameOf?.(one),
        }))}
        current={at}
        onChoose={setPlace}
      />
    </>
  );
}
