import { type ApiCallResult, inTime, readFirst, readNow } from '@/api';
import type { Question } from '@/basics';
import type { Account } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import {
  attendanceToSend,
  type Class,
  countText,
  isUndoneByCode,
  type Marking,
  marksBetween,
  noMarks,
  remarksToSend,
  type Sources,
  storedMarking,
  withMarks,
} from '../model/attendance';
import type { KnownSession } from '../model/sessions';
import { type AttendanceStudent, idsOf, studentsChosen } from '../model/students';
import { getSessionRecord, recordLimit, showSaved } from '../requests';
import { lookAgain } from './lookAgain';
import { getScanned, sessionsPath } from './requests';
import { keepMarks, marksHere } from './unsavedMarks';

export interface ClassToScan {
  /** Also those for whom the session isn't. */
  everybody: AttendanceStudent[];
  sources: Omit<Sources, 'scanned'>;
  /** The teacher wants it whatever it changes. */
  sure?: boolean;
}

const notSaved = (more = {}): ApiCallResult => ({ success: false, expired: false, APIResult: more });

/** What the teacher should know first: the code undoes what was marked by hand, or nobody has used it. */
function questionOf(marking: Marking, known: Class): Question | undefined {
  const nobody = known.sources.scanned.length === 0;
  if (!nobody && !isUndoneByCode(marking, known)) return undefined;
  return {
    title: 'Update the attendance?',
    message: [
      nobody && 'Nobody has scanned the code yet.',
      `By the code: ${countText(marking, known, 'code')}.`,
      marking.taken && `Marked before: ${countText(marking, known)}.`,
    ]
      .filter(Boolean)
      .join('\n'),
    yes: 'Update Anyway',
    better: 'no',
  };
}

/**
 * Saves a class by who has scanned the session's code up to now, or comes back with a `question` that has to be answered
 * first. The portal takes no remarks with it and drops those that it has, so they are kept here to be saved again.
 */
export async function saveScanned(
  account: Account,
  opened: KnownSession,
  { everybody, sources, sure }: ClassToScan,
): Promise<ApiCallResult> {
  const { sessionId } = opened;
  const codes = getScanned(account, opened, idsOf(everybody));
  // The session may be for others by now, or at another time, than the screen before knew.
  const record = getSessionRecord(account, opened);
  const [scanned, session] = await readFirst(Promise.all([readNow(codes), readNow(record)]), recordLimit);
  if (!session) return notSaved();

  const students = studentsChosen(everybody, session.selectedStudents);
  const known = { students, sources: { ...sources, scanned } };
  const stored = storedMarking(session);
  const marks = await marksHere(account, sessionId);
  const marking = withMarks(stored, marks);
  const question = sure ? undefined : questionOf(marking, known);
  if (question) return notSaved({ question });

  const remarks = remarksToSend(marking, []);
  const hasRemarks = Object.keys(remarks).length > 0;
  // From now on they count as made here, whatever becomes of the answer.
  if (hasRemarks) keepMarks(account, session, { ...(marks ?? noMarks), remarks });
  const { absentStudent, studentAttendanceObject } = attendanceToSend('code', marking, known);

  const { course } = session;
  const updated = await callPlanning(sessionsPath, 'updateSubjectSessionAttendanceMakeAPI', {
    iid: account.instituteId,
    batchId: course.batchId,
    absentStudent,
    sessionType: session.sessionType,
    attendanceRemark: 'null',
    sessionId,
    groupId: course.semesterId,
    subjectId: course.subjectId,
    attendanceUpdatedFrom: 'qrCode',
  });
  if (!updated.success) return updated;
  const saved = { ...session, attendance: absentStudent };
  showSaved(account, { ...saved, remarks: undefined });
  const named = await callPlanning(sessionsPath, 'addSesionWiseAttendanceStatusMakeAPI', {
    iid: account.instituteId,
    sessionId,
    sessionDate: `${session.date} ${session.start}:00`,
    studentAttendanceObject,
    facultyId: account.userId,
    sid: course.streamId,
    attMarkObject: Object.fromEntries(scanned.map((id) => [id, { attendance_source: 'qr_code' }])),
  });
  if (!named.success) return named;
  keepMarks(account, session, hasRemarks ? { ...noMarks, remarks } : undefined);

  // Whoever has scanned the code while the class was being saved is there too.
  const since = await inTime(readNow(codes)).catch(() => scanned);
  if (since.length > scanned.length) return saveScanned(account, session, { everybody, sources, sure: true });
  void lookAgain(account, session, students, marksBetween(stored, storedMarking(saved)));
  return named;
}
