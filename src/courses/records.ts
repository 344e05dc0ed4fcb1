import type { Reply } from '@/api';

const text = (given: unknown) => (given == null || typeof given === 'object' ? '' : String(given));

/** Members of a record as texts; what is missing is empty. */
export const texts = <Name extends string>(record: Reply | null | undefined, ...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, text(record?.[name])])) as Record<Name, string>;

/** An object keeps its keys in this order only as far as 4294967294. */
const place = (key: string) => (/^\d+$/.test(key) ? Number(key) : Infinity);

/**
 * The records of a map by their keys, in order: numbers first and rising, then the others as they came. Counts may stand
 * beside them and are no records.
 */
export const records = (map: Reply | null | undefined): [key: string, record: Reply][] =>
  Object.entries(map ?? {})
    .filter(([, record]) => typeof record === 'object' && record !== null)
    .sort(([one], [other]) => place(one) - place(other) || 0);
