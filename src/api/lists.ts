import type { Reply } from './result';

/** The records of a list answer in the order in which the portal wants them shown. */
export function orderedRecords<T>(reply: Reply, order: string = 'sortedIdArray'): T[] {
  // An order may come as a record of places, and as an empty text where there is nothing.
  const ids: unknown[] = Object.values(reply[order] || {});
  return ids.map((id) => reply.data?.[String(id)]).filter(Boolean);
}
