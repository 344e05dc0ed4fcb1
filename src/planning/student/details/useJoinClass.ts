import { useState } from 'react';
import { noConnection, useAction } from '@/api';
import { show, toast } from '@/basics';
import { links } from '@/platform/links';
import { useLearner } from '../learner';
import { markStudentAttendance } from '../requests';
import type { LearnerSession } from '../sessions';

const failed = toast('Something went wrong please try again.');

/** Opens a lecture's online class once the portal has recorded that the learner attends it. */
export function useJoinClass(session: LearnerSession, link: string, onJoined: () => void) {
  const account = useLearner();
  const [recorded, setRecorded] = useState(false);
  const open = async () => {
    if (!(await links.open(link))) show(failed);
  };
  const { run, running } = useAction({
    ask: () => markStudentAttendance(account, session, link),
    done: async () => {
      setRecorded(true);
      await open();
      onJoined();
    },
    words: { offline: noConnection.retryToast, failed },
  });
  // Some browsers open a page only straight from a press: the second one is such.
  return { updateAttendanceOnline: () => void (recorded ? open() : run()), joining: running };
}
