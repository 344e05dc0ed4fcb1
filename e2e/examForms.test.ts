/*
 * Walks a learner through an exam form in a real browser: two courses are ticked and submitted,
 * the fee is paid in the gateway's window, and the page is loaded anew before the confirmation
 * shows. The portal's balance is then compared with the fee, and the reopened form has to offer a
 * receipt.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { balance } from '#portal/institute/transactions';
import { enter, journey, openGateway, passLogo, until } from './journey';

const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
const openForm = (page: Page) => tap(page, /Semester 5 Regular Examination/);

journey(
  'an exam form is applied for, paid though the page is loaded anew, shown and kept',
  async ({ page, portal }) => {
    await enter(page, 'learner');
    await page.getByRole('tab', { name: 'Modules' }).click();
    await tap(page, /^Online Exam/);
    await tap(page, 'Exam Forms');
    await openForm(page);
    for (const name of [/^CS501/, /^CS511/]) await page.getByRole('checkbox', { name }).click();
    await tap(page, 'Submit');
    await tap(page, 'Close');

    await openForm(page);
    await tap(page, 'Pay');
    await tap(await openGateway(page, 'CCAvenue', '1450.50'), 'Pay');
    await page.getByText('Waiting to Confirm Payment').waitFor();
    // The reload drops what the page held in memory, so the confirmation has to come from what
    // outlives the page.
    await page.reload();
    await passLogo(page);
    await until(page, 'Your payment of ₹ 1450.50 is confirmed.');
    // The balance counts hundredths of a rupee: 1450.50 is 145 050, both taken and booked.
    assert.deepEqual(balance(portal.world), { taken: 145_050, booked: 145_050 });

    await page.getByRole('tab', { name: 'Modules' }).click();
    await tap(page, /^Online Exam/);
    await tap(page, 'Exam Forms');
    await openForm(page);
    await page.getByText('Payment Receipt').waitFor();
    await tap(page, 'More');
    await page.getByRole('menuitem', { name: 'Download Fee Receipt' }).click();
    await page.getByRole('button', { name: 'Download' }).waitFor();
  },
);
