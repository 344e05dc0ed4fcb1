/*
 * Keeps the offers by which one teacher hands a session to another, from request to decision. The
 * list starts with twelve settled offers and two open ones, and new offers go to its end.
 * Accepting an offer also changes the session itself, while the offer keeps the details from when
 * it was made.
 */
import { part, type World } from '#portal/world';
import { sessionById, type TeachingSession } from './teachingSessions';

/** A teacher asks a colleague to take over a session. */
export interface SessionTransfer {
  id: string;
  fromId: string;
  toId: string;
  status: 'requested' | 'accepted' | 'rejected' | 'cancelled';
  requestedOn: Date;
  /**
   * Missing as long as the offer is only requested; cancelling sets it too.
   */
  decidedOn?: Date;
  /** The session as it was when it was offered. */
  session: Pick<TeachingSession, 'id' | 'subjectId' | 'type' | 'date' | 'start' | 'end'>;
  /** The receiver's course that takes the session. */
  accepted?: { subjectId: string; batchId?: string };
}

const pastSession = { id: '', type: 'regular', start: '10:00:00', end: '11:00:00' } as const;

/** The oldest first. */
export const sessionTransfers = part((world): SessionTransfer[] => {
  // A larger count lies further back, so counting down gives the oldest first.
  const weeksAgo = (weeks: number, clock: string) => world.inDays(-7 * weeks, clock);
  // Cuts the day out of the UTC time, so a clock time near midnight could land on a neighbouring
  // day. Its caller passes noon.
  const dayOf = (date: Date) => date.toISOString().slice(0, 10);
  const old = (['rejected', 'cancelled', 'accepted'] as const).flatMap((status, at) =>
    Array.from({ length: 4 }, (_, place): SessionTransfer => {
      // Runs from 14 down to 3 without a gap: rejected 14 to 11, cancelled 10 to 7, accepted 6 to
      // 3. The ids rise from 3101 to 3112 alongside, and each session falls one week after its
      // request.
      const weeks = 14 - at * 4 - place;
      return {
        id: String(3101 + at * 4 + place),
        fromId: '312',
        toId: '311',
        status,
        requestedOn: weeksAgo(weeks, '09:30'),
        decidedOn: weeksAgo(weeks, '17:05'),
        session: { ...pastSession, subjectId: '7102', date: dayOf(weeksAgo(weeks - 1, '12:00')) },
        accepted: status === 'accepted' ? { subjectId: '7101' } : undefined,
      };
    }),
  );
  const offered = (id: string, sessionId: string, fromId: string, toId: string): SessionTransfer => ({
    id,
    fromId,
    toId,
    status: 'requested',
    requestedOn: world.inDays(-1, '16:40'),
    session: sessionById(world, sessionId) as TeachingSession,
  });
  return [...old, offered('3120', '9017', '312', '311'), offered('3121', '9010', '311', '312')];
});

export function offerSession(world: World, session: TeachingSession, toId: string): SessionTransfer {
  const all = sessionTransfers(world);
  // One above the highest id so far: after 3121 comes 3122. The floor of 3100 makes an empty list
  // start at 3101. The session is copied, so that a later change of its teacher leaves the offer
  // as it was.
  const transfer: SessionTransfer = {
    id: String(Math.max(3100, ...all.map(({ id }) => Number(id))) + 1),
    fromId: session.facultyId,
    toId,
    status: 'requested',
    requestedOn: world.now(),
    session: { ...session },
  };
  all.push(transfer);
  return transfer;
}

/** An accepted session moves to the receiver's day, into the course that was chosen for it. */
export function decideTransfer(
  world: World,
  transfer: SessionTransfer,
  status: SessionTransfer['status'],
  course?: SessionTransfer['accepted'],
) {
  Object.assign(transfer, { status, decidedOn: world.now(), accepted: course });
  // The offer holds only a record of the session, so the one to change is looked up by id.
  const session = sessionById(world, transfer.session.id);
  // By now the decision is already stored; a session that can't be found leaves it standing and
  // moves nothing.
  if (status !== 'accepted' || !session) return;
  // Without a course the spread adds nothing, and only the teacher changes.
  Object.assign(session, { facultyId: transfer.toId, ...course });
}
