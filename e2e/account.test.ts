/*
 * Runs one long journey for each of three account kinds, in which every step builds on the state
 * that the one before left. Notifications are read online, after a lost connection and with
 * expired tokens; then the renewal is refused, which ends the session. After a new sign-in the
 * journey signs out and compares what the browser stores before and after.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { readableDay, time } from '#portal/text';
import { enter, journey, passLogo, scrollTo, signIn } from './journey';

const people = [
  { kind: 'learner', firstName: 'Asha' },
  { kind: 'faculty', firstName: 'Vikram' },
  { kind: 'parent', firstName: 'Sanjay' },
];

const readableTime = (moment = new Date()) => `${readableDay(moment)}, ${time(moment).slice(0, 5)}`;

const unreadRows = (page: Page) => page.getByLabel('Unread', { exact: true });

/** Everything that the browser keeps for the application. */
const kept = (page: Page) =>
  page.evaluate(async () => {
    const texts = [JSON.stringify(localStorage), JSON.stringify(sessionStorage), document.cookie];
    // A database may come without a name in its typing, hence the default.
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await new Promise<IDBDatabase>((resolve) => {
        const request = indexedDB.open(name);
        request.onsuccess = () => resolve(request.result);
      });
      for (const store of database.objectStoreNames) {
        const request = database.transaction(store).objectStore(store).getAll();
        // The rows can be read only after the request has succeeded.
        await new Promise((resolve) => {
          request.onsuccess = resolve;
        });
        texts.push(JSON.stringify(request.result));
      }
      // A connection left open would block the application from deleting or upgrading this
      // database.
      database.close();
    }
    return texts.join('\n');
  });

for (const { kind, firstName } of people) {
  journey(
    `a ${kind} signs in, reads, loses the connection, and leaves nothing behind`,
    async ({ page, context, portal }) => {
      const greeting = page.getByText(`Hi ${firstName} !`);
      const bell = (unread: number) => page.getByRole('button', { name: `Notifications, ${unread} unread` });
      const account = portal.world.accountNamed(kind);
      const mine = portal.world.notifications.filter(({ accountId }) => accountId === account?.id);
      const unread = mine.filter(({ isRead }) => !isRead).length;

      await enter(page, kind);
      await greeting.waitFor();
      await bell(unread).click();
      await unreadRows(page).first().click();
      await page.getByLabel('Read', { exact: true }).first().waitFor();

      // Index 15 is the sixteenth notification of this account, so the list has to be scrolled to
      // reach it.
      const older = page.getByText(readableTime(mine[15]?.addedOn));
      await scrollTo(page, older);
      await context.setOffline(true);
      await page.getByText('No Internet Connection').waitFor();
      await context.setOffline(false);
      await older.waitFor();

      portal.switches.expireTokens(kind);
      await unreadRows(page).last().click();
      await page.getByRole('button', { name: 'Back', exact: true }).click();
      // Two rows have been opened by now, the first unread one and the last: with 20 unread at the
      // start the bell must say 18.
      await bell(unread - 2).waitFor();

      // Both switches are needed: expired tokens alone were survived a few steps above.
      portal.switches.expireTokens(kind);
      portal.switches.refuseRenewal();
      await page.reload();
      await passLogo(page);
      await page.getByText('Session Expired', { exact: true }).waitFor();
      await page.getByRole('button', { name: 'Ok' }).click();

      portal.switches.refuseRenewal(false);
      await signIn(page, kind);
      await greeting.waitFor();
      const traces = new RegExp([account?.id, account?.email, firstName, 'accountType'].join('|'), 'i');
      // The same pattern has to match while signed in; otherwise its absence after the sign-out
      // would prove nothing.
      assert.match(await kept(page), traces);
      await page.getByRole('tab', { name: 'Profile' }).click();
      await page.getByRole('button', { name: 'Sign Out' }).click();
      await page.getByText('Are you sure you want to sign out?').waitFor();
      // The second press answers the question, whose button has the same name.
      await page.getByRole('button', { name: 'Sign Out' }).click();
      await page.getByRole('button', { name: 'Login' }).waitFor();
      assert.doesNotMatch(await kept(page), traces);
    },
  );
}
