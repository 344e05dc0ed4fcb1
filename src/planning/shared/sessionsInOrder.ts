import type { Reply } from '@/api';
import { inOrder, listIn } from '@/basics';
import type { Id } from '@/storage';

/** The sessions of a list answer in the order in which the portal wants them shown, each id once. */
export const sessionsInOrder = <T extends { sessionId?: Id }>(reply: Reply): T[] =>
  inOrder(reply.sorted_session_ids, listIn<T>(reply.data), ({ sessionId }) => sessionId);
