import type { Reply } from './result';

/** The records of a list answer in the order in which the portal wants them shown. */
export function orderedRecords<T>(reply: Reply, order: string = 'sortedIdArray'): T[] {
  const ids: unknown[] = reply[order] ?? [];
  return ids.map((id) => reply.data?.[String(id)]).filter(Boolean);
}
