import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { QuestionView, type QuestionViewProps } from './QuestionView';
import { type Question, questionKind } from './questions';

const question: Question = {
  id: '7',
  kind: 'one',
  text: 'Which of them is <b>prime</b>?',
  options: [
    { id: '1', text: '4 &lt; 5' },
    { id: '2', text: '<i>Five</i>', correct: true },
    { id: '3', text: '', picture: 'https://portal.example/nine.png' },
  ],
};

const given: string[][] = [];

function Asked(props: Partial<QuestionViewProps>) {
  const [answer, setAnswer] = useState<string[]>([]);
  given.push(answer);
  return <QuestionView question={question} answer={answer} onAnswer={setAnswer} {...props} />;
}

test.each([
  { name: 'one choice stays made', props: {}, ids: ['2'] },
  { name: 'one choice is taken back where that is allowed', props: { clearable: true }, ids: [] },
  {
    name: 'several choices come and go',
    props: { question: { ...question, kind: 'several' as const } },
    ids: ['1', '3'],
  },
])('$name', ({ props, ids }) => {
  render(<Asked {...props} />);
  const role = props.question ? 'checkbox' : 'radio';
  for (const name of ['4 < 5', 'Option 3', 'Five', 'Five']) fireEvent.press(screen.getByRole(role, { name }));
  expect(given.at(-1)).toEqual(ids);
});

test('the solution names the right option and can only be read', () => {
  const solved = { answer: ['1'], onAnswer: undefined, solved: true };
  render(<Asked {...solved} question={{ ...question, explanation: 'Only 5 has two divisors.' }} />);
  screen.getByText('Correct answer');
  screen.getByText('Only 5 has two divisors.');
  expect(screen.getByRole('radio', { name: '4 < 5' })).toBeChecked();
  expect(screen.getByRole('radio', { name: 'Five' })).toBeDisabled();
});

test.each([
  ['singleChoice', 'one'],
  ['TRUE-FALSE', 'one'],
  ['ONE-WORD', 'word'],
  ['MATCH-PAIRS', undefined],
])('%s is answered by %s', (name, kind) => expect(questionKind(name)).toBe(kind));
