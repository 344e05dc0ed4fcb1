import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AppUpdateScreen: { updateMessage: string; isForcefulUpdate: boolean };
    }
  }
}

export const updateRoutes: Route[] = [{ name: 'AppUpdateScreen', load: () => import('./AppUpdateScreen') }];
