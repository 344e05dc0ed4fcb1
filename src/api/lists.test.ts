import { orderedRecords } from './lists';

const data = { 12: { id: '12' }, 7: { id: '7' } };

test.each([
  ['ids', ['12', '7'], ['12', '7']],
  ['one text', '12,7', ['12', '7']],
  ['a single number', 12, ['12']],
  ['an empty text', '', []],
  ['nothing', undefined, ['7', '12']],
])('the order of a list may be %s', (_, sortedIdArray, found) => {
  expect(orderedRecords<{ id: string }>({ data, sortedIdArray }).map(({ id }) => id)).toEqual(found);
});
