import type { Route } from '@/navigation';
import type { CourseStatus } from './myCourses';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LMSDashboardScreen: undefined;
      CourseListScreen: { type?: CourseStatus; level?: 'global' | 'local' } | undefined;
      CreateCourse: undefined;
      LinkUnitToSyllabusScreen: { courseId: string; courseTitle?: string };
      FAQScreen: undefined;
    }
  }
}

export const authoringRoutes: Route[] = [
  {
    name: 'LMSDashboardScreen',
    title: 'Learning Management System',
    load: () => import('./Dashboard'),
  },
  { name: 'CourseListScreen', title: 'My Courses', load: () => import('./CourseList') },
  { name: 'CreateCourse', title: 'Create Course', load: () => import('./CreateCourse') },
  {
    name: 'LinkUnitToSyllabusScreen',
    title: 'Link Unit to Syllabus',
    load: () => import('./LinkUnitToSyllabus'),
  },
  { name: 'FAQScreen', title: 'FAQs', load: () => import('./FAQ') },
];
