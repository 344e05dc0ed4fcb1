import { readYears } from './years';

test.each([
  ['a list', ['13', '12'], ['13', '12']],
  ['a record', { 0: '13', 1: '12' }, ['13', '12']],
  ['a text', '13,12', ['13', '12']],
  ['the only one as a number', 12, ['12']],
])('the order of the years may come as %s', (_, sortedIdArray, found) => {
  const data = { 12: { year_text: '2026-27' }, 13: { year_text: '2027-28' } };
  expect(readYears({ data, sortedIdArray }).map(({ value }) => value)).toEqual(found);
});
