import { useLoad } from '@/api';
import { filled, type Id } from '@/storage';
import { useLearner } from './learner';
import { getPlanningRules } from './requests';
import { words } from './words';

interface Semester {
  streamid?: Id;
  groupid?: Id;
}

type Rules = Record<string, { session_learner_display_access?: { status?: string } } | undefined>;

/**
 * Whether the institute shows the attendance of a semester to learners and parents. Until it has answered,
 * `displayed` isn't known, and nothing is shown.
 */
export function useAttendanceDisplay({ streamid, groupid }: Semester = {}) {
  const learner = useLearner();
  const { value: rules, refresh } = useLoad({
    name: 'getPlanningConfigurationRules',
    input: { ...learner, streamid },
    when: filled(streamid),
    ask: () => getPlanningRules(learner, streamid ?? ''),
    read: (reply): Rules => reply.data ?? {},
    words,
  });
  const status = rules?.[String(groupid)]?.session_learner_display_access?.status;
  return { displayed: rules && status !== 'block', refresh };
}
