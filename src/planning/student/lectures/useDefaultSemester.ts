import { useLoad } from '@/api';
import { defaultSemester } from '@/institute';
import { filled, type Id, semester, useStored } from '@/storage';
import { useLearner } from '../learner';
import { getSemestersOfChild } from '../requests';

/** The learner's default semester: a learner's own device knows it, for a parent's child the portal does. */
export function useDefaultSemester(): { streamid: Id; groupid: Id } | undefined {
  const account = useLearner();
  const { streamId, groupId } = semester(useStored());
  const child = useLoad({ ...getSemestersOfChild(account), when: account.kind === 'parent' });
  if (account.kind === 'parent') return defaultSemester(child.value ?? []);
  return filled(streamId) && filled(groupId) ? { streamid: streamId, groupid: groupId } : undefined;
}
