/*
 * Names the player's three screens and loads their code on demand; both learning routes share one
 * module.
 */
import type { Route } from '@/navigation';

/**
 * Merged into the navigation's own types. The names have to match those in `playerRoutes`, and
 * each screen needs a `courseId`.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LearningPreviewDisplayScreen: { courseId: string };
      LearningPreviewDisplayLearnerScreen: { courseId: string };
      PreviewDisplayScreen: { courseId: string };
    }
  }
}

const study = () => import('./LearningPreviewDisplay');

export const playerRoutes: Route[] = [
  { name: 'LearningPreviewDisplayScreen', title: 'Course Content', load: study },
  { name: 'LearningPreviewDisplayLearnerScreen', title: 'Course Content', load: study },
  { name: 'PreviewDisplayScreen', title: 'Course Preview', load: () => import('./PreviewDisplay') },
];
