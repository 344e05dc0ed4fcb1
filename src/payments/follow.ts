import { Problem, queryClient, wait } from '@/api';
import { sharedValue } from '@/basics';
import { type Id, store } from '@/storage';
import { type Attempt, ageOf, forget } from './attempts';
import { settle } from './settle';
import type { Outcome, Payment } from './types';

export const pollEvery = 7000;
export const waitAtMost = 600_000;
/** What the payer has cancelled is looked after for a moment only, and so is what is older than a day. */
const shortWait = 60_000;
/** After so many days nobody waits any more for a payment that the portal doesn't know the end of. */
const daysKept = 7;

const nameOf = ({ paysFor }: Pick<Payment, 'paysFor'>) => `${store.session()}.${paysFor}`;

/** What the portal has confirmed since the application was opened, once for each payment. */
export const confirmed = sharedValue<readonly string[]>([]);

/** How many payments for the same were confirmed since the sign-in, or after the first ones. */
export const timesPaid = (payment: Pick<Payment, 'paysFor'>, after = 0) =>
  confirmed
    .now()
    .slice(after)
    .filter((name) => name === nameOf(payment)).length;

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
  confirmed.set([...confirmed.now(), nameOf(attempt)]);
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
  const cancelled = attempt.said === 'cancelled';
  const isOld = ageOf(attempt) > 1;
  const end = Date.now() + (cancelled || isOld ? shortWait : waitAtMost);
  let message: string | undefined;
  let answered = false;
  // What the gateway said is told at once; what only the portal can find out takes it a moment.
  await wait(attempt.reports.length > 0 ? 0 : pollEvery);
  for (;;) {
    // The device may have slept meanwhile: once the time is up, one more question is due.
    const last = Date.now() >= end;
    try {
      const outcome = await settleOnce(attempt);
      if (outcome) return outcome;
      answered = true;
    } catch (error) {
      const { kind, reply } = error instanceof Problem ? error : new Problem('unanswered');
      // Nobody has to wait for the news that nothing was paid: the portal is told later.
      if (attempt.said === 'failed' && !attempt.enquiry.judges) return { state: 'failed' };
      if (kind === 'refused') {
        answered = true;
        message = reply.message;
      }
    }
    if (last) break;
    await wait(isOld ? 3 * pollEvery : pollEvery);
  }
  const state = cancelled && attempt.reports.length === 0 ? 'cancelled' : 'unconfirmed';
  const isOver = state === 'cancelled' || ageOf(attempt) > daysKept;
  // Without a word from the portal nobody knows: the next start asks again.
  if (!answered || !isOver) return { state, message };
  await forget(attempt);
  return { state, message, givenUp: true };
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
