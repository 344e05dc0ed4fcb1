/*
 * Registers the screens around a learner's lectures and attendance and types the parameters they
 * are opened with. Each name in the list has a matching entry in the global parameter list, so a
 * new screen needs both. Screens load through dynamic imports when their loader is called, and the
 * leave and scan routes are appended at the end.
 */
import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import { attendanceScanRoutes } from './attendanceScan/routes';
import { leaveRoutes } from './leave/routes';
import type { LearnerSubject, SemesterChoice, SemesterSubjects } from './subjects/subjects';

/**
 * The semester's item and index are both left out when a subject is opened with no semester
 * chosen, as Courses does with an empty object.
 */
interface SubjectOfSemester {
  itemValue: LearnerSubject;
  selectedSemister: Partial<SemesterChoice>;
}

interface SubjectOfChild {
  streamid: Id;
  groupid: Id;
  subjectid: Id;
  batchId?: Id;
  subject: LearnerSubject;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentAcademicPlanning: object | undefined;
      ParentsSessionList: object | undefined;
      SessionListScreen: SubjectOfSemester;
      SubjectWiseSessionList: SubjectOfSemester;
      ParentsClassList: SubjectOfChild;
      AverageAttendance: SemesterSubjects;
    }
  }
}

/**
 * Shared by two route names, which therefore open the same module.
 */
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
  { name: 'ParentsClassList', title: 'Classes', load: () => import('./history/ParentsClassList') },
  {
    name: 'AverageAttendance',
    title: 'Average Attendance',
    load: () => import('./subjects/AverageAttendance'),
  },
  ...leaveRoutes,
  ...attendanceScanRoutes,
];
