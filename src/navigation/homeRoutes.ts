import type { AccountKind } from '@/storage';
import type { RouteName } from '.';

export const homeRoutes: Record<AccountKind, RouteName> = {
  learner: 'StudentHomeScreen',
  faculty: 'FacultyHome',
  parent: 'ParentsHomeScreen',
};
