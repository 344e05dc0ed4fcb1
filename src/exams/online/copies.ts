import { plainText } from '@/basics';
import type { Answers } from '@/components';

/** How far an exam has come. */
export interface Progress {
  answers: Answers;
  /** In seconds. */
  left: number;
}

/** A copy by which it is known again; the portal may have changed signs in it. */
interface Mark {
  /** Their sum: every copy is remembered. */
  answers: number;
  left?: number;
}

/**
 * An exam as it stands on this device. It may be open on another one too, and the portal keeps whatever is saved last:
 * each device looks before it saves, puts only its own answers on top, and looks again a little later.
 */
export interface Standing extends Progress {
  /** Given here since the last save that arrived. */
  fresh: Answers;
  /** Saved from here, perhaps at the same moment as another device's copy, or not saved before the learner left. */
  unsure: Answers;
  /** What stood in place of both before. */
  before: Answers;
  /** The questions among them that were answered before the learner left this device. */
  older: string[];
  /** The copies that went out from here; any other is another device's. */
  sent: Mark[];
  /** While the portal holds another device's copy: which one, and when its time will have passed. */
  other?: Mark & { endsAt: number };
}

/** A save can arrive late, and the portal may give back an old copy: at least half an hour of saves. */
const remembered = 200;

const sumOf = (text: string) => {
  let sum = 0;
  for (const letter of text) sum = (Math.imul(sum, 31) + (letter.codePointAt(0) ?? 0)) | 0;
  return sum;
};

/** The portal may round the time of a copy. */
const rounding = 60;

const written = (given: string[] = []) =>
  given
    .map((one) => plainText(one).toLowerCase())
    .filter(Boolean)
    .sort()
    .join();

const markOf = ({ answers = {}, left }: Partial<Progress>): Mark => ({
  left,
  answers: sumOf(
    Object.entries(answers)
      .map(([id, given]) => [id, written(given)])
      .filter(([, given]) => given)
      .sort()
      .join(' '),
  ),
});

const isSame = (one: Mark, other: Mark) =>
  one.answers === other.answers &&
  (other.left === undefined || Math.abs((one.left ?? other.left) - other.left) < rounding);

const pick = (answers: Answers, wanted: (id: string, given: string[]) => boolean): Answers =>
  Object.fromEntries(Object.entries(answers).filter(([id, given]) => wanted(id, given)));

export const startFrom = (progress: Progress): Standing => ({
  ...progress,
  fresh: {},
  unsure: {},
  before: {},
  older: [],
  sent: [],
});

export const withAnswer = <T extends Standing>(standing: T, id: string, given: string[]): T => ({
  ...standing,
  answers: { ...standing.answers, [id]: given },
  fresh: { ...standing.fresh, [id]: given },
  older: standing.older.filter((one) => one !== id),
  before: {
    [id]: standing.answers[id] ?? [],
    ...pick(standing.before, (one) => one in standing.fresh || one in standing.unsure),
  },
});

/** The learner has left this device: whatever was changed on another one since is newer. */
export const withOlder = <T extends Standing>(standing: T): T => ({
  ...standing,
  fresh: {},
  unsure: { ...standing.unsure, ...standing.fresh },
  older: Object.keys({ ...standing.unsure, ...standing.fresh }),
});

const isFromHere = ({ sent }: Standing, portal: Partial<Progress>) => {
  const mark = markOf(portal);
  return sent.some((one) => isSame(one, mark));
};

/** The same beside what the portal holds by now: another device's copy counts, but for what was answered here since. */
export function beside<T extends Standing>(standing: T, portal: Partial<Progress>, now: number): T {
  const { answers: theirs, left } = portal;
  if (!theirs) return { ...standing, other: undefined };
  const isMissing = (id: string, given: string[]) => written(theirs[id]) !== written(given);
  const fresh = pick(standing.fresh, isMissing);
  const missing = pick(standing.unsure, isMissing);
  if (isFromHere(standing, portal)) return { ...standing, fresh, unsure: missing, other: undefined };
  const isNewest = (id: string) =>
    !standing.older.includes(id) || written(theirs[id]) === written(standing.before[id]);
  const unsure = pick(missing, isNewest);
  const mark = markOf(portal);
  const known = standing.other && isSame(standing.other, mark) ? standing.other : undefined;
  return {
    ...standing,
    answers: { ...standing.answers, ...theirs, ...unsure, ...fresh },
    left: Math.min(standing.left, left ?? standing.left),
    fresh,
    unsure,
    other: known ?? { ...mark, endsAt: now + (left ?? 0) * 1000 },
  };
}

/** Whether another device may have saved over answers of the last save from here. */
export const isUnsure = ({ unsure }: Standing) => Object.keys(unsure).length > 0;

export const isFresh = ({ fresh }: Standing) => Object.keys(fresh).length > 0;

/** Another device's copy stays, unless there is something to put on top of it. `isDue`: it is time for a save. */
export const mustSave = (standing: Standing, isDue = true) =>
  isUnsure(standing) || (isDue && (!standing.other || isFresh(standing)));

/** Noted before it goes: its answer may get lost. */
export const withSent = <T extends Standing>(standing: T): T => ({
  ...standing,
  sent: [markOf(standing), ...standing.sent].slice(0, remembered),
});

/** Unless nobody else can save, what went with this copy is only sure once the portal still has it a little later. */
export const withSaved = <T extends Standing>(standing: T, saved: Standing, isAlone = false): T => ({
  ...standing,
  fresh: pick(standing.fresh, (id, given) => given !== saved.fresh[id]),
  unsure: isAlone ? {} : saved.fresh,
  other: undefined,
});
