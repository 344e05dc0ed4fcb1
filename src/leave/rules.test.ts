/*
 * Checks the rules for counting days, for problems in the leave form and for punched days, each
 * with a table of cases. The form cases start from a form and demands without any problem and
 * change only what the case is about.
 */
import { daysOf, isPunched, type LeaveForm, type LeaveType, problemsOf } from './rules';

// 3 to 5 May are three days, and half of each makes 1.5. Dates in the wrong order and a missing
// date both count as 0.
test.each([
  ['2027-05-03', '2027-05-03', 'fullday', 1],
  ['2027-05-03', '2027-05-05', 'halfday-2', 1.5],
  ['2027-03-01', '2027-02-28', 'fullday', 0],
  ['2027-05-03', '', 'fullday', 0],
] as const)('from %s to %s, %s', (from, to, dayType, days) => expect(daysOf(from, to, dayType)).toBe(days));

const form: LeaveForm = {
  from: '2027-05-03',
  to: '2027-05-03',
  dayType: 'fullday',
  type: '41',
  reason: 'Rest',
  start: '',
  end: '',
  extraDay: '',
  colleagues: [],
};
const casual = { key: '41', id: '41', title: '', version: '', isShort: false, isCompensatory: false };
/**
 * From 10:00 to 11:30 are 90 minutes, which is over this limit of 60.
 */
const short: LeaveType = { ...casual, key: '44', id: '44', isShort: true, most: 60 };
const nothing = { type: casual, needsFile: false, needsColleagues: false, hasFile: false };

test.each<[string, Partial<LeaveForm>, Partial<Parameters<typeof problemsOf>[1]>, string | undefined]>([
  ['nothing wrong', {}, {}, undefined],
  ['dates the wrong way round', { to: '2027-05-01' }, {}, 'From date should be smaller than to date.'],
  [
    'an end before the start',
    { start: '11:00', end: '10:00' },
    { type: short },
    "Duration time shouldn't br empty!",
  ],
  ['too long', { start: '10:00', end: '11:30' }, { type: short }, 'Duration cannot be greater than 60 mins.'],
  ['no limit known', { start: '10:00', end: '11:30' }, { type: { ...short, most: undefined } }, undefined],
  ['a type that these days do not offer', {}, { type: undefined }, 'Please select leave type'],
  [
    'an extra day that these days do not offer',
    { extraDay: '2027-04-25' },
    { type: { ...casual, isCompensatory: true }, extraDays: ['2027-05-02'] },
    'Please select extra working days.',
  ],
  ['a file missing', {}, { needsFile: true }, 'Attachment is mandatory for continued processing.'],
  ['nobody standing in', {}, { needsColleagues: true }, 'Please select alternate responsible.'],
])('%s', (_, some, demands, problem) => {
  const found = problemsOf({ ...form, ...some }, { ...nothing, ...demands }) ?? {};
  // The first text found is the one compared, so the order in which `problemsOf` fills its result
  // matters. Without a problem the list is empty and its first entry undefined.
  expect(Object.values(found).filter(Boolean)[0]).toBe(problem);
});

// The flags are text. If 'false' counted as true, 'halfday-2' would come out as punched. A short
// leave is never punched, whatever the flags say.
test.each([
  ['halfday-1', true],
  ['fullday', true],
  ['halfday-2', false],
  ['shortleave', false],
] as const)('who was there in the morning can’t take %s: %s', (dayType, expected) =>
  expect(isPunched([{ isFull: 'false', isFirstHalf: 'true', isSecondHalf: 'false' }], dayType)).toBe(
    expected,
  ),
);
