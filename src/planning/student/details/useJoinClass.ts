import { noConnection, useAction } from '@/api';
import { show, toast, webAddress } from '@/basics';
import { openInPress } from '@/platform/openInPress';
import { useLearner } from '../learner';
import { markStudentAttendance } from '../requests';
import type { LearnerSession } from '../sessions';

const failed = toast('Something went wrong please try again.');

/** Opens a lecture's online class once the portal has recorded that the learner attends it. */
export function useJoinClass(session: LearnerSession, link: string, onJoined: () => void) {
  const account = useLearner();
  const { run, running } = useAction({
    ask: () => markStudentAttendance(account, session, link),
    // Whoever is present already stays so.
    mayRepeat: true,
    done: onJoined,
    words: { offline: noConnection.retryToast, failed },
  });
  const join = async () => {
    const page = openInPress();
    const joined = await run();
    if (joined && (await page.goTo(webAddress(link)))) return;
    page.close();
    if (joined) show(failed);
  };
  return { updateAttendanceOnline: () => void join(), joining: running };
}
