import type { Route } from '@/app/navigation';
import { attendanceScanRoutes } from './attendanceScan/routes';
import { leaveRoutes } from './leave/routes';
import type { LearnerSubject, SemesterChoice } from './subjects/subjects';

interface SubjectOfSemester {
  itemValue: LearnerSubject;
  selectedSemister: Partial<SemesterChoice>;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentAcademicPlanning: object | undefined;
      ParentsSessionList: object | undefined;
      SessionListScreen: SubjectOfSemester;
      SubjectWiseSessionList: SubjectOfSemester;
    }
  }
}

const history = () => import('./history/LectureHistory');

export const studentPlanningRoutes: Route[] = [
  {
    name: 'StudentAcademicPlanning',
    load: () => import('./StudentAcademicPlanningBottomTab'),
    tabs: ['Lectures', 'book-reader', 'leave-request'],
  },
  {
    name: 'ParentsSessionList',
    load: () => import('./ParentAcademicPlanningBottomTab'),
    tabs: ['Lectures', 'book-reader'],
  },
  { name: 'SessionListScreen', title: 'Lecture History', load: history },
  { name: 'SubjectWiseSessionList', title: 'Lecture History', load: history },
  ...leaveRoutes,
  ...attendanceScanRoutes,
];
