import { type KnownRows, pageAfter, withPage } from './pages';

interface Row {
  id: number;
  read?: boolean;
}

const pageSize = 10;
const rules = { pageSize, keyOf: ({ id }: Row) => String(id), matches: ({ read }: Row) => !read };

/** The unread notices of a portal, read page by page while something happens to them. */
function scrollThrough(happens: Record<number, (portal: Row[], open: (id: number) => void) => void>) {
  const portal: Row[] = Array.from({ length: 45 }, (_, place) => ({ id: place + 1 }));
  let known: KnownRows<Row> | undefined;
  let asked = 0;
  const open = (id: number) => {
    portal.splice(
      portal.findIndex((row) => row.id === id),
      1,
    );
    if (known)
      known = { ...known, rows: known.rows.map((row) => (row.id === id ? { ...row, read: true } : row)) };
  };
  while (!known?.complete && asked < 20) {
    const page: number = known ? pageAfter(known, rules) : 0;
    const before = known?.rows;
    // What happens does so while the page is on its way, before the portal has read the request.
    happens[asked]?.(portal, open);
    const rows = portal.slice(page * pageSize, (page + 1) * pageSize);
    known = withPage(known, { page, rows, before }, rules);
    asked++;
  }
  const missing = portal.filter(({ id }) => id <= 45 && !known?.rows.some((row) => row.id === id));
  return { asked, missing, ids: known?.rows.map(({ id }) => id) ?? [] };
}

test('where nobody knows how long a page is, one with nothing new on it is the last', () => {
  const rules = { pageSize: 1, keyOf: ({ id }: Row) => String(id) };
  const rows = [{ id: 2 }, { id: 1 }];
  const first = withPage(undefined, { page: 0, rows }, rules);
  const next = withPage(first, { page: 1, rows, before: first.rows }, rules);
  expect([first.complete, next.complete]).toEqual([false, true]);
  const again = withPage(first, { page: 0, rows: [{ id: 3 }, { id: 2 }], before: first.rows }, rules);
  expect(again).toMatchObject({ rows: [{ id: 3 }, { id: 2 }, { id: 1 }], nextPage: 1 });
});

test('a portal that gives the same rows for every page is asked for two more and then no longer', () => {
  const rules = { pageSize: 2, keyOf: ({ id }: Row) => String(id) };
  const rows = [{ id: 3 }, { id: 2 }, { id: 1 }];
  let known = withPage(undefined, { page: 0, rows }, rules);
  const ends = [1, 2].map((page) => {
    known = withPage(known, { page, rows, before: known.rows }, rules);
    return known.complete;
  });
  expect(ends).toEqual([false, true]);
});

test('pages of which nothing can be used end no list before its total', () => {
  const rules = { pageSize: 2, keyOf: ({ id }: Row) => String(id) };
  let known = withPage(undefined, { page: 0, rows: [{ id: 1 }, { id: 2 }], total: 8 }, rules);
  for (const page of [1, 2]) known = withPage(known, { page, rows: [], total: 8, before: known.rows }, rules);
  expect(known).toMatchObject({ complete: false, nextPage: 3 });
});

test.each([
  ['nothing happens', {}, 5],
  ['one is posted', { 2: (portal: Row[]) => void portal.unshift({ id: 99 }) }, 6],
  ['one is opened', { 2: (_: Row[], open: (id: number) => void) => open(4) }, 7],
  [
    'one is posted and two are opened',
    {
      1: (portal: Row[]) => void portal.unshift({ id: 99 }),
      2: (_: Row[], open: (id: number) => void) => open(3),
      3: (_: Row[], open: (id: number) => void) => open(12),
    },
    10,
  ],
])('a list is read to its end without a gap while %s', (_, happens, most) => {
  const { asked, missing, ids } = scrollThrough(happens);
  expect(missing).toEqual([]);
  expect(asked).toBeLessThanOrEqual(most);
  expect(ids).toEqual([...ids].sort((one, other) => one - other));
});
