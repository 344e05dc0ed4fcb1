import { instituteNow, inTime, queryClient } from '@/api';
import {
  confirm,
  dateText,
  momentText,
  type Question,
  readMoment,
  rupeesText,
  show,
  snackbar,
  toPaise,
} from '@/basics';
import { type Attempt, numbersBegunHere, openAttempts } from './attempts';
import { follow, isFollowed, settleOnce, timesPaid } from './follow';
import { progress } from './progress';
import type { Outcome, Payment, RegisteredAttempt } from './types';
import { stateOf } from './verdict';

/** Attempts that may have taken money though the portal doesn't know it yet. */
const mayBePaid = ({ said }: Attempt) => said === 'success' || said === undefined;

/** Says how a payment ended for which nobody was waiting any more. A failure is no news to who pays again already. */
function tell(attempt: Attempt, { state, givenUp }: Outcome) {
  const { due, said, name, at, orderId } = attempt;
  const payment = `Your payment of ₹ ${rupeesText(due)}`;
  if (givenUp && mayBePaid(attempt))
    void confirm({
      title: 'A payment was never confirmed',
      message: `${payment} for "${name}" on ${dateText(new Date(at))} is not known to have arrived. If the money has left your account, please ask your institute's accounts office about the order ${orderId}.`,
      no: '',
    });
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
    if (!isFollowed(attempt) && !isUnderWay(attempt)) followQuietly(attempt);
  }
}

const dayLength = 86_400_000;

/**
 * What was begun in the last day, but not on this device, and hasn't ended as far as the portal knows. A register that
 * can't be read bars nobody.
 */
async function begunElsewhere({ registered }: Pick<Payment, 'registered'>) {
  const own = await numbersBegunHere();
  const isOpen = ({ orderId, at, status }: RegisteredAttempt) => {
    const began = readMoment(at)?.getTime() ?? Number.POSITIVE_INFINITY;
    return !stateOf(status) && instituteNow().getTime() - began < dayLength && !own.includes(String(orderId));
  };
  const attempts = registered && (await inTime(registered()).catch(() => undefined));
  return attempts?.find(isOpen);
}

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

const openElsewhere = ({ amount, at }: RegisteredAttempt) =>
  `A payment of ₹ ${rupeesText(toPaise(amount))}${at ? `, begun on ${momentText(at)},` : ''} may still go through.`;

/**
 * The one question before money moves, whichever way it goes: whether it is still due, and nothing that pays for the
 * same is open. When not, the payer has been told, or would rather wait.
 */
export async function mayPay(
  payment: Pick<Payment, 'paysFor' | 'once' | 'stillDue' | 'registered'>,
  ask: Ask = confirm,
): Promise<boolean> {
  if (payment.once && timesPaid(payment) > 0) {
    show(snackbar('This fee is already paid.', 'long'));
    void queryClient.invalidateQueries();
    return false;
  }
  const earlier = (await openAttempts()).filter(({ paysFor }) => paysFor === payment.paysFor);
  const outcomes = await Promise.all(
    earlier.map((attempt) => inTime(settleOnce(attempt)).catch(() => undefined)),
  );
  const justPaid = outcomes.some((outcome) => outcome?.state === 'paid');
  const isDue = async () => (await payment.stillDue?.()) ?? true;
  const changed = async () => {
    void queryClient.invalidateQueries();
    await seeWhatIsLeft(ask);
    return false;
  };
  if (justPaid) return changed();
  const [due, elsewhere] = await Promise.all([isDue(), begunElsewhere(payment)]);
  if (!due) return changed();
  const unclear = earlier.find((attempt, at) => !outcomes[at] && mayBePaid(attempt));
  if (!unclear) {
    const { waiting = 0 } = due === true ? {} : due;
    const asked =
      waiting > 0
        ? `You have told the accounts office of ₹ ${rupeesText(waiting)}, which it has not confirmed yet.`
        : elsewhere && openElsewhere(elsewhere);
    if (!asked) return true;
    // It may have been paid while the question was being read.
    return (await ask(question(asked))) && ((await isDue()) ? true : changed());
  }
  const open = `Your payment of ₹ ${rupeesText(unclear.due)} for "${unclear.name}" may still go through.`;
  const again = await ask(question(open));
  if (!again && !isFollowed(unclear)) followQuietly(unclear);
  // The portal may have answered while the question was being read.
  const ended = !(await openAttempts()).some(({ orderId }) => orderId === unclear.orderId);
  if (again && ended) await seeWhatIsLeft(ask);
  return again && !ended;
}
