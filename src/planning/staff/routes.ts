import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { LeaveApproval } from './leave/leaveApprovals';
import type { AssignedCourse } from './model/courses';
import type { PlanningConfigurationRules, SessionEditParams, SessionKind } from './model/sessionRules';
import type { StoredDetails } from './oldForms/UpdateSessionDetails';

/** The course and kind of a new session. */
export interface CreateSessionItems {
  course: AssignedCourse;
  sessionType: SessionKind;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AcademicPlanning: object | undefined;
      /** `sessionId`: the session from which the course is opened. */
      LectureList: { items: AssignedCourse; sessionId?: Id };
      CourseSessionList: { items: AssignedCourse; sessionId?: Id };
      ViewSyllabusScreen: { item: AssignedCourse };
      ViewCourseOutcome: { item: AssignedCourse };
      ViewUnitOutcomeScreen: { item: AssignedCourse };
      StudentLeaveDetailScreen: { requestDetails: LeaveApproval };
      UpdateProposedDetails: { sessionid: Id; stored: StoredDetails };
      UpdateCompletionDetails: { sessionid: Id; stored: StoredDetails };
      SessionSummaryScreen: undefined;
      PracticalSubjectScreen: { streamId: Id; semesterId: Id; semesterName: string };
      SubjectSelection: { items: Pick<CreateSessionItems, 'sessionType'> };
      CreateNewSession: {
        items: CreateSessionItems;
        /** Of the course's semester, where it has any. */
        rules?: PlanningConfigurationRules;
      };
      UpdateAttendence: SessionEditParams;
      AttendanceQrScreen: SessionEditParams;
      UpdateSessionScreen: SessionEditParams;
    }
  }
}

export const staffPlanningRoutes: Route[] = [
  {
    name: 'AcademicPlanning',
    load: () => import('./APBottomTab'),
    tabs: ['Lectures', 'TransferSession', 'Course', 'StudentLeave'],
  },
  { name: 'LectureList', title: 'Course', load: () => import('./courses/LectureList') },
  { name: 'CourseSessionList', title: 'Sessions', load: () => import('./courses/CourseSessionList') },
  { name: 'ViewSyllabusScreen', title: 'Syllabus', load: () => import('./courses/Syllabus') },
  { name: 'ViewCourseOutcome', title: 'Course Outcome', load: () => import('./courses/Outcomes') },
  { name: 'ViewUnitOutcomeScreen', title: 'Unit Outcome', load: () => import('./courses/Outcomes') },
  {
    name: 'StudentLeaveDetailScreen',
    title: 'Leave Request',
    load: () => import('./leave/StudentLeaveDecision'),
  },
  {
    name: 'SubjectSelection',
    title: 'Select Course',
    load: () => import('./newSession/SubjectSelection'),
  },
  { name: 'CreateNewSession', title: 'Session', load: () => import('./newSession/CreateNewSession') },
  { name: 'UpdateSessionScreen', title: 'Update Session', load: () => import('./session/UpdateSession') },
  { name: 'AttendanceQrScreen', title: 'Attendance QR', load: () => import('./attendance/AttendanceQrCode') },
  { name: 'UpdateAttendence', title: 'Attendance', load: () => import('./attendance/UpdateAttendence') },
  {
    name: 'UpdateProposedDetails',
    title: 'Update Session',
    load: () => import('./oldForms/UpdateSessionDetails'),
  },
  {
    name: 'UpdateCompletionDetails',
    title: 'Update Session',
    load: () => import('./oldForms/UpdateSessionDetails'),
  },
  {
    name: 'SessionSummaryScreen',
    title: 'Session Summary',
    load: () => import('./oldForms/SessionSummaryScreen'),
  },
  {
    name: 'PracticalSubjectScreen',
    title: 'Practical Subjects',
    load: () => import('./practicals/PracticalSubjectScreen'),
  },
];
