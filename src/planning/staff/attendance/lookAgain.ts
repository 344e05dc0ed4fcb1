import { readNow, reload, wait } from '@/api';
import { confirm, isKeptAs, show, toast } from '@/basics';
import { type Account, store } from '@/storage';
import {
  joinedMarks,
  type Marks,
  marksBetween,
  marksInWords,
  noMarks,
  noSources,
  type Remark,
  remarkOf,
  storedMarking,
  withMarks,
} from '../model/attendance';
import { type PlanningSession, sessionName } from '../model/sessions';
import { type AttendanceStudent, studentsChosen } from '../model/students';
import { getSessionRecord, sessionLists } from '../requests';
import { saveSession } from './saveSession';
import { keepMarks, marksHere } from './unsavedMarks';

/** At once is too early: on a slow line a colleague's save may still be on its way. */
const pause = 10_000;
/** A phone that slept meanwhile looks much later: what has changed by then, somebody has meant. */
const longest = 60_000;

/** What was saved here and wasn't looked at again yet, by sign-in and session. */
const saved = new Map<string, Marks>();

const most = 12;
const listed = (lines: string[]) =>
  lines.length > most ? [...lines.slice(0, most), `and ${lines.length - most} more`] : lines;

/**
 * Two teachers can save one class in the same seconds, and whoever saves last has read it before the other saved. So a
 * little later the class is read again. Where marks are gone, only the teacher knows whether the colleague meant it.
 */
export async function lookAgain(
  account: Account,
  session: PlanningSession,
  students: AttendanceStudent[],
  justSaved?: Marks,
): Promise<void> {
  if (!justSaved) return;
  const signedIn = store.session();
  const began = Date.now();
  const place = `${signedIn}.${session.sessionId}`;
  const marks = joinedMarks(saved.get(place) ?? noMarks, justSaved);
  saved.set(place, marks);
  await wait(pause);
  // What was saved once more meanwhile is looked at together, after that.
  const isLatest = () => saved.get(place) === marks && store.session() === signedIn;
  if (!isLatest()) return;
  const record = await readNow(getSessionRecord(account, session)).catch(() => undefined);
  if (!isLatest()) return;
  saved.delete(place);
  // Who marks the class anew here, or is just saving it, has changed those marks themselves.
  if (Date.now() - began > longest || (await marksHere(account, session.sessionId))) return;

  // Without an attendance nobody knows what has become of the marks.
  if (record?.attendance === undefined) return;
  const now = storedMarking(record);
  // One that the portal has only trimmed isn't gone.
  const isNoted = ([id, remark]: [string, Remark]) => isKeptAs(remarkOf(now, id), remark);
  const remarks = Object.fromEntries(Object.entries(marks.remarks).filter((noted) => !isNoted(noted)));
  const gone = marksBetween(now, withMarks(now, { ...marks, remarks }));
  if (!gone) return;
  const again = await confirm({
    title: 'Save your marks again?',
    message: `Somebody else has saved the class after you, and some of your marks are gone.\n${sessionName(session)}\n\n${listed(marksInWords(gone, students)).join('\n')}`,
    yes: 'Save Again',
    no: 'Leave It So',
  });
  // A sign-out answers for nobody.
  if (!again || store.session() !== signedIn) return;

  // What fees and leaves say was in the marks when they were saved.
  const known = { students: studentsChosen(students, record.selectedStudents), sources: noSources };
  const saving = saveSession(account, record, { marked: { ...known, marks: gone } });
  const { success } = await saving.catch(() => ({ success: false }));
  if (success) {
    show(toast('Attendance Updated Successfully!'));
    void reload(...sessionLists);
    return;
  }
  const newer = await marksHere(account, session.sessionId);
  keepMarks(account, record, joinedMarks(gone, newer ?? noMarks));
  show(toast('Your marks could not be saved. They stay here for another try.', 'long'));
}
