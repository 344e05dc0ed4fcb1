import type { Route } from '@/app/navigation';
import { attendanceScanRoutes } from './attendanceScan/routes';

export const studentPlanningRoutes: Route[] = [...attendanceScanRoutes];
