import type { Route } from '@/navigation';
import { homeTabs } from '../homeTabs';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentHomeScreen: undefined;
    }
  }
}

export const studentHomeRoutes: Route[] = [
  { name: 'StudentHomeScreen', load: () => import('./StudentHomeBottomTab'), tabs: homeTabs },
];
