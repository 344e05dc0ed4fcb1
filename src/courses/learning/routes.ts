/*
 * Declares the learner's course screens with the parameters they take, and loads a screen's module
 * only when it is needed; names must agree in both lists.
 */
import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      DashboardLearnerScreen: undefined;
      MyCourseDetails: { courseId: string };
      CourseStudy: { courseId: string; itemId: string };
    }
  }
}

export const learningRoutes: Route[] = [
  { name: 'DashboardLearnerScreen', load: () => import('./DashboardLearner') },
  { name: 'MyCourseDetails', title: 'My Course', load: () => import('./MyCourseDetails') },
  { name: 'CourseStudy', title: 'My Course', load: () => import('./CourseStudy') },
];
