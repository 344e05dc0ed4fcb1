import type { Route } from '@/app/navigation';

export const studentPlanningRoutes: Route[] = [];
