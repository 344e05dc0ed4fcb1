import { ask, makeApiCall, noConnection, type Reply, sayProblem } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { go, preload } from '@/navigation';
import { type Account, accountOf, type Id, store } from '@/storage';
import { type Attempt, keep, keepIfPossible, newAttempt } from './attempts';
import { followQuietly, mayPay, seeWhatIsLeft } from './earlier';
import { follow, settleOnce, timesPaid } from './follow';
import { type Gateway, gatewayOf } from './gateways';
import { move, type PageEnd, pageRoute, progress, resultRoute } from './progress';
import type { GatewayAccount, GatewayAnswer, Order, Outcome, Payment } from './types';

const words = {
  offline: noConnection.snackbar,
  failed: (message?: string) =>
    snackbar(message || 'The payment could not be started. Nothing has been paid.', 'long'),
};

interface Started {
  adapter: Gateway;
  order: Order;
  recordId: Id;
}

/** Has the portal make the order and the record; without both no gateway opens. */
async function start(
  { kind }: Account,
  payment: Payment,
  gateway: GatewayAccount,
): Promise<Started | undefined> {
  const adapter = gatewayOf(gateway);
  if (!adapter) {
    show(toast(`${gateway.company} is not available`));
    return undefined;
  }
  const before = timesPaid(payment);
  const wanted = payment.order(gateway);
  const answer =
    'ordered' in wanted
      ? wanted.ordered
      : await ask(() => makeApiCall[kind](wanted.path, wanted.action, wanted.payload), { mayRepeat: true });
  const read = adapter.order(answer, gateway);
  if (!read?.id) {
    show(words.failed());
    return undefined;
  }
  if (timesPaid(payment) > before) {
    await seeWhatIsLeft();
    return undefined;
  }
  const order = { ...read, gateway, answer };
  const record = payment.record(order);
  const {
    status = 'success',
    insertId,
    message,
  }: Reply = typeof record === 'object'
    ? await ask(() => makeApiCall[kind](record.path, record.action, record.payload))
    : { insertId: record };
  if (status !== 'success' || !insertId) {
    show(words.failed(message));
    return undefined;
  }
  return { adapter, order, recordId: insertId };
}

/** Opens the gateway's own checkout, or its page on a screen of its own. */
async function atGateway({ adapter, order }: Started, payment: Payment, attempt: Attempt): Promise<PageEnd> {
  const checkout = adapter.checkout?.(order, payment);
  if (checkout) return checkout;
  const page = adapter.page(order, payment);
  if (!page) return 'cancelled';
  return new Promise((endPage) => {
    move({ stage: 'paying', attempt, page, endPage });
    void go(pageRoute(order.gateway));
  });
}

/** What is told about a payment of which the gateway only showed that it was cancelled, in the words that it has for it. */
const cancelledAnswer: GatewayAnswer = {
  status: 'failed',
  cancelled: true,
  reference: '',
  response: {
    order_status: 'Aborted',
    error: { code: 'BAD_REQUEST_ERROR', description: 'Payment cancelled' },
  },
};

async function conclude(
  end: PageEnd,
  { order, recordId }: Started,
  payment: Payment,
  attempt: Attempt,
): Promise<Outcome> {
  if (end === 'left') {
    followQuietly(attempt);
    return { state: 'unconfirmed' };
  }
  const { judges } = attempt.enquiry;
  const answer = end === 'cancelled' ? cancelledAnswer : end;
  if (answer !== 'unanswered') {
    if (judges && end !== 'cancelled') attempt.answer = answer.written ?? answer.response;
    if ('status' in answer) {
      const { status, message } = answer;
      // A portal that judges by itself is waited for, whatever the gateway has said.
      const cancelled = answer.cancelled && (!judges || end === 'cancelled');
      const reports = payment.reports(answer, order, recordId);
      Object.assign(attempt, { said: cancelled ? 'cancelled' : status, words: message, reports });
    }
    await keepIfPossible(attempt);
  }
  if (attempt.said === 'cancelled') {
    show(snackbar('Transaction Cancelled.', 'long'));
    followQuietly(attempt);
    return { state: 'cancelled' };
  }
  const left = new Promise<undefined>((resolve) => {
    const stage = attempt.reports.length > 0 ? 'reporting' : 'confirming';
    const leaveResult = () => {
      resolve(undefined);
      const now = progress.now();
      if (now?.attempt === attempt && now.stage === 'ended') progress.set(undefined);
    };
    move({ stage, attempt, leaveResult });
  });
  // The gateway's page gives way to the result by itself.
  if (!progress.now()?.page) void go(resultRoute(payment, order.gateway));
  const outcome = await Promise.race([follow(attempt), left]);
  if (outcome) move({ stage: 'ended', outcome });
  else followQuietly(attempt);
  return outcome ?? { state: 'unconfirmed' };
}

/**
 * Pays through the chosen account, one payment at a time: order, record, gateway, report and result. Answers how it
 * ended; nothing when it didn't start, which the payer has been told. `onOpen` runs just before the gateway opens,
 * or when there is nothing to pay any more.
 */
export async function pay(
  payment: Payment,
  gateway: GatewayAccount,
  onOpen?: () => void,
): Promise<Outcome | undefined> {
  const account = accountOf(store.now());
  const now = progress.now();
  if (!account || (now && now.stage !== 'ended')) return undefined;
  progress.set({ stage: 'ordering', payment, gateway });
  try {
    // The connection may be gone when the payer comes back from the gateway.
    preload(resultRoute(payment, gateway));
    if (!(await mayPay(payment))) {
      onOpen?.();
      return undefined;
    }
    const started = await start(account, payment, gateway);
    if (!started) return undefined;
    const attempt = newAttempt(account, payment, started.order, started.recordId);
    await keep(attempt);
    move({ attempt });
    onOpen?.();
    return await conclude(await atGateway(started, payment, attempt), started, payment, attempt);
  } catch (error) {
    sayProblem(error, words);
    return undefined;
  } finally {
    if (progress.now()?.stage !== 'ended') progress.set(undefined);
  }
}

/** Asks once more how a payment stands that isn't confirmed yet. */
export async function checkAgain() {
  const { attempt, outcome } = progress.now() ?? {};
  if (!attempt) return;
  move({ stage: 'reporting' });
  const next = await settleOnce(attempt).catch((error) => sayProblem(error, { offline: words.offline }));
  move({ stage: 'ended', outcome: next ?? outcome });
}
