import { plainText } from '@/basics';
import type { Answers } from '@/components';

/** How far an exam has come. */
export interface Progress {
  answers: Answers;
  /** In seconds. */
  left: number;
}

/** An exam as it stands on this device, beside what the portal holds of it: another device may go on with that. */
export interface Standing extends Progress {
  /** The copy that was last read there, or sent from here. */
  copy?: Answers;
  /** The time left in it: a copy with less is another device's, which goes on. */
  copyLeft?: number;
  /** Whether that one has arrived. */
  arrived?: boolean;
  /** The one before it: the portal still holds that where a save got lost, or another device has gone on from it. */
  before?: Answers;
}

/** In seconds: the portal may round the time of a copy. */
const rounding = 60;

/** The portal may change signs in what was typed. */
const written = (given: string[] = []) =>
  given
    .map((one) => plainText(one).replaceAll('\\', '').trim().toLowerCase())
    .sort()
    .join();

const isSame = (id: string, one: Answers = {}, other: Answers = {}) =>
  written(one[id]) === written(other[id]);

export const differ = (one: Answers, other: Answers = {}) =>
  Object.keys({ ...one, ...other }).some((id) => !isSame(id, one, other));

/** Whether there is something here that the portal may not have. */
export const isNew = ({ answers, copy, arrived }: Standing) => !arrived || differ(answers, copy);

/** Whether the portal still holds what went out last; else another device may have gone on, or handed it in. */
export const isFromHere = ({ copy, copyLeft }: Standing, { answers, left }: Partial<Progress>) =>
  (left === undefined || left === copyLeft) && !differ(answers ?? {}, copy);

/** Noted before it goes: its answer may get lost. */
export const withSent = <T extends Standing>(standing: T): T => ({
  ...standing,
  copy: standing.answers,
  copyLeft: standing.left,
  arrived: false,
  before: standing.arrived && isNew(standing) ? standing.copy : standing.before,
});

/**
 * Merges the portal's copy, question by question: what another device has changed there counts. `isHere`: but for what
 * the learner has answered here since the last save.
 */
export function withCopy<T extends Standing>(standing: T, found: Partial<Progress>, isHere = false): T {
  const { answers: theirs, left = standing.left } = found;
  // An exam may be saved before anything is answered.
  if (!theirs) return { ...standing, left: Math.min(standing.left, left) };
  const { answers, copy, copyLeft = left, before, arrived } = standing;
  const isOwn = copy && copyLeft - left < rounding && !differ(theirs, copy);
  // With more time than one that has arrived it is an older one that came late: it only fills gaps.
  const isOlder = arrived && left >= copyLeft + rounding;
  const isTheirs = (id: string) =>
    !isSame(id, theirs, copy) &&
    !isSame(id, theirs, before) &&
    (!isHere || isSame(id, answers, copy)) &&
    (!isOlder || isSame(id, answers));
  const changed = Object.entries(theirs).filter(([id]) => isTheirs(id));
  return {
    ...standing,
    answers: { ...answers, ...Object.fromEntries(changed) },
    left: isOwn ? standing.left : Math.min(standing.left, left),
    copy: theirs,
    copyLeft: left,
    arrived: true,
    before: differ(theirs, copy) ? theirs : before,
  };
}
