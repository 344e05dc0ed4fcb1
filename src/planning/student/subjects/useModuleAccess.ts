import { useLoad } from '@/api';
import { snackbar } from '@/components/notices';
import { useLearner } from '../learner';
import { getModuleAccess } from '../requests';

const off = ['', '0', 'false'];

/** Whether the institute shows attendance in the list of subjects; not known until it has answered. */
export function useModuleAccess() {
  const learner = useLearner();
  const { value: displayed, refresh } = useLoad({
    name: 'getManagementModuleWiseAccessList',
    input: learner.instituteId,
    ask: () => getModuleAccess(learner),
    // Despite its name the switch hides the attendance when it is on.
    read: ({ data }) => off.includes(String(data?.academic_planning?.display_student_attendance ?? '')),
    words: {
      offline: snackbar('Please check your internet connection'),
      failed: snackbar('Something went wrong,. please try again after some time.', 'long'),
    },
  });
  return { displayed, refresh };
}
