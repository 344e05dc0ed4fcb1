import { useAction } from '@/api';
import { show, toast } from '@/components/notices';
import { links } from '@/platform/links';
import { useLearner } from '../learner';
import { markStudentAttendance } from '../requests';
import type { PlanningSession } from '../sessions';

interface Joining {
  session: PlanningSession;
  link: string;
}

const failed = toast('Something went wrong please try again.');

/** Opens an online class once the portal has recorded that the learner attends it. */
export function useJoinClass(onJoined: () => void) {
  const learner = useLearner();
  const { run, running } = useAction<Joining>({
    ask: ({ session, link }) => markStudentAttendance(learner, session, link),
    done: async (_, { link }) => {
      if (!(await links.open(link))) show(failed);
      onJoined();
    },
    words: { offline: toast('Please check your internet connectivity and try again.'), failed },
  });
  return { updateAttendanceOnline: run, joining: running };
}
