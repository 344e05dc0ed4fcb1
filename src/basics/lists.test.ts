import { idsIn, inOrder, listIfSent, listIn, sameId } from './lists';

test('reads lists and ids in every form in which the portal sends them', () => {
  const rows = [{ id: 3 }, { id: 7 }];
  for (const [sent, read] of [
    [rows, rows],
    [{ 0: rows[0], 12: rows[1] }, rows],
    ...['', {}, [], null, undefined, 'none', 0].map((none) => [none, []]),
  ] as const)
    expect(listIn(sent)).toEqual(read);
  expect([undefined, null, '', []].map((sent) => listIfSent(sent))).toEqual([undefined, undefined, [], []]);
  for (const sent of [[3, '7'], { a: 3, b: '7' }, '3, 7', '3,7,']) expect(idsIn(sent)).toEqual(['3', '7']);
  expect([7, '', null, undefined].map(idsIn)).toEqual([['7'], [], [], []]);
  expect([sameId(7, '7'), sameId(7, 8), sameId(undefined, undefined)]).toEqual([true, false, false]);
});

test('an order names rows by their own ids, whatever their keys', () => {
  const rows = [{ id: 3 }, { id: 7 }, { id: 9 }];
  expect(inOrder(['7', 3, 7, 8], rows, ({ id }) => id)).toEqual([{ id: 7 }, { id: 3 }]);
  expect(inOrder('', rows, ({ id }) => id)).toEqual([]);
});
