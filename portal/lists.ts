/** Ids come as numbers and as texts. */
export const sameId = (one: unknown, other: unknown) => String(one) === String(other);

export const byId = <T extends { id: string }>(list: readonly T[], id: unknown): T | undefined =>
  list.find((item) => sameId(item.id, id));

/** A list as the portal answers it: records by id, and the order in which they show. */
export function listed<T extends object>(records: readonly T[], id: keyof T & string) {
  const ids = records.map((record) => String(record[id]));
  return {
    data: Object.fromEntries(records.map((record, place) => [ids[place], record])),
    sortedIdArray: ids,
  };
}

/** A page of a list; pages count from 1. */
export const pageOf = <T>(list: readonly T[], page: unknown, size: unknown): T[] =>
  list.slice((Number(page) - 1) * Number(size), Number(page) * Number(size));
