import { ask, CommonServerLearnerAPI, Problem } from '@/api';
import type { Account } from '@/storage';

export interface Outcome {
  failed: boolean;
  text: string;
}

const failure = (text = 'Network error. Please retry'): Outcome => ({ failed: true, text });

function outcomeOf(problem: unknown): Outcome | undefined {
  const { kind, reply } = problem instanceof Problem ? problem : new Problem('unanswered');
  if (kind === 'ended') return undefined;
  return failure(kind === 'offline' ? ':Check Internet Connection ...!' : reply.message?.message);
}

/** Sends the code back as it was read: the portal finds the session from it. Nothing: the session has ended. */
export async function markAttendance(
  { instituteId, userId }: Account,
  qrCodeId: string,
): Promise<Outcome | undefined> {
  try {
    const reply = await ask(
      () =>
        CommonServerLearnerAPI.makeApiCall(
          'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php',
          'markAttendanceUsingQrCode',
          { iid: instituteId, studentId: userId, qrCodeId },
        ),
      // Whoever is marked present already stays so.
      { mayRepeat: true },
    );
    if (reply.status === 'fail') return failure(reply.message || undefined);
    return { failed: false, text: 'Your attendence have been marked Successfully' };
  } catch (problem) {
    return outcomeOf(problem);
  }
}
