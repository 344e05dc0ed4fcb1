import type { ApiCallResult } from '@/api';
import type { Account } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import { type AttendanceStudent, attendanceToSend, type Sources } from '../model/attendance';
import type { PlanningSession } from '../model/sessions';
import { getScanned, sessionsPath } from './requests';

export interface ClassToScan {
  students: AttendanceStudent[];
  sources: Omit<Sources, 'scanned'>;
}

/** Saves a class by who has scanned the session's code up to now. */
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
  const answer = await load.ask();
  if (!answer.success) return answer;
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
  return callPlanning(sessionsPath, 'addSesionWiseAttendanceStatusMakeAPI', {
    iid: account.instituteId,
    sessionId,
    sessionDate: `${session.date} ${session.start}:00`,
    studentAttendanceObject,
    facultyId: account.userId,
    sid: course.streamId,
    attMarkObject: Object.fromEntries(scanned.map((id) => [id, { attendance_source: 'qr_code' }])),
  });
}
