import type { SessionRecord } from '../model/sessions';
import { type Choice, removeCompletedSyllabus } from './progress';

/** Something that several teachers change side by side: as it was, and as it was made of that here. */
export interface Edited<T> {
  from: T;
  to: T;
}

/** What the portal holds by now, with what was changed here. */
type Merge<T> = (now: T, edited: Edited<T>) => T;

export const unedited = <T>(value: T): Edited<T> => ({ from: value, to: value });

const keyOf = (item: unknown) => JSON.stringify(item);

/** What was added here and what others have added, without what either has removed. */
export function mergedList<T>(now: T[], { from, to }: Edited<T[]>): T[] {
  const [known, before, after] = [now, from, to].map((list) => new Set(list.map(keyOf)));
  return [
    ...to.filter((item) => known?.has(keyOf(item)) || !before?.has(keyOf(item))),
    ...now.filter((item) => !before?.has(keyOf(item)) && !after?.has(keyOf(item))),
  ];
}

/** Ids of students, or "all", which no id can add to. */
export function mergedStudents(now: string, { from, to }: Edited<string>): string {
  const idsOf = (text: string) => text.split(',').filter(Boolean);
  const ids = mergedList(idsOf(now), { from: idsOf(from), to: idsOf(to) });
  return ids.includes('all') ? 'all' : ids.join(',');
}

type Taught = SessionRecord['taughtSyllabus'];

const choiceOf = ({ inprogress, completed }: Taught, id: string): Choice | undefined =>
  completed.includes(id) ? 'completed' : inprogress.includes(id) ? 'inprogress' : undefined;

/** A topic that was begun or ended here is so, whatever others have said of it. */
export function mergedTaught(now: Taught, { from, to }: Edited<Taught>): Taught {
  const ids = new Set([from, to].flatMap(({ inprogress, completed }) => [...inprogress, ...completed]));
  return [...ids]
    .filter((id) => choiceOf(from, id) !== choiceOf(to, id))
    .reduce((taught, id) => {
      const choice = choiceOf(to, id);
      const others = removeCompletedSyllabus(taught, id);
      return choice ? { ...others, [choice]: [...others[choice], id] } : others;
    }, now);
}

interface Field<T> {
  value: T;
  error?: string;
  attempt?: number;
  onChange: (value: T) => void;
}

/** A field of the form as its piece takes it: with what others have changed since it was touched. */
export const editing = <T>(
  { value, onChange, ...around }: Field<Edited<T>>,
  now: T,
  merge: Merge<T>,
): Field<T> => ({
  ...around,
  value: merge(now, value),
  onChange: (to) => onChange({ from: now, to }),
});
