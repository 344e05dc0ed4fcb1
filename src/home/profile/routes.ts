import type { Route } from '@/app/navigation';

export const profileRoutes: Route[] = [];
