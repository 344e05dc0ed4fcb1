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
  await atGateway(page, 'Pay').click();
  await page.waitForTimeout(500);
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
    await page.getByRole('tab', { name: 'Pay' }).click();
    await button(page, /^Transport Fees/).click();
    await button(page, 'Pay Installment 2').click();
    await button(page, 'Pay (₹ 1700/-)').click();
    await button(page, 'RazorPay').click();
    await atGateway(page, 'Pay').click();
    await until(page, 'Transaction Successful.');
    await page.reload();
    await passLogo(page);
    await page.getByText('Hi Asha !').waitFor();
  },
);
