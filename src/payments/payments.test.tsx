import { act, screen } from '@testing-library/react-native';
import { gatewayOrders } from '#portal/institute/gateways';
import { balance, transactions } from '#portal/institute/transactions';
import type { Portal } from '#portal/portal';
import { facilityPayment } from '@/fees/payments';
import { network } from '@/platform/network';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { accountOf, store } from '@/storage';
import { atGateway, phoneCheckout } from '@/testing/atGateway';
import { openApp, settled, signInAs } from '@/testing/openApp';
import { pass, press } from '@/testing/press';
import { type Outcome, pay } from '.';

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

function payBy(company: Company) {
  let result: Promise<Outcome | undefined> = Promise.resolve(undefined);
  act(() => {
    result = pay(busPass(), { id: companies[company], company });
  });
  return result;
}

const sent = (portal: Portal, action: string) => portal.log.filter((entry) => entry.action === action).length;

/** Notices come one after the other, and the portal takes its time. */
const said = (text: string) => screen.findByText(text, {}, { timeout: 40_000 });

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
    const paid = payBy(company);
    await atGateway(portal, 'paid', { lost: true });
    await press('Back');
    await said('Do you really want to cancel this transaction?');
    await press('OK');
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
    'reaches the portal once when %s’s report or its answer gets lost',
    async (company, action) => {
      for (const mishap of ['fail', 'lose'] as const) {
        const portal = await openApp({ as: 'learner' });
        portal.switches.once(action, mishap);
        const { paid } = await take(portal, company);
        expect(await settled(paid)).toMatchObject({ state: 'paid' });
        expect(balance(portal.world)).toEqual(once);
        // After a lost answer the portal is asked first, and here it knows.
        expect(sent(portal, action)).toBe(mishap === 'fail' ? 2 : 1);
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
      await act(() => store.clear());
      await offline(false);
      await act(() => signInAs('faculty'));
      await pass(30_000);
      expect([balance(portal.world).booked, sent(portal, action)]).toEqual([0, 1]);

      await act(() => store.clear());
      await act(() => signInAs('learner'));
      expect(await settled(paid)).toBeTruthy();
      await pass(30_000);
      expect(balance(portal.world)).toEqual(once);
    },
  );
});
