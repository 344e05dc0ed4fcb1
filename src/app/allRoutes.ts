import { feedbackRoutes } from '@/feedback/routes';
import { facultyHomeRoutes } from '@/home/faculty/routes';
import { parentHomeRoutes } from '@/home/parent/routes';
import { profileRoutes } from '@/home/profile/routes';
import { settingsRoutes } from '@/home/settings/routes';
import { studentHomeRoutes } from '@/home/student/routes';
import { studentPlanningRoutes } from '@/planning/student/routes';
import { comingRoutes } from './comingRoutes';
import { coreRoutes } from './coreRoutes';
import type { Route } from './navigation';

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

/** The routes of the features. A new one adds its list here. */
const built: Route[] = [
  ...coreRoutes,
  ...forDevelopers,
  ...studentHomeRoutes,
  ...facultyHomeRoutes,
  ...parentHomeRoutes,
  ...profileRoutes,
  ...settingsRoutes,
  ...feedbackRoutes,
  ...studentPlanningRoutes,
];

const names = new Set(built.map(({ name }) => name));

/** Every screen that is opened by name. */
export const routes: Route[] = [...built, ...comingRoutes.filter(({ name }) => !names.has(name))];
