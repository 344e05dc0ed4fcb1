import { useLoad } from '@/api';
import { useLearner } from '../learner';
import { getLeaveTypes } from './requests';

/** The kinds of leave that learners may ask for, ready for a `Choice`. */
export function useLeaveTypes() {
  const account = useLearner();
  const types = useLoad(getLeaveTypes(account));
  return {
    options: types.value ?? [],
    loading: types.asking,
    failed: types.failed,
    retry: () => void types.refresh(),
  };
}
