import { queryClient } from '@/api';
import { confirm, type Question, rupeesText, show, snackbar } from '@/basics';
import { type Attempt, forget, openAttempts } from './attempts';
import { follow, isFollowed, settleOnce, timesPaid } from './follow';
import { progress } from './progress';
import type { Outcome, Payment } from './types';

const dayLength = 86_400_000;

/** Says how a payment ended for which nobody was waiting any more. A failure is no news to who pays again already. */
function tell({ due, said }: Attempt, { state }: Outcome) {
  const payment = `Your payment of ₹ ${rupeesText(due)}`;
  const { stage = 'ended' } = progress.now() ?? {};
  if (state === 'paid') show(snackbar(`${payment} is confirmed.`, 'long'));
  if (state === 'failed' && !said && stage === 'ended')
    show(snackbar(`${payment} was not completed.`, 'long'));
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

type Ask = typeof confirm;

export const seeWhatIsLeft = (ask: Ask = confirm) =>
  ask({
    title: 'What is due has changed',
    message: 'Please see what is left to pay.',
    no: '',
  });

const question = (message: string): Question => ({
  title: 'An earlier payment is not confirmed yet',
  message: `${message} If you pay again, you may pay twice.`,
  yes: 'Pay Again',
  no: 'Wait',
  better: 'no',
});

/**
 * The one question before money moves, whichever way it goes: whether it is still due, and nothing that pays for the
 * same is open. When not, the payer has been told, or would rather wait.
 */
export async function mayPay(
  payment: Pick<Payment, 'paysFor' | 'once' | 'stillDue'>,
  ask: Ask = confirm,
): Promise<boolean> {
  if (payment.once && timesPaid(payment) > 0) {
    show(snackbar('This fee is already paid.', 'long'));
    void queryClient.invalidateQueries();
    return false;
  }
  const earlier = (await openAttempts()).filter(({ paysFor }) => paysFor === payment.paysFor);
  const outcomes = await Promise.all(earlier.map((attempt) => settleOnce(attempt).catch(() => undefined)));
  const justPaid = outcomes.some((outcome) => outcome?.state === 'paid');
  const due = !justPaid && ((await payment.stillDue?.()) ?? true);
  if (!due) {
    void queryClient.invalidateQueries();
    await seeWhatIsLeft(ask);
    return false;
  }
  const unclear = earlier.find((attempt, at) => !outcomes[at] && mayBePaid(attempt));
  if (!unclear) {
    const { waiting = 0 } = due === true ? {} : due;
    const asked = `You have told the accounts office of ₹ ${rupeesText(waiting)}, which it has not confirmed yet.`;
    return waiting === 0 || ask(question(asked));
  }
  const open = `Your payment of ₹ ${rupeesText(unclear.due)} for "${unclear.name}" may still go through.`;
  const again = await ask(question(open));
  if (!again && !isFollowed(unclear)) followQuietly(unclear);
  // The portal may have answered while the question was being read.
  const ended = !(await openAttempts()).some(({ orderId }) => orderId === unclear.orderId);
  if (again && ended) await seeWhatIsLeft(ask);
  return again && !ended;
}
