import { sameId } from '@/basics';
import { type Account, type AccountKind, type Id, store } from '@/storage';

export const eventScript = 'api-app/event/event.php';
export const listScript = 'api-app/event/postEvent.php';
export const participantScript = 'api-app/eventPost/eventPost.php';

/** What the event service calls each kind of account, in different requests. A parent asks as the child. */
export const roles: Record<
  AccountKind,
  { user: 'student' | 'employee'; input: 'learner' | 'instructor'; payer: 'student' | 'faculty' }
> = {
  learner: { user: 'student', input: 'learner', payer: 'student' },
  faculty: { user: 'employee', input: 'instructor', payer: 'faculty' },
  parent: { user: 'student', input: 'learner', payer: 'student' },
};

/** Whose events they are: a parent's are those of the chosen child. */
export const participantUser = ({ learnerId, userId }: Account): Id => learnerId || userId;

/** The institutes in which staff work, as the page of an event has stored them; empty when they aren't known. */
export const staffInstitutes = () => Object.values(store.now().facultyIidArray ?? {}) as Id[];

/**
 * The institutes among whose people the portal looks for a participant: the event's and one's own, and all in which
 * staff work.
 */
export function institutesAsked(
  { kind, instituteId: own }: Account,
  event: Id,
  first: 'event' | 'own' = 'event',
): Id[] {
  const known = kind === 'faculty' ? staffInstitutes() : [];
  const all = known.some((id) => sameId(id, event)) ? known : [...known, event];
  if (all.length > 1) return all;
  if (sameId(own, event)) return [String(event)];
  return first === 'event' ? [event, own] : [own, event];
}
