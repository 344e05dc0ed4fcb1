import { replaceEqualDeep } from '@tanstack/react-query';

/** What is known of a list that the portal gives in pages. */
export interface KnownRows<Row, Beside = unknown> {
  rows: Row[];
  /** The page after the last one that was read. */
  nextPage: number;
  /** Pages to read once more before that: rows that left the list have pulled others onto them. */
  again?: number[];
  /** How many of the rows had left the list when the last page was asked for. */
  left?: number;
  /** How many rows that are still known here have left the list, by its total. */
  ghosts?: number;
  /** So many pages in a row have brought nothing new. */
  quiet?: number;
  total?: number;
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

export interface Rules<Row> {
  /** How many rows are asked for; pages may be shorter. Endless where the request names no page: it goes out once. */
  pageSize: number;
  /** For the few lists that are taken for whole when they don't fill a page. */
  endsShort?: boolean;
  keyOf: (row: Row) => string;
  /** Whether a row that was changed here still belongs to what was asked for, such as the unread ones. */
  matches?: (row: Row) => boolean;
}

type Keyed<Row> = Pick<Rules<Row>, 'keyOf'>;

const isSame = (one: unknown, other: unknown) => replaceEqualDeep(one, other) === one;

const noId = new Set(['', 'undefined', 'null', 'NaN', '[object Object]']);

/** What tells a row from the others: its id, and what it says where the portal has left that out. */
export const keyIn =
  <Row>({ keyOf }: Keyed<Row>) =>
  (row: Row) => {
    const key = keyOf(row);
    return noId.has(key) ? JSON.stringify(row) : key;
  };

const goneOf = <Row>(rows: readonly Row[], { matches }: Rules<Row>) =>
  matches ? rows.filter((row) => !matches(row)).length : 0;

/** The pages before this one on which those rows are now that stood on it before `count` others left the list. */
function pagesBefore({ rows, nextPage }: KnownRows<unknown>, page: number, count: number) {
  if (count <= 0) return [];
  const length = Math.max(1, Math.floor(rows.length / nextPage));
  const back = Math.min(page, Math.ceil(count / length));
  return Array.from({ length: back }, (_, at) => page - back + at);
}

const inOrder = (pages: number[]) => [...new Set(pages)].sort((one, other) => one - other);

/** The pages that have to be read once more. */
const pagesAgain = <Row>(known: KnownRows<Row>, rules: Rules<Row>) =>
  inOrder([
    ...(known.again ?? []),
    ...pagesBefore(known, known.nextPage, goneOf(known.rows, rules) - (known.left ?? 0)),
  ]);

/** The page to ask for next. */
export const pageAfter = <Row>(known: KnownRows<Row>, rules: Rules<Row>) =>
  pagesAgain(known, rules)[0] ?? known.nextPage;

/**
 * A short page isn't the last: an empty one is, or the second in a row without anything new. With a total the pages have
 * to reach it first, and then all rows may be there.
 */
function isOver<Row>(
  { rows, nextPage, quiet = 0, ghosts = 0, total }: Omit<KnownRows<Row>, 'complete'>,
  last: readonly Row[],
  rules: Rules<Row>,
) {
  const { pageSize, endsShort } = rules;
  if (pageSize === Number.POSITIVE_INFINITY) return true;
  if (total !== undefined && nextPage * pageSize < total) return false;
  const isAllThere = total !== undefined && rows.length - goneOf(rows, rules) - ghosts >= total;
  return isAllThere || last.length === 0 || quiet > 1 || (endsShort === true && rows.length < pageSize);
}

/** A row that was changed here while the page was on its way stays as it was changed. */
export function latestRows<Row>(
  { rows, before = [] }: Pick<Page<Row>, 'rows' | 'before'>,
  now: readonly Row[],
  rules: Keyed<Row>,
) {
  const keyOf = keyIn(rules);
  const old = new Map(before.map((row) => [keyOf(row), row]));
  const changed = now.filter((row) => old.has(keyOf(row)) && !isSame(old.get(keyOf(row)), row));
  const latest = new Map(changed.map((row) => [keyOf(row), row]));
  return rows.map((row) => latest.get(keyOf(row)) ?? row);
}

/** How many rows have left the list unseen, by its total. */
const missedOf = <Row>(now: KnownRows<Row>, total: number | undefined, rules: Rules<Row>, added = 0) =>
  now.total === undefined || total === undefined
    ? 0
    : Math.max(0, now.total + added - total - Math.max(0, goneOf(now.rows, rules) - (now.left ?? 0)));

/** Puts the new rows of a page that is read once more where they stand among its others. */
function insert<Row>(rows: Row[], page: readonly Row[], keyOf: (row: Row) => string) {
  const placeOf = (row: Row) => rows.findIndex((other) => keyOf(other) === keyOf(row));
  let place = page.map(placeOf).find((at) => at >= 0) ?? rows.length;
  for (const row of page) {
    const at = placeOf(row);
    if (at < 0) rows.splice(place, 0, row);
    place = (at < 0 ? place : at) + 1;
  }
}

/** The next page below what is known, or one that is read once more. */
function withNext<Row, Beside>(
  now: KnownRows<Row, Beside>,
  { page, beside, total, before = [], ...arrived }: Page<Row, Beside>,
  rules: Rules<Row>,
): KnownRows<Row, Beside> {
  const keyOf = keyIn(rules);
  const isAgain = page < now.nextPage;
  const fresh = new Map(arrived.rows.map((row) => [keyOf(row), row]));
  const rows = now.rows.map((row) => fresh.get(keyOf(row)) ?? row);
  const known = new Set(now.rows.map(keyOf));
  const added = arrived.rows.filter((row) => !known.has(keyOf(row)));
  if (isAgain) insert(rows, arrived.rows, keyOf);
  else rows.push(...added);

  const asked = goneOf(before, rules);
  const whileOnItsWay = goneOf(now.rows, rules) - asked;
  const missed = missedOf(now, total, rules);
  const again = inOrder([
    ...pagesAgain({ ...now, rows: [...before] }, rules).filter((other) => other !== page),
    ...pagesBefore(now, page, missed + whileOnItsWay),
    // What was looked for here may have been pushed on by new rows at the top.
    ...(isAgain && added.length === 0 && page + 1 < now.nextPage ? [page + 1] : []),
  ]);
  const ghosts = (now.ghosts ?? 0) + missed;
  const quiet = added.length > 0 ? 0 : (now.quiet ?? 0) + (isAgain ? 0 : 1);
  const next = {
    rows,
    nextPage: Math.max(now.nextPage, page + 1),
    again,
    left: asked,
    ghosts,
    quiet,
    total,
    beside,
  };
  return {
    ...next,
    complete: again.length === 0 && isOver(next, isAgain ? now.rows : arrived.rows, rules),
  };
}

/**
 * Whether more has happened to the list than that new rows came in above those known: the first page lacks one of them
 * that should be on it. Then only reading all known pages anew tells what it looks like.
 */
export function isMixedUp<Row>(now: KnownRows<Row>, first: readonly Row[], rules: Rules<Row>) {
  const keyOf = keyIn(rules);
  const last = first.at(-1);
  if (!last) return false;
  const there = new Set(first.map(keyOf));
  const lastShared = now.rows.findLastIndex((row) => there.has(keyOf(row)));
  const above = now.rows.slice(0, lastShared + 1);
  const lacks = above.some((row) => !there.has(keyOf(row)) && (rules.matches?.(row) ?? true));
  const isFollowed = lastShared < now.rows.length - 1 && now.rows.every((row) => keyOf(row) !== keyOf(last));
  return lacks || isFollowed;
}

/**
 * The list with a page that has just arrived: the next one below what is known, the first one above it. Rows that came or
 * went meanwhile shift the pages, so those that may have changed are read once more when the user gets there.
 */
export function withPage<Row, Beside>(
  known: KnownRows<Row, Beside> | undefined,
  arrived: Page<Row, Beside>,
  rules: Rules<Row>,
): KnownRows<Row, Beside> {
  const { page, beside, total } = arrived;
  const now = arrived.before ? known : undefined;
  const rows = latestRows(arrived, now?.rows ?? [], rules);
  if (page > 0 && now) return withNext(now, { ...arrived, rows }, rules);

  const keyOf = keyIn(rules);
  const there = new Set(rows.map(keyOf));
  const left = goneOf(arrived.before?.filter((row) => there.has(keyOf(row))) ?? [], rules);
  const first = { rows, nextPage: page + 1, left, total, beside };
  const isEnd = isOver(first, rows, rules);
  const lastShared = now ? now.rows.findLastIndex((row) => there.has(keyOf(row))) : -1;
  const below = now?.rows.slice(lastShared + 1).filter((row) => rules.matches?.(row) ?? true) ?? [];
  if (!now || isEnd || lastShared < 0 || (now.nextPage === 1 && isMixedUp(now, rows, rules)))
    return { ...first, complete: isEnd };

  const old = new Set(now.rows.map(keyOf));
  const added = rows.filter((row) => !old.has(keyOf(row))).length;
  const missed = missedOf(now, total, rules, added);
  const again = inOrder([...pagesAgain(now, rules), ...pagesBefore(now, now.nextPage, missed)]).filter(
    (other) => other > 0,
  );
  const ghosts = (now.ghosts ?? 0) + missed;
  const together = { ...first, rows: [...rows, ...below], nextPage: now.nextPage, again, ghosts };
  const isAllThere = total === undefined ? now.complete : together.rows.length - ghosts >= total;
  return { ...together, complete: again.length === 0 && isAllThere };
}
