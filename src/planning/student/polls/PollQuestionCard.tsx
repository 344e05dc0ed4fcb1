/*
 * Draws a card for a poll question and picks the input that suits its kind. The inputs share the
 * same props and hold no state: they show `answer` and hand a complete new list to `onAnswer`,
 * which the caller must pass back for the change to be seen.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Card, Checkbox, RadioButton, Text, TextField } from '@/components';
import { PollImageContainer } from './PollImageContainer';
import { kindOf, type PollAnswerOption, type PollQuestion, type QuestionKind, toggled } from './polls';

interface Props {
  question: PollQuestion;
  /**
   * Ids of the chosen options as strings, or one typed text as the only element; empty while
   * nothing is given.
   */
  answer: string[];
  /** Without it the answer can only be read. */
  onAnswer?: (answer: string[]) => void;
}

/** Under the words of its choice, not under the mark before them. */
const ChoicePicture = ({ option }: { option?: PollAnswerOption }) => (
  <View style={{ paddingLeft: 34 }}>
    <PollImageContainer source={option?.answerImage} label={option?.answerText ?? ''} />
  </View>
);

function SingleChoice({ question, answer, onAnswer }: Props) {
  const options = Object.values(question.answerObj ?? {});
  return (
    <RadioButton
      options={options.map(({ answerId, answerText }) => ({ value: String(answerId), label: answerText }))}
      value={answer[0]}
      disabled={!onAnswer}
      onChange={(id) => onAnswer?.([id])}
      below={(id) => {
        // The radio group knows its options by string id alone, so the record with the picture is
        // looked up again.
        const option = options.find(({ answerId }) => String(answerId) === id);
        return <ChoicePicture option={option} />;
      }}
    />
  );
}

const MultipleChoice = ({ question, answer, onAnswer }: Props) =>
  Object.values(question.answerObj ?? {}).map((option) => {
    // `includes` compares strictly: the number 9 wouldn't be found in ['9'], and the box would
    // look unchecked.
    const id = String(option.answerId);
    return (
      <View key={id}>
        <Checkbox
          label={option.answerText}
          checked={answer.includes(id)}
          disabled={!onAnswer}
          onChange={() => onAnswer?.(toggled(answer, id))}
        />
        <ChoicePicture option={option} />
      </View>
    );
  });

const Descriptive = ({ answer: [text = ''], onAnswer }: Props) =>
  onAnswer ? (
    <TextField
      multiline
      placeholder="Enter your answer here"
      value={text}
      onChangeText={(typed) => onAnswer([typed])}
    />
  ) : (
    <Text>{text || '-'}</Text>
  );

/**
 * As a `Record` over `QuestionKind`, this fails to compile when a kind is added without an input.
 */
const inputs: Record<QuestionKind, (props: Props) => ReactNode> = {
  single: SingleChoice,
  multiple: MultipleChoice,
  text: Descriptive,
};

export function PollQuestionCard(props: Props) {
  const { question } = props;
  // A question whose kind isn't recognised falls back to the text input.
  const Input = inputs[kindOf(question) ?? 'text'];
  return (
    <Card>
      <Text kind="strong">Que. {question.queText}</Text>
      <PollImageContainer source={question.queimage} label={question.queText} />
      <Input {...props} />
    </Card>
  );
}
