/*
 * Checks the mentoring rules that need no screen: the state of a meeting, presence, the years of a
 * record, averages, fees and profile rows. Each test hands plain values to the functions and
 * compares what comes back, with ids and amounts given both as numbers and as text.
 */
import { stateOf, wasThere } from './meetings/records';
import { presenceOf } from './mentees/records';
import { profileRows, readFields } from './record/profile';
import { averageOf, readFees } from './record/tables';
import { recordYears } from './record/years';

// Today is fixed at 2027-01-06, so the days around it give each state. The first row is past as
// well as completed, and completed has to win; the last has no day, which is neither today nor
// past.
test.each([
  ['COMPLETED', '2027-01-05', 'Completed'],
  ['', '2027-01-05', 'Pending'],
  ['', '2027-01-06', 'Today'],
  ['', '2027-01-07', 'Upcoming'],
  [undefined, undefined, 'Upcoming'],
])('a meeting (%s) of %s is %s', (completionStatus, editdate, word) => {
  expect(stateOf({ completionStatus, editdate }, '2027-01-06').word).toBe(word);
});

// The number 4117 has to match the text '4117', also inside a record. In the last row nobody is
// called, so the answer stays open although the id is among the absent.
test.each([
  [{ totalStudent: 3, absentStudentIds: { 1: 4117 } }, false],
  [{ totalStudent: '3', absentStudentIds: ['4118'] }, true],
  [{ totalStudent: 0, absentStudentIds: ['4117'] }, undefined],
])('with %j a mentee was there: %s', (meeting, there) => {
  expect(wasThere({ unique_id: 1, ...meeting }, '4117')).toBe(there);
});

test('nobody is absent before the mentor has said so', () => {
  const words = ['', 'Yes', 'no'].map((isPresent) => presenceOf({ menteeId: 1, isPresent }).word);
  expect(words).toEqual(['Pending', 'Present', 'Absent']);
});

// The ids don't follow the years: 2014-15 has 23 and 2015-16 has 1. They can't be worked out from
// the label, so the list must keep them as they are.
test('the years of a record have the ids that the portal gave them', () => {
  expect(recordYears).toHaveLength(29);
  const ids = Object.fromEntries(recordYears.map(({ label, value }) => [label, value]));
  expect(ids).toMatchObject({
    '2001-02': 29,
    '2006-07': 24,
    '2007-08': 16,
    '2014-15': 23,
    '2015-16': 1,
    '2029-30': 15,
  });
});

test.each([
  [[80, '90.5'], '85.25'],
  [['75', '-', ''], '75.00'],
  [['80.01', 80], '80.01'],
  [['-'], undefined],
])('the average of %j is %s', (percentages, average) => {
  expect(averageOf(percentages)).toBe(average);
});

// The balance is 1000 - 100 - 400 = 600. Every kind of white space is made a plain blank first, so
// the comparison doesn't depend on which one stands after the rupee sign.
test('fee heads are found wherever they stand, and a concession leaves the balance', () => {
  const head = { type: 'fee', feeHeadName: 'Tuition', headAmount: '1000', concession: 100, amountPaid: 400 };
  const [table] = readFees({ data: { 12: { 7: { feeHeadList: [head] } } } });
  expect(table?.rows.map((cells) => cells.join(' | ').replace(/\s/g, ' '))).toEqual([
    'fee | Tuition | ₹ 1000 | ₹ 100 | ₹ 400 | ₹ 600',
  ]);
});

test('a profile shows the known fields, those of every institute first', () => {
  const field = (id: string, componentText: string, componentType = 'text') => ({
    id,
    componentType,
    configuration: { componentText },
  });
  // Number keys are walked in ascending order, so c1947 is met before d104; the expected rows
  // still put Gender first. The bank field has no text of its own and is labelled by its type.
  const configuredComponents = {
    2: field('d104', 'Gender'),
    1: field('c1947', 'Languages'),
    3: field('d113', 'Hidden'),
    4: field('d120', 'Photo', 'attachment'),
    5: { id: 'c1948', componentType: 'bank', configuration: [] },
  };
  // An unset date, a null within a list and an empty bank name each show as a dash. Fields without
  // a value here, d113 and d120, give no row.
  const values = {
    Registered_on: '14 Jul 2024',
    d104: '0000-00-00',
    c1947: ['Marathi', null, 'Hindi'],
    c1948: { studentBankDetails: { ifscCode: 'SHYD', bank_name: '' } },
    streamName: 'Science',
  };
  expect(profileRows(readFields({ data: { 1: { configuredComponents } } }), values)).toEqual([
    { label: 'Gender', value: '-' },
    { label: 'Languages', value: 'Marathi, -, Hindi' },
    {
      label: 'bank',
      lines: [
        ['Ifsc Code', 'SHYD'],
        ['Bank Name', '-'],
      ],
    },
    { label: 'Registered On', value: '14 Jul 2024' },
    { label: 'Default Department', value: 'Science' },
  ]);
});
