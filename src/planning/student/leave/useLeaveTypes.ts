import { commonWords, type Reply, useLoad } from '@/api';
import type { Id } from '@/storage';
import { useLearner } from '../learner';
import { getLeaveTypes } from './leaveApi';

const readTypes = ({ totalCount, sorted_id_array: ids, data }: Reply) =>
  Number(totalCount) > 0
    ? ids.map((id: Id) => ({ value: String(id), label: String(data[id]?.typeName ?? '') }))
    : [];

/** The kinds of leave that learners may ask for, ready for a `Choice`. */
export function useLeaveTypes() {
  const learner = useLearner();
  const types = useLoad<{ value: string; label: string }[]>({
    name: 'getLeaveTypes',
    ask: () => getLeaveTypes(learner),
    read: readTypes,
    words: commonWords,
  });
  return {
    options: types.value ?? [],
    loading: types.asking,
    failed: types.failed,
    onRetry: () => void types.refresh(),
  };
}
