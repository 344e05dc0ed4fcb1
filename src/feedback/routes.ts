import type { Route } from '@/navigation';
import type { AssignedFeedbackForm } from './forms';
import type { ParentUser } from './parent/requests';

interface ParentForm {
  item: AssignedFeedbackForm;
  user: ParentUser;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FeedbackForParent: undefined;
      ViewParentFeedback: ParentForm;
      SubmitParentFeedback: ParentForm;
    }
  }
}

export const feedbackRoutes: Route[] = [
  { name: 'FeedbackForParent', title: 'Feedback', load: () => import('./parent/FeedbackForParent') },
  { name: 'ViewParentFeedback', title: 'Feedback', load: () => import('./parent/ViewParentFeedback') },
  {
    name: 'SubmitParentFeedback',
    title: 'Feedback for event',
    load: () => import('./parent/SubmitParentFeedback'),
  },
];
