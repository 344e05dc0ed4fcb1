/*
 * Steps that the payment journeys share: from the home to the choice of a gateway, on into the
 * gateway's window, and the check of the portal's books at the end.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { balance } from '#portal/institute/transactions';
import type { World } from '#portal/world';
import { openGateway } from './journey';

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/**
 * Stops before a gateway is chosen, so that a journey can still change how windows open.
 */
export async function chooseInstallment(page: Page) {
  await button(page, 'Pay Now').click();
  await page.getByRole('tab', { name: 'Pay' }).click();
  await button(page, 'Pay Installment 2').click();
  await button(page, 'Pay (₹ 18000/-)').click();
}

/** From the home to the gateway's page, to pay the second installment. */
export async function goToGateway(page: Page, company: string) {
  await chooseInstallment(page);
  return openGateway(page, company, '18000.00');
}

/**
 * Rupees 18000.00 are 1 800 000 hundredths.
 */
export const isBooked = (world: World) =>
  assert.deepEqual(balance(world), { taken: 1_800_000, booked: 1_800_000 });
