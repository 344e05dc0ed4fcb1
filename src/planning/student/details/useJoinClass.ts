import { noConnection, useAction } from '@/api';
import { show, toast } from '@/basics';
import { openInPress, type PageBeside } from '@/platform/openInPress';
import { useLearner } from '../learner';
import { markStudentAttendance } from '../requests';
import type { LearnerSession } from '../sessions';

const failed = toast('Something went wrong please try again.');

/** Opens a lecture's online class once the portal has recorded that the learner attends it. */
export function useJoinClass(session: LearnerSession, link: string, onJoined: () => void) {
  const account = useLearner();
  const { run, running } = useAction<PageBeside>({
    ask: () => markStudentAttendance(account, session, link),
    done: async (_, page) => {
      onJoined();
      if (await page.goTo(link)) return;
      page.close();
      show(failed);
    },
    words: { offline: noConnection.retryToast, failed },
  });
  const updateAttendanceOnline = async () => {
    const page = openInPress();
    if (!(await run(page))) page.close();
  };
  return { updateAttendanceOnline, joining: running };
}
