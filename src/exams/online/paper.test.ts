import { readPaper, readRemaining, shuffled, writeRemaining } from './paper';
import { evaluate } from './scoring';

const record = (marks: string, more = {}) => ({
  question: { qType: 'SINGLE-CHOICE', qText: 'Why?', qImage: '' },
  marks,
  answers: [{ aUID: 5, aText: 'So', aStatus: 'T' }],
  ...more,
});
const reply = {
  data: { 1: record('1'), 2: record('1'), 3: record('2'), 4: record('2') },
  shuffleQid: ['3', '9', 1, 4],
};
const marks = (more: Record<string, unknown>) =>
  readPaper({ ...reply, ...more }, '3').questions.map(({ id }) => id);

test.each([
  { name: 'the first ones of the order, without those that are missing', more: {}, ids: ['3', '1'] },
  { name: 'all where there is no order', more: { shuffleQid: [] }, ids: ['1', '2', '3', '4'] },
  {
    name: 'a list that names its questions itself',
    more: { shuffleQid: [], data: [record('1', { Uniqueid: '77' })] },
    ids: ['77'],
  },
  {
    name: 'as many as the marks ask for',
    more: {
      configurationFlag: 'enable',
      configuration: { 1: { displayQuestions: '2' }, 2: { displayQuestions: 2 } },
    },
    ids: ['3', '1', '4'],
  },
])('a paper has $name', ({ more, ids }) => expect(marks(more)).toEqual(ids));

test.each([
  [['F', 'T'], 'one'],
  [['T', 'F', 'T'], 'several'],
  [['T'], 'word'],
])('a question of no named kind, whose answers are %s, asks for %s', (answers, kind) => {
  const question = {
    question: { qText: 'Why?' },
    answers: answers.map((aStatus, aUID) => ({ aUID, aStatus })),
  };
  const [read] = readPaper({ data: { 1: question } }, '').questions;
  expect([read?.kind, read?.options.length]).toEqual([kind, answers.length]);
  expect(evaluate(read ? [read] : [], { 1: ['0'] }, { negative: '0', outOf: 10 }).score).toBe(0);
});

test('an earlier sitting comes back with its answers and its time', () => {
  const saved = {
    userSelection: '[{"q":3,"a":[5],"s":"c"},{"q":"1","a":[""],"s":"i"}]',
    remainingTime: '7:5',
  };
  expect(readPaper({ ...reply, ...saved, isAutoSaved: 'true' }, 4).saved).toEqual({
    answers: { 3: ['5'], 1: [] },
    left: 425,
  });
  for (const userSelection of ['', undefined, '[{"q":3'])
    expect(readPaper({ ...reply, userSelection }, 4).saved).toEqual({});
  const odd = [
    { q: 3, a: 5 },
    { q: 1, a: null },
    { q: 4, a: ['7'] },
  ];
  for (const userSelection of [odd, JSON.stringify(odd), JSON.stringify({ ...odd })])
    expect(readPaper({ ...reply, ...saved, userSelection, isAutoSaved: true }, 4).saved).toEqual({
      answers: { 3: ['5'], 1: [], 4: ['7'] },
      left: 425,
    });
  expect(writeRemaining(readRemaining('7:5') ?? 0)).toBe('7:5');
});

test('no option stays in its place', () => {
  expect(shuffled(['True', 'False'])).toEqual(['False', 'True']);
  const letters = ['a', 'b', 'c', 'd', 'e'];
  expect(shuffled(letters).some((letter, at) => letter === letters[at])).toBe(false);
});
