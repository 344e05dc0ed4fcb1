import { act, screen, waitFor } from '@testing-library/react-native';
import { allEvents, newParticipant } from '#portal/features/events/eventData';
import { gatewayPatience } from '#portal/features/payments/paymentRecords';
import { gatewayOrders } from '#portal/institute/gateways';
import { balance, transactions } from '#portal/institute/transactions';
import { createPortal, type Portal } from '#portal/portal';
import { returnPages } from '#portal/returnPages';
import { certificatePayment } from '@/certificates/paying/payments';
import { eventPayment } from '@/events/paying/payments';
import { examFeePayment } from '@/exams/forms/examFeePayment';
import { facilityPayment } from '@/fees/payments';
import type { Route } from '@/navigation';
import { network } from '@/platform/network';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { standInPage } from '@/platform/WebFrame';
import { type Account, accountOf, store } from '@/storage';
import { atGateway, phoneCheckout } from '@/testing/atGateway';
import { openApp, reopenApp, sent, setAppState, settled, signInAs } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';
import { type GatewayAccount, type Outcome, type Payment, pay } from '.';
import { openAttempts } from './attempts';
import { settleOnce } from './follow';
import { progress } from './progress';
import { paymentRoutes } from './routes';

const companies = { RazorPay: '7', Easebuzz: '8', CCAvenue: '9', paytm: '10', eazypay: '11' };
type Company = keyof typeof companies;
const all = Object.keys(companies) as Company[];

const due = 139_950;
const nothing = { taken: 0, booked: 0 };
const once = { taken: due, booked: due };

/** A late bus pass: 1500 rupees and a fine of 200, of which 300.50 come from an earlier excess. */
function busPass() {
  const account = accountOf(store.now());
  if (!account) throw new Error('nobody is signed in');
  const head = { type: 'fee', feeHeadId: '81308', amount: '7000.00', currentPaidAmount: 1500, typeID: '8' };
  return facilityPayment(account, {
    facility: 'transport',
    feeHeadObj: { 813: { feeheadList: [head], streamId: '51', groupId: '503' } },
    amount: { heads: 150_000, fine: 20_000, excess: 30_050, due },
    installment: { installment_no: 2, fineHeadId: 4, fineCalculationObject: {} },
  });
}

function payFor(payment: Payment, gateway: GatewayAccount) {
  let result: Promise<Outcome | undefined> = Promise.resolve(undefined);
  act(() => {
    result = pay(payment, gateway);
  });
  return result;
}

const payBy = (company: Company) => payFor(busPass(), { id: companies[company], company });

const offline = (is = true) =>
  act(async () => network.set({ connected: !is, kind: is ? 'unknown' : 'wifi' }));

describe.each(all)('%s', (company) => {
  test('books what it takes, once, though the payer presses twice', async () => {
    const portal = await openApp({ as: 'learner' });
    const [first, second] = [payBy(company), payBy(company)];
    await atGateway(portal, 'paid');
    expect(await settled(second)).toBeUndefined();
    expect(await settled(first)).toMatchObject({ state: 'paid' });
    expect(screen.getByText('Transaction Successful.')).toBeTruthy();
    expect([balance(portal.world), gatewayOrders(portal.world).length]).toEqual([once, 1]);
  });

  test.each(['failed', 'cancelled'] as const)(
    'tells that a payment has %s, and books nothing',
    async (end) => {
      const portal = await openApp({ as: 'learner' });
      const paid = payBy(company);
      await atGateway(portal, end);
      expect(['failed', 'cancelled']).toContain((await settled(paid))?.state);
      await pass(60_000);
      expect(balance(portal.world)).toEqual(nothing);
      expect(transactions(portal.world)[0]?.status).toBe('failed');
    },
  );

  test('does not open without an order and a record', async () => {
    const portal = await openApp({ as: 'learner' });
    await offline();
    expect(await settled(payBy(company))).toBeUndefined();
    await said('Please Check Your Internet Connection');
    await offline(false);
    portal.switches.once('addTransactionData', 'refuse');
    expect(await settled(payBy(company))).toBeUndefined();
    await said('The portal refused this request.');
    expect(gatewayOrders(portal.world).map(({ state }) => state)).toEqual(['open']);
  });

  test('has the portal find out what happened when the payer never comes back', async () => {
    const portal = await openApp({ as: 'learner' });
    // Not understood, it says nothing about the payment.
    portal.switches.once('transactionStatusEnquiry', { reply: { status: 'fail' } });
    const paid = payBy(company);
    await atGateway(portal, 'paid', { lost: true });
    expect(await settled(paid)).toEqual({ state: 'unconfirmed' });
    await said('Your payment of ₹ 1399.50 is confirmed.');
    expect(balance(portal.world)).toEqual(once);
  });
});

