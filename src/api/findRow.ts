import { ask } from './ask';
import type { PagedList } from './usePagedList';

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
    const reply = await ask(() => list.ask(page, known), { accept: list.accept, mayRepeat: true });
    const rows = list.rows(reply);
    const found = rows.find(isMeant);
    const total = list.total?.(reply) ?? Number.NaN;
    const isLast = Number.isNaN(total) ? rows.length < list.pageSize : (page + 1) * list.pageSize >= total;
    if (found || isLast) return found;
    known.push(...rows);
  }
}

/** The first page, read anew: what was added shows there. */
export const firstRows = async <Row>(list: PagedList<Row>): Promise<Row[]> =>
  list.rows(await ask(() => list.ask(0, []), { accept: list.accept, mayRepeat: true }));
