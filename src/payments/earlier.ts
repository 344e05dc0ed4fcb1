import { instituteNow, inTime, queryClient } from '@/api';
import { confirm, dateText, momentText, readMoment, rupeesText, show, snackbar, toPaise } from '@/basics';
import { type Attempt, begunHere, openAttempts } from './attempts';
import { endOf, follow, isFollowed, settleOnce } from './follow';
import { isAtGateway } from './progress';
import type { Outcome, Payment, RegisteredAttempt } from './types';
import { stateOf } from './verdict';

/** Attempts that may have taken money though the portal doesn't know it yet. */
const mayBePaid = ({ said }: Attempt) => said === 'success' || said === undefined;

/** Says how a payment ended for which nobody was waiting any more. */
function tell(attempt: Attempt, { state, givenUp }: Outcome) {
  const { due, said, name, at, orderId } = attempt;
  const payment = `Your payment of ₹ ${rupeesText(due)}`;
  if (givenUp && mayBePaid(attempt))
    void confirm({
      title: 'A payment was never confirmed',
      message: `${payment} for "${name}" on ${dateText(new Date(at))} is not known to have arrived. If the money has left your account, please ask your institute's accounts office about the order ${orderId}.`,
      no: '',
    });
  if (state === 'paid') show(snackbar(`${payment} is confirmed.`, 'long'));
  // Another may have been paid since.
  if (state === 'failed' && !said)
    show(snackbar(`Your earlier payment of ₹ ${rupeesText(due)} was not completed.`, 'long'));
}

export const followQuietly = (attempt: Attempt) =>
  void follow(attempt).then((outcome) => tell(attempt, outcome));

/** Takes up what an earlier run of the application or a lost connection has left open. */
export async function resumePayments() {
  for (const attempt of await openAttempts()) {
    if (!isFollowed(attempt) && !isAtGateway(attempt)) followQuietly(attempt);
  }
}

const dayLength = 86_400_000;

/**
 * What was begun in the last day, but not on this device, and hasn't ended as far as the portal knows. A register that
 * can't be read bars nobody.
 */
async function begunElsewhere({ registered }: Pick<Payment, 'registered'>) {
  const own = await begunHere();
  const isOpen = ({ orderId, at, status }: RegisteredAttempt) => {
    const began = readMoment(at)?.getTime() ?? Number.POSITIVE_INFINITY;
    return !stateOf(status) && instituteNow().getTime() - began < dayLength && !own.includes(String(orderId));
  };
  const attempts = registered && (await inTime(registered()).catch(() => undefined));
  return attempts?.find(isOpen);
}

/** What may still pay for the same, in words for the payer: an attempt from here, a transfer, or one from elsewhere. */
function whatIsOpen(own: Attempt | undefined, transferred: number, other: RegisteredAttempt | undefined) {
  if (own) return `Your payment of ₹ ${rupeesText(own.due)} for "${own.name}" may still go through.`;
  if (transferred > 0)
    return `You have told the accounts office of ₹ ${rupeesText(transferred)}, which it has not confirmed yet.`;
  if (!other) return undefined;
  const begun = other.at ? `, begun on ${momentText(other.at)},` : '';
  return `A payment of ₹ ${rupeesText(toPaise(other.amount))}${begun} may still go through.`;
}

/**
 * The one question before money moves, whichever way it goes: whether it is still due, and nothing that pays for the
 * same is open. When not, the payer has been told, or would rather wait.
 */
export async function mayPay(
  { paysFor, stillDue, registered }: Pick<Payment, 'paysFor' | 'stillDue' | 'registered'>,
  ask = confirm,
): Promise<boolean> {
  const isDue = async () => (await stillDue?.()) ?? true;
  const changed = async () => {
    void queryClient.invalidateQueries();
    await ask({ title: 'What is due has changed', message: 'Please see what is left to pay.', no: '' });
    return false;
  };

  const earlier = (await openAttempts()).filter((attempt) => attempt.paysFor === paysFor);
  const outcomes = await Promise.all(
    earlier.map((attempt) => inTime(settleOnce(attempt)).catch(() => undefined)),
  );
  if (outcomes.some((outcome) => outcome?.state === 'paid')) return changed();
  const unclear = earlier.find((attempt, at) => !outcomes[at] && mayBePaid(attempt));
  const [due, elsewhere] = await Promise.all([isDue(), begunElsewhere({ registered })]);
  if (!due) return changed();

  const open = whatIsOpen(unclear, due === true ? 0 : due.waiting, elsewhere);
  if (!open) return true;
  const again = await ask({
    title: 'An earlier payment is not confirmed yet',
    message: `${open} If you pay again, you may pay twice.`,
    yes: 'Pay Again',
    no: 'Wait',
    better: 'no',
  });
  if (!again) {
    if (unclear && !isFollowed(unclear)) followQuietly(unclear);
    return false;
  }
  // It may have been paid while the question was being read.
  const isPaid = unclear && endOf(unclear)?.state === 'paid';
  return !isPaid && (await isDue()) ? true : changed();
}
