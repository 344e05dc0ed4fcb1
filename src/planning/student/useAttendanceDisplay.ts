import { type Load, useLoad } from '@/api';
import { filled, type Id } from '@/storage';
import { useLearner } from './learner';
import { getPlanningRules } from './requests';

interface Semester {
  streamid?: Id;
  groupid?: Id;
}

/** Whether the first answer was none. It stays so while it is asked for again. */
export const cameToNothing = ({
  value,
  failed,
  endedAt,
}: Pick<Load<unknown>, 'value' | 'failed' | 'endedAt'>) => value === undefined && (failed || endedAt > 0);

/**
 * Whether the institute shows the attendance of a semester to learners and parents. While the first answer is awaited
 * `displayed` isn't known, and nothing is shown; where none can be had, also about the semester, all is.
 */
export function useAttendanceDisplay({ streamid, groupid }: Semester = {}, noSemester = false) {
  const account = useLearner();
  const rules = useLoad({ ...getPlanningRules(account, streamid), when: filled(streamid) });
  const status = rules.value?.[String(groupid)]?.session_learner_display_access?.status;
  const known = rules.value !== undefined || noSemester || cameToNothing(rules);
  return { displayed: known ? status !== 'block' : undefined, refresh: rules.refresh };
}
