import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      NotificationScreen: undefined;
    }
  }
}

export const notificationRoutes: Route[] = [
  {
    name: 'NotificationScreen',
    load: () => import('./NotificationScreen'),
    title: 'Notifications',
    ofLearner: false,
  },
];
