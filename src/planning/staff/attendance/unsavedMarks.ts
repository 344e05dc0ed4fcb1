import { useEffect, useState, useSyncExternalStore } from 'react';
import { useReturn } from '@/api';
import { sharedValue } from '@/basics';
import { type Account, type Id, kept, useAccount } from '@/storage';
import {
  joinedMarks,
  type Marking,
  type Marks,
  marksBetween,
  storedMarking,
  withMarks,
} from '../model/attendance';
import { type PlanningSession, type SessionRecord, sessionName } from '../model/sessions';

/** By account and session: every screen that marks a session shows the same marks. */
const unsaved = sharedValue<Record<string, Marks | undefined>>({});

const nameOf = (sessionId: Id) => `classMarks.${sessionId}`;
const placeOf = ({ uid }: Account, sessionId: Id) => `${uid}.${sessionId}`;
const show = (place: string, marks?: Marks) => unsaved.set({ ...unsaved.now(), [place]: marks });

/** What the marks belong to, to be named where the session isn't in view. */
export interface UnsavedSession {
  sessionId: string;
  name: string;
  /** "YYYY-MM-DD" */
  date: string;
}

/** Keeps the marks of a class on the device until the portal has them. */
export function keepMarks(account: Account, session: PlanningSession, marks: Marks | undefined) {
  const { sessionId, date } = session;
  if (!marks) return forgetMarks(account, sessionId);
  show(placeOf(account, sessionId), marks);
  const of: UnsavedSession = { sessionId: String(sessionId), name: sessionName(session), date };
  kept.write(account, nameOf(sessionId), { ...marks, of }).catch(() => {});
}

/** The portal has them, or nobody wants them any more. */
export function forgetMarks(account: Account, sessionId: Id) {
  show(placeOf(account, sessionId));
  kept.remove(account, nameOf(sessionId)).catch(() => {});
}

/** Nothing while the portal has them all. After a restart only the device knows them until a screen shows them. */
export const marksHere = async (account: Account, sessionId: Id) =>
  unsaved.now()[placeOf(account, sessionId)] ??
  (await kept.read<Marks>(account, nameOf(sessionId)).catch(() => undefined));

/** The same for a save: from now on they may be at the portal. */
export async function marksToSend(account: Account, session: PlanningSession) {
  const marks = await marksHere(account, session.sessionId);
  if (marks) keepMarks(account, session, { ...marks, isOut: true });
  return marks;
}

/** The marks that the device kept when the application last ended. */
function useKeptMarks(account: Account, sessionId: Id) {
  const place = placeOf(account, sessionId);
  const [read, setRead] = useState<string>();
  useEffect(() => {
    const before = unsaved.now()[place];
    void kept
      .read<Marks>(account, nameOf(sessionId))
      .catch(() => before)
      .then((found) => {
        if (unsaved.now()[place] === before) show(place, found);
        setRead(place);
      });
  }, [place]);
  return read === place;
}

/** How a class is marked: as the portal holds it, with the marks that it doesn't have yet. */
export function useMarking(session: SessionRecord) {
  const { sessionId } = session;
  const account = useAccount();
  const place = placeOf(account, sessionId);
  const read = useKeptMarks(account, sessionId);
  const marks = useSyncExternalStore(unsaved.watch, () => unsaved.now()[place]);
  const stored = storedMarking(session);
  return {
    marking: withMarks(stored, marks),
    /** Nothing while the portal has them all. */
    marks,
    /** Before this the device may still hold marks that aren't shown. */
    read,
    mark(change: (marking: Marking) => Marking) {
      const before = unsaved.now()[place];
      const now = withMarks(stored, before);
      const next = change(now);
      // What may be at the portal already has to be taken back there too.
      const made = before?.isOut ? joinedMarks(before, marksBetween(now, next)) : marksBetween(stored, next);
      keepMarks(account, session, made);
    },
    discard: () => forgetMarks(account, sessionId),
    isUnsaved: () => unsaved.now()[place] !== undefined,
  };
}

/** The sessions that were marked here and never saved. */
export function useUnsavedSessions() {
  const account = useAccount();
  const [sessions, setSessions] = useState<UnsavedSession[]>([]);
  const look = () =>
    void kept.all<{ of: UnsavedSession }>(account, nameOf('')).then(
      (found) => setSessions(Object.values(found).map(({ of }) => of)),
      () => {},
    );
  useEffect(look, []);
  useReturn(look);
  return {
    sessions,
    forget(sessionId: string) {
      forgetMarks(account, sessionId);
      setSessions((now) => now.filter((session) => session.sessionId !== sessionId));
    },
  };
}
