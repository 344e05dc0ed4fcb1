import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Html, QuestionView, space, Text } from '@/components';
import type { PaperPart, PaperQuestion, SectionHead } from './paper';

interface Props {
  parts: PaperPart[];
  /** What the learner answered, by question; without them the paper shows no place for a text. */
  answers?: Record<string, string[]>;
  /** Marks the right options. */
  solved?: boolean;
  /** Under each question. */
  under?: (question: PaperQuestion) => ReactNode;
}

const printed = (question: PaperQuestion): PaperQuestion =>
  question.kind === 'word' || question.kind === 'text' ? { ...question, kind: 'one', options: [] } : question;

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
        question={answers ? part.question : printed(part.question)}
        number={`${part.question.number}.`}
        note={<Text tone="quiet">{`Marks : ${part.question.marks}`}</Text>}
        answer={answers?.[part.question.id] ?? []}
        solved={solved}
      >
        {under?.(part.question)}
      </QuestionView>
    ),
  );
}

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
