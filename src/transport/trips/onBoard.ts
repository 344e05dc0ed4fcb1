import { idsIn } from '@/basics';
import type { Passenger, Trip } from '../records';

/** Stands alone in the list where nobody is absent: an empty one means that nobody has looked yet. */
const allPresent = 'All Passenger Present';

export const idOf = ({ uniqueId }: Passenger) => String(uniqueId);

const savedIn = ({ absentPassengers }: Trip) => idsIn(absentPassengers);

/** Whether somebody has looked who is on board. */
export const isRecorded = (trip: Trip) => savedIn(trip).length > 0;

/** Who isn't on board as the trip was last saved; before that nobody has been seen. */
export const absentIn = (trip: Trip, passengers: readonly Passenger[]): string[] =>
  isRecorded(trip)
    ? // Older versions have left those words in front of the absent ones.
      savedIn(trip).filter((id) => id !== allPresent)
    : passengers.map(idOf);

/** How many are on board; who is kept as absent may no longer ride on this bus. */
export const countOnBoard = (passengers: readonly Passenger[], absent: readonly string[]) =>
  passengers.filter((passenger) => !absent.includes(idOf(passenger))).length;

/** Whom one has switched since the last save; "with all" is on board because all were switched at once. */
export type Switches = Readonly<Record<string, 'absent' | 'on board' | 'with all'>>;
export type Switched = Switches[string];

export const withSwitches = (absent: readonly string[], switches: Switches) => [
  ...absent.filter((id) => (switches[id] ?? 'absent') === 'absent'),
  ...Object.keys(switches).filter((id) => switches[id] === 'absent' && !absent.includes(id)),
];

/**
 * Switched some more: who is back where `saved` has them isn't switched any longer, so a colleague's mark counts. Before
 * anything is saved every switch is a mark.
 */
export const switchMore = (
  switches: Switches,
  ids: readonly string[],
  to: Switched,
  saved?: readonly string[],
): Switches => {
  const others = Object.entries(switches).filter(([id]) => !ids.includes(id));
  const changed = ids.filter((id) => saved?.includes(id) !== (to === 'absent'));
  return Object.fromEntries([...others, ...changed.map((id) => [id, to])]);
};

/** Switched so far, without what was saved of it. */
export const switchesLeft = (now: Switches, saved: Switches): Switches =>
  Object.fromEntries(
    Object.entries(now).filter(([id, to]) => !saved[id] || (to === 'absent') !== (saved[id] === 'absent')),
  );

/** Who is saved as absent, and was switched to on board only with all the others: perhaps nobody has seen them. */
export const takenBack = (trip: Trip, switches: Switches) =>
  savedIn(trip).filter((id) => switches[id] === 'with all');

const codesOf = ({ grn, admissionNo, admissionSeriesText, grnSeriesText, ovUserId }: Passenger) => [
  grn,
  admissionNo,
  admissionSeriesText,
  grnSeriesText,
  ovUserId,
];

/** A number is the same number with zeros before it. */
const isSameCode = (known: Passenger['grn'], code: string) =>
  code !== '' && (typeof known === 'number' ? Number(code) === known : known === code);

/** Whom a scanned code names; one code can be the number of two children in two lists. */
export const namedBy = (passengers: readonly Passenger[], code: string) =>
  passengers.filter((passenger) => codesOf(passenger).some((known) => isSameCode(known, code.trim())));

/** What is saved of the absent ones. */
export const toSave = (absent: readonly string[]) => (absent.length > 0 ? [...absent] : [allPresent]);

/** "started", "completed" or "cancelled"; empty before that. */
export function stateOf({ status, currentStatus }: Pick<Trip, 'status' | 'currentStatus'>) {
  const state = (status || currentStatus || '').toLowerCase();
  return state === 'ongoing' ? 'started' : state;
}

export const isOver = (trip: Pick<Trip, 'status' | 'currentStatus'>) =>
  ['completed', 'cancelled'].includes(stateOf(trip));
