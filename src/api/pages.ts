/** What is known of a list that the portal gives in pages. */
export interface KnownRows<Row, Beside = unknown> {
  rows: Row[];
  nextPage: number;
  complete: boolean;
  beside?: Beside;
}

/** A page as it arrived. */
export interface Page<Row, Beside = unknown> {
  page: number;
  rows: Row[];
  total?: number;
  beside?: Beside;
  /** The rows that were known when it was asked for; none when the list is read anew. */
  before?: readonly Row[];
}

interface Rules<Row> {
  pageSize: number;
  keyOf: (row: Row) => string;
  /** Whether a row that was changed here still belongs to what was asked for, such as the unread ones. */
  matches?: (row: Row) => boolean;
}

const all = () => true;

/** What no longer belongs to the list has shifted the pages: the next one is counted from the rows that still do. */
export const pageAfter = <Row>({ rows, nextPage }: KnownRows<Row>, { pageSize, matches }: Rules<Row>) =>
  matches ? Math.min(nextPage, Math.floor(rows.filter(matches).length / pageSize)) : nextPage;

const reachesEnd = ({ rows, total }: Page<unknown>, pages: number, pageSize: number) =>
  total === undefined ? rows.length < pageSize : pages * pageSize >= total;

/** A row that was changed here while the page was on its way stays as it was changed. */
function latestRows<Row>({ rows, before = [] }: Page<Row>, now: readonly Row[], { keyOf }: Rules<Row>) {
  const old = new Map(before.map((row) => [keyOf(row), row]));
  const changed = now.filter((row) => old.has(keyOf(row)) && old.get(keyOf(row)) !== row);
  const latest = new Map(changed.map((row) => [keyOf(row), row]));
  return rows.map((row) => latest.get(keyOf(row)) ?? row);
}

/**
 * The list with a page that has just arrived: the next one below what is known, the first one above it. Rows that
 * came or went at the top shift the pages, so the one that may have changed is read once more when the user gets there.
 */
export function withPage<Row, Beside>(
  known: KnownRows<Row, Beside> | undefined,
  arrived: Page<Row, Beside>,
  rules: Rules<Row>,
): KnownRows<Row, Beside> {
  const { page, beside, total } = arrived;
  const { pageSize, keyOf, matches = all } = rules;
  const now = arrived.before ? known : undefined;
  const rows = latestRows(arrived, now?.rows ?? [], rules);
  const there = new Set(rows.map(keyOf));
  const complete = reachesEnd(arrived, page + 1, pageSize);
  if (page > 0 && now) {
    const above = now.rows.filter((row) => !there.has(keyOf(row)));
    return { rows: [...above, ...rows], nextPage: page + 1, complete, beside };
  }
  const lastShared = now ? now.rows.findLastIndex((row) => there.has(keyOf(row))) : -1;
  const below = now && lastShared >= 0 && !complete ? now.rows.slice(lastShared + 1).filter(matches) : [];
  if (!now || below.length === 0) return { rows, nextPage: 1, complete, beside };
  const together = [...rows, ...below];
  return {
    rows: together,
    nextPage: Math.max(1, Math.floor(together.length / pageSize)),
    complete: total === undefined ? now.complete : together.length >= total,
    beside,
  };
}
