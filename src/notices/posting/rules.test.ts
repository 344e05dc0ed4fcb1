import type { PickedFile } from '@/platform/files';
import { choosePersons, tickAll, tickDepartment, tickGroup, tickOf } from './assignees';
import { judgeNoticeFiles } from './noticeFiles';

const semesters = [
  { value: '31', label: 'Semester 1' },
  { value: '32', label: 'Semester 2' },
];
const department = { value: '12', label: 'Civil', semesters };
const other = { value: '11', label: 'Computer', semesters: [] };

test('a department is chosen as a whole, by semesters or by persons, and not at all when none are left', () => {
  const whole = tickDepartment({}, '12');
  expect([whole, tickOf(whole, department)]).toEqual([{ 12: {} }, true]);
  const half = tickGroup(whole, department, '32');
  expect([half, tickOf(half, department)]).toEqual([{ 12: { 31: 'all' } }, 'mixed']);
  expect(tickOf({ 12: { 21: 'all', 22: 'all' } }, department)).toBe('mixed');
  expect(tickGroup(half, department, '31')).toEqual({});
  expect(tickGroup({}, department, '31')).toEqual({ 12: { 31: 'all' } });
  expect(tickGroup({ 12: 'all' }, department, '31')).toEqual({ 12: { 32: 'all' } });
  expect(choosePersons(whole, '12', [501, 502])).toEqual({ 12: [501, 502] });
  expect(choosePersons({ 12: [501] }, '12', [])).toEqual({});
  expect(tickAll({}, [other, department])).toEqual({ 11: 'all', 12: 'all' });
  expect(tickAll(half, [other, department])).toEqual({});
});

const file = (name: string, size = 5_000_000): PickedFile => ({ uri: name, name, type: '', size });
const five = ['a.jpg', 'b.jpeg', 'c.PNG', 'd.pdf', 'e.pdf'].map((name) => file(name));
const stored = { name: 'old.pdf', uri: 'http://portal/old.pdf' };

test.each([
  ['five at once, beside a stored one', five, [stored], 5, undefined],
  ['two after four', five.slice(3), five.slice(0, 4), 0, 'Please Select Only 5 Files'],
  ['a large one alone', [file('a.pdf', 5_000_001)], [], 0, 'Selected file has size greater'],
  ['a large one of three', [...five.slice(3), file('f.pdf', 5_000_001)], [], 2, 'One of the file has size'],
  ['another kind among others', [file('scan.gif'), file('a.pdf')], [], 0, 'Invalid file type.'],
  ['a name without an ending', [file('pdf')], [], 0, 'Invalid file type.'],
])('files: %s', (_, picked, held, taken, words) => {
  const { accepted, said } = judgeNoticeFiles(picked, held);
  expect(accepted).toHaveLength(taken);
  expect(said[0]?.text.slice(0, words?.length)).toBe(words);
});
