import {
  attendanceToSend,
  bulkMarking,
  type Marking,
  markedByName,
  marksBetween,
  noSources,
  remarked,
  remarksToSend,
  type Sources,
  storedMarking,
  studentsChosen,
  studentsNamed,
  studentsOf,
  toggled,
  wasPresent,
  withMarks,
} from './attendance';

const students = studentsOf([
  { id: 2, username: 'asha', prn: 'P-2', rollno: '17', firstName: 'Asha', lastName: 'Kulkarni' },
  { learnerid: '12', username: 'rohan', rollno: '18', learnerfname: 'Rohan', learnerlname: 'Deshmukh' },
  { id: 15, username: 'meera', rollno: '18', name: 'Meera Nair' },
  { id: 20, username: 'imran' },
]);
const sources: Sources = {
  feesDue: ['2'],
  leaves: { 12: true, 15: false },
  scanned: ['2', '20'],
  biometric: ['2'],
};
const all = { students, sources };
const plain = { students, sources: noSources };
const absent = (marking: Marking) => marking.absentIds.join(',');
const start = storedMarking({ attendance: 'NONE' }, plain);

test.each([
  ['NONE', { taken: false, absentIds: ['2'] }],
  ['', { taken: true, absentIds: ['2'] }],
  ['12,99', { taken: true, absentIds: ['12', '99', '2'] }],
])('a stored attendance of "%s" with unpaid fees', (attendance, marking) => {
  expect(storedMarking({ attendance }, all)).toMatchObject(marking);
});

test.each<[string, Marking, string]>([
  [
    'all present, but who owes fees',
    bulkMarking.allPresent({ ...start, absentIds: ['12', '99'] }, all),
    '99,2',
  ],
  ['all absent', bulkMarking.allAbsent(start, all), '2,12,15,20'],
  ['all absent, then one not', toggled(bulkMarking.allAbsent(start, all), '15'), '2,12,20'],
  ['as the device saw them', bulkMarking.biometric(start, all), '12,15,20'],
  ['as the portal holds it', bulkMarking.online(bulkMarking.allAbsent(start, all), all, '12'), '12'],
  ['everybody was there', bulkMarking.online(bulkMarking.allAbsent(start, all), all, ''), ''],
  ['nothing is known there', bulkMarking.online(toggled(start, '15'), all, 'NONE'), '15'],
])('marks the class: %s', (_, marking, ids) => {
  expect(absent(marking)).toBe(ids);
});

test('a reset is an attendance not taken, unless somebody owes fees', () => {
  expect(bulkMarking.reset(start, plain).taken).toBe(false);
  expect(bulkMarking.reset(start, all)).toMatchObject({ taken: true, absentIds: ['2'] });
});

test('typed names find students by user name, PRN and roll number, whatever the letter case', () => {
  expect(studentsNamed(' ASHA, p-2 ,, 18, nobody', students)).toEqual({
    ids: ['2', '12', '15'],
    unknown: ['NOBODY'],
  });
  expect(studentsNamed(' , ', students)).toEqual({ ids: [], unknown: [] });
  const everybody = students.map(({ id }) => id);
  expect(absent(markedByName(start, everybody, 'Absent', all))).toBe('2,15,20');
  expect(absent(markedByName(bulkMarking.allAbsent(start, all), ['2', '12', '15'], 'Present', all))).toBe(
    '2,15,20',
  );
});

test.each([
  // On the list unpaid fees go first, then a leave; with the code the device, then a leave, then fees.
  ['list', { 2: false, 12: true, 15: false, 20: true }],
  ['code', { 2: true, 12: true, 15: false, 20: true }],
] as const)('who was there in the end, marked on the %s', (on, expected) => {
  const found = students.map(({ id }) => [id, wasPresent(on, id, sources, true)]);
  expect(Object.fromEntries(found)).toEqual(expected);
});

test('sends whoever is absent, also who left the class, and "NONE" until it is taken', () => {
  const marking = { ...start, taken: true, absentIds: ['12', '99'] };
  expect(attendanceToSend('list', marking, all)).toEqual({
    absentStudent: '99,2,15',
    studentAttendanceObject: { 2: 'Absent', 12: 'Present', 15: 'Absent', 20: 'Present' },
  });
  expect(attendanceToSend('list', { ...start, taken: true }, plain).absentStudent).toBe('');
  expect(attendanceToSend('list', start, plain).absentStudent).toBe('NONE');
});

test('sends the remarks that say something; the first time one of everybody', () => {
  const late = { isLate: true, isExcused: false, remark: '' };
  const marking = { ...start, remarks: { 12: late } };
  expect(remarksToSend(marking, students)).toEqual({ 12: late });
  // A colleague may have let others in since the class was opened.
  expect(remarksToSend(marking, students.slice(2))).toEqual({ 12: late });
  expect(Object.keys(remarksToSend(marking, students, true))).toHaveLength(4);
});

test('a session for chosen students lists them in the order of the class', () => {
  const all = studentsOf([{ id: 13 }, { id: 7 }, { id: 3 }]);
  expect(studentsChosen(all, '3,7,99').map(({ id }) => id)).toEqual(['7', '3']);
});

test('marks made here lie over what the portal holds by now, and change nobody else', () => {
  const late = { isLate: true, isExcused: false, remark: '' };
  const from = storedMarking({ attendance: '12,20' }, plain);
  const marks = marksBetween(from, remarked(toggled(toggled(from, '2'), '12'), '15', { isLate: true }));
  const now = storedMarking({ attendance: '12,15', remarks: { 20: late } }, plain);
  const both = withMarks(now, marks);
  expect(both.absentIds.toSorted()).toEqual(['15', '2']);
  expect(both.remarks).toEqual({ 15: late, 20: late });
  expect(marksBetween(from, toggled(toggled(from, '2'), '2'))).toBeUndefined();
});

test.each([
  ['allPresent', '', '15'],
  ['allAbsent', '2,12,15,20', '12,2,20'],
] as const)(
  '%s counts for every student, also for those whom a colleague marks meanwhile',
  (bulk, all, one) => {
    const from = storedMarking({ attendance: all }, plain);
    const now = storedMarking({ attendance: '12' }, plain);
    const marks = marksBetween(from, bulkMarking[bulk](from, plain));
    expect(withMarks(now, marks).absentIds.toSorted()).toEqual(all.split(',').filter(Boolean).toSorted());
    const then = marksBetween(from, toggled(withMarks(from, marks), '15'));
    expect(absent(withMarks(now, then))).toBe(one);
  },
);
