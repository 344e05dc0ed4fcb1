/*
 * Opens one lazily loaded settings screen under three route names; what it shows depends on the
 * signed-in account, not on the name.
 */
import type { Route, RouteName } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentSettings: undefined;
      Settings: undefined;
      ParentSettings: undefined;
    }
  }
}

const names: RouteName[] = ['StudentSettings', 'Settings', 'ParentSettings'];

export const settingsRoutes: Route[] = names.map((name) => ({
  name,
  title: 'Setting',
  load: () => import('./SettingsScreen'),
}));
