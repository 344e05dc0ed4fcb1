import { textIn } from './texts';

/** The portal numbers things with numbers and with texts. What has no id is the same as nothing. */
export const sameId = (one: unknown, other: unknown) =>
  one !== undefined && one !== null && String(one) === String(other);

/** The rows of a list, which the portal also sends as a record with keys of any kind, and as "" where there are none. */
export const listIn = <Row = unknown>(value: unknown): Row[] =>
  typeof value === 'object' && value !== null ? Object.values(value) : [];

/** Rows in the order that the portal gives beside them by their ids; who isn't named there doesn't show. */
export function inOrder<Row>(order: unknown, rows: readonly Row[], idOf: (row: Row) => unknown): Row[] {
  const byId = new Map<string, Row[]>();
  for (const row of rows) byId.set(String(idOf(row)), [...(byId.get(String(idOf(row))) ?? []), row]);
  return [...new Set(idsIn(order))].flatMap((id) => byId.get(id) ?? []);
}

/** For a form that saves the list back: nothing when it didn't come, which isn't the same as an empty one. */
export const listIfSent = <Row = unknown>(value: unknown): Row[] | undefined =>
  value === undefined || value === null ? undefined : listIn<Row>(value);

/** Ids, which come as a list, as "3,7" or as a single number. */
export const idsIn = (value: unknown): string[] =>
  (typeof value === 'object' ? listIn(value) : textIn(value).split(','))
    .map((id) => textIn(id).trim())
    .filter(Boolean);
