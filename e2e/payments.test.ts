import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { balance } from '#portal/institute/transactions';
import type { World } from '#portal/world';
import { enter, journey, openGateway, passLogo, until } from './journey';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

async function chooseInstallment(page: Page) {
  await button(page, 'Pay Now').click();
  await page.getByRole('tab', { name: 'Pay' }).click();
  await button(page, 'Pay Installment 2').click();
  await button(page, 'Pay (₹ 18000/-)').click();
}

/** From the home to the gateway's page, to pay the second installment. */
async function goToGateway(page: Page, company: string) {
  await chooseInstallment(page);
  return openGateway(page, company, '18000.00');
}

const isBooked = (world: World) => assert.deepEqual(balance(world), { taken: 1_800_000, booked: 1_800_000 });

for (const company of ['RazorPay', 'Easebuzz', 'paytm', 'CCAvenue', 'eazypay'])
  journey(`${company} takes what the button says, and the fees are paid`, async ({ page, portal }) => {
    await enter(page, 'learner');
    const gateway = await goToGateway(page, company);
    await button(gateway, 'Pay').click();
    await until(page, 'Transaction Successful.');
    assert.ok(gateway.isClosed());
    isBooked(portal.world);
    await button(page, 'Go Back').click();
    await page.getByText('Happy with the App ?').waitFor();
    await button(page, 'Close').click();
    await button(page, 'Pay Installment 3').waitFor();
    assert.equal(await button(page, 'Pay Installment 2').count(), 0);
    await page.goBack();
    await page.getByRole('tab', { name: 'Fees', selected: true }).waitFor();
    await page.goBack();
    await page.getByText('Hi Asha !').waitFor();
  });

journey('a report that got lost reaches the portal, once', async ({ page, portal }) => {
  await enter(page, 'learner');
  const gateway = await goToGateway(page, 'CCAvenue');
  portal.switches.once('updateTransactionHistory', 'fail');
  await button(gateway, 'Pay').click();
  await until(page, 'Transaction Successful.');
  isBooked(portal.world);
});

journey('a payment is followed up when the page is loaded anew in the middle', async ({ page, portal }) => {
  await enter(page, 'learner');
  const gateway = await goToGateway(page, 'Easebuzz');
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
  await until(page, 'Your payment of ₹ 18000.00 was not completed.');
  await button(page, 'Pay (₹ 18000/-)').waitFor();
  assert.deepEqual(balance(portal.world), { taken: 0, booked: 0 });
});

journey('a question before the payment is seen, and its answer opens the gateway', async (walk) => {
  const { page, context, portal } = walk;
  await enter(page, 'learner');
  const first = await goToGateway(page, 'Easebuzz');
  await first.close();
  await button(page, 'Pay (₹ 18000/-)').click();
  await button(page, 'Easebuzz').click();
  await page.getByText(/may still go through/).waitFor();
  assert.equal(context.pages().length, 1);
  const gateway = await openGateway(page, 'Pay Again', '18000.00');
  await button(gateway, 'Pay').click();
  await until(page, 'Transaction Successful.');
  isBooked(portal.world);
});

journey('a window that its site hides from the application is not taken for closed', async (walk) => {
  const { page, context, portal } = walk;
  await enter(page, 'learner');
  await chooseInstallment(page);
  await context.route('**/pay/**', async (route) => {
    const response = await route.fetch();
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
    await page.evaluate('window.open = () => null');
    await button(page, 'paytm').click();
    await page.getByText('18000.00').waitFor();
    await button(page, 'Pay').click();
    await page.getByText('Your payment is being confirmed.').waitFor();
    await page.goto(new URL('/', page.url()).href);
    await passLogo(page);
    await until(page, 'Your payment of ₹ 18000.00 is confirmed.');
    isBooked(portal.world);
  },
);

journey(
  'a learner who is kept out for unpaid fees pays, and gets in at the next start',
  async ({ page, portal }) => {
    portal.switches.feesBlocked('learner');
    await enter(page, 'learner');
    await button(page, 'Pay Fees Now').click();
    // The late bus pass, whose fine only its installment brings along.
    await button(page, 'Pay').nth(5).click();
    await button(page, 'Pay (₹ 1700/-)').click();
    await button(await openGateway(page, 'RazorPay', '1700.00'), 'Pay').click();
    await until(page, 'Transaction Successful.');
    await page.reload();
    await passLogo(page);
    await page.getByText('Hi Asha !').waitFor();
  },
);

for (const [company, answer] of [
  ['CCAvenue, tuition and examinations | CCAvenue', /"order_status":"Success"/],
  ['Payments at the counter | razorpay_collectnow', /razorpay_payment_id/],
] as const)
  journey(
    `a certificate is paid through ${company}, whose page the portal reads`,
    async ({ page, portal }) => {
      await enter(page, 'learner');
      await page.getByRole('tab', { name: 'Modules' }).click();
      await button(page, /^Certificate/).click();
      await button(page, /Medium of Instruction/).click();
      await button(await openGateway(page, company, '19.99'), 'Pay').click();
      await until(page, 'Transaction Successful.');
      assert.deepEqual(balance(portal.world), { taken: 1999, booked: 1999 });
      const enquiry = portal.log.findLast(({ action }) => action === 'certificateCheckTransactionStatus');
      assert.match(JSON.stringify(enquiry?.payload.thirdPartyResponse).replaceAll('\\', ''), answer);
    },
  );

journey(
  'a place at an event is paid though the page is loaded anew, and has its ticket',
  async ({ page, portal }) => {
    await enter(page, 'learner');
    await page.getByRole('tab', { name: 'Modules' }).click();
    await button(page, /^Events/).click();
    await button(page, /Photography Walk/)
      .first()
      .click();
    await button(page, 'Register').click();
    await button(page, 'Proceed to pay').click();
    await button(await openGateway(page, 'Easebuzz, tuition | Easebuzz', '19.99'), 'Pay').click();
    await page.getByText('Waiting to Confirm Payment').waitFor();
    await page.reload();
    await passLogo(page);
    await until(page, 'Your payment of ₹ 19.99 is confirmed.');
    assert.deepEqual(balance(portal.world), { taken: 1999, booked: 1999 });
    await page.getByRole('tab', { name: 'Modules' }).click();
    await button(page, /^Events/).click();
    await button(page, /Photography Walk/)
      .first()
      .click();
    await button(page, 'Show Ticket').click();
    await button(page, 'Download').waitFor();
  },
);
