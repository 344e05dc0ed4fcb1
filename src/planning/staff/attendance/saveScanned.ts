import type { ApiCallResult } from '@/api';
import type { Account } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import { type AttendanceStudent, attendanceToSend, type Sources } from '../model/attendance';
import type { PlanningSession } from '../model/sessions';
import { getSessionRecord } from '../requests';
import { getScanned, sessionsPath } from './requests';
import { holdRemarks, keepRemarksOnly } from './unsavedMarks';

export interface ClassToScan {
  students: AttendanceStudent[];
  sources: Omit<Sources, 'scanned'>;
}

/**
 * Saves a class by who has scanned the session's code up to now. The portal takes no remarks with it and drops those
 * that it has, so they are kept here to be saved again.
 */
export async function saveScanned(
  account: Account,
  session: PlanningSession,
  { students, sources }: ClassToScan,
): Promise<ApiCallResult> {
  const { sessionId, course } = session;
  const load = getScanned(
    account,
    session,
    students.map(({ id }) => id),
  );
  const record = getSessionRecord(account, session);
  const [answer, before] = await Promise.all([load.ask(), record.ask()]);
  if (!answer.success) return answer;
  if (!before.success) return before;
  const { remarks = {} } = record.read(before.APIResult ?? {}) ?? {};
  const remarked = Object.keys(remarks).length > 0;
  if (remarked) await holdRemarks(account, sessionId, remarks);
  const scanned = load.read(answer.APIResult ?? {});
  const { absentStudent, studentAttendanceObject } = attendanceToSend(
    'code',
    { taken: true, absentIds: [], remarks: {} },
    { students, sources: { ...sources, scanned } },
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
    const after = remarked ? await record.ask() : undefined;
    const stored = after && (record.read(after.APIResult ?? {})?.remarks ?? {});
    await keepRemarksOnly(account, sessionId, stored);
  }
  return named;
}
