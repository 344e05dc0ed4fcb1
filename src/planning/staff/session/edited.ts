import { type Edited, mergedList } from '@/basics';
import type { SessionRecord } from '../model/sessions';
import { type Choice, removeCompletedSyllabus } from './progress';

/** What the portal holds by now, with what was changed here. */
type Merge<T> = (now: T, edited: Edited<T>) => T;

export const unedited = <T>(value: T): Edited<T> => ({ from: value, to: value });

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
