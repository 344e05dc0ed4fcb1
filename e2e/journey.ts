import assert from 'node:assert/strict';
import { after, afterEach, before, test } from 'node:test';
import type { Browser, BrowserContext, Locator, Page } from 'playwright-core';
import { deviations } from '#portal/contract';
import type { Portal } from '#portal/portal';
import { startPortal } from '#portal/server';
import { phone, startChromium } from '../scripts/chromium';
import { webBuild } from '../scripts/webBuild';

export interface Walk {
  page: Page;
  context: BrowserContext;
  /** An institute of the journey's own. */
  portal: Portal;
  /** The start page of the same institute on another device. */
  takeAnotherPhone: () => Promise<Page>;
}

let browser: Browser;
before(async () => {
  browser = await startChromium();
});
after(() => browser.close());
/** The portal refused nothing that the application sent. */
afterEach(() => assert.deepEqual(deviations.splice(0), []));

/** When all journeys begin, on whatever day they are walked: a morning with lessons. */
const morning = new Date('2027-01-06T10:15:00+05:30');

async function takePhone(address: string, time: Date): Promise<Page> {
  const context = await browser.newContext(phone);
  // Only what hangs ends here: a busy machine may take its time.
  context.setDefaultTimeout(120_000);
  const page = await context.newPage();
  await page.clock.install({ time });
  await page.goto(address);
  return page;
}

/** What is still under way there, such as a request that a test holds back, ends without a word. */
async function putAway(context: BrowserContext) {
  for (const routed of [context, ...context.pages()]) await routed.unrouteAll({ behavior: 'ignoreErrors' });
  await context.close();
}

/** A user's way through the application in a browser of phone size, as the portal serves it. */
export const journey = (name: string, walk: (walk: Walk) => Promise<void>) =>
  test(name, { timeout: 600_000 }, async () => {
    const staticFolder = await webBuild();
    const { portal, address, stop } = await startPortal({ port: 0, time: morning, staticFolder });
    const phones: BrowserContext[] = [];
    const takeAnotherPhone = async () => {
      const page = await takePhone(address, portal.world.now());
      phones.push(page.context());
      return page;
    };
    try {
      const page = await takeAnotherPhone();
      await walk({ page, context: page.context(), portal, takeAnotherPhone });
    } finally {
      for (const context of phones) await putAway(context);
      await stop();
    }
  });

/** Lets the time pass in which the start-up shows its logo, if it hasn't passed already. */
export async function passLogo(page: Page) {
  const button = page.getByRole('button');
  await page.getByRole('progressbar', { name: 'Loading' }).or(button).first().waitFor();
  // The home loads too, but has buttons.
  if ((await button.count()) === 0) await page.clock.fastForward(3500);
}

export async function signIn(page: Page, name: string, password = 'demo') {
  await page.getByLabel('User Name/Email Id').fill(name);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'Login' }).click();
}

/** From the first start to the home of the account. */
export async function enter(page: Page, name: string) {
  await passLogo(page);
  await page.getByRole('button', { name: 'Skip' }).click();
  await signIn(page, name);
}

/** Scrolls the list in view down until it shows the row. */
export async function scrollTo(page: Page, row: Locator) {
  const { width = 0, height = 0 } = page.viewportSize() ?? {};
  await page.mouse.move(width / 2, height / 2);
  while (!(await row.isVisible())) await page.mouse.wheel(0, height / 2);
}

/** Chooses a gateway, and gives its page in the window that the press opens. */
export async function openGateway(page: Page, company: string, amount: string) {
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: company, exact: true }).click();
  const gateway = await opened;
  await gateway.getByText(amount).waitFor();
  return gateway;
}

/** The portal needs a few enquiries until the gateway has decided. */
export async function until(page: Page, text: string) {
  const found = page.getByText(text);
  while (!(await found.isVisible())) {
    await page.clock.fastForward(7000);
    await found.waitFor({ timeout: 300 }).catch(() => {});
  }
}
