import type { Route } from '@/app/navigation';

export const feedbackRoutes: Route[] = [];
