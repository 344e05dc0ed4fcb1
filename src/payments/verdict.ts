import type { Reply } from '@/api';

const failures = /fail|cancel|abort|declin|reject|invalid|denied|drop|bounce|expired|refund|revers/;

/** What a gateway's or the portal's word says about a payment. Only a known word for a failure lets somebody pay again. */
export function stateOf(word: unknown): 'paid' | 'failed' | undefined {
  const text = String(word ?? '').toLowerCase();
  if (text === 'success') return 'paid';
  return failures.test(text) ? 'failed' : undefined;
}

/** What the portal's answer says about a payment; nothing while the gateway hasn't decided. */
export function verdictOf({ status, message }: Reply) {
  const state = stateOf(status);
  return state && { state, message: (message || undefined) as string | undefined };
}