describe('what a gateway has answered', () => {
  afterEach(() => {
    razorpayCheckout.open = undefined;
  });

  const gateways: [Company, string][] = [
    ['CCAvenue', 'updateTransactionHistory'],
    ['RazorPay', 'updateTransactionData'],
  ];
  const take = async (portal: Portal, company: Company) => {
    if (company === 'RazorPay') phoneCheckout(portal, 'paid');
    const paid = payBy(company);
    if (company === 'CCAvenue') await atGateway(portal, 'paid');
    return { paid };
  };

  test.each(gateways)(
    'reaches the portal once when %s’s report is refused, or it or its answer gets lost',
    async (company, action) => {
      for (const mishap of ['refuse', 'fail', 'lose'] as const) {
        const portal = await openApp({ as: 'learner' });
        portal.switches.once(action, mishap);
        const { paid } = await take(portal, company);
        expect(await settled(paid)).toMatchObject({ state: 'paid' });
        expect(balance(portal.world)).toEqual(once);
        // After a lost answer the portal is asked first, and here it knows.
        expect(sent(portal, action)).toHaveLength(mishap === 'lose' ? 1 : 2);
      }
    },
  );

  test.each(gateways)(
    'waits on the device for a connection and beyond a sign-out: %s',
    async (company, action) => {
      const portal = await openApp({ as: 'learner' });
      portal.switches.once(action, 'fail');
      const { paid } = await take(portal, company);
      await pass(1000);
      await offline();
      await pass(15_000);
      await said('Payment received, confirmation pending');
      await act(() => store.clear());
      await offline(false);
      await act(() => signInAs('faculty'));
      await pass(30_000);
      expect([balance(portal.world).booked, sent(portal, action).length]).toEqual([0, 1]);

      await act(() => store.clear());
      await act(() => signInAs('learner'));
      expect(await settled(paid)).toBeTruthy();
      await pass(30_000);
      expect(balance(portal.world)).toEqual(once);
    },
  );
});

test('a payment is asked after when the device wakes up, and again when the application comes to the front', async () => {
  const portal = await openApp({ as: 'learner' });
  const asked = () => sent(portal, 'transactionStatusEnquiry').length;
  const patience = gatewayPatience(portal.world);
  patience.enquiries = 1000;
  const paid = payBy('Easebuzz');
  await atGateway(portal, 'paid');
  await said('Waiting to Confirm Payment');
  jest.setSystemTime(Date.now() + 700_000);
  expect(await settled(paid)).toMatchObject({ state: 'unconfirmed' });
  expect(asked()).toBe(1);
  await pass(60_000);
  expect(asked()).toBe(1);

  patience.enquiries = 0;
  await setAppState('background');
  await setAppState('active');
  await said('Your payment of ₹ 1399.50 is confirmed.');
  expect(screen.getByText('Transaction Successful.')).toBeTruthy();
  expect(balance(portal.world)).toEqual(once);
});

test('a cancelled checkout is told at once, and a bank that approves it late is heard', async () => {
  const portal = await openApp({ as: 'learner' });
  phoneCheckout(portal, 'cancelled');
  expect(await settled(payBy('RazorPay'))).toEqual({ state: 'cancelled' });
  await said('Transaction Cancelled.');
  expect(transactions(portal.world)[0]?.status).toBe('failed');
  Object.assign(gatewayOrders(portal.world)[0] ?? {}, { state: 'paid' });
  await said('Your payment of ₹ 1399.50 is confirmed.');
  expect(balance(portal.world)).toEqual(once);
  razorpayCheckout.open = undefined;
});

