import { orderedRecords, type Reply } from '@/api';
import type { Id } from '@/storage';

/** The sessions of a list answer in the order in which the portal wants them shown, each id once. */
export const sessionsInOrder = <T extends { sessionId?: Id }>(reply: Reply): T[] =>
  orderedRecords<T>(reply, 'sorted_session_ids', ({ sessionId }) => sessionId);
