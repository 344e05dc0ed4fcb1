import type { Accept, Reply } from '@/api';
import type { Enquiry } from './types';

const failures = /fail|cancel|abort|declin|reject|invalid|denied|drop|bounce|expired|refund|revers/;

/** What a gateway's or the portal's word says about a payment. Only a known word for a failure lets somebody pay again. */
export function stateOf(word: unknown): 'paid' | 'failed' | undefined {
  const text = String(word ?? '').toLowerCase();
  if (text === 'success') return 'paid';
  return failures.test(text) ? 'failed' : undefined;
}

/** Whether a gateway's words for a payment that was not made say that the payer didn't want it. */
export const isCancelled = (words: unknown) => /cancel|abort/i.test(String(words));

/** Whether the portal has understood an enquiry. */
export const understood =
  ({ answersPlainly }: Enquiry): Accept =>
  ({ success, status }) =>
    success === 'true' || (answersPlainly === true && success === undefined && status !== undefined);

const judgements = new Map<string, 'paid' | 'failed'>([
  ['success', 'paid'],
  ['fail', 'failed'],
]);

/**
 * What the portal's answer says about a payment; nothing while the gateway hasn't decided. Where the portal judges by
 * itself, `status` only says whether `paymentResponse` has the verdict.
 */
export function verdictOf(answer: Reply, { judges }: Pick<Enquiry, 'judges'> = {}) {
  const { success, status, paymentResponse, message } = answer;
  const isJudged = success === 'true' && stateOf(status ?? 'success') === 'paid';
  const judgement = isJudged ? judgements.get(String(paymentResponse).toLowerCase()) : undefined;
  const state = judges ? judgement : stateOf(status);
  return state && { state, message: (message || undefined) as string | undefined };
}
