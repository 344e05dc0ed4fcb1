import { useLoad } from '@/api';
import { filled, type Id } from '@/storage';
import { useLearner } from './learner';
import { getPlanningRules } from './requests';

interface Semester {
  streamid?: Id;
  groupid?: Id;
}

/**
 * Whether the institute shows the attendance of a semester to learners and parents. Until it has answered,
 * `displayed` isn't known, and nothing is shown.
 */
export function useAttendanceDisplay({ streamid, groupid }: Semester = {}) {
  const account = useLearner();
  const { value: rules, refresh } = useLoad({
    ...getPlanningRules(account, streamid),
    when: filled(streamid),
  });
  const status = rules?.[String(groupid)]?.session_learner_display_access?.status;
  return { displayed: rules && status !== 'block', refresh };
}
