import { checkConnectivity, send, toLoad } from '@/api';
import { toast } from '@/basics';
import type { AccountKind, Id } from '@/storage';
import { type performanceOf, readQuestions } from './questions';

/** Who answers which form. */
export interface Answering {
  account: AccountKind;
  feedbackId: Id;
  instituteId?: Id;
  acaYear?: Id;
  /** The action that takes the answers, and the person's id as it wants it named. */
  submitAction: string;
  person: Record<string, Id | undefined>;
}

const path = 'api-app/learner/feedback.php';

const callAs = (account: AccountKind) => (path: string, action: string, payload?: object) =>
  send({ account, path, action, payload, body: 'json', endsSession: true, timeout: 30_000 });

export const getQuestions = ({ account, feedbackId, instituteId, acaYear }: Answering) =>
  toLoad(
    callAs(account),
    path,
    'getLearnerFeedbackQuestions',
    { iid: instituteId, aca_yr: acaYear, feedback_id: feedbackId },
    readQuestions,
    { words: { ...checkConnectivity, failed: toast('Something went wrong...') }, onReturn: false },
  );

export const submitAnswers = (
  { account, feedbackId, instituteId, acaYear, submitAction, person }: Answering,
  performance: ReturnType<typeof performanceOf>,
) =>
  callAs(account)(path, submitAction, {
    feedback_id: feedbackId,
    ...person,
    performance,
    acayr: acaYear,
    iid: instituteId,
  });
