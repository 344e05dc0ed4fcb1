import { answeredForm, askedOf, readForm } from './registrationForm';

const stored =
  '[{"type":"textField","labelText":"Why?","optionData":"","maxCharacter":"020","mandatory":true},' +
  '{"type":"dropDown","labelText":"Which?","optionData":["A","A"],"maxCharacter":"","mandatory":false},' +
  '{"type":"checkbox","labelText":"What?","optionData":[{"text":"B","selected":false},{"text":"C","selected":false}],"maxCharacter":"","mandatory":false}]';
const form = readForm(stored);

test('a form is read and written without a change, also where nobody has answered', () => {
  expect(JSON.stringify(form)).toBe(stored);
  expect(JSON.stringify(answeredForm(form, {}))).toBe(stored);
  expect([readForm(''), readForm('[]')]).toEqual([[], []]);
  expect(() => readForm('{"type":"radio"}')).toThrow();
  expect(form.map(askedOf)).toMatchObject([
    { kind: 'text', maxLength: 20, required: true },
    { kind: 'choice' },
    { kind: 'several', options: [{ value: '0' }, { label: 'C', value: '1' }] },
  ]);
});

test('answers are written into the form where they belong', () =>
  expect(answeredForm(form, { 0: ' so ', 1: '1', 2: ['1'] })).toMatchObject([
    { optionData: ' so ' },
    { optionData: ['A', 'A'], dropDownSelection: 'A' },
    {
      optionData: [
        { text: 'B', selected: false },
        { text: 'C', selected: true },
      ],
    },
  ]));
