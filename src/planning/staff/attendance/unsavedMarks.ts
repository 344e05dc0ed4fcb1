import { useEffect, useState, useSyncExternalStore } from 'react';
import { useReturn } from '@/api';
import { sharedValue } from '@/basics';
import { type Account, type Id, kept, useAccount } from '@/storage';
import {
  type Class,
  type Marking,
  type Marks,
  marksBetween,
  storedMarking,
  withMarks,
} from '../model/attendance';
import type { SessionRecord } from '../model/sessions';

/** By account and session: every screen that marks a session shows the same marks. */
const unsaved = sharedValue<Record<string, Marks | undefined>>({});

const nameOf = (sessionId: Id) => `attendance.${sessionId}`;
const placeOf = ({ uid }: Account, sessionId: Id) => `${uid}.${sessionId}`;
const show = (place: string, marks?: Marks) => unsaved.set({ ...unsaved.now(), [place]: marks });

/** Keeps the marks of a class on the device until the portal has them. */
export function keepMarks(account: Account, sessionId: Id, marks: Marks | undefined) {
  show(placeOf(account, sessionId), marks);
  const name = nameOf(sessionId);
  (marks ? kept.write(account, name, marks) : kept.remove(account, name)).catch(() => {});
}

/** Nothing while the portal has them all. */
export const marksOf = (account: Account, sessionId: Id) => unsaved.now()[placeOf(account, sessionId)];

/** The same, also when no screen has looked for them yet. */
export const marksHere = async (account: Account, sessionId: Id) =>
  marksOf(account, sessionId) ?? (await kept.read<Marks>(account, nameOf(sessionId)).catch(() => undefined));

const unmarked: Marking = { taken: false, absentIds: [], remarks: {} };

/** The portal is about to drop these remarks of its own: from now on they count as made here. */
export async function holdRemarks(account: Account, sessionId: Id, stored: Marking['remarks']) {
  const marks = (await marksHere(account, sessionId)) ?? { from: unmarked, to: unmarked };
  const { remarks } = withMarks({ ...unmarked, remarks: stored }, marks);
  keepMarks(account, sessionId, { from: { ...marks.from, remarks: {} }, to: { ...marks.to, remarks } });
}

/** The class was just marked in another way: of the marks only the remarks that the portal lacks are to be saved. */
export async function keepRemarksOnly(account: Account, sessionId: Id, stored?: Marking['remarks']) {
  const marks = await marksHere(account, sessionId);
  if (!marks) return;
  const from = { ...marks.from, remarks: stored ?? marks.from.remarks };
  keepMarks(account, sessionId, marksBetween(from, { ...from, remarks: marks.to.remarks }));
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
export function useMarking({ sessionId, attendance, remarks }: SessionRecord, known: Class) {
  const account = useAccount();
  const place = placeOf(account, sessionId);
  const read = useKeptMarks(account, sessionId);
  const marks = useSyncExternalStore(unsaved.watch, () => unsaved.now()[place]);
  const stored = storedMarking({ attendance, remarks }, known);
  return {
    marking: withMarks(stored, marks),
    /** Nothing while the portal has them all. */
    marks,
    /** Before this the device may still hold marks that aren't shown. */
    read,
    mark: (change: (marking: Marking) => Marking) =>
      keepMarks(account, sessionId, marksBetween(stored, change(withMarks(stored, unsaved.now()[place])))),
    discard: () => keepMarks(account, sessionId, undefined),
    isUnsaved: () => unsaved.now()[place] !== undefined,
  };
}

/** The sessions that were marked here and never saved. */
export function useUnsavedSessions(): string[] {
  const account = useAccount();
  const [ids, setIds] = useState<string[]>([]);
  const look = () =>
    void kept.all(account, nameOf('')).then(
      (found) => setIds(Object.keys(found).map((name) => name.slice(nameOf('').length))),
      () => {},
    );
  useEffect(look, []);
  useReturn(look);
  return ids;
}
