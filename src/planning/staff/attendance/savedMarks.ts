import { type Account, kept } from '@/storage';
import {
  type AttendanceStudent,
  idsSwitched,
  joinedMarks,
  type Marks,
  marksBetween,
  type Sources,
} from '../model/attendance';
import type { PlanningSession } from '../model/sessions';

/** A class that was saved here a moment ago, until it is known that its marks have stayed. */
export interface SavedClass {
  session: PlanningSession;
  students: AttendanceStudent[];
  /** What the save changed. */
  marks: Marks;
  /** When, by the device's clock. */
  at: number;
  /** What was known when it was saved by the code that the students scan. */
  byCode?: Sources;
}

export const savedClasses = 'savedClass.';
const nameOf = ({ sessionId }: PlanningSession) => `${savedClasses}${sessionId}`;

/** Two teachers can save one class in the same seconds: whose marks went first are looked for again later. */
export async function noteSaved(account: Account, saved: Omit<SavedClass, 'at'>) {
  const name = nameOf(saved.session);
  const before = await kept.read<SavedClass>(account, name).catch(() => undefined);
  // The code marks a class anew; whoever goes on by hand changes only some.
  const isNew = saved.byCode !== undefined || !before;
  const marks = isNew ? saved.marks : joinedMarks(before.marks, saved.marks);
  // Whoever was marked by hand since stays so, whatever the code says.
  const earlier = before?.byCode && {
    ...before.byCode,
    scanned: [...before.byCode.scanned, ...idsSwitched(saved.marks)],
  };
  const byCode = saved.byCode ?? earlier;
  if (!byCode && !marksBetween(marks.from, marks.to)) return;
  await kept.write(account, name, { ...saved, marks, byCode, at: Date.now() }).catch(() => {});
}

/** It was looked at; one that was saved again meanwhile is looked at once more. */
export async function forgetSaved(account: Account, { session, at }: SavedClass) {
  const now = await kept.read<SavedClass>(account, nameOf(session));
  if (now?.at === at) await kept.remove(account, nameOf(session));
}
