/*
 * Registers the QRAttendence screen, which takes no parameters and is loaded on demand.
 */
import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      QRAttendence: undefined;
    }
  }
}

export const attendanceScanRoutes: Route[] = [
  { name: 'QRAttendence', title: 'Attendance', load: () => import('./QRAttendence') },
];
