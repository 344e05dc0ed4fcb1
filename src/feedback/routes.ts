import type { Route } from '@/navigation';
import type { Account } from '@/storage';
import type { AssignedFeedbackForm } from './forms';

interface ParentForm {
  item: AssignedFeedbackForm;
  /** Whose form it is, whichever child is chosen meanwhile. */
  account: Account;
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
