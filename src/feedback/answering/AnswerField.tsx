import { View } from 'react-native';
import { Checkbox, RadioButton, TextField } from '@/components';
import { type Answer, admitsSeveral, type FeedbackQuestion } from './questions';

interface Props {
  question: FeedbackQuestion;
  answer: Answer;
  onChange: (answer: Answer) => void;
}

export function AnswerField({ question, answer, onChange }: Props) {
  const options = (question.options ?? []).map((option) => ({
    label: option.option_text,
    value: String(option.option_id),
  }));
  if (admitsSeveral(question)) {
    const chosen = [answer].flat();
    return (
      <View>
        {options.map(({ label, value }) => (
          <Checkbox
            key={value}
            label={label}
            checked={chosen.includes(value)}
            onChange={(checked) =>
              onChange(checked ? [...chosen, value] : chosen.filter((other) => other !== value))
            }
          />
        ))}
      </View>
    );
  }
  if (options.length > 0) return <RadioButton options={options} value={String(answer)} onChange={onChange} />;
  return <TextField multiline placeholder="Your answer" value={String(answer)} onChangeText={onChange} />;
}
