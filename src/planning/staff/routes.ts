import type { Route } from '@/navigation';
import type { AssignedCourse } from './model/courses';
import type { PlanningConfigurationRules, SessionKind } from './model/sessionRules';

/** The course and kind of a new session. */
export interface CreateSessionItems {
  course: AssignedCourse;
  sessionType: SessionKind;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AcademicPlanning: object | undefined;
      SubjectSelection: { items: Pick<CreateSessionItems, 'sessionType'> };
      CreateNewSession: {
        items: CreateSessionItems;
        /** Of the course's semester, where it has any. */
        rules?: PlanningConfigurationRules;
      };
    }
  }
}

export const staffPlanningRoutes: Route[] = [
  {
    name: 'AcademicPlanning',
    load: () => import('./APBottomTab'),
    tabs: ['Lectures', 'TransferSession', 'Course', 'StudentLeave'],
  },
  {
    name: 'SubjectSelection',
    title: 'Select Course',
    load: () => import('./newSession/SubjectSelection'),
  },
  { name: 'CreateNewSession', title: 'Session', load: () => import('./newSession/CreateNewSession') },
];