test('a cancelled payment is forgotten, though the portal refuses to hear of it', async () => {
  const portal = await openApp({ as: 'learner' });
  portal.switches.once('updateTransactionData', 'refuse', 99);
  phoneCheckout(portal, 'cancelled');
  expect(await settled(payBy('RazorPay'))).toEqual({ state: 'cancelled' });
  await pass(70_000);
  expect(await openAttempts()).toEqual([]);
  razorpayCheckout.open = undefined;
});

test('an answer that names no order is for the portal to judge', async () => {
  const portal = await openApp({ as: 'learner' });
  const paid = payBy('CCAvenue');
  await waitFor(() => expect(standInPage.source()).toBeTruthy());
  await act(async () =>
    standInPage.load(portal.world.url(returnPages.CCAvenue), '{"order_status":"Success","amount":"1399.50"}'),
  );
  await said('Waiting to Confirm Payment');
  await pass(620_000);
  expect(await settled(paid)).toMatchObject({ state: 'unconfirmed' });
  expect(balance(portal.world)).toEqual(nothing);
});

test('what the gateway has taken is not called failed because the portal does not know of it', async () => {
  const portal = await openApp({ as: 'learner' });
  portal.switches.once('updateTransactionHistory', 'fail');
  portal.switches.once('transactionStatusEnquiry', { reply: { success: 'true', status: 'failed' } });
  const paid = payBy('CCAvenue');
  await atGateway(portal, 'paid');
  expect(await settled(paid)).toMatchObject({ state: 'paid' });
  expect(balance(portal.world)).toEqual(once);
});

test('a late answer about a declined card does not end what another card has paid meanwhile', async () => {
  const portal = await openApp({ as: 'learner' });
  const paid = payBy('Easebuzz');
  await waitFor(() => expect(standInPage.source()).toBeTruthy());
  Object.assign(transactions(portal.world)[0] ?? {}, { status: 'failed' });
  portal.switches.once('transactionStatusEnquiry', { slow: 5000 });
  const { attempt } = progress.now() ?? {};
  if (attempt) void settleOnce(attempt);
  await atGateway(portal, 'paid');
  expect(await settled(paid)).toMatchObject({ state: 'paid' });
  expect(balance(portal.world)).toEqual(once);
});

test('what the gateway says is kept before it is sent, and nobody asks while the payer is still there', async () => {
  const portal = await openApp({ as: 'learner' });
  const paid = payBy('CCAvenue');
  await pass(1000);
  await offline();
  await offline(false);
  await pass(15_000);
  expect(sent(portal, 'transactionStatusEnquiry')).toEqual([]);
  await offline();
  await atGateway(portal, 'paid');
  await act(() => store.clear());
  expect(await settled(paid)).toBeTruthy();
  await offline(false);
  await act(() => signInAs('learner'));
  await pass(30_000);
  expect([balance(portal.world), sent(portal, 'updateTransactionHistory').length]).toEqual([once, 1]);
});

test('a payment that nobody confirms in time has not failed, and its status can be asked', async () => {
  const portal = await openApp({ as: 'learner' });
  const patience = gatewayPatience(portal.world);
  patience.enquiries = 1000;
  const paid = payBy('Easebuzz');
  await atGateway(portal, 'paid');
  await said('Waiting to Confirm Payment');
  await pass(620_000);
  expect(await paid).toMatchObject({ state: 'unconfirmed' });
  await said('Not confirmed yet');
  patience.enquiries = 0;
  await press('Check Status');
  await said('Transaction Successful.');
  expect(balance(portal.world)).toEqual(once);
});

test('who goes back while the status of a payment is being asked for can pay again', async () => {
  const portal = await openApp({ as: 'learner' });
  gatewayPatience(portal.world).enquiries = 1000;
  const first = payBy('Easebuzz');
  await atGateway(portal, 'failed');
  await pass(620_000);
  await settled(first);
  portal.switches.once('transactionStatusEnquiry', { slow: 15_000 });
  await press('Check Status');
  await press('Back');
  const second = payBy('CCAvenue');
  await said(/may still go through/);
  await press('Pay Again');
  await atGateway(portal, 'paid');
  expect(await settled(second)).toMatchObject({ state: 'paid' });
});

