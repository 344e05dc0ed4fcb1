import { Problem, queryClient, wait } from '@/api';
import { sharedValue } from '@/basics';
import { type Id, store } from '@/storage';
import type { Attempt } from './attempts';
import { settle } from './settle';
import type { Outcome, Payment } from './types';

const pollEvery = 7000;
export const waitAtMost = 600_000;
/** What the payer has cancelled is looked after for a moment only. */
const shortWait = 60_000;

/** How many payments the portal has confirmed since the application was opened. */
export const confirmed = sharedValue(0);

/** What was due only once and was paid since the sign-in. */
const paidOnce = new Set<string>();
const nameOf = (once: string) => `${store.session()}.${once}`;
export const isPaid = ({ once }: Payment) => once !== undefined && paidOnce.has(nameOf(once));

const settling = new Map<Id, Promise<Outcome | undefined>>();
const following = new Map<Id, Promise<Outcome>>();
/** How those ended that are still followed, where somebody else has asked. */
const ended = new Map<Id, Outcome>();

/** A payment that has ended changes what the screens show. */
async function settleNow(attempt: Attempt): Promise<Outcome | undefined> {
  const { orderId } = attempt;
  const outcome = ended.get(orderId) ?? (await settle(attempt));
  if (!outcome || ended.has(orderId)) return outcome;
  if (following.has(orderId)) ended.set(orderId, outcome);
  void queryClient.invalidateQueries();
  if (outcome.state !== 'paid') return outcome;
  if (attempt.once) paidOnce.add(nameOf(attempt.once));
  confirmed.set(confirmed.now() + 1);
  return outcome;
}

/** One try at a time for each attempt, whoever asks, and none after its end. */
export function settleOnce(attempt: Attempt): Promise<Outcome | undefined> {
  const { orderId } = attempt;
  const running = settling.get(orderId) ?? settleNow(attempt).finally(() => settling.delete(orderId));
  settling.set(orderId, running);
  return running;
}

async function untilKnown(attempt: Attempt): Promise<Outcome> {
  const end = Date.now() + (attempt.said === 'cancelled' ? shortWait : waitAtMost);
  // What the gateway said is told at once; what only the portal can find out takes it a moment.
  await wait(attempt.reports.length > 0 ? 0 : pollEvery);
  while (Date.now() < end) {
    try {
      const outcome = await settleOnce(attempt);
      if (outcome) return outcome;
    } catch (error) {
      const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
      // Nobody has to wait for the news that nothing was paid: the portal is told at the next start.
      if (attempt.said === 'failed' && !attempt.enquiry.judges) return { state: 'failed' };
      if (kind === 'refused') return { state: 'unconfirmed', message: reply.message };
    }
    await wait(pollEvery);
  }
  return { state: 'unconfirmed' };
}

/** Goes on until the portal knows how a payment ended, or for ten minutes. */
export function follow(attempt: Attempt): Promise<Outcome> {
  const { orderId } = attempt;
  const running =
    following.get(orderId) ??
    untilKnown(attempt).finally(() => {
      following.delete(orderId);
      ended.delete(orderId);
    });
  following.set(orderId, running);
  return running;
}

export const isFollowed = ({ orderId }: Attempt) => following.has(orderId);
