/*
 * Walks a member of the faculty through three journeys: reading a long class list after a change
 * of stream, correcting the profile, and filtering the management figures. The journeys act
 * through the page, and the portal's world is used to prepare data beforehand or to look up what
 * the page should show. The helpers at the top deal with screens that hold several buttons of one
 * name.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { classes } from '#portal/institute/roll';
import type { World } from '#portal/world';
import { enter, journey, passLogo, scrollTo } from './journey';

/**
 * A click fails when its locator fits several elements, so hidden buttons are dropped and the
 * first of the visible ones is taken. With a regular expression the exact option has no effect,
 * hence the anchors in the patterns below.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true').first();

/** Picks an option in the sheet that a field opens. */
async function choose(page: Page, field: RegExp, option: string) {
  await button(page, field).click();
  await page.getByRole('option', { name: option, exact: true }).click();
}

const back = (page: Page) => button(page, 'Back').click();

/** The school gets a stream that is called like one of the institute, with one class. */
function nameStreamsAlike(world: World) {
  world.streams.push({ id: '77', instituteId: '34', name: 'Computer Engineering', programme: 'School' });
  world.groups.push({ id: '770', streamId: '77', name: 'Coding Club' });
  world.faculty[0]?.streamIds.push('77');
  // The index runs from 0 to 33, while names and roll numbers count from 1: index 33 gives
  // Member34 with roll number 34, the row that the journey looks for at the end.
  const students = Array.from({ length: 34 }, (_, at) => ({
    id: `77${at}`,
    firstName: `Member${at + 1}`,
    fatherName: '',
    lastName: 'Sawant',
    gender: 'Female' as const,
    rollNumber: String(at + 1),
    district: 'pune',
    category: 'open',
  }));
  classes(world).push({ yearId: '12', groupIds: ['770'], students });
}

journey('a teacher changes to the school and reads a class to its end', async ({ page, context, portal }) => {
  nameStreamsAlike(portal.world);
  await enter(page, 'faculty');
  await page.getByRole('tab', { name: 'Modules' }).click();
  await button(page, /^Setting/).click();
  // Two streams now have the same name, so the part after the bar decides which one is picked.
  await choose(page, /^Stream, /, 'Computer Engineering | VSHS');
  await page.getByText('Stream Updated Successfully').waitFor();
  await back(page);
  await page.getByRole('tab', { name: 'Home' }).click();
  await button(page, /^Student Details/).click();
  await button(page, /^Coding Club/).click();

  await page.getByText('1 - Member1 Sawant').waitFor();
  // The refusal is set after the first row has shown, so it strikes a later request for the same
  // list. Scrolling down then brings up Retry, and pressing it has to carry the list on to its
  // end.
  portal.switches.once('studentDetailsGetStudentsAssignedToGroup', 'refuse');
  await scrollTo(page, button(page, 'Retry'));
  await button(page, 'Retry').click();
  const last = page.getByText('34 - Member34 Sawant');
  await scrollTo(page, last);

  // A row counts as visible to scrollTo even when it lies outside the window. It is brought into
  // view here, so that the place measured next is one on the screen.
  await last.scrollIntoViewIfNeeded();
  const place = await last.boundingBox();
  await context.setOffline(true);
  await page.getByText('No Internet Connection').waitFor();
  await context.setOffline(false);
  await last.waitFor();
  // The page without a connection covered the list in between. An equal box means that the list
  // came back at the same scroll position, not at its top.
  assert.deepEqual(await last.boundingBox(), place);
});

journey(
  'a corrected name and a new photo are on the ID card, also after a new start',
  async ({ page, portal }) => {
    await enter(page, 'faculty');
    await page.getByRole('tab', { name: 'Profile' }).click();
    await button(page, 'Edit').click();
    await page.getByLabel('Last Name').fill('Joshi-Rao');
    await button(page, 'Update Information').click();
    await page.getByText('Congratulations ! Your information has been updated successfully.').waitFor();

    // The wait starts before the click, because an event that fires earlier would be missed.
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Change photo').click();
    // A corner of the screen, 120 by 120 pixels, serves as the picture, so no image file is
    // needed.
    const buffer = await page.screenshot({ clip: { x: 0, y: 0, width: 120, height: 120 } });
    await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer });
    await page.getByText('Your profile picture has been updated successfully.').waitFor();

    await page.reload();
    await passLogo(page);
    await page.getByText('Dr. Vikram Joshi-Rao').waitFor();
    await page.getByRole('tab', { name: 'Modules' }).click();
    await button(page, /^ID Card/).click();
    const photo = page.getByRole('img', { name: 'Dr. Vikram Joshi-Rao' });
    const member = portal.world.accountNamed('faculty');
    assert.equal(await photo.getAttribute('src'), portal.world.photoUrl(member?.picture ?? ''));
    await page.getByRole('img', { name: 'Barcode faculty' }).waitFor();
  },
);

journey('a manager compares the institutes, then reads one of them tab by tab', async ({ page }) => {
  await enter(page, 'faculty');
  await page.getByRole('tab', { name: 'Modules' }).click();
  await button(page, /^Management Dashboard/).click();
  await button(page, 'All Institutes Filter').click();
  await choose(page, /^Institute, /, 'Vidya Sagar High School');
  await choose(page, /^Academic Year, /, '2026-27');
  await button(page, 'Apply').click();
  await button(page, 'Vidya Sagar High School · 2026-27 Filter').waitFor();
  await page.getByText('42', { exact: true }).waitFor();
  // The locator is looked up afresh at each count. Counting doesn't wait, so a figure of the
  // filtered view has to show first; otherwise a count of 0 could come from a screen still
  // loading.
  const other = page.getByText('Sahyadri Institute of Technology').locator('visible=true');
  assert.equal(await other.count(), 0);
  await page.getByRole('tab', { name: 'Fees Analysis' }).click();
  await page.getByText('9.64 Lakhs Applicable.').waitFor();
  assert.equal(await other.count(), 0);
});
