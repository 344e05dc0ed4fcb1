import type { Route } from '@/navigation';
import { homeTabs } from '../homeTabs';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ParentsHomeScreen: undefined;
    }
  }
}

export const parentHomeRoutes: Route[] = [
  { name: 'ParentsHomeScreen', load: () => import('./ParentHomeBottomTab'), tabs: homeTabs },
];
