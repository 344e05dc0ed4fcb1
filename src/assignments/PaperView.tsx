import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { isSameData } from '@/basics';
import { Html, QuestionView, space, Text, TextField } from '@/components';
import type { PaperPart, PaperQuestion, SectionHead } from './paper';

/** Takes the marks that are typed for a question. */
type OnMarks = (question: PaperQuestion, marks: string) => void;

interface Props {
  parts: PaperPart[];
  /** What the learner answered, by question. */
  answers?: Record<string, string[]>;
  /** The marks given, by question. */
  marks?: Record<string, string>;
  /** For the teacher: shows what is right and takes the marks. Else the paper shows no place for a text. */
  onMarks?: OnMarks;
}

const isTyped = ({ kind }: PaperQuestion) => kind === 'word' || kind === 'text';

/** A question paper to read, section by section. */
export function Paper({ parts, answers, marks, onMarks }: Props) {
  return parts.map((part) =>
    'section' in part ? (
      <View key={part.section.id} style={styles.section}>
        <SectionTitle section={part.section} />
        <Paper parts={part.section.parts} answers={answers} marks={marks} onMarks={onMarks} />
      </View>
    ) : (
      <OneQuestion
        key={part.question.id}
        question={part.question}
        answer={answers && (answers[part.question.id] ?? none)}
        marks={marks?.[part.question.id]}
        onMarks={onMarks}
      />
    ),
  );
}

const none: string[] = [];

interface OneQuestionProps {
  question: PaperQuestion;
  /** None where the answer is a file. */
  answer?: string[];
  marks?: string;
  onMarks?: OnMarks;
}

/** By content: the answers are read anew each time, and whatever takes the marks does so however old it is. */
const isSame = (one: OneQuestionProps, next: OneQuestionProps) =>
  one.question === next.question && one.marks === next.marks && isSameData(one.answer, next.answer);

/** Drawn again only for its own marks: a paper may be long. */
const OneQuestion = memo(function OneQuestion({ question, answer, marks, onMarks }: OneQuestionProps) {
  const { number, options } = question;
  return (
    <QuestionView
      question={isTyped(question) ? { ...question, kind: 'one', options: [] } : question}
      number={`${number}.`}
      note={<Text tone="quiet">{`Marks : ${question.marks}`}</Text>}
      answer={answer ?? none}
      solved={onMarks !== undefined}
    >
      {onMarks && isTyped(question) && (
        <View>
          {options.length > 0 && (
            <Text tone="green">{`Answer : ${options.map(({ text }) => text).join(', ')}`}</Text>
          )}
          {answer && <Text>{`Submitted Answer: ${answer[0] ?? ''}`}</Text>}
        </View>
      )}
      {onMarks && (
        <TextField
          label="Obtained Marks"
          placeholder="Enter Obtained Marks"
          keyboardType="decimal-pad"
          value={marks}
          onChange={(typed) => onMarks(question, typed)}
        />
      )}
    </QuestionView>
  );
}, isSame);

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
