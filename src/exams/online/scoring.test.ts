import type { Answers, Question } from '@/components';
import { evaluate } from './scoring';

const options = [
  { id: '1', text: 'A' },
  { id: '2', text: 'B', correct: true },
  { id: '3', text: 'C', correct: true },
];
const ask = (id: string, kind: Question['kind'], marks = 1): Question => ({
  id,
  kind,
  marks,
  text: '',
  options: kind === 'word' ? [{ id: '9', text: 'R&amp;D ' }] : options,
});
const exam = { negative: '1', outOf: 50 };
const alike = (count: number, marks: number) =>
  Array.from({ length: count }, (_, at) => ask(String(at), 'one', marks));
const all = (questions: Question[], given: string): Answers =>
  Object.fromEntries(questions.map(({ id }) => [id, [given]]));

test('judges every kind of question', () => {
  const questions = [
    ask('a', 'one'),
    ask('b', 'one'),
    ask('c', 'several'),
    ask('d', 'word'),
    ask('e', 'word'),
  ];
  const answers = { a: ['3'], b: ['1'], c: ['2'], d: [' r&d'] };
  expect(evaluate(questions, answers, exam)).toEqual({
    score: 1.5,
    performance: [
      { q: 'a', a: ['3'], s: 'c' },
      { q: 'b', a: ['1'], s: 'i' },
      { q: 'c', a: ['2'], s: 'i' },
      { q: 'd', a: [' r&d'], s: 'c' },
      { q: 'e', a: [''], s: 'i' },
    ],
  });
  expect(evaluate([ask('c', 'several')], { c: ['3', '2'] }, exam).score).toBe(1);
});

test.each([
  { name: 'a third of three marks', marks: 3, marking: { negative: '2' }, given: '1', score: -0.99 },
  { name: 'half a hundredth, away from nothing', marks: 0.5, marking: {}, given: '1', score: -0.13 },
  { name: 'nothing', marks: 2, marking: { negative: '0' }, given: '1', score: 0 },
])('a wrong answer costs $name', ({ marks, marking, given, score }) => {
  expect(evaluate([ask('a', 'one', marks)], { a: [given] }, { ...exam, ...marking }).score).toBe(score);
});

test.each<{ name: string; counted: Record<number, number>; given: string; score: number }>([
  { name: 'the first two of four', counted: { 2: 2 }, given: '2', score: 4 },
  { name: 'none where their marks are not named', counted: { 1: 4 }, given: '2', score: 0 },
  { name: 'but every wrong one is deducted', counted: { 2: 1 }, given: '1', score: -2 },
])('of right answers count $name', ({ counted, given, score }) => {
  const questions = alike(4, 2);
  const result = evaluate(questions, all(questions, given), { ...exam, counted });
  expect(result.score).toBe(score);
  expect(result.performance.every(({ s }) => s === (given === '2' ? 'c' : 'i'))).toBe(true);
});

test('no more than the exam has is scored', () => {
  const questions = alike(21, 2.5);
  expect(evaluate(questions, all(questions, '2'), exam).score).toBe(50);
});
