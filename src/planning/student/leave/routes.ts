import type { Route } from '@/navigation';
import type { StudentLeaveRequest } from './leaveRecords';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** Without a request the form raises a new one. */
      RequestLeave: { requestDetails: StudentLeaveRequest } | undefined;
      LeaveRequestDetails: { requestDetails: StudentLeaveRequest };
    }
  }
}

export const leaveRoutes: Route[] = [
  { name: 'RequestLeave', title: 'Request Leave', load: () => import('./RequestLeave') },
  { name: 'LeaveRequestDetails', title: 'Leave Request', load: () => import('./LeaveRequestDetails') },
];
