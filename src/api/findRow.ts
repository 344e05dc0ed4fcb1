import { readOn, readPage } from './readPages';
import type { ToLoad } from './useLoad';
import type { PagedList } from './usePagedList';

/**
 * Reads a list anew until the row that is meant turns up; nothing when it isn't there. For `before` and `arrived` of
 * `useAction`, where the portal can't be asked for one thing alone. It has been there: that the portal refuses the list
 * doesn't say that it has gone.
 */
export async function findRow<Row>(
  list: PagedList<Row, unknown>,
  isMeant: (row: Row) => boolean,
): Promise<Row | undefined> {
  const first = await readPage({ ...list, refusedIfEmpty: false }, 0);
  const { rows } = await readOn(list, first, (known) => known.rows.some(isMeant));
  return rows.find(isMeant);
}

/** All rows of a list, read anew. */
export const allRows = async <Row>(list: PagedList<Row, unknown>): Promise<Row[]> =>
  (await readOn(list, await readPage(list, 0), () => false)).rows;

/** The first page, read anew: what was added shows there. */
export const firstRows = async <Row>(list: PagedList<Row, unknown>): Promise<Row[]> =>
  (await readPage(list, 0)).rows;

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
