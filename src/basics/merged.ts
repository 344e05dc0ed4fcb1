import { isOnDevice, withoutKey } from './addresses';
import { textIn, unescapeHtml } from './texts';

/** Something that several people change side by side: as it was, and as it was made of that here. */
export interface Edited<T> {
  from: T;
  to: T;
  /** What has gone out already: a new file in it may be there by now under its name. Any other of that name is a colleague's. */
  out?: unknown;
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

const isFile = (row: unknown): row is Members => isRecord(row) && row.uri !== undefined;

const addressOf = ({ uri }: Members) => withoutKey(uri);

/** As the portal makes names its own: "1704153600_", "2d711642b726-". */
const isNumber = /^(?=.*\d)[\da-f]+[-_.]+$/i;

/** "id", "queId", "dateTimeUid", "unique_id", but not "paid". */
const isId = /(^|_|[Uu]|nique)id$|Id$/;

/** The portal trims texts, and writes signs in them by their names. */
const readable = (value: unknown) =>
  typeof value === 'string' ? unescapeHtml(value).replace(/\s+/g, ' ').trim() : value;

/** What a file of a taken name is sent under: "image-2.jpg". */
const ownNumber = /-\d+(?=(\.[^.]*)?$)/;

const withDashes = (name: unknown) => textIn(name).replace(/[^\p{L}\p{N}.]+/gu, '-');

/** The portal may number names, and write dashes for blanks and signs, or for all but English letters. */
function isNamedAs(stored: unknown, sent: unknown) {
  const name = withDashes(stored);
  const names = [name, name.replace(ownNumber, '')];
  return [textIn(sent), textIn(sent).replace(/[^\w.]+/g, '-')]
    .map(withDashes)
    .some((own) =>
      names.some((one) => one === own || (one.endsWith(own) && isNumber.test(one.slice(0, -own.length)))),
    );
}

/** Whether that is what was sent, as the portal keeps it: new rows get ids, and files a number in their names. */
export function isKeptAs(now: unknown, sent: unknown): boolean {
  if (Array.isArray(now) && Array.isArray(sent))
    return now.length === sent.length && now.every((part, at) => isKeptAs(part, sent[at]));
  // `sentAs` is the name that a form has given it for the portal.
  if (isFile(now) && isFile(sent)) return isNamedAs(now.name, sent.sentAs ?? sent.name);
  if (!isRecord(now) || !isRecord(sent)) return saysTheSame(readable(now), readable(sent));
  const names = Object.keys({ ...now, ...sent });
  return names.every((name) => (isId.test(name) && !textIn(sent[name])) || isKeptAs(now[name], sent[name]));
}

/** A row goes by its id, a file by its address, anything else by what it says. */
const idOfRow = (row: unknown): unknown =>
  isRecord(row) ? (row.id ?? row.uniqueId ?? (isFile(row) ? addressOf(row) : undefined)) : undefined;

type IdOf<Row> = (row: Row) => unknown;

/** Rows that say the same, such as empty ones, are told apart by their number. */
function keysOf<Row>(rows: readonly Row[], keyOf: (row: Row) => string): string[] {
  const times = new Map<string, number>();
  return rows.map((row) => {
    const key = keyOf(row);
    const time = times.get(key) ?? 0;
    times.set(key, time + 1);
    return time > 0 ? `${key} ${time}` : key;
  });
}

function mergedRows<Row>(now: Row[], { from, to, out }: Edited<Row[]>, idOf: IdOf<Row>): Merged<Row[]> {
  const keyOf = (row: Row) => textIn(idOf(row)) || saysOf(readable(row));
  const byKey = (rows: Row[], keys = keysOf(rows, keyOf)) =>
    new Map(rows.map((row, at) => [keys[at] as string, row]));
  const [before, after] = [byKey(from), byKey(to)];

  const keysNow = keysOf(now, keyOf);
  const known = new Map([...before, ...after]);
  const storedKeys = new Set(keysNow);
  // A row or file that is new here may have got an id or an address since, and goes by the key that it has here.
  const free = new Map<Row, number>();
  for (const [at, row] of now.entries()) if (!known.has(keysNow[at] as string)) free.set(row, at);
  for (const [key, sent] of known) {
    if (storedKeys.has(key) || !isRecord(sent)) continue;
    if (isFile(sent) ? !isOnDevice(sent.uri) : textIn(idOf(sent))) continue;
    if (isFile(sent) && !before.has(key) && !saysOf(out).includes(addressOf(sent))) continue;
    const own = [...free.keys()].filter((row) => isKeptAs(row, sent));
    // One of the very same name comes before one with a number.
    const found = own.find((row) => isRecord(row) && row.name === sent.name) ?? own[0];
    if (found === undefined) continue;
    keysNow[free.get(found) as number] = key;
    free.delete(found);
  }
  const theirs = byKey(now, keysNow);

  let clash = false;
  const merge = (key: string): Row[] => {
    const [mine, old, other] = [after, before, theirs].map((rows) => rows.get(key)) as (Row | undefined)[];
    // Taken away here or there: what the other has written into it meanwhile isn't dropped unasked.
    if (mine === undefined) {
      if (old !== undefined) clash ||= !isKeptAs(other, old);
      return old === undefined ? [other as Row] : [];
    }
    if (other === undefined) {
      if (old !== undefined && saysTheSame(mine, old)) return [];
      clash ||= old !== undefined;
      return [mine];
    }
    // A new one that is there by now is the one that was sent from here.
    if (old === undefined && isKeptAs(other, mine)) return [other];
    const both = merged(other, { from: old as Row, to: mine, out });
    clash ||= both.clash;
    return [both.value];
  };
  const shared = (rows: Map<string, Row>, others: Map<string, Row>) =>
    [...rows.keys()].filter((key) => others.has(key));
  const isMoved = !saysTheSame(shared(after, before), shared(before, after));
  // What only the other list has comes at the end.
  const keys = isMoved ? [...after.keys(), ...theirs.keys()] : [...theirs.keys(), ...after.keys()];
  return { value: [...new Set(keys)].flatMap(merge), clash };
}

function mergedMembers(now: Members, { from, to, out }: Edited<Members>): Merged<Members> {
  const names = new Set([now, from, to].flatMap(Object.keys));
  const members = [...names].map((name) => {
    const both = merged(now[name], { from: from[name], to: to[name], out });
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
export function merged<T>(now: T, { from, to, out }: Edited<T>, idOf: IdOf<never> = idOfRow): Merged<T> {
  const done = (value: unknown, clash = false) => ({ value: value as T, clash });
  if (saysTheSame(to, from) || saysTheSame(to, now)) return done(now);
  if (saysTheSame(now, from)) return done(to);
  const all = [now, from, to];
  if (all.every(Array.isArray)) {
    const [rows, before, after] = all as unknown[][] as [unknown[], unknown[], unknown[]];
    return mergedRows(rows, { from: before, to: after, out }, idOf as IdOf<unknown>) as Merged<T>;
  }
  if (all.every(isRecord)) {
    const [members, before, after] = all as [Members, Members, Members];
    return mergedMembers(members, { from: before, to: after, out }) as Merged<T>;
  }
  const [cells, before, after] = all.map(cellsIn);
  if (!cells || !before || !after) return done(to, !isKeptAs(now, from) && !isKeptAs(now, to));
  const table = mergedMembers(cells, { from: before, to: after, out });
  return done(JSON.stringify(table.value), table.clash);
}

/** A list to which both have added, and from which both have taken away. */
export const mergedList = <Row>(now: Row[], edited: Edited<Row[]>): Row[] => merged(now, edited).value;
