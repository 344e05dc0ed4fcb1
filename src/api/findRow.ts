import { isRefused, Problem } from './ask';
import type { PagedList } from './pages';
import { readFirstPage, readOn } from './readPages';
import type { ToLoad } from './useLoad';

/**
 * Reads a list anew until the row that is meant turns up; nothing when it isn't there. For `before` and `arrived` of
 * `useAction`, where the portal can't be asked for one thing alone.
 */
export async function findRow<Row>(
  list: PagedList<Row, unknown>,
  isMeant: (row: Row) => boolean,
): Promise<Row | undefined> {
  const isEnough = (rows: readonly Row[]) => rows.some(isMeant);
  const { rows } = await readOn(list, await readFirstPage(list), { isEnough });
  return rows.find(isMeant);
}

/** The same in one list after the other, such as that of its day before that of all. */
export async function findInTurn<Row>(
  isMeant: (row: Row) => boolean,
  ...lists: PagedList<Row, unknown>[]
): Promise<Row | undefined> {
  for (const list of lists) {
    const row = await findRow(list, isMeant).catch((error) => {
      // There may be nothing in a narrow one. That it has gone for good a refusal doesn't say.
      if (list === lists.at(-1) || !isRefused(error)) throw error;
    });
    if (row) return row;
  }
}

/** All rows of a list, read anew. */
export const allRows = async <Row>(list: PagedList<Row, unknown>): Promise<Row[]> =>
  (await readOn(list, await readFirstPage(list))).rows;

/** The first page, read anew: what was added shows there. */
export const firstRows = async <Row>(list: PagedList<Row, unknown>): Promise<Row[]> =>
  (await readFirstPage(list)).rows;

/** For what is read before something is added: the portal may refuse to list what is empty. */
export const orNone = <Row>(rows: Promise<Row[]>) =>
  rows.catch((error): Row[] => {
    if (isRefused(error)) return [];
    throw error;
  });

/** The rows of several lists, of which the portal may refuse those that are empty; when it refuses all, nobody knows. */
export async function joinedRows<Row>(...readings: Promise<Row[]>[]): Promise<Row[]> {
  const lists = await Promise.all(
    readings.map((rows) => rows.catch((error) => (isRefused(error) ? undefined : Promise.reject(error)))),
  );
  if (!lists.some(Boolean)) throw new Problem('refused');
  return lists.flatMap((rows) => rows ?? []);
}

/**
 * One row of a list as it is by now, for `useLoad`: a colleague may have changed it since the list was read. It is looked
 * for in one list after the other; null when it is in none.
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
    const row = await findInTurn((one) => lists[0].keyOf(one) === key, ...lists);
    return { success: true, expired: false, APIResult: { row } };
  },
  read: ({ row }) => row ?? null,
  words: lists[0].words,
});
