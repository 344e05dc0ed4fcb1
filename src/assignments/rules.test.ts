import type { Answers } from '@/components';
import { missingAnswers, readAnswers, submissionOf } from './answers';
import { type AssignmentItem, closedText } from './assignment';
import { marksProblem, movedTotal, storedMarks, totalOf } from './grading/marks';
import { questionsIn, readPaper } from './paper';

const row: Partial<AssignmentItem> = {
  displayStartDate: '5th Mar,2027',
  displayEndDate: '7th Mar,2027',
  displayStartTime: '10:00 am',
  displayEndTime: '11:00 AM',
  performanceData: '',
};

test.each([
  ['before its first day', '2027-03-05T09:59', {}, 'Assignment is not started yet.'],
  ['in its first minute', '2027-03-05T10:00', {}, undefined],
  ['in its closing minute', '2027-03-06T11:00', {}, 'Assignment will open in 10:00 AM to 11:00 AM .'],
  ['after its last day', '2027-03-07T11:01', {}, 'Assignment is Expired.'],
  ['handed in, at any time', '2028-01-01T00:00', { performanceData: ['9'] }, undefined],
])('an assignment %s', (_, now, more, said) => {
  expect(closedText({ ...row, ...more } as AssignmentItem, new Date(now))).toBe(said);
});

const option = (aUID: number, aText: string, aStatus = 'F') => ({ aUID, aText, aStatus });
const ask = (unique_id: number, parentid: number, qType: string, marks: string, answers: object[] = []) => ({
  unique_id,
  parentid,
  type: 'question',
  questionid: unique_id + 800,
  marks,
  questionData: { question: { qType, qText: 'What?' }, answers },
});
const section = (unique_id: number, parentid: number, name: string, mandatory_question: string) => ({
  unique_id,
  parentid,
  type: 'section',
  section: name,
  mandatory_question,
});

const records = [
  section(10, 0, 'Basics', '2'),
  ask(11, 10, 'SINGLE-CHOICE', '2', [option(1, 'a', 'T'), option(2, 'b')]),
  section(12, 10, 'Keys', '0'),
  ask(13, 12, 'MULTIPLE-CHOICE', '0.5', [option(5, 'c', 'T'), option(7, 'd', 'T'), option(9, 'e')]),
  ask(14, 0, 'ONE-WORD', '1', [option(3, 'Paris')]),
];
const paperOf = (list: { unique_id: number }[]) =>
  readPaper({ data: Object.fromEntries(list.map((record) => [record.unique_id, record])) });
const paper = paperOf(records);

test('questions carry the numbers of their sections', () => {
  expect(questionsIn(paper).map(({ number, section }) => [number, section?.title])).toEqual([
    ['1.1', 'Basics'],
    ['1.2.1', 'Keys'],
    ['2', undefined],
  ]);
});

test('records of another set keep their numbers to themselves', () => {
  const data = { 1: { ...ask(1, 0, 'ONE-WORD', '1'), subassignment_id: 7 }, 2: ask(2, 0, 'ONE-WORD', '1') };
  expect(questionsIn(readPaper({ data }, '8')).map(({ number }) => number)).toEqual(['2']);
});

test.each<[string, Answers, string | undefined]>([
  [
    'one of two mandatory answers',
    { 811: ['1'] },
    'Complete the 2 mandatory questions of the "Basics" section',
  ],
  ['one of them in a section inside', { 811: ['2'], 813: ['9'] }, undefined],
])('with %s', (_, answers, said) => {
  const found = missingAnswers(paper, answers);
  if (said) expect(found).toMatch(said);
  else expect(found).toBeUndefined();
});

test.each<[string, Answers, string]>([
  ['all right, in any order and case', { 811: ['1'], 813: ['7', '5'], 814: ['paris'] }, '3.5'],
  ['one choice too many, a blank too many', { 811: ['1'], 813: ['5', '7', '9'], 814: ['Paris '] }, '2'],
  ['a choice taken back', { 811: [] }, '0'],
])('%s brings its marks, and comes back as it was given', (_, answers, marks) => {
  const sent = submissionOf(paper, answers);
  expect(sent.marks).toBe(marks);
  const given = Object.fromEntries(Object.entries(answers).filter(([, answer]) => answer.length > 0));
  expect(readAnswers(JSON.stringify(sent.performance), questionsIn(paper))).toMatchObject(given);
});

test('sentences leave the total to the teacher', () => {
  const withText = paperOf([...records, ask(15, 0, 'DESCRIPTIVE', '5')]);
  expect(submissionOf(withText, { 811: ['1'], 815: ['Because.'] }).marks).toBe('0');
});

test('marks that were given automatically stay in the total', () => {
  const marks = storedMarks('{"811":{"marks":2},"813":{"marks":0},"814":{"marks":"0"}}', questionsIn(paper));
  // The last one is the teacher's.
  expect(marks).toEqual({ 811: '2', 813: '', 814: '0' });
  expect([totalOf('0', marks), totalOf('12', marks)]).toEqual(['2', '12']);
  expect(['4.5', ''].map((typed) => movedTotal('12', { 7: '3' }, { 7: typed }))).toEqual(['13.5', '9']);
});

test.each([
  ['20', false, undefined],
  ['200', false, 'Entered marks is exceeding than the total score of 20'],
  ['21', true, 'Entered marks is exceeding than the marks of the question.'],
  ['-1', true, 'Only numbers are allowed.'],
  ['.', true, 'Only numbers are allowed.'],
  ['', true, undefined],
])('marks of "%s"', (text, ofQuestion, said) => expect(marksProblem(text, '20.00', ofQuestion)).toBe(said));
