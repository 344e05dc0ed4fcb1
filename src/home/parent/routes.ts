import type { Route } from '@/app/navigation';
import { homeTabs } from '../AccountShell';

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
