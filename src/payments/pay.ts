import { useSyncExternalStore } from 'react';
import { ask, makeApiCall, sayProblem } from '@/api';
import { confirm, rupeesText, sharedValue, show, snackbar } from '@/basics';
import { go } from '@/navigation';
import { type Account, accountOf, type Id, store } from '@/storage';
import { type Attempt, forget, keep, newAttempt, openAttempts } from './attempts';
import { follow, isFollowed, settleOnce } from './follow';
import { type Gateway, type GatewayEnd, type GatewayPage, gatewayOf } from './gateways';
import type { GatewayAccount, Order, Outcome, Payment } from './types';

/** The payment under way, as the screens show it. */
export interface Progress {
  /** `reporting`: the gateway has answered. `confirming`: only the portal can tell how it ended. */
  stage: 'ordering' | 'paying' | 'reporting' | 'confirming' | 'ended';
  payment: Payment;
  account: GatewayAccount;
  attempt?: Attempt;
  page?: GatewayPage;
  outcome?: Outcome;
}

export const progress = sharedValue<Progress | undefined>(undefined);

/** The payment under way; nothing when there is none. */
export const useProgress = () => useSyncExternalStore(progress.watch, progress.now);

const move = (next: Partial<Progress>) => {
  const now = progress.now();
  if (now) progress.set({ ...now, ...next });
};

const isBank = ({ company }: GatewayAccount) => company.toLowerCase() === 'eazypay';
const pageRoute = (account: GatewayAccount) => (isBank(account) ? 'EazepayGateway' : 'WebView');
export const resultRoute = (account: GatewayAccount) => (isBank(account) ? 'EazepayTimer' : 'Status');

const words = {
  offline: snackbar('Please Check Your Internet Connection', 'long'),
  failed: (message?: string) =>
    snackbar(message ?? 'The payment could not be started. Nothing has been paid.', 'long'),
};

const dayLength = 86_400_000;

/** Attempts that may have taken money though the portal doesn't know it yet. */
const mayBePaid = ({ said, at }: Attempt) =>
  said === 'success' || (said === undefined && Date.now() - at < dayLength);

/** What was paid is never offered again: an earlier payment is cleared up before the next one begins. */
async function nothingLeftOpen(): Promise<boolean> {
  const open = (await openAttempts()).filter(mayBePaid);
  const outcomes = await Promise.all(open.map((attempt) => settleOnce(attempt).catch(() => undefined)));
  if (outcomes.some((outcome) => outcome?.state === 'paid')) {
    const message = 'An earlier payment has just been confirmed. Please see what is left to pay.';
    await confirm({ title: 'Payment Successful.', message, no: '' });
    return false;
  }
  const unclear = open.filter((_, at) => !outcomes[at]);
  const [first] = unclear;
  if (!first) return true;
  return confirm({
    title: 'An earlier payment is not confirmed yet',
    message: `Your payment of ₹ ${rupeesText(first.due)} may still go through. If you pay again, you may pay twice.`,
    yes: 'Pay again',
    no: 'Wait',
  });
}

interface Started {
  gateway: Gateway;
  order: Order;
  recordId: Id;
}

/** Has the portal make the order and the record; without both no gateway opens. */
async function start(
  sender: Account,
  payment: Payment,
  account: GatewayAccount,
): Promise<Started | undefined> {
  const gateway = gatewayOf(account.company);
  const { path, action, payload } = payment.order(account);
  const answer = await ask(() => makeApiCall[sender.kind](path, action, payload), { mayRepeat: true });
  const read = gateway?.order(answer, account);
  const order: Order | undefined = read && { ...read, account, answer };
  if (!gateway || !order) {
    show(words.failed());
    return undefined;
  }
  const record = payment.record(order);
  const added = await ask(() => makeApiCall[sender.kind](record.path, record.action, record.payload));
  if (added.status !== 'success' || !added.insertId) {
    show(words.failed(added.message || undefined));
    return undefined;
  }
  return { gateway, order, recordId: added.insertId };
}

