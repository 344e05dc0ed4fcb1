/*
 * Turns a code on the teacher's screen into attendance. A teacher's request gets the code to show
 * for a session, and a learner's request sends a scanned code back, which the code store resolves
 * to a session. The mark is then written straight onto that session object.
 */
import { failed, type Handlers, ok, only, own, refused } from '#portal/handlers';
import type { Learner } from '#portal/institute/people';
import { sessionOfCode, showCode } from '#portal/institute/sessionCodes';
import { sessionById, sessionsOf } from '#portal/institute/teachingSessions';
import { byId } from '#portal/lists';

/** Attendance by the code that the teacher's screen shows. */
export const sessionCodes: Handlers = {
  'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php': {
    insertQrCode: only('faculty', ({ payload, world }) => {
      const session = sessionById(world, payload.sessionId);
      return session ? ok({ insertQrId: showCode(world, session) }) : refused('There is no such session.');
    }),
    markAttendanceUsingQrCode: own('studentId', ({ payload, world }) => {
      const learner = byId(world.learners, payload.studentId) as Learner;
      const session = sessionOfCode(world, payload.qrCodeId);
      if (!session) return failed('This QR code has expired. Please scan the current one.');
      // A current code is not enough. The learner's own sessions are compared by object identity,
      // so both lookups must hand out the same session objects.
      if (!sessionsOf(world, learner).includes(session)) return failed('This session is not one of yours.');
      // Keyed by learner, so a second scan overwrites the same entry.
      session.markedBy[learner.id] = 'qr_code';
      return ok({ status: 'success' });
    }),
  },
};
