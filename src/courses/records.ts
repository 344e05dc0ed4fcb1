import type { Reply } from '@/api';

const text = (given: unknown) => (given == null ? '' : String(given));

/** Members of a record as texts; what is missing is empty. */
export const texts = <Name extends string>(record: Reply | null | undefined, ...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, text(record?.[name])])) as Record<Name, string>;

/** The records of a map from ids, in the order of the ids. Counts stand beside them and are no records. */
export const byNumber = (map: Reply | null | undefined): [id: string, record: Reply][] =>
  Object.entries(map ?? {})
    .filter(([id, record]) => /^\d+$/.test(id) && typeof record === 'object' && record !== null)
    .sort(([one], [other]) => Number(one) - Number(other));
