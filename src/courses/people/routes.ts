/*
 * Lists three course screens with their titles and declares the parameters that each takes, so
 * that navigation to them is checked by type. `load` imports a screen's module only when it is
 * called.
 */
import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LearnersTopNavigatorScreen: { courseId: string; courseTitle?: string };
      RegistrationFormScreen: { courseId: string; courseTitle?: string };
      /** `courseSide`: the user writes as the course's creator. */
      CourseQnAScreen: { courseId: string; courseTitle?: string; courseSide?: boolean };
    }
  }
}

export const peopleRoutes: Route[] = [
  { name: 'LearnersTopNavigatorScreen', title: 'Learners', load: () => import('./LearnersTopNavigator') },
  { name: 'RegistrationFormScreen', title: 'Registration Form', load: () => import('./RegistrationForm') },
  { name: 'CourseQnAScreen', title: 'Q & A', load: () => import('./CourseQnA') },
];
