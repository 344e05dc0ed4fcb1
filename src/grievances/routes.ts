import type { Route } from '@/navigation';
import type { Grievance } from './records';

interface OpenedGrievance {
  grievanceDetails: Grievance;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      OnlineGrievance: undefined;
      AddGrievance: undefined;
      GrievanceDetails: OpenedGrievance;
      ViewLatestGrievanceDetails: OpenedGrievance;
      ViewEGrievanceDetails: OpenedGrievance;
      AssignCommittee: OpenedGrievance & { isEditing: string };
    }
  }
}

export const grievanceRoutes: Route[] = [
  {
    name: 'OnlineGrievance',
    load: () => import('./GrievanceShell'),
    tabs: ['RaiseScreen', 'RedressalScreen'],
  },
  { name: 'AddGrievance', title: 'Add Grievance', load: () => import('./AddGrievance') },
  { name: 'GrievanceDetails', title: 'Grievance', load: () => import('./GrievanceDetails') },
  { name: 'ViewLatestGrievanceDetails', title: 'New Grievance', load: () => import('./cell/NewGrievance') },
  { name: 'ViewEGrievanceDetails', title: 'Grievance', load: () => import('./cell/AcceptedGrievance') },
  { name: 'AssignCommittee', title: 'Committees', load: () => import('./cell/AssignCommittee') },
];
