import { send } from '@/api';
import type { AccountKind, Id } from '@/storage';
import type { performanceOf } from './questions';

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

const post = (account: AccountKind, action: string, payload: object) =>
  send({
    account,
    path: 'api-app/learner/feedback.php',
    action,
    payload,
    body: 'json',
    endsSession: true,
    timeout: 30_000,
  });

export const questionsAction = 'getLearnerFeedbackQuestions';

export const getQuestions = ({ account, feedbackId, instituteId, acaYear }: Answering) =>
  post(account, questionsAction, { iid: instituteId, aca_yr: acaYear, feedback_id: feedbackId });

export const submitAnswers = (
  { account, feedbackId, instituteId, acaYear, submitAction, person }: Answering,
  performance: ReturnType<typeof performanceOf>,
) =>
  post(account, submitAction, {
    feedback_id: feedbackId,
    ...person,
    performance,
    acayr: acaYear,
    iid: instituteId,
  });
