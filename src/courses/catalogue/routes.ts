import type { Route } from '@/navigation';
import type { CatalogueStart } from './requests';

interface Enrolment {
  courseId: string;
  /** As the portal writes it. */
  courseInstituteName: string;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LearningCourseListScreen: CatalogueStart | undefined;
      LearningCoursePreviewScreen: { courseId: string };
      LearningCoursePreviewLearnerScreen: { courseId: string };
      LearningCourseEnrollScreen: Enrolment;
      LearningCourseEnrollLearnerScreen: Enrolment;
      CourseDetails: { courseId: string };
    }
  }
}

const overview = () => import('./LearningCoursePreview');
const enrolment = () => import('./LearningCourseEnroll');

export const catalogueRoutes: Route[] = [
  { name: 'LearningCourseListScreen', title: 'Courses', load: () => import('./LearningCourseList') },
  { name: 'LearningCoursePreviewScreen', title: 'Course Overview', load: overview },
  { name: 'LearningCoursePreviewLearnerScreen', title: 'Course Overview', load: overview },
  { name: 'LearningCourseEnrollScreen', title: 'Registration Form', load: enrolment },
  { name: 'LearningCourseEnrollLearnerScreen', title: 'Registration Form', load: enrolment },
  { name: 'CourseDetails', title: 'Course Details', load: () => import('./CourseDetails') },
];
