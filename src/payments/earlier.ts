import { confirm, rupeesText, show, snackbar } from '@/basics';
import { type Attempt, forget, openAttempts } from './attempts';
import { follow, isFollowed, settleOnce } from './follow';
import { progress } from './progress';
import type { Outcome } from './types';

const dayLength = 86_400_000;

/** Says how a payment ended for which nobody was waiting any more. */
function tell({ due, said }: Attempt, { state }: Outcome) {
  const payment = `Your payment of ₹ ${rupeesText(due)}`;
  if (state === 'paid') show(snackbar(`${payment} is confirmed.`, 'long'));
  if (state === 'failed' && !said) show(snackbar(`${payment} was not completed.`, 'long'));
}

export const followQuietly = (attempt: Attempt) =>
  void follow(attempt).then((outcome) => tell(attempt, outcome));

/** Whoever is still at the gateway has neither paid nor failed to. */
const isUnderWay = ({ orderId }: Attempt) => {
  const { stage, attempt } = progress.now() ?? {};
  return attempt?.orderId === orderId && stage !== 'ended';
};

/** Takes up what an earlier run of the application or a lost connection has left open. */
export async function resumePayments() {
  for (const attempt of await openAttempts()) {
    if (isFollowed(attempt) || isUnderWay(attempt)) continue;
    // After a day there is nothing to wait for; the transaction history still offers to ask.
    if (attempt.reports.length > 0 || Date.now() - attempt.at < dayLength) followQuietly(attempt);
    else await forget(attempt);
  }
}

/** Attempts that may have taken money though the portal doesn't know it yet. */
const mayBePaid = ({ said, at }: Attempt) =>
  said === 'success' || (said === undefined && Date.now() - at < dayLength);

export const seeWhatIsLeft = () =>
  confirm({
    title: 'An earlier payment has just ended',
    message: 'Please see what is left to pay.',
    no: '',
  });

/** What was paid is never offered again: earlier payments are cleared up before the next one begins. */
export async function nothingLeftOpen(): Promise<boolean> {
  const open = (await openAttempts()).filter(mayBePaid);
  const outcomes = await Promise.all(open.map((attempt) => settleOnce(attempt).catch(() => undefined)));
  if (outcomes.some((outcome) => outcome?.state === 'paid')) {
    await seeWhatIsLeft();
    return false;
  }
  const unclear = open.find((_, at) => !outcomes[at]);
  if (!unclear) return true;
  const again = await confirm({
    title: 'An earlier payment is not confirmed yet',
    message: `Your payment of ₹ ${rupeesText(unclear.due)} may still go through. If you pay again, you may pay twice.`,
    yes: 'Pay Again',
    no: 'Wait',
    better: 'no',
  });
  // The portal may have answered while the question was being read.
  const ended = !(await openAttempts()).some(({ orderId }) => orderId === unclear.orderId);
  if (again && ended) await seeWhatIsLeft();
  return again && !ended;
}
