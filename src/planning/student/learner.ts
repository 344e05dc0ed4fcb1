import { type Account, useAccount } from '@/storage';

export type Viewer = 'learner' | 'parent';

/** Whose lectures and attendance the screens show: a learner's own, or those of the parent's child. */
export const useLearner = () => useAccount() as Account & { kind: Viewer };
