import { act, screen } from '@testing-library/react-native';
import {
  certificateOf,
  certificatePayments,
  certificateRequestOf,
} from '#portal/features/certificates/certificateData';
import { gatewayOrders } from '#portal/institute/gateways';
import { balance } from '#portal/institute/transactions';
import { createPortal, type Portal } from '#portal/portal';
import type { World } from '#portal/world';
import { pay } from '@/payments';
import { documents } from '@/platform/documents';
import { network } from '@/platform/network';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { accountOf, store } from '@/storage';
import { atGateway, phoneCheckout } from '@/testing/atGateway';
import { openApp, settled } from '@/testing/openApp';
import { pass, press } from '@/testing/press';
import { certificatePayment } from './payments';

const fee = { requestId: '812', certificateId: '70', title: 'Medium of Instruction Certificate', due: 1999 };
const once = { taken: 1999, booked: 1999 };

function payBy(company: string, id: string) {
  const account = accountOf(store.now());
  if (!account) throw new Error('nobody is signed in');
  let result: ReturnType<typeof pay> = Promise.resolve(undefined);
  act(() => {
    result = pay(certificatePayment(account, fee), { id, company, ofService: true });
  });
  return result;
}

const offline = (is: boolean) =>
  act(async () => network.set({ connected: !is, kind: is ? 'unknown' : 'wifi' }));

const answersSent = (portal: Portal) =>
  portal.log
    .filter(({ action }) => action === 'certificateCheckTransactionStatus')
    .map(({ payload }) => payload.thirdPartyResponse);

afterEach(() => {
  razorpayCheckout.open = undefined;
});

test.each([
  ['RazorPay', '7', expect.objectContaining({ razorpay_payment_id: expect.stringMatching(/^pay_/) })],
  ['Easebuzz', '8', {}],
  ['CCAvenue', '9', expect.stringContaining('"order_status":"Success"')],
  ['razorpay_collectnow', '12', { data: expect.stringContaining('razorpay_payment_id') }],
])(
  '%s takes 19.99, and is booked once though the connection is lost meanwhile',
  async (company, id, answer) => {
    const portal = await openApp({ as: 'learner' });
    if (company === 'RazorPay') phoneCheckout(portal, 'paid');
    const paid = payBy(company, id);
    if (company !== 'RazorPay') await atGateway(portal, 'paid');
    await screen.findByText('Waiting to Confirm Payment');
    await offline(true);
    await pass(30_000);
    screen.getByText('Waiting to Confirm Payment');
    await offline(false);
    portal.switches.once('certificateCheckTransactionStatus', 'lose');
    expect(await settled(paid)).toMatchObject({ state: 'paid', message: 'Your payment has been received.' });
    expect([balance(portal.world), gatewayOrders(portal.world).length]).toEqual([once, 1]);
    expect(answersSent(portal).at(-1)).toEqual(answer);
  },
);

test('a checkout that was cancelled has failed when the portal says so, not when nobody answers', async () => {
  const portal = await openApp({ as: 'learner' });
  phoneCheckout(portal, 'cancelled');
  const paid = payBy('RazorPay', '7');
  await screen.findByText('Waiting to Confirm Payment');
  await offline(true);
  await pass(30_000);
  screen.getByText('Waiting to Confirm Payment');
  await offline(false);
  expect(await settled(paid)).toMatchObject({ state: 'failed', message: 'The payment was not completed.' });
  expect(balance(portal.world)).toEqual({ taken: 0, booked: 0 });
});

test('a request is paid from the list, and its receipt names the learner as written', async () => {
  const pages = jest.spyOn(documents, 'htmlToPdf');
  const portal = createPortal();
  const learner = portal.world.learners.find(({ userName }) => userName === 'learner');
  Object.assign(learner ?? {}, { firstName: 'A & B <C>' });
  await openApp({ as: 'learner', at: 'CertificateList', portal });
  await press(/Medium of Instruction/);
  await press('Paytm | paytm');
  await screen.findByText('paytm is not available');
  expect(gatewayOrders(portal.world)).toEqual([]);
  await press('Easebuzz, tuition | Easebuzz');
  await atGateway(portal, 'paid');
  await screen.findByText('Transaction Successful.', {}, { timeout: 40_000 });
  await pass(3000);
  expect(balance(portal.world)).toEqual(once);
  await press(/Medium of Instruction/);
  await press('Fee Receipt', 'tab');
  await screen.findByText('Download');
  expect(pages.mock.lastCall?.[0]).toContain('<b>A &amp; B &lt;C&gt; Kulkarni</b>');
  expect(pages.mock.lastCall?.[0]).toContain('Nineteen Rupees and Ninety Nine Paisa Only');
  await press('Payment Attempts', 'tab');
  await press('Check Status');
  await screen.findByText('₹19.99');
});

test.each<[string, (world: World) => unknown]>([
  [
    'was paid on another device',
    (world) =>
      certificatePayments(world).push({
        id: '9001',
        orderId: 'ORVLAPTOP',
        learnerId: '4117',
        company: 'Easebuzz',
        amount: fee.due,
        requestId: fee.requestId,
        status: 'success',
        reference: 'pay_laptop',
        at: new Date(),
      }),
  ],
  [
    'is for a request that was declined',
    (world) => Object.assign(certificateRequestOf(world, fee.requestId) ?? {}, { status: 'Declined' }),
  ],
  [
    'has been changed',
    (world) => Object.assign(certificateOf(world, fee.certificateId) ?? {}, { fee: 2500 }),
  ],
])('a fee that %s meanwhile is not taken', async (_, happens) => {
  const portal = await openApp({ as: 'learner', at: 'CertificateList' });
  await press(/Medium of Instruction/);
  await screen.findByText('Easebuzz, tuition | Easebuzz');
  happens(portal.world);
  await press('Easebuzz, tuition | Easebuzz');
  await screen.findByText('Please see what is left to pay.');
  expect(gatewayOrders(portal.world)).toEqual([]);
});
