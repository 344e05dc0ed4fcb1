import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import { homeTabs } from '../homeTabs';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FacultyHome: undefined;
      StudentDetails: undefined;
      ManagementDashboard: undefined;
      FacultyStudentDetailsScreen: {
        groupId: Id;
        /** The stored stream when absent. */
        selectedStreamId?: Id;
        semesterName?: string;
      };
    }
  }
}

export const facultyHomeRoutes: Route[] = [
  { name: 'FacultyHome', load: () => import('./FacultyHomeBottomTab'), tabs: homeTabs },
  {
    name: 'ManagementDashboard',
    load: () => import('./management/ManagementDashboard'),
    title: 'Management Dashboard',
  },
  {
    name: 'StudentDetails',
    load: () => import('./students/FacultySemesterDetailsScreen'),
    title: 'Student Details',
  },
  {
    name: 'FacultyStudentDetailsScreen',
    load: () => import('./students/FacultyStudentDetailsScreen'),
    title: 'Student Details',
  },
];