/** Says how a payment ended on which nobody was waiting any more. */
function tell({ due, said }: Attempt, { state }: Outcome) {
  const payment = `Your payment of ₹ ${rupeesText(due)}`;
  if (state === 'paid') show(snackbar(`${payment} is confirmed.`, 'long'));
  if (state === 'failed' && !said) show(snackbar(`${payment} was not completed.`, 'long'));
}

const followQuietly = (attempt: Attempt) => void follow(attempt).then((outcome) => tell(attempt, outcome));

/** Takes up what an earlier run of the application or a lost connection has left open. */
export async function resumePayments() {
  for (const attempt of await openAttempts()) {
    if (isFollowed(attempt)) continue;
    // After a day there is nothing to wait for; the transaction history still offers to ask.
    if (attempt.reports.length > 0 || Date.now() - attempt.at < dayLength) followQuietly(attempt);
    else await forget(attempt);
  }
}

let endPage = (_end: GatewayEnd | 'left') => {};
let leaveResult = () => {};

/** The gateway's page has done its part, or the payer has left it. */
export const pageEnded = (end: GatewayEnd | 'left') => endPage(end);
/** The payer doesn't wait for the result, or has seen it. */
export const resultLeft = () => leaveResult();

/** Asks once more how a payment stands that isn't confirmed yet. */
export async function checkAgain() {
  const { attempt, outcome } = progress.now() ?? {};
  if (!attempt) return;
  move({ stage: 'reporting' });
  const next = await settleOnce(attempt).catch((error) => sayProblem(error, { offline: words.offline }));
  move({ stage: 'ended', outcome: next ?? outcome });
}

/** Opens the gateway's own checkout, or its page on a screen of its own. */
async function atGateway({ gateway, order }: Started, payment: Payment, attempt: Attempt) {
  if (gateway.checkout) {
    const end = await gateway.checkout(order, payment);
    void go(resultRoute(order.account));
    return end;
  }
  const page = gateway.page(order, payment);
  if (!page) return 'cancelled';
  const ended = new Promise<GatewayEnd | 'left'>((resolve) => {
    endPage = resolve;
  });
  move({ stage: 'paying', attempt, page });
  await go(pageRoute(order.account));
  return ended;
}

async function conclude(
  end: GatewayEnd | 'left',
  { order, recordId }: Started,
  payment: Payment,
  attempt: Attempt,
) {
  if (end === 'cancelled' || end === 'left') {
    if (end === 'cancelled') {
      attempt.said = 'cancelled';
      await keep(attempt);
      show(snackbar('Transaction Cancelled.', 'long'));
    }
    followQuietly(attempt);
    return { state: end === 'cancelled' ? 'cancelled' : 'unconfirmed' } as const;
  }
  if (end !== 'unanswered') {
    Object.assign(attempt, { said: end.status, words: end.message });
    attempt.reports = payment.reports(end, order, recordId);
    await keep(attempt);
  }
  move({ stage: end === 'unanswered' ? 'confirming' : 'reporting', attempt });
  const left = new Promise<'left'>((resolve) => {
    leaveResult = () => resolve('left');
  });
  const outcome = await Promise.race([follow(attempt), left]);
  if (outcome !== 'left') {
    move({ stage: 'ended', outcome });
    return outcome;
  }
  followQuietly(attempt);
  return { state: 'unconfirmed' } as const;
}

/**
 * Pays through the chosen account, one payment at a time: order, record, gateway, report and result. Answers how it
 * ended; nothing when it didn't start, which the payer has been told. `onOpen` runs just before the gateway opens.
 */
export async function pay(
  payment: Payment,
  account: GatewayAccount,
  onOpen?: () => void,
): Promise<Outcome | undefined> {
  const sender = accountOf(store.now());
  const now = progress.now();
  if (!sender || (now && now.stage !== 'ended')) return undefined;
  progress.set({ stage: 'ordering', payment, account });
  try {
    const started = (await nothingLeftOpen()) ? await start(sender, payment, account) : undefined;
    if (!started) return undefined;
    const attempt = newAttempt(sender, payment, started.order);
    await keep(attempt);
    onOpen?.();
    return await conclude(await atGateway(started, payment, attempt), started, payment, attempt);
  } catch (error) {
    sayProblem(error, words);
    return undefined;
  } finally {
    if (progress.now()?.stage !== 'ended') progress.set(undefined);
  }
}
