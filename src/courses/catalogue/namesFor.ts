import type { Account } from '@/storage';

const forLearners = {
  overview: 'LearningCoursePreviewLearnerScreen',
  enrol: 'LearningCourseEnrollLearnerScreen',
  study: 'LearningPreviewDisplayLearnerScreen',
} as const;
const forStaff = {
  overview: 'LearningCoursePreviewScreen',
  enrol: 'LearningCourseEnrollScreen',
  study: 'LearningPreviewDisplayScreen',
} as const;

/** Learners know these screens by names of their own. */
export const namesFor = ({ kind }: Pick<Account, 'kind'>) => (kind === 'learner' ? forLearners : forStaff);
