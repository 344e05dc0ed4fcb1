import { ask, makeApiCall, noConnection, Problem, type Reply, sayProblem } from '@/api';
import { confirm, type Question, show, snackbar, toast } from '@/basics';
import { go, preload } from '@/navigation';
import { openForGateway, type PageBeside } from '@/platform/openInPress';
import { type Account, accountOf, store } from '@/storage';
import { type Attempt, keep, keepIfPossible, newAttempt, noteBegun } from './attempts';
import { followQuietly, mayPay } from './earlier';
import { follow, settleOnce } from './follow';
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
  payment: Payment;
  order: Order;
  attempt: Attempt;
}

/** In browsers the gateway's window is opened in the press itself; it makes way where the application has to ask something. */
function windowInPress() {
  let opened = openForGateway();
  return {
    now: () => opened,
    close: () => opened?.close(),
    async askPayer(question: Question) {
      opened?.close();
      const yes = await confirm(question);
      if (yes && question.no !== '') opened = openForGateway();
      return yes;
    },
  };
}

/** Has the portal make the order and the record; without both no gateway opens. */
async function start(
  account: Account,
  wanted: Payment,
  gateway: GatewayAccount,
): Promise<Started | undefined> {
  const { kind } = account;
  const adapter = gatewayOf(gateway);
  if (!adapter) {
    show(toast(`${gateway.company} is not available`));
    return undefined;
  }
  const { path, action, payload } = wanted.order(gateway);
  const answer = await ask(() => makeApiCall[kind](path, action, payload), { mayRepeat: true });
  const read = adapter.order(answer, gateway);
  const order = read && { ...read, gateway, answer };
  const due = order && wanted.dueIn ? wanted.dueIn(order) : wanted.due;
  if (!order?.id || !(due > 0)) {
    show(words.failed());
    return undefined;
  }
  const payment = { ...wanted, due };
  // The answer to its record may get lost.
  await noteBegun(account, payment.enquiry(order, ''));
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
  const attempt = newAttempt(account, payment, order, insertId);
  await keep(attempt);
  return { adapter, payment, order, attempt };
}

/** Opens the gateway's own checkout, or its page on a screen of its own or in the browser's window. */
async function atGateway(
  { adapter, payment, order }: Started,
  beside: PageBeside | undefined,
): Promise<PageEnd> {
  const checkout = adapter.checkout?.(order, payment);
  if (checkout) return checkout;
  const page = adapter.page(order, payment);
  if (!page) return 'cancelled';
  if (beside && !(await beside.goTo(page.source.uri, page.source.fields))) return 'cancelled';
  // The application's own page has gone there: whoever comes back waits for the portal.
  if (beside?.refused) return 'unanswered';
  return new Promise((endPage) => {
    move({ stage: 'paying', page, beside, endPage });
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

/** Keeps what the gateway has said, and what the portal is to be told of it. */
async function note(end: PageEnd, { payment, order, attempt }: Started) {
  const answer = end === 'cancelled' ? cancelledAnswer : end;
  if (typeof answer === 'string') return;
  if ('status' in answer) attempt.words = answer.message;
  // A portal that judges by itself is waited for, whatever the gateway has said.
  if (attempt.enquiry.judges && end !== 'cancelled') attempt.answer = answer.written ?? answer.response;
  else if ('status' in answer) {
    attempt.said = answer.cancelled ? 'cancelled' : answer.status;
    attempt.reports = payment.reports(answer, order, attempt.recordId);
  }
  await keepIfPossible(attempt);
}

/** Shows the result once the portal knows it, as long as the payer waits for it. */
async function conclude(end: PageEnd, started: Started): Promise<Outcome> {
  const { payment, order, attempt } = started;
  await note(end, started);
  if (end === 'left' || attempt.said === 'cancelled') {
    followQuietly(attempt);
    if (end === 'left') return { state: 'unconfirmed' };
    show(snackbar('Transaction Cancelled.', 'long'));
    return { state: 'cancelled' };
  }
  const left = new Promise<undefined>((resolve) => {
    const stage = attempt.reports.length > 0 ? 'reporting' : 'confirming';
    const leaveResult = () => {
      resolve(undefined);
      const now = progress.now();
      if (now?.attempt === attempt && now.stage === 'ended') progress.set(undefined);
    };
    move({ stage, leaveResult });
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
  const beside = windowInPress();
  progress.set({ stage: 'ordering', payment, gateway });
  try {
    // The connection may be gone when the payer comes back from the gateway, and a page that never came follows nothing.
    const pages = Promise.all([preload(pageRoute(gateway)), preload(resultRoute(payment, gateway))]);
    if (!(await mayPay(payment, beside.askPayer))) {
      onOpen?.();
      return undefined;
    }
    if (!(await pages).every(Boolean)) throw new Problem('unanswered');
    const started = await start(account, payment, gateway);
    if (!started) return undefined;
    move({ attempt: started.attempt, payment: started.payment });
    onOpen?.();
    const end = await atGateway(started, beside.now());
    beside.close();
    return await conclude(end, started);
  } catch (error) {
    sayProblem(error, words);
    return undefined;
  } finally {
    beside.close();
    if (progress.now()?.stage !== 'ended') progress.set(undefined);
  }
}

/** Asks once more how a payment stands that isn't confirmed yet. */
export async function checkAgain() {
  const { attempt } = progress.now() ?? {};
  if (attempt) await settleOnce(attempt).catch((error) => sayProblem(error, { offline: words.offline }));
}
