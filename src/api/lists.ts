import { idsIn, inOrder, listIn } from '@/basics';
import type { Id } from '@/storage';
import type { Reply } from './result';

type Entry<T> = [Id, T];

/** Records are found by their keys, or where those are only places by the member in which all tell their ids. */
function withIds<T>(data: unknown, ids: Id[]): Entry<T>[] {
  const records = Object.entries<T>((data || {}) as Record<string, T>).filter(([, record]) => record);
  const byKey = new Map(records);
  if (ids.length === 0 || (!Array.isArray(data) && ids.some((id) => byKey.has(String(id))))) return records;
  const names = Object.keys(records[0]?.[1] ?? {}) as (keyof T)[];
  const own = names.find((name) => {
    const told = new Set(records.map(([, record]) => String(record[name])));
    return ids.every((id) => told.has(String(id)));
  });
  return own ? records.map(([, record]) => [record[own] as Id, record]) : records;
}

/**
 * The records of a list answer with their ids, in the order in which the portal wants them shown; where it sends no
 * order, as they stand.
 */
export function orderedEntries<T>(reply: Reply, order: string = 'sortedIdArray'): Entry<T>[] {
  const { data, [order]: sent } = reply;
  const ids = idsIn(sent);
  const records = withIds<T>(data, ids);
  if (sent === undefined) return records;
  const byId = new Map(records.map(([id, record]) => [String(id), record]));
  return ids.flatMap((id): Entry<T>[] => {
    const record = byId.get(String(id));
    return record ? [[id, record]] : [];
  });
}

/** With `idOf` the order names the records by an id of their own, whatever their keys are. */
export function orderedRecords<T>(reply: Reply, order = 'sortedIdArray', idOf?: (record: T) => unknown): T[] {
  if (idOf) return inOrder(reply[order], listIn<T>(reply.data), idOf);
  return orderedEntries<T>(reply, order).map(([, record]) => record);
}

/** The same, each with its id under `name`: that of the order; without one its own, or else its key. */
export const recordsWithId = <T extends object, Name extends string>(
  reply: Reply,
  name: Name,
  order = 'sortedIdArray',
) =>
  orderedEntries<T>(reply, order).map(([id, record]) => {
    const own = reply[order] === undefined ? (record as Reply)[name] : undefined;
    return { ...record, [name]: String(own ?? id) };
  }) as (T & Record<Name, string>)[];
