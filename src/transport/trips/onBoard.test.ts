/*
 * Checks how the absent list is read, switched, written and counted, and whom a code names. The
 * three passengers share one list; their numeric ids turn up as strings in the results.
 */
import { absentIn, countOnBoard, namedBy, switchMore, toSave, withSwitches } from './onBoard';

const passengers = [
  { uniqueId: 1, grn: 55 },
  { uniqueId: 2, admissionNo: '55' },
  { uniqueId: 3, ovUserId: 'CS-3' },
];
const trip = { uniqueId: 9, scheduleId: 7 };

test.each([
  ['nothing recorded', undefined, ['1', '2', '3']],
  ['an empty record', [], ['1', '2', '3']],
  ['nobody absent', ['All Passenger Present'], []],
  ['one absent', ['2'], ['2']],
  ['one absent after all were there', ['All Passenger Present', '2'], ['2']],
])('%s', (_, absentPassengers, absent) =>
  expect(absentIn({ ...trip, absentPassengers }, passengers)).toEqual(absent),
);

test('what is saved reads the same again', () => {
  for (const absent of [[], ['2'], ['3', '1']])
    expect(absentIn({ ...trip, absentPassengers: toSave(absent) }, passengers)).toEqual(absent);
  // 1 drops out, 3 keeps its place, and 2 comes last because newly absent ones follow those
  // already saved.
  expect(withSwitches(['1', '3'], { 1: 'on board', 2: 'absent', 3: 'absent' })).toEqual(['3', '2']);
});

test('who is switched back is left to the others', () => {
  const saved = ['1', '3'];
  // 2 is on board in `saved` already, so switching it there leaves no entry.
  const switches = switchMore(switchMore({}, ['1', '2'], 'on board', saved), ['3'], 'with all', saved);
  expect(switches).toEqual({ 1: 'on board', 3: 'with all' });
  expect(switchMore(switches, ['1'], 'absent', saved)).toEqual({ 3: 'with all' });
});

test('who no longer rides along counts for nobody', () => {
  // 99 isn't among the three, so only 2 is taken off.
  expect(countOnBoard(passengers, ['2', '99'])).toBe(2);
});

test('a code that two share names both', () =>
  expect(namedBy(passengers, '55').map(({ uniqueId }) => uniqueId)).toEqual([1, 2]));

test('a card may write a number with zeros before it', () => {
  // Passenger 1 has the number 55, which "0055" equals; passenger 2 has the text "55", which must
  // match letter by letter.
  expect(namedBy(passengers, '0055').map(({ uniqueId }) => uniqueId)).toEqual([1]);
  expect(namedBy(passengers, '')).toEqual([]);
});
