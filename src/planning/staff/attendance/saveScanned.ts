import { type ApiCallResult, readFirst, readNow } from '@/api';
import { idsIn, type Question } from '@/basics';
import type { Account } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import {
  type AttendanceStudent,
  attendanceToSend,
  type Class,
  countText,
  isUndoneByCode,
  type Marking,
  noSources,
  type Sources,
  storedMarking,
  studentsChosen,
  withMarks,
} from '../model/attendance';
import type { KnownSession } from '../model/sessions';
import { getSessionRecord, recordLimit } from '../requests';
import { getScanned, sessionsPath } from './requests';
import { noteSaved } from './savedMarks';
import { holdRemarks, keepRemarksOnly, marksHere } from './unsavedMarks';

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
  const ids = everybody.map(({ id }) => id);
  const codes = getScanned(account, opened, ids);
  const record = getSessionRecord(account, opened);
  // The session may be for others by now, or at another time, than the screen before knew.
  const [scanned, session] = await readFirst(Promise.all([readNow(codes), readNow(record)]), recordLimit);
  if (!session) return notSaved();

  const students = studentsChosen(everybody, session.selectedStudents);
  const known = { students, sources: { ...sources, scanned } };
  const marking = withMarks(storedMarking(session, known), await marksHere(account, sessionId));
  const question = sure ? undefined : questionOf(marking, known);
  if (question) return notSaved({ question });

  const { course, remarks = {} } = session;
  const remarked = Object.keys(remarks).length > 0;
  if (remarked) await holdRemarks(account, session, remarks);
  const { absentStudent, studentAttendanceObject } = attendanceToSend(
    'code',
    { ...marking, taken: true },
    known,
  );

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
  const named = await callPlanning(sessionsPath, 'addSesionWiseAttendanceStatusMakeAPI', {
    iid: account.instituteId,
    sessionId,
    sessionDate: `${session.date} ${session.start}:00`,
    studentAttendanceObject,
    facultyId: account.userId,
    sid: course.streamId,
    attMarkObject: Object.fromEntries(scanned.map((id) => [id, { attendance_source: 'qr_code' }])),
  });
  if (named.success) {
    const from = storedMarking(session, { students: [], sources: noSources });
    const to = { ...from, taken: true, absentIds: idsIn(absentStudent) };
    await noteSaved(account, { session, students, marks: { from, to }, byCode: known.sources });
    const after = remarked ? await record.ask() : undefined;
    const stored = after && (record.read(after.APIResult ?? {})?.remarks ?? {});
    await keepRemarksOnly(account, session, stored);
  }
  return named;
}
