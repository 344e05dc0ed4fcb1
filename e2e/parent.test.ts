/*
 * Walks a parent through the choice of child and year, a feedback form and a revoked session. The
 * portal's log of requests serves as a second witness: it shows what the application sent, where
 * the screen shows what came back. Switches of the portal refuse a request, expire tokens or
 * revoke a session at a chosen moment, so their place among the steps matters.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { submissions } from '#portal/features/feedback/feedback';
import { enter, journey, passLogo } from './journey';

/**
 * A plain name fits any part of a button's name, whatever the case, so it must single out one
 * button on the screen: Back would also fit Feedback.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

async function openModule(page: Page, name: string) {
  await openTab(page, 'Modules');
  await tap(page, name);
}

/** The names under which requests carry whom and what they are about. */
const tara = {
  '7045': ['studentId', 'studentid', 'learnerid'],
  '9310': ['parentId', 'parentUid', 'parent_id'],
  '34': ['iid', 'institute_id'],
  '31': ['yearId', 'acayr', 'acayear', 'aca_yr', 'AcademicYear'],
};

journey('the chosen child and year hold everywhere, and after a new start', async ({ page, portal }) => {
  const showsTara = async () => {
    await page.getByText('Tara Kulkarni').first().waitFor();
    await page.getByText('2025-26').first().waitFor();
    await page.getByText('Vidya Sagar High School').first().waitFor();
    await page.getByRole('button', { name: 'My Profile' }).locator('img[src*="tara-kulkarni"]').waitFor();
  };
  await enter(page, 'parent');
  await page.getByText('Asha Kulkarni').waitFor();
  await tap(page, 'Change child or academic year');
  await tap(page, /^Asha Kulkarni/);
  await page.getByRole('radio', { name: 'Tara Kulkarni' }).click();
  await page.getByText('tara.kulkarni@sahyadri.example').waitFor();
  await tap(page, /^Academic Year/);
  await page.getByRole('option', { name: '2025-26' }).click();
  await openTab(page, 'Home');
  await showsTara();

  // The requests up to here were partly about the other child, so the check at the end begins at
  // this position in the log.
  const before = portal.log.length;
  await openModule(page, 'Academic Planning');
  await openTab(page, 'Courses');
  await page.getByText('Science').waitFor();
  await page.reload();
  await passLogo(page);
  await showsTara();
  await openModule(page, 'Result Analysis');
  await tap(page, /^Class 8/);
  await tap(page, /^Science/);
  await page.getByText('71/100').waitFor();
  await page.reload();
  // Opens a module straight after the new start, so the choice has to hold without a look at the
  // home first.
  await passLogo(page);
  await openModule(page, 'Setting');
  await page.getByText('Secondary Section - Class 8').waitFor();
  await tap(page, 'Back');
  await openModule(page, 'Feedback');
  await page.getByText('No feedback data available.').waitFor();

  for (const { action, payload } of portal.log.slice(before)) {
    for (const [id, names] of Object.entries(tara)) {
      // A request needn't carry each of these names: a missing one falls back to the expected id
      // and passes. One that is there must be the same string, so a studentId of 4117 fails
      // against 7045, and the message tells which request it was.
      for (const name of names) assert.equal(payload[name] ?? id, id, `${action} carries ${name}`);
    }
  }
});

journey('a child chosen in one tab leaves the other with its own', async ({ page, context, portal }) => {
  // The feedback list tells the children apart, as the two have different words in it. Going back
  // at the end leaves the tab ready for the next call.
  const finds = async (tab: Page, words: string) => {
    await openModule(tab, 'Feedback');
    await tab.getByText(words).waitFor();
    await tap(tab, 'Back');
  };
  const ofAsha = 'Teaching and examinations';
  const ofTara = 'No feedback data available.';
  await enter(page, 'parent');
  await page.getByText('Asha Kulkarni').waitFor();
  // A page in the same context shares its storage, so the second tab is signed in without a form.
  const other = await context.newPage();
  await other.goto(page.url());
  await passLogo(other);
  await tap(other, 'Change child or academic year');
  await tap(other, /^Asha Kulkarni/);
  await other.getByRole('radio', { name: 'Tara Kulkarni' }).click();
  await other.getByText('tara.kulkarni@sahyadri.example').waitFor();
  await tap(other, /^Academic Year/);
  await other.getByRole('option', { name: '2025-26' }).click();

  await finds(page, ofAsha);
  await finds(other, ofTara);
  // The first tab is loaded anew after the other has chosen, so a choice kept in common would turn
  // up here as the wrong child.
  await page.reload();
  await passLogo(page);
  await page.getByText('Asha Kulkarni').waitFor();

  // The tokens are the account's: what one tab renews serves the other.
  portal.switches.expireTokens('parent');
  await finds(other, ofTara);
  await finds(page, ofAsha);
  // The whole log is counted. Had the second tab renewed the tokens again, there would be two
  // entries.
  assert.equal(portal.log.filter(({ action }) => action === 'GenerateAccessToken').length, 1);
});

journey('a parent answers a feedback form and it counts once', async ({ page, portal }) => {
  await enter(page, 'parent');
  await tap(page, /^Feedback/);
  await tap(page, /^Meeting of parents and teachers/);
  await page.getByText(/^Feedback submission is not yet available\. Please check back at /).waitFor();
  await tap(page, /^Teaching and examinations/);
  await tap(page, 'Start Feedback');
  // Going on without an answer has to be stopped with a message.
  await tap(page, 'Next');
  await page.getByText('Please select answer to proceed for next question.').waitFor();
  await page.getByRole('radio', { name: 'Very well' }).click();
  await tap(page, 'Next');
  await page.getByRole('checkbox', { name: 'Library' }).click();
  await page.getByRole('checkbox', { name: 'Bus' }).click();
  await tap(page, 'Next');
  await page.getByLabel('Your answer').fill('More buses, please');
  // The first submission is refused, and the page reports an upload in progress. Five seconds on
  // the page's clock then bring the next attempt, without waiting that long in fact.
  portal.switches.once('submitParentFeedback', 'refuse');
  await tap(page, 'Submit');
  await page.getByText('Uploading inprogress! Please wait.').waitFor();
  await page.clock.fastForward(5000);
  await page.getByText('Feedback Submitted').waitFor();
  await tap(page, 'Close');
  await page
    .getByRole('button', { name: /^Teaching and examinations/ })
    .getByText('Submitted')
    .waitFor();
  const kept = submissions(portal.world).filter(({ formId }) => formId === '301');
  // The outer list has a single entry, so a form stored twice would fail. Inside are the answers
  // in the order of the questions: one option, the two ticked options joined by a comma, and the
  // text.
  assert.deepEqual(
    kept.map(({ performance }) => performance.map(({ user_ans }) => user_ans)),
    [['5', '21,23', 'More buses, please']],
  );
});

journey('a parent whose session was revoked is led out', async ({ page, portal }) => {
  await enter(page, 'parent');
  await page.getByText('Asha Kulkarni').waitFor();
  // What the home still asks for would end the session before the tap.
  await page.getByLabel('Loading').first().waitFor({ state: 'hidden' });
  portal.switches.revoke('parent');
  await tap(page, /^Feedback/);
  await page.getByText('Session Expired', { exact: true }).waitFor();
  await tap(page, 'Ok');
  await page.getByRole('button', { name: 'Login' }).waitFor();
});
