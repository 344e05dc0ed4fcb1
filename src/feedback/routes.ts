/*
 * Registers the feedback screens and the parameters they are opened with. Parents and learners
 * have route names of their own, but both sets load the same three modules.
 */
import type { Route } from '@/navigation';
import type { Account } from '@/storage';
import type { AssignedFeedbackForm } from './forms';

interface OpenedForm {
  item: AssignedFeedbackForm;
  /** Whose form it is, whichever child is chosen meanwhile. */
  account: Account;
}

/**
 * Merges these names into React Navigation's global list, which lets the compiler check the
 * parameters of each route.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FeedbackForParent: undefined;
      ViewParentFeedback: OpenedForm;
      SubmitParentFeedback: OpenedForm;
      FeedbackSemisterList: object | undefined;
      viewfeedback: OpenedForm;
      SubmitFeedback: OpenedForm;
    }
  }
}

/**
 * The import sits inside a function, so a screen's code is loaded only when the function is
 * called.
 */
const list = () => import('./FeedbackForms');
const view = () => import('./ViewFeedback');
const submit = () => import('./SubmitFeedback');

export const feedbackRoutes: Route[] = [
  { name: 'FeedbackForParent', title: 'Feedback', load: list },
  { name: 'ViewParentFeedback', title: 'Feedback', load: view },
  { name: 'SubmitParentFeedback', title: 'Feedback for event', load: submit },
  { name: 'FeedbackSemisterList', title: 'Feedback', load: list },
  { name: 'viewfeedback', title: 'Feedback', load: view },
  { name: 'SubmitFeedback', title: 'Submit Feedback', load: submit },
];
