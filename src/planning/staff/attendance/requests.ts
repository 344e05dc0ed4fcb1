import { CommonServerAPI, type Reply, toLoad } from '@/api';
import { idsIn, isOneOf, isYes } from '@/basics';
import type { Account } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import type { AssignedCourse } from '../model/courses';
import type { PlanningSession } from '../model/sessions';
import { studentsOf } from '../model/students';

export const sessionsPath = 'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php';

const readStudents = ({ studentList }: Reply) => studentsOf(studentList);

/** Everybody who takes the course; a session may be for some of them only. */
export function getClassList({ instituteId, yearId }: Account, course: AssignedCourse) {
  const common = { iid: instituteId, acayr: yearId, sid: course.streamId };
  return course.subjectChoice.toLowerCase() === 'elective'
    ? toLoad(
        CommonServerAPI.makeApiCall,
        'api-app/academicPlanning/V1/course/manageElectiveCourse.php',
        'getElectiveSubjectStudentList',
        { ...common, groupid: course.semesterId, batchid: course.batchId, subid: course.subjectId },
        readStudents,
      )
    : toLoad(
        CommonServerAPI.makeApiCall,
        sessionsPath,
        'getStudentListBatchWise',
        { ...common, groupId: course.semesterId, batchId: course.batchId },
        readStudents,
      );
}

/** Who has an installment overdue. */
export const getFeesDue = ({ instituteId, yearId }: Account, studentIdArray: string[]) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/fees/installment.php',
    'feesGetStudentInstallmentStatus',
    { iid: String(instituteId), acaYr: String(yearId), studentIdArray },
    ({ data }) => Object.keys(data ?? {}).filter((id) => isOneOf(data[id]?.status, 'Due')),
  );

/** By student on leave, whether the leave counts as present in this session. */
export const getLeaves = (
  { instituteId, yearId }: Account,
  { sessionId }: PlanningSession,
  studentIdArray: string[],
) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/academicPlanning/V1/StudentLeaves/studentLeaves.php',
    'getStudentsOnLeaveForSession',
    { iid: String(instituteId), acaYr: String(yearId), sessionId, studentIdArray },
    ({ leaveDetail }): Record<string, boolean> => {
      const leaves: [string, { is_present?: unknown } | null][] = Object.entries(leaveDetail ?? {});
      const said = leaves.filter(([, leave]) => /^(true|false)$/i.test(String(leave?.is_present)));
      return Object.fromEntries(said.map(([id, leave]) => [id, isYes(leave?.is_present)]));
    },
  );

/** Whom the biometric device saw. */
export const getBiometric = (
  { instituteId, yearId }: Account,
  { sessionId }: PlanningSession,
  studentIdArray: string[],
) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/academicPlanning/V1/biometricAttendance.php',
    'getStudentsBiometricAttendanceStatusOnSession',
    { iid: String(instituteId), sessionId, studentIdArray, acaYr: yearId },
    ({ presentStudentIds }) => idsIn(presentStudentIds),
  );

/** Who has scanned the session's code. */
export const getScanned = (
  { instituteId, yearId }: Account,
  { sessionId }: PlanningSession,
  studentIdArray: string[],
) =>
  toLoad(
    callPlanning,
    sessionsPath,
    'getStudentAttendanceMarkedFromQr',
    { iid: String(instituteId), sessionId, studentIdArray, aca_yr: yearId },
    ({ data }) => idsIn(data),
  );

/** A new code of the session for the teacher's screen. */
export const insertQrCode = ({ userId, instituteId }: Account, { sessionId }: PlanningSession) =>
  callPlanning(sessionsPath, 'insertQrCode', { iid: instituteId, sessionId, addedBy: userId });
