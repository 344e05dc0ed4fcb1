import { academicYear, type Id, useAccount, useStored } from '@/storage';

export type Viewer = 'learner' | 'parent';

/** Whose lectures and attendance the screens show: the signed-in learner's, or those of the parent's child. */
export interface Learner {
  viewer: Viewer;
  id: Id;
  instituteId: Id;
  yearId?: Id;
}

export function useLearner(): Learner {
  const stored = useStored();
  const account = useAccount();
  const child = account?.kind === 'parent' ? stored.ParentDeatils?.parentData : undefined;
  return {
    viewer: child ? 'parent' : 'learner',
    id: child?.studentId ?? account?.userId ?? '',
    instituteId: account?.instituteId ?? '',
    yearId: academicYear(stored),
  };
}
