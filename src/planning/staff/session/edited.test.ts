import { mergedList } from '@/basics';
import { mergedStudents, mergedTaught } from './edited';

const ids = (text: string) => text.split(',').filter(Boolean);

test.each([
  ['two add something', 'a,b', 'a', 'a,c', 'a,c,b'],
  ['one removes what the other leaves', 'a,b,c', 'a,b', 'b', 'b,c'],
  ['both remove the same', 'b', 'a,b', 'b', 'b'],
  ['nothing was changed here', 'c', 'a,b', 'a,b', 'c'],
])('a list on which %s', (_, now, from, to, merged) => {
  expect(mergedList(ids(now), { from: ids(from), to: ids(to) }).join(',')).toBe(merged);
  expect(mergedStudents(now, { from, to })).toBe(merged);
});

test('a session for some students becomes one for all, and the other way round', () => {
  expect(mergedStudents('a,b', { from: 'a', to: 'all' })).toBe('all');
  expect(mergedStudents('all', { from: 'all', to: 'a,b' })).toBe('a,b');
});

test('a topic is begun or ended, not both, though two teachers say so', () => {
  const from = { inprogress: ['1'], completed: [] };
  const now = { inprogress: ['1', '2'], completed: ['3'] };
  expect(mergedTaught(now, { from, to: { inprogress: ['3'], completed: ['1'] } })).toEqual({
    inprogress: ['2', '3'],
    completed: ['1'],
  });
});