test('an earlier payment is cleared up before the next one may start', async () => {
  const portal = await openApp({ as: 'learner' });
  const first = payBy('paytm');
  await atGateway(portal, 'paid', { lost: true });
  await settled(first);
  const second = payBy('paytm');
  await said(/Your payment of ₹ 1399.50 for "Transport Fees, Installment 2" may still go through/);
  await press('Wait');
  expect(await settled(second)).toBeUndefined();
  await said('Your payment of ₹ 1399.50 is confirmed.');
  expect([balance(portal.world), gatewayOrders(portal.world).length]).toEqual([once, 1]);
});

test.each(['while the question is read', 'after that'])(
  'whoever pays again goes on, and hears that the earlier payment has failed: %s',
  async (when) => {
    const portal = await openApp({ as: 'learner' });
    const first = payBy('Easebuzz');
    await atGateway(portal, 'failed', { lost: true });
    await settled(first);
    const second = payBy('CCAvenue');
    await said(/may still go through/);
    const failure = 'Your earlier payment of ₹ 1399.50 was not completed.';
    if (when !== 'after that') await said(failure);
    await press('Pay Again');
    await atGateway(portal, 'paid');
    expect(await settled(second)).toMatchObject({ state: 'paid' });
    if (when === 'after that') await said(failure);
  },
);

const easebuzz = { id: '8', company: 'Easebuzz' };
const walk = {
  uniqueid: '905',
  participantId: '2399',
  instituteId: '21',
  eventTitle: 'Walk',
  amount: '19.99',
};
const copies = { formId: '903', exam_form_title: 'Copies', status: 'Open', form_status: '1' };
const transcript = { requestId: '812', certificateId: '70', title: 'Transcript', due: 1999 };

type Kind = [name: string, make: (account: Account) => Payment, gateway: GatewayAccount];
const event: Kind = ['an event', (account) => eventPayment(account, walk), { ...easebuzz, ofService: true }];

async function openToPay(portal = createPortal()) {
  const photoWalk = allEvents(portal.world).find(({ id }) => id === walk.uniqueid);
  if (photoWalk?.participants.every(({ id }) => id !== walk.participantId))
    photoWalk.participants.push(
      newParticipant({ id: walk.participantId, userId: '4117', paymentStatus: 'pending' }),
    );
  await openApp({ as: 'learner', portal });
  const account = accountOf(store.now());
  if (!account) throw new Error('nobody is signed in');
  return { portal, account };
}

/** The payer pays, but neither the application nor the portal hears of it. */
async function payUnheard(portal: Portal, paid: Promise<unknown>) {
  gatewayPatience(portal.world).enquiries = 1000;
  await atGateway(portal, 'paid', { lost: true });
  expect(await settled(paid)).toEqual({ state: 'unconfirmed' });
}

async function openLater(portal: Portal, hours: number) {
  await pass(620_000);
  expect(balance(portal.world).booked).toBe(0);
  jest.setSystemTime(Date.now() + hours * 3_600_000);
  await reopenApp();
}

test.each<Kind>([
  ...all.map((company): Kind => [company, busPass, { id: companies[company], company }]),
  event,
  ['an exam form', (account) => examFeePayment(account, copies, 30_000), easebuzz],
])('what was paid is booked though the application opens 26 hours later: %s', async (_, make, gateway) => {
  const { portal, account } = await openToPay();
  await payUnheard(portal, payFor(make(account), gateway));
  await openLater(portal, 26);
  gatewayPatience(portal.world).enquiries = 0;
  await said(/^Your payment of ₹ [\d.]+ is confirmed.$/);
  const { taken, booked } = balance(portal.world);
  expect([taken > 0, booked]).toEqual([true, taken]);
});

test('what gets confirmed while somebody reads that it may still go through is not paid again', async () => {
  const { portal } = await openToPay();
  await payUnheard(portal, payBy('Easebuzz'));
  const again = payBy('Easebuzz');
  await said(/may still go through/);
  gatewayPatience(portal.world).enquiries = 0;
  await said('Your payment of ₹ 1399.50 is confirmed.');
  await press('Pay Again');
  await press('OK');
  expect(await settled(again)).toBeUndefined();
  expect(gatewayOrders(portal.world)).toHaveLength(1);
});

