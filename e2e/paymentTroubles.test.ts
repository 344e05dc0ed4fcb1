/*
 * Puts a payment of the second installment through trouble: a lost report, a reload, a cancelled
 * or closed window, a window cut off from its opener, and no window at all. Each journey starts
 * from a fresh institute, so the balance at the end stems from its own payment alone. While the
 * outcome is open, until moves the page's clock on, which lets the application ask the portal
 * again.
 */
import assert from 'node:assert/strict';
import { balance } from '#portal/institute/transactions';
import { button, chooseInstallment, goToGateway, isBooked } from './gateways';
import { enter, journey, openGateway, passLogo, until } from './journey';

journey('a report that got lost reaches the portal, once', async ({ page, portal }) => {
  await enter(page, 'learner');
  const gateway = await goToGateway(page, 'CCAvenue');
  // Set before the payment, so that the first report fails. The exact balance at the end shows
  // both that a later one arrived and that nothing was booked twice.
  portal.switches.once('updateTransactionHistory', 'fail');
  await button(gateway, 'Pay').click();
  await until(page, 'Transaction Successful.');
  isBooked(portal.world);
});

journey('a payment is followed up when the page is loaded anew in the middle', async ({ page, portal }) => {
  await enter(page, 'learner');
  const gateway = await goToGateway(page, 'Easebuzz');
  // The gateway's window stays open while the page that opened it loads anew. The payment is made
  // before the start-up is over, so the new page has to find out about it by itself.
  await page.reload();
  await button(gateway, 'Pay').click();
  await gateway.getByText('Your payment is being confirmed.').waitFor();
  await passLogo(page);
  await until(page, 'Your payment of ₹ 18000.00 is confirmed.');
  isBooked(portal.world);
});

journey('who cancels is back where the payment began', async ({ page, portal }) => {
  await enter(page, 'learner');
  const razorpay = await goToGateway(page, 'RazorPay');
  await button(razorpay, 'Cancel').click();
  await page.getByText('Transaction Cancelled.').waitFor();
  await button(page, 'Pay (₹ 18000/-)').click();
  const bank = await openGateway(page, 'eazypay', '18000.00');
  await button(bank, 'Cancel').click();
  await bank.getByText('You have cancelled the payment.').waitFor();
  await bank.close();
  // Unlike the first gateway, this one's cancellation is learnt after its window has closed, once
  // the page has enquired about the earlier payment.
  await until(page, 'Your earlier payment of ₹ 18000.00 was not completed.');
  await button(page, 'Pay (₹ 18000/-)').waitFor();
  assert.deepEqual(balance(portal.world), { taken: 0, booked: 0 });
});

journey('a question before the payment is seen, and its answer opens the gateway', async (walk) => {
  const { page, context, portal } = walk;
  await enter(page, 'learner');
  const first = await goToGateway(page, 'Easebuzz');
  // The window closes with neither a payment nor a cancellation, so the first attempt stays
  // undecided and the next one raises the question.
  await first.close();
  await button(page, 'Pay (₹ 18000/-)').click();
  await button(page, 'Easebuzz').click();
  await page.getByText(/may still go through/).waitFor();
  // One page in the context means that no window has opened before the question is answered.
  assert.equal(context.pages().length, 1);
  // The helper presses whichever button has the given name, so the answer to the question can take
  // the place of a gateway's name.
  const gateway = await openGateway(page, 'Pay Again', '18000.00');
  await button(gateway, 'Pay').click();
  await until(page, 'Transaction Successful.');
  isBooked(portal.world);
});

journey('a window that its site hides from the application is not taken for closed', async (walk) => {
  const { page, context, portal } = walk;
  await enter(page, 'learner');
  await chooseInstallment(page);
  // The route is set on the context and before the window opens, because a route on the page alone
  // wouldn't cover the new window.
  await context.route('**/pay/**', async (route) => {
    const response = await route.fetch();
    // With this header the browser cuts the tie between the two windows, and the opener then sees
    // the other as closed although it is still open.
    const headers = { ...response.headers(), 'cross-origin-opener-policy': 'same-origin' };
    await route.fulfill({ response, headers });
  });
  // This browser shows all its pages at once.
  await page.evaluate("Object.defineProperty(document, 'hidden', { value: true })");
  const gateway = await openGateway(page, 'Easebuzz', '18000.00');
  await page.clock.fastForward(1000);
  await page.getByText('Please pay in the window that has opened').waitFor();
  await button(gateway, 'Pay').click();
  await until(page, 'Transaction Successful.');
  isBooked(portal.world);
});

journey(
  'where the browser opens no window, the page goes to the gateway itself',
  async ({ page, portal }) => {
    await enter(page, 'learner');
    await chooseInstallment(page);
    // A browser that blocks a window returns null from this call, so the replacement brings about
    // the same case.
    await page.evaluate('window.open = () => null');
    await button(page, 'paytm').click();
    await page.getByText('18000.00').waitFor();
    await button(page, 'Pay').click();
    await page.getByText('Your payment is being confirmed.').waitFor();
    // The gateway has taken the place of the application in this page. The root of the same
    // address leads back, and the new start has to pick up the payment.
    await page.goto(new URL('/', page.url()).href);
    await passLogo(page);
    await until(page, 'Your payment of ₹ 18000.00 is confirmed.');
    isBooked(portal.world);
  },
);
