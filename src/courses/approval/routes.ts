import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CoursePreviewScreen: { courseId: string };
      CoursePreviewAdminScreen: { courseId: string };
      ApprovalHistoryScreen: { courseId: string; unitId: string };
      CourseApprovalTopNavigatorScreen: undefined;
      CollaborationRequestReceivedScreen: undefined;
      CollaborationRequestSentScreen: { courseId: string };
      ModifyLMSApproverScreen: undefined;
    }
  }
}

export const approvalRoutes: Route[] = [
  { name: 'CoursePreviewScreen', title: 'Course Preview', load: () => import('./CoursePreview') },
  { name: 'CoursePreviewAdminScreen', title: 'Course Preview', load: () => import('./CoursePreviewAdmin') },
  { name: 'ApprovalHistoryScreen', title: 'Approval History', load: () => import('./ApprovalHistory') },
  {
    name: 'CourseApprovalTopNavigatorScreen',
    title: 'Course Approval',
    load: () => import('./CourseApprovalTopNavigator'),
  },
  {
    name: 'CollaborationRequestReceivedScreen',
    title: 'Collaboration Requests',
    load: () => import('./collaboration/CollaborationRequestReceived'),
  },
  {
    name: 'CollaborationRequestSentScreen',
    title: 'Course Collaboration',
    load: () => import('./collaboration/CollaborationRequestSent'),
  },
  {
    name: 'ModifyLMSApproverScreen',
    title: 'Modify LMS Approver',
    load: () => import('./ModifyLMSApprover'),
  },
];
