import { readNow, reload } from '@/api';
import { confirm, show, toast } from '@/basics';
import { type Account, kept, store } from '@/storage';
import {
  isPresent,
  type Marking,
  type Marks,
  marksInWords,
  marksUndone,
  noSources,
  storedMarking,
  studentsChosen,
  wasPresent,
} from '../model/attendance';
import { type SessionRecord, sessionName } from '../model/sessions';
import { getSessionRecord, sessionLists } from '../requests';
import { getScanned } from './requests';
import { forgetSaved, type SavedClass, savedClasses } from './savedMarks';
import { saveSession } from './saveSession';

/** At once is too early: on a slow line a colleague's save may still be on its way. */
const pause = 10_000;
/** What has changed after that, a colleague has meant. */
const longest = 3_600_000;

/** Who has scanned the code while the class was being saved by it, and counts as absent since. */
async function scannedSince(account: Account, { session, students, byCode }: SavedClass, now: Marking) {
  if (!byCode) return [];
  const ids = students.map(({ id }) => id);
  const scanned = await readNow(getScanned(account, session, ids));
  return scanned.filter(
    (id) =>
      ids.includes(id) &&
      !byCode.scanned.includes(id) &&
      !isPresent(now, id) &&
      wasPresent('code', id, { ...byCode, scanned }),
  );
}

const most = 12;
const listed = (lines: string[]) =>
  [...lines.slice(0, most), lines.length > most && `and ${lines.length - most} more`]
    .filter(Boolean)
    .join('\n');

async function look(account: Account, saved: SavedClass) {
  const { session, students } = saved;
  const record: SessionRecord | undefined = await readNow(getSessionRecord(account, session));
  // Without an attendance nobody knows what has become of the marks.
  if (record?.attendance === undefined) return;
  const now = storedMarking(record, { students: [], sources: noSources });
  /** Only these marks: what fees and leaves say was in them when they were saved. */
  const save = async (marks: Marks) => {
    const marked = {
      students: studentsChosen(students, record.selectedStudents),
      sources: noSources,
      marks,
      take: true,
    };
    const { success } = await saveSession(account, session, { marked });
    if (!success) throw new Error('not saved');
    void lookAgain(account);
    void reload(...sessionLists);
  };

  const late = await scannedSince(account, saved, now);
  if (late.length > 0) {
    const present = { ...now, absentIds: now.absentIds.filter((id) => !late.includes(id)) };
    const marks = { from: now, to: present };
    await save(marks);
    show(toast(`Scanned while you were saving:\n${listed(marksInWords(marks, students))}`, 'long'));
  }

  const undone = marksUndone(saved.marks, now);
  if (!undone) return;
  const signedIn = store.session();
  const again = await confirm({
    title: 'Save your marks again?',
    message: `Somebody else has saved the class after you, and some of your marks are gone.\n${sessionName(session)}\n\n${listed(marksInWords(undone, students))}`,
    yes: 'Save Again',
    no: 'Leave It So',
  });
  // A sign-out answers for nobody.
  if (store.session() !== signedIn) throw new Error('not answered');
  if (!again) return;
  await save(undone).catch((error) => {
    show(toast('Your marks could not be saved. You will be asked again.', 'long'));
    throw error;
  });
  show(toast('Attendance Updated Successfully!'));
}

const looking = new Set<string>();

/**
 * Looks whether classes that were saved here still hold what was saved, each when its time has come. One that can't be
 * read waits for the next occasion.
 */
export async function lookAgain(account: Account): Promise<void> {
  const found = await kept.all<SavedClass>(account, savedClasses);
  await Promise.all(
    Object.entries(found).map(async ([name, saved]) => {
      const place = `${account.uid}.${name}`;
      const age = Date.now() - saved.at;
      if (looking.has(place)) return;
      if (age < pause) return void setTimeout(() => void lookAgain(account), pause - age);
      looking.add(place);
      try {
        if (age < longest) await look(account, saved);
        await forgetSaved(account, saved);
      } catch {
        // It stays kept.
      } finally {
        looking.delete(place);
      }
    }),
  );
}
