/*
 * Plays the payments and papers of events against a simulated portal, from the press of a button
 * to the books of the gateway. Most payment tests first add a pending participant with
 * `portalWith`, then open the app, start a payment with `payByEasebuzz` and steer the gateway, the
 * network and the clock. What counts in the end is that money is taken and booked once, and that
 * screens recover when an answer is missing or refused.
 */
import { act, screen } from '@testing-library/react-native';
import { allEvents, newParticipant, participantOf } from '#portal/features/events/eventData';
import { gatewayPatience } from '#portal/features/payments/paymentRecords';
import { gatewayOrders } from '#portal/institute/gateways';
import { balance } from '#portal/institute/transactions';
import { createPortal, type Portal } from '#portal/portal';
import { go } from '@/navigation';
import { pay } from '@/payments';
import { documents } from '@/platform/documents';
import { network } from '@/platform/network';
import { accountOf, store } from '@/storage';
import { atGateway } from '@/testing/atGateway';
import { openApp, sent, settled } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';
import type { Participation } from '../records';
import { eventPayment } from './payments';

/**
 * 19.99 in hundredths. Paying twice would make it 3998, and a payment that was taken but not
 * recorded would leave the two apart.
 */
const once = { taken: 1999, booked: 1999 };

/** The photography walk costs 19.99. */
const walk: Participation = {
  uniqueid: '905',
  participantId: '2399',
  instituteId: '21',
  eventTitle: 'Photography Walk',
  amount: '19.99',
  paymentStatus: 'pending',
  isPaid: false,
  showCertificate: false,
};
const ids = { learner: '4117', faculty: '311' };

/**
 * Call it before the app is opened, so that the participant exists when the app asks.
 */
function portalWith(userId: string) {
  const portal = createPortal();
  const event = allEvents(portal.world).find(({ id }) => id === walk.uniqueid);
  // The id matches `walk.participantId`, by which the payment names the participant.
  event?.participants.push(newParticipant({ id: '2399', userId, paymentStatus: 'pending' }));
  // `standing` is a function because the status changes during a test: it looks it up anew at
  // every call.
  return { portal, standing: () => event && participantOf(event, userId)?.paymentStatus };
}

/**
 * Needs an open app with somebody signed in, as the account is read from the store.
 */
function payByEasebuzz() {
  const account = accountOf(store.now());
  if (!account) throw new Error('nobody is signed in');
  // Gives the variable a value from the start, as the compiler can't tell that the callback below
  // runs at once.
  let result: ReturnType<typeof pay> = Promise.resolve(undefined);
  // The callback returns nothing, so `act` doesn't wait for the payment. The tests have to go
  // through the gateway before the promise can settle.
  act(() => {
    result = pay(eventPayment(account, walk), { id: '8', company: 'Easebuzz', ofService: true });
  });
  return result;
}

// Each row patches either the participant or the event, one for each half of `stillDue`: a status
// that is paid, and 2500 paise where the payer saw 1999.
test.each([
  ['was paid on another device', { paymentStatus: 'success' }, {}],
  ['costs something else by now', {}, { amount: 25 }],
])('what %s is not taken', async (_, part, changed) => {
  const { portal } = portalWith(ids.learner);
  await openApp({ as: 'learner', portal });
  const event = allEvents(portal.world).find(({ id }) => id === walk.uniqueid);
  // Changed after the app has opened, while `walk` still says pending and 19.99, so the device
  // pays with old knowledge.
  Object.assign((event && participantOf(event, ids.learner)) ?? {}, part);
  Object.assign(event ?? {}, changed);
  const paid = payByEasebuzz();
  await said('Please see what is left to pay.');
  await press('OK');
  expect(await settled(paid)).toBeUndefined();
  // No order at all: the check has to come before the gateway is asked for one.
  expect(gatewayOrders(portal.world)).toEqual([]);
});

const enquiries = (portal: Portal) => sent(portal, 'eventCheckTransactionStatus').length;

test.each(['learner', 'faculty'] as const)(
  'a %s who pays 19.99 and loses the connection is confirmed once',
  async (as) => {
    const { portal, standing } = portalWith(ids[as]);
    await openApp({ as, portal });
    const paid = payByEasebuzz();
    await atGateway(portal, 'paid');
    await said('Waiting to Confirm Payment');
    // The money is already paid at this point, but the device hasn't heard so yet.
    await act(async () => network.set({ connected: false, kind: 'unknown' }));
    await pass(30_000);
    await act(async () => network.set({ connected: true, kind: 'wifi' }));
    expect(await settled(paid)).toMatchObject({ state: 'paid' });
    expect([balance(portal.world), standing()]).toEqual([once, 'success']);
  },
);

