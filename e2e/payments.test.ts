import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { balance } from '#portal/institute/transactions';
import type { World } from '#portal/world';
import { enter, journey, passLogo, until } from './journey';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const atGateway = (page: Page, name: string) => page.frameLocator('iframe').getByRole('button', { name });

/** From the home to the gateway's page, to pay the second installment. */
async function goToGateway(page: Page, company: string) {
  await button(page, 'Pay Now').click();
  await page.getByRole('tab', { name: 'Pay' }).click();
  await button(page, 'Pay Installment 2').click();
  await button(page, 'Pay (₹ 18000/-)').click();
  await button(page, company).click();
  await page.frameLocator('iframe').getByText('18000.00').waitFor();
}

const isBooked = (world: World) => assert.deepEqual(balance(world), { taken: 1_800_000, booked: 1_800_000 });

for (const company of ['RazorPay', 'Easebuzz', 'paytm', 'CCAvenue', 'eazypay'])
  journey(`${company} takes what the button says, and the fees are paid`, async ({ page, portal }) => {
    await enter(page, 'learner');
    await goToGateway(page, company);
    await atGateway(page, 'Pay').click();
    await until(page, 'Transaction Successful.');
    isBooked(portal.world);
    await button(page, 'Go Back').click();
    await button(page, 'Pay Installment 3').waitFor();
    assert.equal(await button(page, 'Pay Installment 2').count(), 0);
  });

journey('a report that got lost reaches the portal, once', async ({ page, portal }) => {
  await enter(page, 'learner');
  await goToGateway(page, 'CCAvenue');
  portal.switches.once('updateTransactionHistory', 'fail');
  await atGateway(page, 'Pay').click();
  await until(page, 'Transaction Successful.');
  isBooked(portal.world);
});

journey('a payment is followed up when the page is loaded anew in the middle', async ({ page, portal }) => {
  await enter(page, 'learner');
  await goToGateway(page, 'Easebuzz');
  // The money is taken, but the way back to the application breaks.
  await page.route('**/modules/fees/**', (route) => route.abort());
  await Promise.all([page.waitForEvent('requestfailed'), atGateway(page, 'Pay').click()]);
  await page.unroute('**/modules/fees/**');
  await page.reload();
  await passLogo(page);
  await until(page, 'Your payment of ₹ 18000.00 is confirmed.');
  isBooked(portal.world);
});

journey(
  'a learner who is kept out for unpaid fees pays, and gets in at the next start',
  async ({ page, portal }) => {
    portal.switches.feesBlocked('learner');
    await enter(page, 'learner');
    await button(page, 'Pay Fees Now').click();
    // The late bus pass, whose fine only its installment brings along.
    await button(page, 'Pay').nth(5).click();
    await button(page, 'Pay (₹ 1700/-)').click();
    await button(page, 'RazorPay').click();
    await atGateway(page, 'Pay').click();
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
      await button(page, company).click();
      await page.frameLocator('iframe').getByText('19.99').waitFor();
      await atGateway(page, 'Pay').click();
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
    await button(page, 'Easebuzz, tuition | Easebuzz').click();
    await atGateway(page, 'Pay').click();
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
