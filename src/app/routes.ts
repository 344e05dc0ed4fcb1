import { facultyHomeRoutes } from '@/home/faculty/routes';
import { parentHomeRoutes } from '@/home/parent/routes';
import { studentHomeRoutes } from '@/home/student/routes';
import { comingRoutes } from './comingRoutes';
import { coreRoutes } from './coreRoutes';
import type { Route } from './navigation';

/** Every screen that is opened by name. A new feature adds its list here. */
export const routes: Route[] = [
  ...coreRoutes,
  ...studentHomeRoutes,
  ...facultyHomeRoutes,
  ...parentHomeRoutes,
  ...comingRoutes,
];