test('a payment that nobody confirms is given up after a week, once the portal has answered', async () => {
  const { portal } = await openToPay();
  await payUnheard(portal, payBy('Easebuzz'));
  await openLater(portal, 2);
  const asked = () => sent(portal, 'transactionStatusEnquiry').length;
  const before = asked();
  await pass(70_000);
  expect(asked()).toBe(before + 1);
  const again = payBy('Easebuzz');
  await said(/^Your payment of ₹ 1399.50 .* may still go through/);
  await press('Wait');
  expect(await settled(again)).toBeUndefined();
  await offline();
  await openLater(portal, 24 * 7);
  await pass(70_000);
  expect(await openAttempts()).toHaveLength(1);
  await offline(false);
  await pass(70_000);
  await said(/^Your payment of ₹ 1399.50 for "Transport Fees, Installment 2" on .* the order ORV/);
  await press('OK');
  expect(await openAttempts()).toEqual([]);
});

test.each<Kind>([
  ['fees', busPass, easebuzz],
  event,
  ['a certificate', (account) => certificatePayment(account, transcript), { ...easebuzz, ofService: true }],
])('another phone asks before it pays what may be paid already: %s', async (_, make, gateway) => {
  const first = await openToPay();
  await payUnheard(first.portal, payFor(make(first.account), gateway));

  const { portal, account } = await openToPay(first.portal);
  const again = payFor(make(account), gateway);
  await said(/^A payment of ₹ [\d.]+, begun on .*, may still go through\. If you pay again/);
  await press('Wait');
  expect(await settled(again)).toBeUndefined();
  expect(gatewayOrders(portal.world)).toHaveLength(1);
});

test('no gateway opens while the page that waits for it has not been loaded', async () => {
  const portal = await openApp({ as: 'learner' });
  const page = paymentRoutes.find(({ name }) => name === 'WebView') as Route;
  const { load } = page;
  page.load = () => Promise.reject(new Error('the connection broke'));
  expect(await settled(payBy('Easebuzz'))).toBeUndefined();
  page.load = load;
  await said('The payment could not be started. Nothing has been paid.');
  expect(gatewayOrders(portal.world)).toEqual([]);
  const again = payBy('Easebuzz');
  await atGateway(portal, 'paid');
  expect(await settled(again)).toMatchObject({ state: 'paid' });
});

test('what began on this phone and led nowhere frightens nobody, though the portal still lists it', async () => {
  const portal = await openApp({ as: 'learner' });
  portal.switches.once('addTransactionData', 'lose');
  expect(await settled(payBy('Easebuzz'))).toBeUndefined();
  await said('The payment could not be started. Nothing has been paid.');
  await reopenApp();
  const again = payBy('Easebuzz');
  await atGateway(portal, 'paid');
  expect(await settled(again)).toMatchObject({ state: 'paid' });
  expect(transactions(portal.world).map(({ status }) => status)).toEqual(['initiated', 'success']);
});

test('an enquiry tells a payment that is under way from one that failed', async () => {
  const enquiry = {
    path: 'api-app/fees/paymentGatewayStatusCheckAPICall.php',
    action: 'transactionStatusEnquiry',
    payload: { institute_id: '21', order_id: 'ORV1' },
  };
  const portal = await openApp({
    as: 'learner',
    at: 'PaymentCancelledScreen',
    params: { response: { status: 'initiated' }, enquiry },
  });
  await said('Status : Initiated');
  const unasked = { status: 'fail', message: 'The gateway does not answer.' };
  portal.switches.once('transactionStatusEnquiry', { reply: unasked });
  await press('Check Status');
  await said('The gateway does not answer.');
  await said('Status : Initiated');
  const reply = { success: 'true', status: 'failed', message: 'The bank has declined the payment.' };
  portal.switches.once('transactionStatusEnquiry', { reply });
  await press('Check Status');
  await said('Status : Failed');
  expect(screen.getByText('The bank has declined the payment.')).toBeTruthy();
  expect(screen.queryByText('Check Status')).toBeNull();
});
