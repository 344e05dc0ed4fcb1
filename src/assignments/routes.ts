import type { Route } from '@/navigation';
import type { AssignmentItem } from './assignment';
import type { SetDetails } from './grading/requests';

interface OneAssignment {
  item: AssignmentItem;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentAssignments: object | undefined;
      TypeAViewAssignment: OneAssignment;
      TypeBViewAssignment: OneAssignment;
      TypeCViewAssignment: OneAssignment;
      FacultyAssignment: object | undefined;
      AssignmentGrading: { setDetails: SetDetails };
    }
  }
}

export const assignmentRoutes: Route[] = [
  {
    name: 'StudentAssignments',
    title: 'Assignments',
    load: () => import('./learner/AssignmentTabView'),
  },
  { name: 'TypeAViewAssignment', title: 'Assignment', load: () => import('./learner/TypeAViewAssignment') },
  { name: 'TypeBViewAssignment', title: 'Assignment', load: () => import('./learner/TypeBViewAssignment') },
  { name: 'TypeCViewAssignment', title: 'Assignment', load: () => import('./learner/TypeCViewAssignment') },
  {
    name: 'FacultyAssignment',
    title: 'Assignment (Internal Test)',
    load: () => import('./grading/FacultyAssignmentList'),
  },
  {
    name: 'AssignmentGrading',
    title: 'Grading',
    load: () => import('./grading/AssignmentSetGradingTabs'),
  },
];
