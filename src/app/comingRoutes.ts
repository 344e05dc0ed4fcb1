import type { Route } from '@/navigation';

// Areas that other screens, push messages and links already lead to. A feature takes its rows out of this
// table when it brings its own routes.
const titles = {
  ApplicationDashboardScreen: 'Admission',
} as const;

export type ComingRoute = keyof typeof titles;

declare global {
  namespace ReactNavigation {
    interface RootParamList extends Record<ComingRoute, object | undefined> {}
  }
}

const load = () => import('./ComingSoon');

export const comingRoutes: Route[] = Object.entries(titles).map(([name, title]) => ({
  name: name as ComingRoute,
  title,
  load,
}));
