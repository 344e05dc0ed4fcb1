import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      SignOut: undefined;
      SessionExpired: undefined;
    }
  }
}

export const accountRoutes: Route[] = [
  { name: 'SignOut', load: () => import('./signOut/SignOut') },
  { name: 'SessionExpired', load: () => import('./signOut/SessionExpired'), canGoBack: false },
];
