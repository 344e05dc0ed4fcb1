/*
 * Registers five route names for three lazily loaded screens. The profile editor and the ID card
 * each answer to two names, so either name of a pair opens the same component; none of the routes
 * takes parameters.
 */
import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentPersonlize: undefined;
      FacultyEditProfileScreen: undefined;
      MyIDDisplayLearnerScreen: undefined;
      MyID: undefined;
      Summary: undefined;
    }
  }
}

const editor = { title: 'My Profile', load: () => import('./ProfileEditor') };
const idCard = { title: 'My ID', load: () => import('./IdCard') };

export const profileRoutes: Route[] = [
  { name: 'StudentPersonlize', ...editor },
  { name: 'FacultyEditProfileScreen', ...editor },
  { name: 'MyIDDisplayLearnerScreen', ...idCard },
  { name: 'MyID', ...idCard },
  { name: 'Summary', title: 'Institute', load: () => import('./SummaryScreen') },
];
