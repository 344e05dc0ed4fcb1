import { replaceEqualDeep } from '@tanstack/react-query';

/** What is known of a list that the portal gives in pages. */
export interface KnownRows<Row, Beside = unknown> {
  rows: Row[];
  nextPage: number;
  /** Pages before this one have nothing new, whatever the counting says. */
  readUpTo?: number;
  /** A page that has to be read once more before the next one. */
  gap?: number;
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
  /** 1 where nobody knows how long a page is: then one with nothing new on it is the last. */
  pageSize: number;
  keyOf: (row: Row) => string;
  /** Whether a row that was changed here still belongs to what was asked for, such as the unread ones. */
  matches?: (row: Row) => boolean;
}

const all = () => true;

export const isSame = (one: unknown, other: unknown) => replaceEqualDeep(one, other) === one;

/**
 * What no longer belongs to the list has shifted the pages back: the next one is counted from the rows that still do.
 * New rows at the top shift them on again, so a page that brought nothing new counts as read.
 */
export function pageAfter<Row>(known: KnownRows<Row>, { pageSize, matches }: Rules<Row>) {
  const { rows, nextPage, readUpTo = 0, gap } = known;
  if (!matches) return nextPage;
  if (gap !== undefined) return gap;
  const left = rows.filter(matches).length;
  const shifted = nextPage * pageSize - (rows.length - left);
  return Math.max(readUpTo, Math.min(nextPage, Math.floor(Math.max(left, shifted) / pageSize)));
}

const reachesEnd = ({ rows, total }: Page<unknown>, pages: number, pageSize: number) =>
  total === undefined ? rows.length < pageSize : pages * pageSize >= total;

/** A row that was changed here while the page was on its way stays as it was changed. */
export function latestRows<Row>(
  { rows, before = [] }: Pick<Page<Row>, 'rows' | 'before'>,
  now: readonly Row[],
  { keyOf }: Rules<Row>,
) {
  const old = new Map(before.map((row) => [keyOf(row), row]));
  const changed = now.filter((row) => old.has(keyOf(row)) && !isSame(old.get(keyOf(row)), row));
  const latest = new Map(changed.map((row) => [keyOf(row), row]));
  return rows.map((row) => latest.get(keyOf(row)) ?? row);
}

/** A page's rows where they belong among those known: at the end, or around those that both have. */
function joined<Row>(known: readonly Row[], page: readonly Row[], keyOf: Rules<Row>['keyOf']): Row[] {
  const there = new Set(page.map(keyOf));
  const lastShared = known.findLastIndex((row) => there.has(keyOf(row)));
  const rest = [...page];
  const upTo = (row: Row) => rest.splice(0, rest.findIndex((other) => keyOf(other) === keyOf(row)) + 1);
  const together = known.flatMap((row, at) => {
    if (at === lastShared) return rest.splice(0);
    return there.has(keyOf(row)) ? upTo(row) : [row];
  });
  return [...together, ...rest];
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
    const together = joined(now.rows, rows, keyOf);
    // Rows that left the list while this page was on its way may have pulled others past it.
    const left = now.rows.filter(matches).length;
    const hasGap = left < page * pageSize && left < (arrived.before?.filter(matches).length ?? 0);
    const hasNew = together.length > now.rows.length;
    // New rows at the top may fill one page with known ones; two mean that the portal repeats itself.
    const isRepeated = rows.length > 0 && !rules.matches && now.readUpTo === page;
    const isOver = !hasNew && (pageSize === 1 || isRepeated);
    return {
      rows: together,
      nextPage: Math.max(now.nextPage, page + 1),
      readUpTo: hasNew ? 0 : page + 1,
      gap: hasGap ? Math.floor(left / pageSize) : undefined,
      complete: (complete && !hasGap) || isOver,
      beside,
    };
  }
  const lastShared = now ? now.rows.findLastIndex((row) => there.has(keyOf(row))) : -1;
  const below = now && lastShared >= 0 && !complete ? now.rows.slice(lastShared + 1).filter(matches) : [];
  if (!now || below.length === 0) return { rows, nextPage: 1, complete, beside };
  const together = [...rows, ...below];
  return {
    rows: together,
    nextPage: pageSize === 1 ? now.nextPage : Math.max(1, Math.floor(together.length / pageSize)),
    complete: total === undefined ? now.complete : together.length >= total,
    beside,
  };
}
