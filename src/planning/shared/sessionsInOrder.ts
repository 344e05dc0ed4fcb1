import type { Reply } from '@/api';
import type { Id } from '@/storage';

/** The sessions of a list answer in the order in which the portal wants them shown, each id once. */
export function sessionsInOrder<T extends { sessionId?: Id }>(reply: Reply): T[] {
  const ids = new Set<string>((reply.sorted_session_ids ?? []).map(String));
  const sessions: T[] = Object.values(reply.data ?? {});
  return [...ids].flatMap((id) => sessions.filter(({ sessionId }) => String(sessionId) === id));
}
