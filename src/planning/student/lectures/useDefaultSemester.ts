import { useLoad } from '@/api';
import { defaultSemester } from '@/institute';
import { filled, semester, useStored } from '@/storage';
import { useLearner } from '../learner';
import { getSemestersOfChild } from '../requests';
import { cameToNothing } from '../useAttendanceDisplay';

/** The learner's default semester: a learner's own device knows it, for a parent's child the portal does. */
export function useDefaultSemester() {
  const account = useLearner();
  const { streamId, groupId } = semester(useStored());
  const child = useLoad({ ...getSemestersOfChild(account), when: account.kind === 'parent' });
  const own = filled(streamId) && filled(groupId) ? { streamid: streamId, groupid: groupId } : undefined;
  return {
    semester: account.kind === 'parent' ? defaultSemester(child.value ?? []) : own,
    noSemester: cameToNothing(child),
    refresh: child.refresh,
  };
}
