import { useLoad } from '@/api';
import { useLearner } from '../learner';
import { getModuleAccess } from '../requests';
import { words } from '../words';

const off = ['', '0', 'false'];

/** Whether the institute shows attendance in the list of subjects; not known until it has answered. */
export function useModuleAccess() {
  const learner = useLearner();
  const { value: displayed, ...load } = useLoad({
    name: 'getManagementModuleWiseAccessList',
    input: learner.instituteId,
    ask: () => getModuleAccess(learner),
    // Despite its name the switch hides the attendance when it is on.
    read: ({ data }) => off.includes(String(data?.academic_planning?.display_student_attendance ?? '')),
    words,
  });
  return { displayed, ...load };
}
