import type { Route } from '@/navigation';
import { NoConnection } from './NoConnection';
import { SplashScreen } from './startUp/SplashScreen';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Root: undefined;
      LoginScreen: undefined;
      SignOut: undefined;
      SessionExpired: undefined;
      NotificationScreen: undefined;
      NoConnection: undefined;
      AppUpdateScreen: { updateMessage: string; isForcefulUpdate: boolean };
    }
  }
}

export const coreRoutes: Route[] = [
  { name: 'Root', screen: SplashScreen },
  { name: 'LoginScreen', load: () => import('./signIn/LoginScreen') },
  { name: 'SignOut', load: () => import('./signOut/SignOut') },
  { name: 'SessionExpired', load: () => import('./signOut/SessionExpired'), canGoBack: false },
  {
    name: 'NotificationScreen',
    load: () => import('./notifications/NotificationScreen'),
    title: 'Notifications',
    ofLearner: false,
  },
  { name: 'NoConnection', screen: NoConnection, canGoBack: false },
  { name: 'AppUpdateScreen', load: () => import('./update/AppUpdateScreen') },
];
