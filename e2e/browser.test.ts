/*
 * Covers what is peculiar to the application in a browser: taps beside a field, the back button,
 * code that fails to load, two tabs of one account, and blocked storage. Each journey stands alone
 * and gets a page of its own, which `passLogo` or `enter` brings past the start before the real
 * steps.
 */
import assert from 'node:assert/strict';
import { setTimeout as pause } from 'node:timers/promises';
import { enter, journey, passLogo, signIn } from './journey';

journey('the password shows at a tap on the lock or the eye', async ({ page }) => {
  await passLogo(page);
  await page.getByRole('button', { name: 'Skip' }).click();
  const password = page.getByLabel('Password', { exact: true });
  await password.fill('secret');
  // `boundingBox` gives null for an element that isn't visible; the zeros only satisfy the types.
  const { x, y, height } = (await password.boundingBox()) ?? { x: 0, y: 0, height: 0 };
  assert.equal(await password.getAttribute('type'), 'password');
  // The page takes taps again a moment after it has changed.
  await password.click({ trial: true });
  // The tap lands beside the field, not in it: with x 60, y 200 and height 40 it goes to 50, 220.
  await page.mouse.click(x - 10, y + height / 2);
  assert.notEqual(await password.getAttribute('type'), 'password');
  await page.getByRole('button', { name: 'Hide password' }).click();
  assert.equal(await password.getAttribute('type'), 'password');
});

journey("the browser's back button acts like a phone's", async ({ page }) => {
  await passLogo(page);
  await page.getByRole('button', { name: 'Skip' }).click();
  const name = page.getByLabel('User Name/Email Id');
  await name.fill('ash');
  await page.goBack();
  // Going back must neither leave the form nor empty it.
  assert.equal(await name.inputValue(), 'ash');

  await signIn(page, 'learner');
  const greeting = page.getByText('Hi Asha !');
  const bell = page.getByRole('button', { name: /^Notifications, / });
  const address = page.url();
  // The second round shows that the first return left the back button working.
  for (const _ of ['once', 'again']) {
    await bell.click();
    await page.getByRole('heading', { name: 'Notifications' }).waitFor();
    // The address stays the same although another screen is open, so it can't serve to tell
    // screens apart here.
    assert.equal(page.url(), address);
    await page.goBack();
    await greeting.waitFor();
  }
});

journey('a screen whose code got lost opens at Retry, above what was open before', async ({ page }) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  await enter(page, 'learner');
  await page.getByRole('tab', { name: 'Modules' }).click();
  const code = '**/SettingsScreen-*.js';
  // Only the code of this one screen is lost; the rest of the application keeps loading.
  await page.route(code, (route) => route.fulfill({ status: 404 }));
  await button(/^Setting/).click();
  await button('Retry').waitFor();
  await page.unroute(code);
  // On a slow network the page stays for a while after it was asked for anew.
  await page.route(page.url(), async (route) => {
    // Only the request for the page itself is held for two seconds; scripts and data go on at
    // once.
    if (route.request().isNavigationRequest()) await pause(2000);
    await route.continue();
  });
  await button('Retry').click();
  await button('Academic Year, 2026-27').waitFor();
  await button('Back').click();
  await button(/^Setting/).waitFor();
});

journey('a sign-out in one tab ends the account in the other', async ({ page, context, portal }) => {
  await enter(page, 'faculty');
  await page.getByText('Hi Vikram !').waitFor();
  const other = await context.newPage();
  await other.goto(page.url());
  await passLogo(other);
  await other.getByText('Hi Vikram !').waitFor();

  // Only the other tab is reloaded after this. The first one gets no reload and no press until it
  // shows its start again, so the end of the account has to reach it from the other tab.
  portal.switches.revoke('faculty');
  await other.reload();
  await passLogo(other);
  await other.getByRole('button', { name: 'Ok' }).click();
  await other.getByRole('button', { name: 'Login' }).waitFor();
  await passLogo(page);
  await page.getByRole('button', { name: 'Skip' }).waitFor();
});

journey('the application works where all cookies are blocked', async ({ page, context }) => {
  await context.addInitScript(() => {
    // Reading the property itself throws, so even a test like `if (window.localStorage)` fails.
    for (const storage of ['localStorage', 'sessionStorage', 'indexedDB']) {
      Object.defineProperty(window, storage, {
        get() {
          throw new DOMException('Access is denied for this document.', 'SecurityError');
        },
      });
    }
  });
  // An init script takes effect from the next navigation on, hence the reload.
  await page.reload();
  await enter(page, 'learner');
  await page.getByText('Hi Asha !').waitFor();
});
