import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { plainText } from '@/basics';
import { TextField, type TextFieldProps } from '../fields/TextField';
import { CheckMark, RadioMark, Tick } from '../fields/Tick';
import { Card } from '../page/Card';
import { Icon } from '../pictures/Icon';
import { Html } from '../text/Html';
import { Text } from '../text/Text';
import { colors, space, type } from '../theme';
import { QuestionPicture } from './QuestionPicture';
import { type Question, toggled } from './questions';

export interface QuestionViewProps {
  question: Question;
  /** Before the text: "Que.", "3)". */
  number?: string;
  /** Between the question and its options: its kind, its marks, a flag. */
  note?: ReactNode;
  /** The ids of the chosen options, or the text that was typed. */
  answer: string[];
  /** Without it the answer can only be read. */
  onAnswer?: (answer: string[]) => void;
  /** A press on the chosen one of several options takes the choice back. */
  clearable?: boolean;
  /** Marks the right options and shows the explanation. */
  solved?: boolean;
  /** For typed answers. */
  field?: Pick<TextFieldProps, 'placeholder' | 'maxLength'>;
  /** Under the answer. */
  children?: ReactNode;
}

/** One question with its answer, to give, to read or to compare with the solution. */
export function QuestionView(props: QuestionViewProps) {
  const { question, number, note, solved, children } = props;
  const typed = question.kind === 'word' || question.kind === 'text';
  return (
    <Card>
      <View style={styles.question}>
        {number && <Text kind="strong">{number}</Text>}
        <View style={styles.text}>
          <Html html={question.text} style={type.strong} />
        </View>
      </View>
      <QuestionPicture source={question.picture} label={wordsOf(question.text)} size={140} />
      {note}
      {solved && <Explanation question={question} />}
      {typed ? <TypedAnswer {...props} /> : <Options {...props} />}
      {children}
    </Card>
  );
}

const wordsOf = (html: string) => plainText(html) || 'Question';

const Explanation = ({ question: { text, explanation, explanationPicture } }: { question: Question }) => (
  <>
    <Html html={explanation} />
    <QuestionPicture source={explanationPicture} label={`Explanation of ${wordsOf(text)}`} size={140} />
  </>
);

function Options({ question, answer, onAnswer, clearable, solved }: QuestionViewProps) {
  const several = question.kind === 'several';
  const Mark = several ? CheckMark : RadioMark;
  const pressed = (id: string) => {
    if (several) return toggled(answer, id);
    return clearable && answer.includes(id) ? [] : [id];
  };
  return (
    <View role={several ? 'group' : 'radiogroup'}>
      {question.options.map(({ id, text, picture, correct }, at) => {
        const checked = answer.includes(id);
        const label = plainText(text) || `Option ${at + 1}`;
        return (
          <View key={id}>
            <Tick
              role={several ? 'checkbox' : 'radio'}
              label={label}
              content={text && <Html html={text} />}
              checked={checked}
              onPress={onAnswer && (() => onAnswer(pressed(id)))}
            >
              <Mark on={checked} />
            </Tick>
            <View style={styles.under}>
              <QuestionPicture source={picture} label={label} size={96} />
              {solved && correct && <Right />}
            </View>
          </View>
        );
      })}
    </View>
  );
}

const Right = () => (
  <View style={styles.right}>
    <Icon name="check-circle" size={14} color={colors.green} />
    <Text kind="note" tone="green">
      Correct answer
    </Text>
  </View>
);

function TypedAnswer({ question, answer: [text = ''], onAnswer, solved, field }: QuestionViewProps) {
  if (onAnswer) {
    return (
      <TextField
        {...field}
        multiline={question.kind === 'text'}
        value={text}
        onChange={(typed) => onAnswer([typed])}
      />
    );
  }
  if (!solved) return <Text>{text || '-'}</Text>;
  return (
    <>
      {question.options.map(({ id, text: right }) => (
        <View key={id}>
          <Html html={right} />
          <Right />
        </View>
      ))}
      <Text>{`Your answer: ${text}`}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  question: { flexDirection: 'row', gap: space.tiny + 2 },
  text: { flex: 1 },
  // Below the words of the option, not below the mark before them.
  under: { paddingLeft: 34, gap: space.tiny },
  right: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
});
