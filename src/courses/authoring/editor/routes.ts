import type { Route } from '@/navigation';
import type { SubUnitType } from '../../content';
import type { WrittenKind } from './questions/question';

interface OneTest {
  courseId: string;
  unitId: string;
  testId: string;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** `courseRole` is "collaborator" for who writes the course with its owner. */
      CourseContentScreen: { courseId: string; courseRole?: string };
      CourseUnitScreen: { courseId: string; unitId?: string };
      CourseSubUnitScreen: { courseId: string; unitId: string; kind: SubUnitType; subUnitId?: string };
      PrepareTestSubunitScreen: OneTest & { title: string };
      TestQuestionScreen: OneTest & { kind: WrittenKind; questionId?: string };
      ConfigureCourseScreen: { courseId: string };
    }
  }
}

export const editorRoutes: Route[] = [
  { name: 'CourseContentScreen', title: 'Course Content', load: () => import('./CourseContent') },
  { name: 'CourseUnitScreen', title: 'Unit', load: () => import('./UnitForm') },
  { name: 'CourseSubUnitScreen', title: 'Subunit', load: () => import('./SubUnitForm') },
  {
    name: 'PrepareTestSubunitScreen',
    title: 'Test Questions',
    load: () => import('./questions/PrepareTestSubunit'),
  },
  { name: 'TestQuestionScreen', title: 'Question', load: () => import('./questions/QuestionForm') },
  {
    name: 'ConfigureCourseScreen',
    title: 'Configure Course',
    load: () => import('./settings/ConfigureCourse'),
  },
];
