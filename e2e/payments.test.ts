/*
 * Walks a learner through paying in the browser: installments, a certificate and a place at an
 * event. The learner signs in, a helper opens the gateway as a page of its own, and the press on
 * Pay there has to show up on the portal's page. After that the tests look at what the portal has
 * booked or at what it now lets the learner do.
 */
import assert from 'node:assert/strict';
import { balance } from '#portal/institute/transactions';
import { button, goToGateway, isBooked } from './gateways';
import { enter, journey, openGateway, passLogo, until } from './journey';

for (const company of ['RazorPay', 'Easebuzz', 'paytm', 'CCAvenue', 'eazypay'])
  journey(`${company} takes what the button says, and the fees are paid`, async ({ page, portal }) => {
    await enter(page, 'learner');
    const gateway = await goToGateway(page, company);
    await button(gateway, 'Pay').click();
    await until(page, 'Transaction Successful.');
    // This check doesn't wait, so the gateway has to be gone by the time the confirmation is in
    // view.
    assert.ok(gateway.isClosed());
    isBooked(portal.world);
    await button(page, 'Go Back').click();
    const rating = page.getByText('Happy with the App ?');
    await rating.waitFor();
    // The first step back takes away the rating, the second leaves the installments for the Fees
    // tab, the third leads home.
    await page.goBack();
    await rating.waitFor({ state: 'hidden' });
    // Waiting for installment 3 proves that the list is drawn. A count doesn't wait, so on a list
    // still loading it would find no installment 2 and pass for nothing.
    await button(page, 'Pay Installment 3').waitFor();
    assert.equal(await button(page, 'Pay Installment 2').count(), 0);
    await page.goBack();
    await page.getByRole('tab', { name: 'Fees', selected: true }).waitFor();
    await page.goBack();
    await page.getByText('Hi Asha !').waitFor();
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
      // The world counts in hundredths: 19.99 is 1999, taken once and booked once.
      assert.deepEqual(balance(portal.world), { taken: 1999, booked: 1999 });
      const enquiry = portal.log.findLast(({ action }) => action === 'certificateCheckTransactionStatus');
      // The gateway's answer may be JSON inside a string, whose quotes are then escaped. Without
      // the backslashes, both forms match the same pattern.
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
    // The reload has to hit a payment that is still waiting, so this text must be seen first.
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
