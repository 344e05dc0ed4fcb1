import { barredText, elapsedMinutes, examTime, type OnlineExamItem } from './exams';

const exam: OnlineExamItem = {
  examId: 1,
  examName: 'Quiz',
  examMarks: 10,
  duration: '60',
  negativeMarking: '0',
  displayQuestionNumber: 5,
  startTimeUnFormatted: '10:00:00',
  studentExamStartTime: '0000-00-00 00:00:00',
  allowStartExam: true,
  accessErrorMessage: 'Ask the office.',
};
const strict = { strictMode: 'on' };
const started = { studentExamStartTime: '2025-03-05 14:07:00' };
const at = (clock: string) => new Date(`2027-01-15T${clock}`);

test.each([
  ['open', {}, undefined],
  ['begun and not strict', started, undefined],
  [
    'not allowed, whatever else',
    { ...strict, allowStartExam: false, mobileAccess: '1' },
    /^Ask the office\.$/,
  ],
  ['for computers', { mobileAccess: '1' }, /^This exam cannot be accessed from the Mobile application\.$/],
  [
    'strict and begun',
    { ...strict, ...started },
    /^You've already started the exam at March 5, 2025 2:07 PM\. /,
  ],
  ['strict and still running', strict, undefined],
  ['strict and over', { ...strict, duration: 45 }, /^Exam is no longer accessible\. /],
])('%s', (_name, more, text) => {
  const barred = barredText({ ...exam, ...more }, at('10:45:10'));
  if (text) expect(barred).toMatch(text);
  else expect(barred).toBeUndefined();
});

test.each([
  ['a strict exam runs from its opening', strict, '10:45:59', 15],
  ['also past midnight', { ...strict, startTimeUnFormatted: '23:45:00' }, '00:05:00', 40],
  ['before it there is more time', strict, '09:58:30', 61],
  ['a strict exam that was begun', { ...strict, ...started }, '10:45:00', 60],
  ['any other', {}, '10:45:00', 60],
])('%s', (_name, more, clock, minutes) => {
  expect(examTime({ ...exam, ...more }, at(clock))).toBe(minutes);
});

test('the minutes before the opening count down', () =>
  expect(elapsedMinutes(exam, at('09:00:00'))).toBe(-60));
