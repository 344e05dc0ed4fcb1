import type { Route } from '@/app/navigation';

export const settingsRoutes: Route[] = [];