test('a payment that the device still follows is asked after in the log, and once only', async () => {
  const { portal } = portalWith(ids.learner);
  // So many enquiries keep the payment pending through the first check; setting it to 0 further
  // down lets the next one succeed.
  gatewayPatience(portal.world).enquiries = 1000;
  await openApp({ as: 'learner', portal });
  void payByEasebuzz();
  await atGateway(portal, 'paid');
  await said('Waiting to Confirm Payment');
  // Leaves the waiting screen without ending the payment, so the log and the device could both ask
  // after it.
  await press('Go Back');
  await act(() => go('EventCertificateViewTab', walk));
  await said('Pending');
  await press('Check Status');
  await said('Not confirmed yet');
  gatewayPatience(portal.world).enquiries = 0;
  await press('Check Status');
  await said('Transaction Successful');
  screen.getByText('₹19.99');
  // Counted after the success. If the number still stands a minute later, nothing goes on asking
  // in the background.
  const asked = enquiries(portal);
  await pass(60_000);
  expect([balance(portal.world), enquiries(portal)]).toEqual([once, asked]);
});

test('a check without an answer stays on the log', async () => {
  const portal = await openApp({
    as: 'faculty',
    at: 'TransactionViewTab',
    params: { ...walk, uniqueid: '907' },
  });
  // Four failures are queued, so that the first press ends without an answer even if it asks more
  // than once.
  for (let times = 0; times < 4; times++) portal.switches.once('eventCheckTransactionStatus', 'fail');
  await press('Check Status');
  await said(/^No answer came/);
  await press('Check Status');
  await said('Transaction Successful');
});

// The portal refuses just once, so 'Retry' gets the document.
test.each([
  ['EventTicket', 'eventGetIndividualParticipantDetails', 'Ticket not Available'],
  ['EventCertificate', 'eventGetCertificateDesign', 'Certificate is not Available.'],
] as const)('%s says what the portal refuses, until it gives it', async (at, action, words) => {
  const portal = createPortal();
  portal.switches.once(action, 'refuse');
  // `isPaid` has to be true, or the certificate would stop at 'Payment Pending.' without a
  // request.
  const workshop = { ...walk, uniqueid: '907', participantId: '2304', isPaid: true };
  await openApp({ as: 'learner', portal, at, params: workshop });
  await said(words);
  await press('Retry');
  await said('Download');
});

test('a ticket stays in view where there is no network', async () => {
  const workshop = { ...walk, uniqueid: '907', participantId: '2304' };
  await openApp({ as: 'learner', at: 'EventTicket', params: workshop });
  await screen.findByRole('button', { name: 'Download' });
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await pass(5000);
  screen.getByRole('button', { name: 'Download' });
});

test('names stand in receipts and certificates as they are written', async () => {
  // The spy still calls the real function; it is there to read the HTML from the first argument.
  const pages = jest.spyOn(documents, 'htmlToPdf');
  const portal = createPortal();
  const learner = portal.world.learners.find(({ id }) => id === ids.learner);
  // Characters that mean something in HTML: unescaped, the last part of the name would vanish as a
  // tag.
  Object.assign(learner ?? {}, { firstName: 'A & B <C>' });
  // `paymentStatus` brings up the receipt and `isPaid` the certificate, so both are set.
  const workshop = {
    ...walk,
    uniqueid: '907',
    participantId: '2304',
    paymentStatus: 'Success',
    isPaid: true,
  };
  await openApp({ as: 'learner', portal, at: 'EventCertificateViewTab', params: workshop });
  await said('Download');
  expect(pages.mock.lastCall?.[0]).toContain('<b>A &amp; B &lt;C&gt; ');
  expect(pages.mock.lastCall?.[0]).toContain('Three Hundred Rupees Only');
  await act(() => go('EventCertificate', workshop));
  await said('Download');
  expect(pages.mock.lastCall?.[0]).toMatch(/<h2>A &amp; B &lt;C&gt; .*<b>Robotics Workshop<\/b>/s);
  // A brace left over would be a placeholder that no rule has filled.
  expect(pages.mock.lastCall?.[0]).not.toMatch(/[{}]/);
});
