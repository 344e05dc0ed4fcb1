import { ask, isRefused, makeApiCall, Problem, queryClient, type Reply } from '@/api';
import { accountOf, store } from '@/storage';
import { type Attempt, forget, keepIfPossible } from './attempts';
import { isAtGateway } from './progress';
import type { Outcome, PortalRequest } from './types';
import { understood, verdictOf } from './verdict';

/** Only while its own account is signed in. */
const send = ({ account }: Attempt, { path, action, payload }: PortalRequest) => {
  if (accountOf(store.now())?.uid !== account.uid) throw new Problem('ended');
  return makeApiCall[account.kind](path, action, payload);
};

/** Has the portal book what the gateway says; until it has done so, nobody knows how the payment ended. */
async function book(attempt: Attempt, booking: PortalRequest, answer: Reply): Promise<Outcome | undefined> {
  const verdict = verdictOf(answer);
  if (verdict?.state !== 'paid') return verdict;
  const { data } = answer;
  const { msg = {} } = data ?? {};
  const said = attempt.enquiry.saidIn === 'gatewayResponse' ? answer.gatewayResponse : msg.status;
  if (!['success', 'userCancelled'].includes(said)) return undefined;
  const payload = {
    ...booking.payload,
    transaction_id: msg.bank_ref_num ?? '',
    gateway_response: JSON.stringify(data ?? {}),
    transaction_status: msg.status ?? said,
  };
  const booked = await ask(() => send(attempt, { ...booking, payload }), { mayRepeat: true });
  // The portal's words are about its record here, which it has changed as asked.
  if (said === 'userCancelled') return { state: 'failed', message: 'The payment was cancelled.' };
  const outcome = verdictOf(booked);
  return outcome?.state === 'paid' ? outcome : undefined;
}

/** Asks the portal how the payment ended; nothing while it has no final answer. */
async function enquire(attempt: Attempt): Promise<Outcome | undefined> {
  const { enquiry, answer: thirdPartyResponse = {} } = attempt;
  const { booking, judges } = enquiry;
  const payload = judges ? { ...enquiry.payload, thirdPartyResponse } : enquiry.payload;
  // Another card may have paid before a slow answer about the first one comes.
  const wasAtGateway = isAtGateway(attempt);
  try {
    const accept = understood(enquiry);
    const answer = await ask(() => send(attempt, { ...enquiry, payload }), { accept, mayRepeat: true });
    const verdict = verdictOf(answer, enquiry);
    const outcome = booking ? await book(attempt, booking, answer) : verdict && { ...verdict, answer };
    // The gateway has the money, or a bank may still approve what the payer has cancelled.
    const mayStillBePaid = wasAtGateway || attempt.said === 'success' || attempt.said === 'cancelled';
    return outcome?.state === 'failed' && mayStillBePaid ? undefined : outcome;
  } catch (problem) {
    // The portal says so when it has no final answer yet.
    if (isRefused(problem)) return undefined;
    throw problem;
  }
}

/** Sends one report, and notes before that it may have arrived. The first refusal says that it hasn't. */
async function deliver(attempt: Attempt, waiting: Attempt['reports'][number]): Promise<Reply> {
  try {
    return await ask(async () => {
      waiting.sent = true;
      await keepIfPossible(attempt);
      return send(attempt, waiting);
    });
  } catch (problem) {
    if (isRefused(problem) && !waiting.refused) {
      Object.assign(waiting, { sent: false, refused: true });
      await keepIfPossible(attempt);
    }
    throw problem;
  }
}

/** Tells the portal what the gateway said; the first report's answer says how the payment stands. */
async function report(attempt: Attempt): Promise<Outcome | undefined> {
  let first: Reply | undefined;
  for (const waiting of [...attempt.reports]) {
    if (!(waiting.once && waiting.sent)) {
      const reply = await deliver(attempt, waiting);
      first ??= reply;
    }
    attempt.reports.splice(attempt.reports.indexOf(waiting), 1);
    await keepIfPossible(attempt);
  }
  const message = first?.message || undefined;
  if (attempt.said === 'cancelled') {
    // The page to which the payer has gone back may have read it as open.
    void queryClient.invalidateQueries();
    return undefined;
  }
  if (attempt.said === 'failed') return { state: 'failed', message };
  return first && String(first.status ?? 'success').toLowerCase() === 'success'
    ? { state: 'paid', message }
    : undefined;
}

/**
 * Brings an attempt to its end, as far as that is possible now. A report whose answer was lost may have arrived: the
 * portal is asked first, and told again only while it has no final answer. Fails with the problem of the request.
 */
export async function settle(attempt: Attempt): Promise<Outcome | undefined> {
  const maybeKnown =
    attempt.reports.length === 0 || attempt.reports.some(({ sent, refused }) => sent || refused);
  const known = maybeKnown ? await enquire(attempt) : undefined;
  // The portal may know how it ended, but not what was paid: details that haven't gone yet still go.
  if (known) attempt.reports = attempt.reports.filter(({ once, sent }) => once && !sent);
  const told = attempt.reports.length > 0 ? await report(attempt) : undefined;
  const outcome = known ?? told;
  if (outcome) await forget(attempt);
  return outcome;
}
