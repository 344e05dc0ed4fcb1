/*
 * Gives faculty what is known of a class's students, such as fees, leave, biometric and QR marks,
 * and takes in its attendance. The lookups for a session use `among` to cut its records down to
 * the students asked about, and a session that isn't found gives an empty answer. Both ways of
 * writing set `absentIds`: one replaces the list, while `mark` merges into it.
 */
import { type Asked, type Handlers, ok, only } from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { sessionById, type TeachingSession } from '#portal/institute/teachingSessions';
import { part } from '#portal/world';
import { ofSession } from './facultySessions';

/** Students with an installment that is overdue. */
export const feesDue = part(() => new Set(['5009', '4302']));

/**
 * Ids are made text first, as the session's are, since `includes` would not match 5009 with
 * `'5009'`. The result keeps the order asked in.
 */
const among = ({ payload }: Pick<Asked, 'payload'>, ids: string[]) => {
  const asked: string[] = payload.studentIdArray.map(String);
  return asked.filter((id) => ids.includes(id));
};

/** By student, "Present" or "Absent"; who isn't named keeps the attendance. */
function mark(session: TeachingSession, { payload }: Asked<Faculty>) {
  const marks: Record<string, string> = payload.studentAttendanceObject;
  // With 1 and 2 absent and marks of 2 present, 3 absent, student 1 is kept here and 3 is added
  // below, giving 1 and 3. Anything but the exact word `Absent` counts as present.
  const others = (session.absentIds ?? []).filter((id) => !(id in marks));
  session.absentIds = [...others, ...Object.keys(marks).filter((id) => marks[id] === 'Absent')];
  return ok({ status: 'success', message: 'Attendance Updated Successfully!' });
}

/** A class's attendance, and what else is known of who was there. */
export const sessionAttendance: Handlers = {
  'api-app/fees/installment.php': {
    feesGetStudentInstallmentStatus: only('faculty', ({ payload, world }) =>
      ok({
        data: Object.fromEntries(
          payload.studentIdArray.map((id: unknown) => [
            id,
            { status: feesDue(world).has(String(id)) ? 'Due' : 'Paid' },
          ]),
        ),
      }),
    ),
  },
  'api-app/academicPlanning/V1/biometricAttendance.php': {
    getStudentsBiometricAttendanceStatusOnSession: only('faculty', (asked) => {
      const seen = sessionById(asked.world, asked.payload.sessionId)?.biometricIds ?? [];
      return ok({ presentStudentIds: among(asked, seen).map(Number) });
    }),
  },
  'api-app/academicPlanning/V1/StudentLeaves/studentLeaves.php': {
    getStudentsOnLeaveForSession: only('faculty', (asked) => {
      const leaves = sessionById(asked.world, asked.payload.sessionId)?.onLeave ?? {};
      return ok({
        leaveDetail: Object.fromEntries(
          among(asked, Object.keys(leaves)).map((id) => [id, { is_present: leaves[id] }]),
        ),
      });
    }),
  },
  'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php': {
    getStudentAttendanceMarkedFromQr: only('faculty', (asked) => {
      const marks = sessionById(asked.world, asked.payload.sessionId)?.markedBy ?? {};
      // Marks made in other ways, such as `online`, are left out.
      const scanned = Object.keys(marks).filter((id) => marks[id] === 'qr_code');
      return ok({ data: among(asked, scanned) });
    }),
    updateSubjectSessionAttendanceMakeAPI: ofSession((session, { payload }) => {
      // Replaces the whole list, unlike `mark`. Splitting an empty text gives one empty id, which
      // the filter drops, so nobody is absent.
      session.absentIds = payload.absentStudent.split(',').filter(Boolean);
      // A JSON `null` becomes an empty set of remarks.
      session.remarks = JSON.parse(payload.attendanceRemark) ?? {};
      return ok();
    }),
    addSesionWiseAttendanceStatusMakeAPI: ofSession(mark),
  },
  'api-app/instructor/academicPlaning.php': {
    addSesionWiseAttendanceStatus: ofSession(mark),
  },
};
