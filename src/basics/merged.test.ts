import { merged } from './merged';

const row = (id: string, text: string, place = '') => ({ id, text, place });
const cells = (...given: string[]) => JSON.stringify({ a: given[0], b: given[1] });

test.each([
  ['a text that only others have changed', 'old', 'old', 'theirs', 'theirs', false],
  ['a text that only was changed here', 'old', 'mine', 'old', 'mine', false],
  ['a text that both have changed', 'old', 'mine', 'theirs', 'mine', true],
  ['a text that both have changed alike', 'old', 'new', 'new', 'new', false],
  ['a number that comes as a text', 5, 7, '5', 7, false],
  ['ticks', ['a', 'b'], ['b', 'c'], ['a', 'b', 'd'], ['b', 'd', 'c'], false],
  [
    'rows of which each has changed another',
    [row('1', 'old'), row('2', 'old')],
    [row('1', 'mine'), row('2', 'old')],
    [row('2', 'theirs'), row('1', 'old', 'there'), row('3', 'new')],
    [row('2', 'theirs'), row('1', 'mine', 'there'), row('3', 'new')],
    false,
  ],
  [
    'a row that both have changed',
    [row('1', 'old')],
    [row('1', 'mine')],
    [row('1', 'x')],
    [row('1', 'mine')],
    true,
  ],
  [
    'a changed row that somebody has removed',
    [row('1', 'old')],
    [row('1', 'mine')],
    [],
    [row('1', 'mine')],
    true,
  ],
  ['a removed row that somebody has changed', [row('1', 'old')], [], [row('1', 'theirs')], [], true],
  [
    'a list that was put in another order here, and grew elsewhere',
    [row('1', 'a'), row('2', 'b')],
    [row('2', 'b'), row('1', 'a')],
    [row('1', 'a'), row('3', 'new'), row('2', 'b')],
    [row('2', 'b'), row('1', 'a'), row('3', 'new')],
    false,
  ],
  [
    'rows without ids that say the same, and have got ids since',
    [],
    [{ text: 'A & B' }, { text: 'A & B' }, { text: 'mine' }],
    [
      { id: 7, text: 'A &amp; B' },
      { id: 8, text: 'A &amp; B ' },
    ],
    [{ id: 7, text: 'A &amp; B' }, { id: 8, text: 'A &amp; B ' }, { text: 'mine' }],
    false,
  ],
  [
    'an empty row that others have added beside one',
    [{ text: '' }],
    [{ text: '' }, { text: 'mine' }],
    [{ text: '' }, { text: '' }],
    [{ text: '' }, { text: '' }, { text: 'mine' }],
    false,
  ],
  ['a text that the portal has rewritten', 'Tea & milk\n', 'Tea', 'Tea &amp; milk', 'Tea', false],
  ['the cells of a table', cells('1', '1'), cells('1', '2'), cells('3', '1'), cells('3', '2'), false],
  ['the first cells of a table', '', '{"b":"2"}', '{"a":"1"}', '{"a":"1","b":"2"}', false],
  [
    'a file that has arrived',
    [],
    [{ uri: 'blob:1', name: 'a.pdf' }],
    [{ uri: 'stored/a.pdf', name: 'a.pdf' }],
    [{ uri: 'stored/a.pdf', name: 'a.pdf' }],
    false,
  ],
  [
    'a file that has arrived with a number before its name, beside a colleague’s',
    [],
    [{ uri: 'blob:1', name: 'a.pdf' }],
    [
      { uri: 'stored/2d71-a.pdf', name: '2d71-a.pdf' },
      { uri: 'stored/plan-a.pdf', name: 'plan-a.pdf' },
    ],
    [
      { uri: 'stored/2d71-a.pdf', name: '2d71-a.pdf' },
      { uri: 'stored/plan-a.pdf', name: 'plan-a.pdf' },
    ],
    false,
  ],
  [
    'a file that is taken away beside one of nearly its name',
    [{ uri: 'blob:1', name: 'a.pdf' }],
    [],
    [
      { uri: 'stored/a-2.pdf', name: 'a-2.pdf' },
      { uri: 'stored/a.pdf', name: 'a.pdf' },
    ],
    [{ uri: 'stored/a-2.pdf', name: 'a-2.pdf' }],
    false,
  ],
  [
    'a file that is taken away where a colleague has replaced it',
    [{ uri: 'stored/1/a.pdf', name: 'a.pdf' }],
    [],
    [{ uri: 'stored/2/a.pdf', name: 'a.pdf' }],
    [{ uri: 'stored/2/a.pdf', name: 'a.pdf' }],
    false,
  ],
  ...[
    ['a.pdf', 'a-2.pdf'],
    ['a.pdf', '1704153600_a-2.pdf'],
    ['At ten (1).pdf', '2d71-At-ten-1-.pdf'],
    ['प्रवेश 1.pdf', '-1.pdf'],
  ].map(([name, kept]): [string, ...unknown[]] => {
    const stored = [{ uri: `stored/${kept}`, name: kept }];
    return [`${name} that was stored as ${kept}`, [], [{ uri: 'blob:1', name }], stored, stored, false];
  }),
])('%s', (_, from, to, now, value, clash) =>
  expect(merged<unknown>(now, { from, to, out: to })).toEqual({ value, clash }),
);

test('a colleague’s file of the same name takes nobody’s place', () => {
  const mine = { uri: 'blob:1', name: 'image.jpg' };
  const theirs = { uri: 'stored/image.jpg', name: 'image.jpg' };
  expect(merged([theirs], { from: [], to: [mine] })).toEqual({ value: [theirs, mine], clash: false });
});
