import { idsIn, listIn } from '@/basics';
import type { Id } from '@/storage';
import type { Reply } from './result';

/** The records of a list answer with their ids, in the order in which the portal wants them shown. */
export function orderedEntries<T>(reply: Reply, order: string = 'sortedIdArray'): [Id, T][] {
  // An order may come as a record of places, and as an empty text where there is nothing.
  const ids = Object.values<Id>(reply[order] || {});
  return ids.flatMap((id) => (reply.data?.[id] ? [[id, reply.data[id]]] : []));
}

/** With `idOf` the order names the records by an id of their own, whatever their keys are. */
export function orderedRecords<T>(reply: Reply, order = 'sortedIdArray', idOf?: (record: T) => unknown): T[] {
  if (!idOf) return orderedEntries<T>(reply, order).map(([, record]) => record);
  const byId = new Map(listIn<T>(reply.data).map((record) => [String(idOf(record)), record]));
  return idsIn(reply[order]).flatMap((id) => byId.get(id) ?? []);
}
