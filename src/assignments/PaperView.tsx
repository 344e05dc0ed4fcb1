import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Html, QuestionView, space, Text } from '@/components';
import type { PaperPart, PaperQuestion, SectionHead } from './paper';

interface Props {
  parts: PaperPart[];
  /** What the learner answered, by question. */
  answers?: Record<string, string[]>;
  /** For the teacher: marks the right options. Else the paper shows no place for a text. */
  solved?: boolean;
  /** Under each question. */
  under?: (question: PaperQuestion) => ReactNode;
}

const isTyped = ({ kind }: PaperQuestion) => kind === 'word' || kind === 'text';
const printed = (question: PaperQuestion): PaperQuestion =>
  isTyped(question) ? { ...question, kind: 'one', options: [] } : question;

/** A question paper to read, section by section. */
export function Paper({ parts, answers, solved, under }: Props) {
  return parts.map((part) =>
    'section' in part ? (
      <View key={part.section.id} style={styles.section}>
        <SectionTitle section={part.section} />
        <Paper parts={part.section.parts} answers={answers} solved={solved} under={under} />
      </View>
    ) : (
      <QuestionView
        key={part.question.id}
        question={printed(part.question)}
        number={`${part.question.number}.`}
        note={<Text tone="quiet">{`Marks : ${part.question.marks}`}</Text>}
        answer={answers?.[part.question.id] ?? []}
        solved={solved}
      >
        {solved && isTyped(part.question) && (
          <TypedAnswer question={part.question} answer={answers && (answers[part.question.id]?.[0] ?? '')} />
        )}
        {under?.(part.question)}
      </QuestionView>
    ),
  );
}

interface TypedAnswerProps {
  question: PaperQuestion;
  /** None where the answer is a file. */
  answer?: string;
}

/** What would be right, and what the learner wrote. */
const TypedAnswer = ({ question: { options }, answer }: TypedAnswerProps) => (
  <View>
    {options.length > 0 && (
      <Text tone="green">{`Answer : ${options.map(({ text }) => text).join(', ')}`}</Text>
    )}
    {answer !== undefined && <Text>{`Submitted Answer: ${answer}`}</Text>}
  </View>
);

export const SectionTitle = ({ section: { title, total, mandatory } }: { section: SectionHead }) => (
  <View>
    <Html html={title} style={styles.title} />
    <Text tone="quiet">{`Total Question : ${total} · Mandatory Question : ${mandatory}`}</Text>
  </View>
);

const styles = StyleSheet.create({
  section: { gap: space.medium },
  title: { fontSize: 16, fontWeight: '600' },
});
