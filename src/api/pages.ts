import type { Accept, Words } from './ask';
import type { ApiCallResult, Reply } from './result';

/** A list that the portal gives in pages; `toList` makes it out of a request. */
export interface PagedList<Row, Beside = undefined> {
  name: string;
  path?: string;
  input?: unknown;
  /** Pages are counted from 0; `known` are the rows that are there already. */
  ask: (page: number, known: readonly Row[]) => Promise<ApiCallResult>;
  accept?: Accept;
  /** The portal refuses this list while there is nothing in it. */
  refusedIfEmpty?: boolean;
  /** Nothing ever leaves it: refused once it holds something, it has only failed. */
  onlyGrows?: boolean;
  rows: (reply: Reply) => Row[];
  keyOf: (row: Row) => string;
  /** Rows that aren't drawn but belong to their page: it is read on until something shows. */
  shown?: (row: Row) => boolean;
  /** How many rows are asked for; pages may be shorter. Endless where the request names no page: it goes out once. */
  pageSize: number;
  /** For the few lists that are taken for whole when they don't fill a page. */
  endsShort?: boolean;
  /** How many rows there are in all, where the portal tells it. */
  total?: (reply: Reply) => number;
  /** What the portal tells beside the rows, such as counts. */
  beside?: (reply: Reply) => Beside;
  words?: Words;
  when?: boolean;
  onReturn?: boolean;
}

export interface Page<Row, Beside> {
  rows: Row[];
  total?: number;
  beside?: Beside;
}

/** The pages that were read, as one list. */
export interface KnownRows<Row, Beside = unknown> extends Page<Row, Beside> {
  pages: number;
  /** The keys of the first page, by which it is known again. */
  top: string;
  complete: boolean;
}

const noId = new Set(['', 'undefined', 'null', 'NaN', '[object Object]']);

/** What tells a row from the others: its id, and what it says where the portal has left that out. */
export const keyIn =
  <Row>({ keyOf }: Pick<PagedList<Row>, 'keyOf'>) =>
  (row: Row) => {
    const key = keyOf(row);
    return noId.has(key) ? JSON.stringify(row) : key;
  };

/** The list with the page that follows. It ends when all rows are there, or with a page that brings nothing new. */
export function withPage<Row, Beside>(
  known: KnownRows<Row, Beside>,
  page: Page<Row, Beside>,
  list: PagedList<Row, Beside>,
): KnownRows<Row, Beside> {
  const keyOf = keyIn(list);
  const there = new Set(known.rows.map(keyOf));
  // New rows at the top have pushed some onto this page that are known from the one before.
  const added = page.rows.filter((row) => !there.has(keyOf(row)));
  const rows = [...known.rows, ...added];
  const pages = known.pages + 1;
  const top = known.pages ? known.top : rows.map(keyOf).join();
  const { pageSize, endsShort = pageSize === Number.POSITIVE_INFINITY } = list;
  const isAllThere = page.total !== undefined && rows.length >= page.total;
  // By its total a list may go on after a page of which nothing can be used.
  const isOver = added.length === 0 && pages * pageSize >= (page.total ?? 0);
  const complete = isAllThere || isOver || (endsShort && rows.length < pageSize);
  return { ...page, rows, pages, top, complete };
}
