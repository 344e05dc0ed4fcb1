import type { Route } from '@/navigation';
import { coreRoutes } from './coreRoutes';
import * as featureRoutes from './featureRoutes';

/** Every interface piece on one page: `npx tsx scripts/look.ts learner Gallery`. */
const forDevelopers: Route[] = process.env.EXPO_PUBLIC_DEVELOPER
  ? [{ name: 'Gallery', title: 'Gallery', load: () => import('@/components/Gallery') }]
  : [];

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Gallery: undefined;
    }
  }
}

/** Every screen that is opened by name. */
export const routes: Route[] = [...coreRoutes, ...forDevelopers, ...Object.values(featureRoutes).flat()];
