import { ask } from './ask';
import type { Reply } from './result';
import type { ToLoad } from './useLoad';
import type { PagedList } from './usePagedList';

/** A page's rows that aren't known yet. One that only repeats them is the last, so that no portal is asked endlessly. */
async function readPage<Row>(list: PagedList<Row, unknown>, page: number, known: readonly Row[] = []) {
  const reply = await ask(() => list.ask(page, known), { accept: list.accept, mayRepeat: true });
  const all = list.rows(reply);
  const there = new Set(known.map(list.keyOf));
  const rows = all.filter((row) => !there.has(list.keyOf(row)));
  const total = list.total?.(reply) ?? Number.NaN;
  const isEnd = Number.isNaN(total) ? all.length < list.pageSize : (page + 1) * list.pageSize >= total;
  return { rows, total, isLast: isEnd || (all.length > 0 && rows.length === 0) };
}

/**
 * Reads a list anew, page by page, until the row that is meant turns up; nothing when it isn't there. For `before` and
 * `arrived` of `useAction`, where the portal can't be asked for one thing alone.
 */
export async function findRow<Row>(
  list: PagedList<Row, unknown>,
  isMeant: (row: Row) => boolean,
): Promise<Row | undefined> {
  const known: Row[] = [];
  for (let page = 0; ; page++) {
    const { rows, isLast } = await readPage(list, page, known);
    const found = rows.find(isMeant);
    if (found || isLast) return found;
    known.push(...rows);
  }
}

/** All rows of a list whose pages are told by their number, read anew. */
export async function allRows<Row>(list: PagedList<Row, unknown>): Promise<Row[]> {
  const known: Row[] = [];
  for (let page = 0; ; page++) {
    const { rows, total, isLast } = await readPage(list, page, known);
    known.push(...rows);
    if (isLast) return known;
    if (Number.isNaN(total)) continue;
    // How many there are is known, so the others needn't wait for one another.
    const others = Array.from({ length: Math.ceil(total / list.pageSize) - 1 }, (_, at) =>
      readPage(list, at + 1),
    );
    return [...known, ...(await Promise.all(others)).flatMap((other) => other.rows)];
  }
}

/** The first page, read anew: what was added shows there. */
export const firstRows = async <Row>(list: PagedList<Row, unknown>): Promise<Row[]> =>
  list.rows(await ask(() => list.ask(0, []), { accept: list.accept, mayRepeat: true }));

/**
 * One row of a list as it is by now, for `useLoad`: a colleague may have changed it since the list was read. It is looked
 * for in one list after the other, such as that of its day before that of all; null when it is in none.
 */
export const toRow = <Row>(
  key: string,
  ...lists: [PagedList<Row, unknown>, ...PagedList<Row, unknown>[]]
): ToLoad<Row | null> => ({
  // It is loaded anew together with the list.
  name: lists[0].name,
  path: lists[0].path,
  input: `row ${key}`,
  ask: async () => {
    for (const list of lists) {
      const row = await findRow(list, (one) => list.keyOf(one) === key);
      if (row) return { success: true, expired: false, APIResult: { row } };
    }
    return { success: true, expired: false, APIResult: {} };
  },
  read: ({ row }) => row ?? null,
  words: lists[0].words,
});

/** `before` and `arrived` of an action that adds something: it has arrived when `idsNow` gives one that wasn't there. */
export const foundByNewId = <Input>(idsNow: (input: Input) => Promise<string[]>) => ({
  before: idsNow,
  arrived: async (input: Input, before: string[]): Promise<Reply | undefined> =>
    (await idsNow(input)).some((id) => !before.includes(id)) ? {} : undefined,
});
