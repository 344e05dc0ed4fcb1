import { assignmentRoutes } from '@/assignments/routes';
import { certificateRoutes } from '@/certificates/routes';
import { approvalRoutes } from '@/courses/approval/routes';
import { editorRoutes } from '@/courses/authoring/editor/routes';
import { authoringRoutes } from '@/courses/authoring/routes';
import { catalogueRoutes } from '@/courses/catalogue/routes';
import { learningRoutes } from '@/courses/learning/routes';
import { peopleRoutes } from '@/courses/people/routes';
import { playerRoutes } from '@/courses/player/routes';
import { eventPaymentRoutes } from '@/events/paying/routes';
import { eventPostingRoutes } from '@/events/posting/routes';
import { eventSampleRoutes } from '@/events/samples/routes';
import { eventRoutes } from '@/events/taking/routes';
import { examRoutes } from '@/exams/routes';
import { feedbackRoutes } from '@/feedback/routes';
import { feeRoutes } from '@/fees/routes';
import { facultyHomeRoutes } from '@/home/faculty/routes';
import { parentHomeRoutes } from '@/home/parent/routes';
import { profileRoutes } from '@/home/profile/routes';
import { settingsRoutes } from '@/home/settings/routes';
import { studentHomeRoutes } from '@/home/student/routes';
import { leaveRoutes } from '@/leave/routes';
import { libraryRoutes } from '@/library/routes';
import type { Route } from '@/navigation';
import { noticeRoutes } from '@/notices/routes';
import { paymentRoutes } from '@/payments/routes';
import { staffPlanningRoutes } from '@/planning/staff/routes';
import { studentPlanningRoutes } from '@/planning/student/routes';
import { comingRoutes } from './comingRoutes';
import { coreRoutes } from './coreRoutes';

/** Every interface piece on one page: `npx tsx scripts/look.ts learner Gallery`. */
const forDevelopers: Route[] = process.env.EXPO_PUBLIC_DEVELOPER
  ? [{ name: 'Gallery', title: 'Gallery', load: () => import('@/components/Gallery') }]
  : [];

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Gallery: undefined;
    }
  }
}

/** Every screen that is opened by name. A new feature adds its list here. */
export const routes: Route[] = [
  ...coreRoutes,
  ...forDevelopers,
  ...studentHomeRoutes,
  ...facultyHomeRoutes,
  ...parentHomeRoutes,
  ...profileRoutes,
  ...settingsRoutes,
  ...approvalRoutes,
  ...catalogueRoutes,
  ...authoringRoutes,
  ...peopleRoutes,
  ...learningRoutes,
  ...editorRoutes,
  ...playerRoutes,
  ...eventRoutes,
  ...eventPaymentRoutes,
  ...eventPostingRoutes,
  ...eventSampleRoutes,
  ...examRoutes,
  ...feedbackRoutes,
  ...feeRoutes,
  ...assignmentRoutes,
  ...studentPlanningRoutes,
  ...leaveRoutes,
  ...libraryRoutes,
  ...paymentRoutes,
  ...noticeRoutes,
  ...certificateRoutes,
  ...staffPlanningRoutes,
  ...comingRoutes,
];
