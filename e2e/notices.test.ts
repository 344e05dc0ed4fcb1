/*
 * Walks a notice from its form to its readers: a member of the faculty fills it in, attaches a
 * document, assigns a semester and opens the result. The page shows whether the notice and its
 * document can be read, and the portal's data shows whom it was assigned to. Rights and category
 * access are set in the portal before the sign-in.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { categoryAccess } from '#portal/features/notices/noticeCategories';
import { allNotices } from '#portal/features/notices/noticeData';
import { paper } from '#portal/paper';
import { enter, journey } from './journey';

/**
 * Sheets can repeat the name of a button that is still visible beneath them, as Add Assignees
 * does. The last visible one in the document's order is therefore taken.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true').last();

/** Picks an option in the sheet that a field opens. */
async function choose(page: Page, field: RegExp, option: string) {
  await button(page, field).click();
  await page.getByRole('option', { name: option, exact: true }).click();
}

journey('a notice with a document reaches the semester it is meant for', async ({ page, portal }) => {
  portal.switches.grant('faculty', 'manage_notice');
  categoryAccess(portal.world).push({ id: '90', staffId: '311', categoryId: '3', streamId: '51' });
  await enter(page, 'faculty');
  await button(page, 'Notice Board').click();
  await button(page, 'Post Notice').click();
  await button(page, 'New Notice').click();

  await page.getByLabel('Title', { exact: true }).fill('Drawing test');
  await page.getByLabel('Description', { exact: true }).fill('Bring a pencil.\nCome early.');
  await choose(page, /^Category/, 'Examinations');
  await button(page, /^Department/).click();
  await page.getByRole('checkbox', { name: 'Computer Engineering' }).click();
  await button(page, 'Done').click();
  await button(page, /^Date/).click();
  await page.getByText('15', { exact: true }).locator('visible=true').first().click();
  await choose(page, /^Academic Year/, '2026-27');
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add Attachment').click();
  // The file name holds a comma, and the notice lists the file further down as Rules May.pdf,
  // without it.
  await (await chooser).setFiles({
    name: 'Rules, May.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from(paper('Rules')),
  });
  await button(page, 'Next').click();

  await button(page, 'Add Assignees').click();
  await button(page, 'Open Computer Engineering').click();
  await page.getByRole('checkbox', { name: 'Semester 5' }).click();
  await button(page, 'Add Assignees').click();
  await button(page, 'Save').click();
  await page.getByText('The assignees have been added.').waitFor();
  await button(page, 'Close').click();
  await button(page, /Drawing test/).click();
  await page.getByText('Bring a pencil.').last().waitFor();
  await button(page, 'Rules May.pdf').click();
  await button(page, 'Download').waitFor();
  const document = page.getByRole('region', { name: 'Document' });
  // Presses Tab until the document itself has the focus, which shows that it can be reached and
  // scrolled by keyboard. The loop has no limit of its own; the journey's timeout ends it if the
  // focus never gets there.
  while (!(await document.evaluate((element) => element === element.ownerDocument.activeElement)))
    await page.keyboard.press('Tab');
  const [notice] = allNotices(portal.world);
  // A check of every assignment also passes on an empty list, so the next line is needed to show
  // that a learner was reached at all. Without a notice both fail, since the result is then
  // undefined.
  assert.ok(notice?.assignments.every(({ role }) => role === 'student'));
  assert.ok(notice?.assignments.some(({ personId }) => personId === '4117'));
});
