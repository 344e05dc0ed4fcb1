import type { Route } from '@/navigation';
import type { AssignedForm } from './records';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ApplicationDashboardScreen: undefined;
      ApplicationForm: AssignedForm;
    }
  }
}

export const admissionRoutes: Route[] = [
  { name: 'ApplicationDashboardScreen', title: 'Admission', load: () => import('./ApplicationDashboard') },
  { name: 'ApplicationForm', title: 'Application Form', load: () => import('./ApplicationForm') },
];
