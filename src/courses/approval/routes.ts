import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CoursePreviewScreen: { courseId: string };
      CoursePreviewAdminScreen: { courseId: string };
      ApprovalHistoryScreen: { courseId: string; unitId: string };
    }
  }
}

export const approvalRoutes: Route[] = [
  { name: 'CoursePreviewScreen', title: 'Course Preview', load: () => import('./CoursePreview') },
  { name: 'CoursePreviewAdminScreen', title: 'Course Preview', load: () => import('./CoursePreviewAdmin') },
  { name: 'ApprovalHistoryScreen', title: 'Approval History', load: () => import('./ApprovalHistory') },
];
