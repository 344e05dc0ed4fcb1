import type { Route } from '@/navigation';
import { NoConnection } from './NoConnection';
import { SplashScreen } from './startUp/SplashScreen';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Root: undefined;
      LoginScreen: undefined;
      NoConnection: undefined;
    }
  }
}

export const coreRoutes: Route[] = [
  { name: 'Root', screen: SplashScreen },
  { name: 'LoginScreen', load: () => import('./signIn/LoginScreen') },
  { name: 'NoConnection', screen: NoConnection, canGoBack: false },
];
