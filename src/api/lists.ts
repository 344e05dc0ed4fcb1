import type { Id } from '@/storage';
import type { Reply } from './result';

/** The records of a list answer with their ids, in the order in which the portal wants them shown. */
export function orderedEntries<T>(reply: Reply, order: string = 'sortedIdArray'): [Id, T][] {
  // An order may come as a record of places, and as an empty text where there is nothing.
  const ids = Object.values<Id>(reply[order] || {});
  return ids.flatMap((id) => (reply.data?.[id] ? [[id, reply.data[id]]] : []));
}

export const orderedRecords = <T>(reply: Reply, order?: string): T[] =>
  orderedEntries<T>(reply, order).map(([, record]) => record);
