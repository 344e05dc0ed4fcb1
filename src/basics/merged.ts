import { textIn } from './texts';

/** Something that several people change side by side: as it was, and as it was made of that here. */
export interface Edited<T> {
  from: T;
  to: T;
}

export interface Merged<T> {
  value: T;
  /** Both have changed the same: `value` holds what was made of it here. */
  clash: boolean;
}

type Members = Record<string, unknown>;

const isRecord = (value: unknown): value is Members =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What a value says: it makes no difference whether a number came as a text, or in which order members stand. */
export const saysOf = (value: unknown): string =>
  JSON.stringify(value ?? '', (_, part) => {
    if (typeof part === 'number') return String(part);
    return isRecord(part)
      ? Object.fromEntries(Object.entries(part).sort(([a], [b]) => (a < b ? -1 : 1)))
      : part;
  });

const saysTheSame = (one: unknown, other: unknown) => saysOf(one) === saysOf(other);

const isFile = (row: unknown) => isRecord(row) && row.uri !== undefined;

/** A row goes by its id, a file by its name, anything else by what it says. */
const idOfRow = (row: unknown): string => {
  if (!isRecord(row)) return saysOf(row);
  return textIn(row.id ?? row.uniqueId ?? (isFile(row) ? row.name : undefined)) || saysOf(row);
};

type IdOf<Row> = (row: Row) => unknown;

/** As the portal makes names its own: "1704153600_", "2d711642b726-". */
const isNumber = /^(?=.*\d)[\da-f]+[-_.]+$/i;

function mergedRows<Row>(now: Row[], { from, to }: Edited<Row[]>, givenId: IdOf<Row>): Merged<Row[]> {
  // A new row may have no id yet.
  const idOf = (row: Row) => textIn(givenId(row)) || saysOf(row);
  const byId = (rows: Row[], id = idOf) => new Map(rows.map((row) => [id(row), row]));
  const [before, after] = [byId(from), byId(to)];
  const added = [...after.keys()].filter((id) => !before.has(id));
  /** A file that was sent from here may have got a number before its name. */
  const idNow = (row: Row) => {
    const id = idOf(row);
    const isSent = (name: string) => id.endsWith(name) && isNumber.test(id.slice(0, -name.length));
    return (isFile(row) && !before.has(id) && added.find(isSent)) || id;
  };
  const known = byId(now, idNow);
  let clash = false;
  const mine = to.flatMap((row) => {
    const id = idOf(row);
    const [theirs, old] = [known.get(id), before.get(id)];
    // Taken away by somebody else: what was written into it meanwhile isn't dropped unasked.
    if (theirs === undefined && old !== undefined) {
      if (saysTheSame(row, old)) return [];
      clash = true;
      return [row];
    }
    if (theirs === undefined) return [row];
    // A file that has come since is the one that was sent from here.
    if (old === undefined && isFile(theirs)) return [theirs];
    const both = merged(theirs, { from: old as Row, to: row });
    clash ||= both.clash;
    return [both.value];
  });
  const others = now.filter((row) => {
    const id = idNow(row);
    if (before.has(id) && !after.has(id)) clash ||= !saysTheSame(row, before.get(id));
    return !before.has(id) && !after.has(id);
  });
  return { value: [...mine, ...others], clash };
}

function mergedMembers(now: Members, { from, to }: Edited<Members>): Merged<Members> {
  const names = new Set([now, from, to].flatMap(Object.keys));
  const members = [...names].map((name) => {
    const both = merged(now[name], { from: from[name], to: to[name] });
    return [name, both] as const;
  });
  return {
    value: Object.fromEntries(
      members.flatMap(([name, { value }]) => (value === undefined ? [] : [[name, value]])),
    ),
    clash: members.some(([, { clash }]) => clash),
  };
}

/** The cells of a table travel as JSON, and an empty one as nothing. */
function cellsIn(text: unknown): Members | undefined {
  if (text === '' || text === undefined) return {};
  if (typeof text !== 'string' || !text.startsWith('{')) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * What somebody has made of a value, on top of what it is by now: lists row by row, ticks one by one, tables cell by
 * cell. `idOf` names the rows of a list that have no `id`.
 */
export function merged<T>(now: T, { from, to }: Edited<T>, idOf: IdOf<never> = idOfRow): Merged<T> {
  const done = (value: unknown, clash = false) => ({ value: value as T, clash });
  if (saysTheSame(to, from) || saysTheSame(to, now)) return done(now);
  if (saysTheSame(now, from)) return done(to);
  const all = [now, from, to];
  if (all.every(Array.isArray)) {
    const [rows, before, after] = all as unknown[][] as [unknown[], unknown[], unknown[]];
    return mergedRows(rows, { from: before, to: after }, idOf as IdOf<unknown>) as Merged<T>;
  }
  if (all.every(isRecord)) {
    const [members, before, after] = all as [Members, Members, Members];
    return mergedMembers(members, { from: before, to: after }) as Merged<T>;
  }
  const [cells, before, after] = all.map(cellsIn);
  if (!cells || !before || !after) return done(to, true);
  const table = mergedMembers(cells, { from: before, to: after });
  return done(JSON.stringify(table.value), table.clash);
}

/** A list to which both have added, and from which both have taken away. */
export const mergedList = <Row>(now: Row[], edited: Edited<Row[]>): Row[] => merged(now, edited).value;
