import type { Route } from '@/navigation';
import { homeTabs } from '../homeTabs';
import type { Subject } from './results/requests';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ParentsHomeScreen: undefined;
      ResultAnalysisForParent: undefined;
      OfflineExamListForParent: { subject: Subject };
    }
  }
}

export const parentHomeRoutes: Route[] = [
  { name: 'ParentsHomeScreen', load: () => import('./ParentHomeBottomTab'), tabs: homeTabs },
  {
    name: 'ResultAnalysisForParent',
    title: 'Result Analysis',
    load: () => import('./results/ResultAnalysisForParent'),
  },
  {
    name: 'OfflineExamListForParent',
    title: ' Offline Exams',
    load: () => import('./results/OfflineExamListForParent'),
  },
];
