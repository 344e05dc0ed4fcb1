/*
 * Walks a learner through photo, password, academic year, a missing semester and a locked account.
 * Most of the journeys make a change and then look for it again after a reload or a new sign-in,
 * which shows whether it was kept beyond the open page. The small helpers at the top act through
 * roles and labels and are combined by the journeys.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { enter, journey, passLogo, signIn } from './journey';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

async function choose(page: Page, field: string, option: string) {
  // A field's button is named by its label, a comma and more, so the pattern fits whatever value
  // is chosen at the moment. The label goes into the pattern unescaped and must not hold special
  // characters.
  await button(page, new RegExp(`^${field}, `)).click();
  await page.getByRole('option', { name: option }).click();
}

async function signOut(page: Page) {
  await button(page, 'Sign Out').click();
  // The button in the dialog has the same name as the one that opens it, so the question has to be
  // there before the second click.
  await page.getByText('Are you sure you want to sign out?').waitFor();
  await button(page, 'Sign Out').click();
  await button(page, 'Login').waitFor();
}

async function startAgain(page: Page) {
  await page.reload();
  await passLogo(page);
}

journey('a new photo shows on the home, the profile and the ID card, and stays', async ({ page, portal }) => {
  await enter(page, 'learner');
  await button(page, 'My Profile').click();
  // The wait starts before the click, or the event could pass unnoticed.
  const picker = page.waitForEvent('filechooser');
  await button(page, 'Change photo').click();
  const file = { name: 'me.png', mimeType: 'image/png', buffer: await page.screenshot() };
  await (await picker).setFiles(file);
  await page.getByText('Profile photo updated successfully.').waitFor();
  await button(page, 'Back').click();

  const address = portal.world.photoUrl(portal.world.learners[0]?.picture ?? '');
  // Matches the image by the exact address that the portal gives for the stored picture, so the
  // old photo doesn't count.
  const photo = page.locator(`img[src="${address}"]`);
  const showsEverywhere = async () => {
    // Here the photo has to lie inside the button, while on the ID card the named image itself has
    // to be the photo. The steps begin at the home, which is where a new start leads as well.
    await button(page, 'My Profile').locator(photo).waitFor();
    await openTab(page, 'Profile');
    await button(page, 'Change photo').locator(photo).waitFor();
    await openTab(page, 'Modules');
    await button(page, /^ID Card/).click();
    await page.getByRole('img', { name: 'Asha Kulkarni' }).and(photo).waitFor();
  };
  await showsEverywhere();
  await startAgain(page);
  await showsEverywhere();
});

journey('a changed password is the one that signs in', async ({ page, context }) => {
  await enter(page, 'learner');
  await openTab(page, 'Profile');
  await button(page, 'Change Password').click();
  await page.getByLabel('Old Password').fill('demo');
  await page.getByLabel('New Password').fill('Monsoon#27');
  // The dialog gives way to the page without a connection, and comes back with what was typed.
  await context.setOffline(true);
  await button(page, 'Retry').click();
  await page.getByText('Please check your internet connection!').waitFor();
  await context.setOffline(false);
  // So does the cursor: whatever is typed before would land in the field where it stood.
  await page.getByLabel('New Password').and(page.locator(':focus')).waitFor();
  await page.getByLabel('Confirm Password').fill('Monsoon#27');
  await button(page, 'Update Password').click();
  await page.getByText('Password Updated Successfully !').waitFor();
  await signOut(page);

  // The old password has to be refused first. The second attempt needs no clearing, because
  // filling a field replaces what it holds.
  await signIn(page, 'learner', 'demo');
  await page.getByText('The password is not correct.').waitFor();
  await signIn(page, 'learner', 'Monsoon#27');
  await page.getByText('Hi Asha !').waitFor();
});

journey('the chosen year and semester hold on every screen and after a reload', async ({ page }) => {
  await enter(page, 'learner');
  await button(page, 'Academic year 2026-27').click();
  await choose(page, 'Academic Year', '2025-26');
  await choose(page, 'Semester/Group', 'Computer Engineering - Semester 3');
  await page.getByText('Stream Updated successfully!').waitFor();
  await button(page, 'Back').click();

  // The first round does nothing before its checks and the second one loads the page anew, so both
  // see the same year and semester.
  for (const step of [() => {}, () => startAgain(page)]) {
    await step();
    await button(page, 'Academic year 2025-26').waitFor();
    await page.getByText('Semester 3', { exact: true }).waitFor();
  }
});

journey('a learner whom the institution gave no semester can still sign out', async ({ page, portal }) => {
  portal.switches.learnerHome('withoutSemester');
  await enter(page, 'learner');
  await page.getByRole('dialog', { name: 'Select group/semester.' }).waitFor();
  await openTab(page, 'Profile');
  await signOut(page);
});

journey('neither tabs nor back nor a reload lead round the lock of an account', async ({ page, portal }) => {
  await enter(page, 'learner');
  // The lock comes after the home has shown its content, so the learner meets it while already
  // signed in, on opening the next tab.
  await button(page, /^Timetable of the internal tests/).waitFor();
  portal.switches.accountLocked('learner');
  await openTab(page, 'Modules');
  const locked = page.getByRole('dialog', { name: 'Access Locked' });
  await locked.waitFor();
  await page.goBack();
  await page.keyboard.press('Escape');
  await locked.waitFor();
  // Counting doesn't wait, so it comes after the dialog has been seen again. With no tab left to
  // find by its role, there is no way past the dialog through them.
  assert.equal(await page.getByRole('tab').count(), 0);

  // The new start has to lead to the first screens and the sign-in, where the account is turned
  // away with a message of its own.
  await startAgain(page);
  await button(page, 'Skip').click();
  await signIn(page, 'learner');
  await page.getByText('Your account has been locked by your institution.').waitFor();
});
