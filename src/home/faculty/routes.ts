import type { Route } from '@/app/navigation';
import { homeTabs } from '../AccountShell';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FacultyHome: undefined;
    }
  }
}

export const facultyHomeRoutes: Route[] = [
  { name: 'FacultyHome', load: () => import('./FacultyHomeBottomTab'), tabs: homeTabs },
];
