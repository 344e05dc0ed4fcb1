import { isRefused, queryClient, wait } from '@/api';
import { sharedValue } from '@/basics';
import type { Id } from '@/storage';
import { type Attempt, ageOf, forget } from './attempts';
import { move, progress } from './progress';
import { settle } from './settle';
import type { Outcome } from './types';

export const pollEvery = 7000;
export const waitAtMost = 600_000;
/** What the payer has cancelled is looked after for a moment only. */
const shortWait = 60_000;
/** After so many days nobody waits any more for a payment that the portal doesn't know the end of. */
const daysKept = 7;

/** What the last payment was for that the portal has confirmed; it is set for each. */
export const lastPaid = sharedValue<string | undefined>(undefined);

const settling = new Map<Id, Promise<Outcome | undefined>>();
const following = new Map<Id, Promise<Outcome>>();
/** How attempts have ended since the application was opened. */
const ended = new Map<Id, Outcome>();
export const endOf = ({ orderId }: Attempt) => ended.get(orderId);

async function settleNow(attempt: Attempt): Promise<Outcome | undefined> {
  const known = endOf(attempt);
  if (known) return known;
  const outcome = await settle(attempt);
  if (!outcome) return undefined;
  ended.set(attempt.orderId, outcome);
  // It changes what the screens show.
  if (progress.now()?.attempt?.orderId === attempt.orderId) move({ outcome });
  void queryClient.invalidateQueries();
  if (outcome.state === 'paid') lastPaid.set(attempt.paysFor);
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
  // What is older than an hour is asked after once each time the application comes to the front.
  const patience = cancelled ? shortWait : ageOf(attempt) > 1 / 24 ? 0 : waitAtMost;
  const end = Date.now() + patience;
  let answered = false;
  // What the gateway said is told at once; what only the portal can find out takes it a moment.
  await wait(attempt.reports.length > 0 || endOf(attempt) ? 0 : pollEvery);
  for (;;) {
    // The device may have slept meanwhile: once the time is up, one more question is due.
    const last = Date.now() >= end;
    try {
      const outcome = await settleOnce(attempt);
      if (outcome) return outcome;
      answered = true;
    } catch (problem) {
      // Nobody has to wait for the news that nothing was paid: the portal is told later.
      if (attempt.said === 'failed') return { state: 'failed' };
      answered ||= isRefused(problem);
    }
    if (last) break;
    await wait(pollEvery);
  }
  const isOver = cancelled || ageOf(attempt) > daysKept;
  // Without a word from the portal nobody knows: the next start asks again.
  if (!answered || !isOver) return { state: 'unconfirmed' };
  await forget(attempt);
  return { state: 'unconfirmed', givenUp: true };
}

/** Goes on until the portal knows how a payment ended, or for ten minutes. */
export function follow(attempt: Attempt): Promise<Outcome> {
  const { orderId } = attempt;
  const running = following.get(orderId) ?? untilKnown(attempt).finally(() => following.delete(orderId));
  following.set(orderId, running);
  return running;
}

export const isFollowed = ({ orderId }: Attempt) => following.has(orderId);
