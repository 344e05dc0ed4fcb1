import { ask } from './ask';
import type { Reply } from './result';
import type { ToLoad } from './useLoad';
import type { PagedList } from './usePagedList';

/** Reads a list anew, page by page, up to the row that is meant. */
async function readUpTo<Row>(list: PagedList<Row, unknown>, isMeant: (row: Row) => boolean) {
  const rows: Row[] = [];
  for (let page = 0; ; page++) {
    const reply = await ask(() => list.ask(page, rows), { accept: list.accept, mayRepeat: true });
    const some = list.rows(reply);
    rows.push(...some);
    const found = some.find(isMeant);
    const total = list.total?.(reply) ?? Number.NaN;
    const isLast = Number.isNaN(total) ? some.length < list.pageSize : (page + 1) * list.pageSize >= total;
    if (found || isLast) return { found, rows };
  }
}

/**
 * Finds the row that is meant in a list that is read anew; nothing when it isn't there. For `before` and `arrived` of
 * `useAction`, where the portal can't be asked for one thing alone.
 */
export const findRow = async <Row>(list: PagedList<Row, unknown>, isMeant: (row: Row) => boolean) =>
  (await readUpTo(list, isMeant)).found;

/** All pages of a list, read anew. */
export const allRows = async <Row>(list: PagedList<Row, unknown>) => (await readUpTo(list, () => false)).rows;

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
