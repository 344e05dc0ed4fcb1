import { noConnection, send, toLoad } from '@/api';
import { toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { type performanceOf, readQuestions } from './questions';

/** Which form is answered, and how. */
export interface Answering {
  feedbackId: Id;
  /** The action that takes the answers, and the person's id as it wants it named. */
  submitAction: string;
  person: Record<string, Id | undefined>;
}

const path = 'api-app/learner/feedback.php';

/** Learners give their feedback without their identity. */
const callAs =
  ({ kind }: Account) =>
  (path: string, action: string, payload?: object) =>
    send({
      account: kind === 'learner' ? 'none' : kind,
      path,
      action,
      payload,
      body: 'json',
      endsSession: true,
      timeout: 30_000,
    });

export const getQuestions = (account: Account, { feedbackId }: Answering) =>
  toLoad(
    callAs(account),
    path,
    'getLearnerFeedbackQuestions',
    { iid: account.instituteId, aca_yr: account.yearId, feedback_id: feedbackId },
    readQuestions,
    {
      words: { offline: noConnection.retryToast, failed: toast('Something went wrong...') },
      onReturn: false,
    },
  );

export const submitAnswers = (
  account: Account,
  { feedbackId, submitAction, person }: Answering,
  performance: ReturnType<typeof performanceOf>,
) =>
  callAs(account)(path, submitAction, {
    feedback_id: feedbackId,
    ...person,
    performance,
    acayr: account.yearId,
    iid: account.instituteId,
  });
