import { isMixedUp, type KnownRows, pageAfter, withPage } from './pages';

interface Row {
  id: number;
  read?: boolean;
}

const pageSize = 10;
const rules = { pageSize, keyOf: ({ id }: Row) => String(id), matches: ({ read }: Row) => !read };

/** The unread notices of a portal, read page by page while something happens to them. */
function scrollThrough(
  happens: Record<number, (portal: Row[], open: (id: number) => void) => void>,
  comesBack: boolean,
) {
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
    if (comesBack)
      known = withPage(known, { page: 0, rows: portal.slice(0, pageSize), before: known.rows }, rules);
  }
  const missing = portal.filter(({ id }) => id > 0 && !known?.rows.some((row) => row.id === id));
  return { asked, missing, ids: known?.rows.map(({ id }) => id) ?? [] };
}

test('where the newest page runs from old to new, a new row takes none away', () => {
  const rules = { pageSize: 3, keyOf: ({ id }: Row) => String(id) };
  const rows = (...ids: number[]) => ids.map((id) => ({ id }));
  const first = withPage(undefined, { page: 0, rows: rows(8, 9, 10) }, rules);
  const known = withPage(first, { page: 1, rows: rows(6, 7, 8), before: first.rows }, rules);
  expect(known.rows).toEqual(rows(8, 9, 10, 6, 7));
  expect(isMixedUp(known, rows(9, 10, 11), rules)).toBe(true);
});

/** A portal whose pages may be shorter than what is asked for. */
function readAll(rows: Row[], { length = 10, total }: { length?: number; total?: number }) {
  const rules = { pageSize: 10, keyOf: ({ id }: Row) => String(id) };
  const pageOf = (page: number) => rows.slice(page * length, (page + 1) * length);
  const arrived = (page: number, known?: KnownRows<Row>) =>
    withPage(known, { page, rows: pageOf(page), total, before: known?.rows }, rules);
  let known = arrived(0);
  for (let asked = 1; !known.complete && asked < 20; asked++) {
    // Somebody comes back to the list after each page.
    known = arrived(0, known);
    if (!known.complete) known = arrived(pageAfter(known, rules), known);
  }
  return known;
}

test.each([
  ['short pages', { length: 9 }, 1],
  ['short pages and a total', { length: 9, total: 45 }, 0],
  ['a total', { total: 45 }, 0],
  ['a total that counts what nobody can read', { length: 9, total: 47 }, 1],
])('with %s a list is read to its end, also after each return', (_, portal, emptyPages) => {
  const rows = Array.from({ length: 45 }, (_, at) => ({ id: at + 1 }));
  const known = readAll(rows, portal);
  expect(known).toMatchObject({ rows, complete: true });
  expect(known.nextPage).toBe(5 + emptyPages);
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

test('when somebody removes a row above while one reads on, the page before is read once more', () => {
  const rules = { pageSize: 2, keyOf: ({ id }: Row) => String(id) };
  const page = (page: number, ids: number[], total: number, known?: KnownRows<Row>) =>
    withPage(known, { page, rows: ids.map((id) => ({ id })), total, before: known?.rows }, rules);
  let known = page(1, [3, 4], 7, page(0, [1, 2], 7));
  known = page(2, [6, 7], 6, known);
  expect(pageAfter(known, rules)).toBe(1);
  known = page(1, [4, 5], 6, known);
  expect(known).toMatchObject({ rows: [1, 2, 3, 4, 5, 6, 7].map((id) => ({ id })), complete: true });
});

test('a row that is gone isn’t counted for one that has yet to come', () => {
  const rules = { pageSize: 10, keyOf: ({ id }: Row) => String(id) };
  let portal = Array.from({ length: 23 }, (_, at) => ({ id: at + 1 }));
  const read = (page: number, now?: KnownRows<Row>) => {
    const rows = portal.slice(page * 7, (page + 1) * 7);
    return withPage(now, { page, rows, total: portal.length, before: now?.rows }, rules);
  };
  let known = read(1, read(0));
  portal = portal.filter(({ id }) => id !== 9);
  while (!known.complete) known = read(pageAfter(known, rules), known);
  expect(known.rows).toContainEqual({ id: 23 });
});

test.each([
  ['a new row at the top', [9, 1, 2], false],
  ['nothing new', [1, 2, 3], false],
  ['one that was removed', [1, 3, 4], true],
  ['the last one of the page removed', [1, 2, 7], true],
  ['one that has moved up', [5, 1, 2], true],
  ['only new ones', [7, 8, 9], true],
])('whether all known pages are read anew after %s: %s', (_, first, expected) => {
  const rules = { pageSize: 3, keyOf: ({ id }: Row) => String(id) };
  const rows = [1, 2, 3, 4, 5, 6].map((id) => ({ id }));
  const now = { rows, nextPage: 2, complete: false };
  expect(
    isMixedUp(
      now,
      first.map((id) => ({ id })),
      rules,
    ),
  ).toBe(expected);
});

test.each([
  ['nothing happens', {}, 6],
  ['one is posted', { 2: (portal: Row[]) => void portal.unshift({ id: 0 }) }, 6],
  ['one is opened', { 2: (_: Row[], open: (id: number) => void) => open(4) }, 8],
  [
    'one is posted and two are opened',
    {
      1: (portal: Row[]) => void portal.unshift({ id: 0 }),
      2: (_: Row[], open: (id: number) => void) => open(3),
      3: (_: Row[], open: (id: number) => void) => open(12),
    },
    10,
  ],
])('a list is read to its end without a gap while %s', (_, happens, most) => {
  for (const comesBack of [false, true]) {
    const { asked, missing, ids } = scrollThrough(happens, comesBack);
    expect(missing).toEqual([]);
    expect(asked).toBeLessThanOrEqual(most);
    expect(ids).toEqual([...ids].sort((one, other) => one - other));
  }
});
