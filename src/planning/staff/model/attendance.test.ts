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
  toggled,
  withMarks,
} from './attendance';
import { studentsChosen, studentsNamed, studentsOf } from './students';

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
const start = storedMarking({ attendance: 'NONE' });

test.each<[string, Marking, string]>([
  ['all present', bulkMarking.allPresent({ ...start, absentIds: ['12', '99'] }, all), '99'],
  ['all absent', bulkMarking.allAbsent(start, all), '2,12,15,20'],
  ['all absent, then one not', toggled(bulkMarking.allAbsent(start, all), '15'), '2,12,20'],
  ['as the device saw them', bulkMarking.biometric(start, all), '12,15,20'],
  ['as the portal holds it', bulkMarking.online(bulkMarking.allAbsent(start, all), all, '12'), '12'],
  ['everybody was there', bulkMarking.online(bulkMarking.allAbsent(start, all), all, ''), ''],
  ['nothing is known there', bulkMarking.online(toggled(start, '15'), all, 'NONE'), '15'],
])('marks the class: %s', (_, marking, ids) => {
  expect(absent(marking)).toBe(ids);
});

test('typed names find students by user name, PRN and roll number, whatever the letter case', () => {
  expect(studentsNamed(' ASHA, p-2 ,, 18, nobody', students)).toEqual({
    ids: ['2', '12', '15'],
    unknown: ['NOBODY'],
  });
  expect(studentsNamed(' , ', students)).toEqual({ ids: [], unknown: [] });
  const marking = markedByName({ ...start, absentIds: ['99'] }, ['2', '12'], 'Absent', all);
  expect(absent(marking)).toBe('2,12');
  expect(absent(markedByName(marking, ['12'], 'Present', all))).toBe('2');
});

test('sends whoever is absent, also who left the class, and "NONE" until it is taken', () => {
  const sent = (marking: Marking, known = all) => attendanceToSend('list', marking, known).absentStudent;
  const marking = storedMarking({ attendance: '12,99' });
  expect(attendanceToSend('list', marking, all)).toEqual({
    // Unpaid fees and a leave go before the mark.
    absentStudent: '99,2,15',
    studentAttendanceObject: { 2: 'Absent', 12: 'Present', 15: 'Absent', 20: 'Present' },
  });
  // With the code the device goes before all, then a leave.
  expect(attendanceToSend('code', marking, all)).toEqual({
    absentStudent: '15',
    studentAttendanceObject: { 2: 'Present', 12: 'Present', 15: 'Absent', 20: 'Present' },
  });
  expect(sent(storedMarking({ attendance: '' }), plain)).toBe('');
  expect(sent(start, plain)).toBe('NONE');
  expect(sent(bulkMarking.reset(marking, plain), plain)).toBe('NONE');
  expect(sent(bulkMarking.reset(marking, all))).toBe('2,15');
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
  const from = storedMarking({ attendance: '12,20' });
  const marks = marksBetween(from, remarked(toggled(toggled(from, '2'), '12'), '15', { isLate: true }));
  const now = storedMarking({ attendance: '12,15', remarks: { 20: late } });
  const both = withMarks(now, marks);
  expect(both.absentIds.toSorted()).toEqual(['15', '2']);
  expect(both.remarks).toEqual({ 15: late, 20: late });
  expect(marksBetween(both, withMarks(both, marks))).toBeUndefined();
  expect(marksBetween(from, toggled(toggled(from, '2'), '2'))).toBeUndefined();
});
