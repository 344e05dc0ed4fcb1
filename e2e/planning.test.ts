import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { showCode } from '#portal/institute/sessionCodes';
import { decideLeave, studentLeaves } from '#portal/institute/studentLeaves';
import { attendanceCounts, teaching } from '#portal/institute/teachingSessions';
import type { Portal } from '#portal/portal';
import { day } from '#portal/text';
import { dateText } from '@/basics/dates';
import { enter, journey } from './journey';

const tap = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click();
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** A lecture that goes on all day today. */
function lectureOfToday({ world }: Portal) {
  const lecture = teaching(world).sessions.find(({ onlineClass }) => onlineClass);
  assert(lecture);
  return Object.assign(lecture, { date: day(world.now()), start: '00:00:00', end: '23:59:00' });
}

journey(
  'learner and parent see the same lectures and attendance; the current code adds to it, an outdated one is refused',
  async ({ page: learner, portal, takeAnotherPhone }) => {
    const lecture = lectureOfToday(portal);
    const [asha] = portal.world.learners;
    assert(asha);
    await enter(learner, 'learner');
    await tap(learner, 'Academic Planning');
    const parent = await takeAnotherPhone();
    await enter(parent, 'parent');
    await openTab(parent, 'Modules');
    await tap(parent, /^Academic Planning/);

    const bothSee = async () => {
      const { present, absent } = attendanceCounts(portal.world, asha, lecture.subjectId);
      for (const page of [learner, parent]) {
        await openTab(page, 'Lectures');
        await page.getByText('12:00 AM to 11:59 PM | 1439 Min').waitFor();
        await openTab(page, 'Courses');
        await page.getByText(`Attendance : ${present} / ${present + absent} |`).waitFor();
      }
      return present;
    };
    const before = await bothSee();

    const scan = async (code: string) => {
      await learner.getByLabel('Type the code').fill(code);
      await learner.keyboard.press('Enter');
    };
    await openTab(learner, 'Lectures');
    await tap(learner, 'Scan Attendance QR');
    const outdated = showCode(portal.world, lecture);
    portal.switches.time(new Date(portal.world.now().getTime() + 30_000));
    await scan(outdated);
    await learner.getByText('This QR code has expired. Please scan the current one.').waitFor();
    await tap(learner, 'Close');
    await scan(showCode(portal.world, lecture));
    await learner.getByText('Your attendence have been marked Successfully').waitFor();
    await tap(learner, 'Close');
    await learner.getByText('Present', { exact: true }).waitFor();
    assert.equal(await bothSee(), before + 1);
  },
);

journey('a leave applied for here is seen decided here', async ({ page, portal }) => {
  await enter(page, 'learner');
  await tap(page, 'Academic Planning');
  await openTab(page, 'Leave Request');
  await tap(page, 'Raise Request');
  for (const field of ['From Date', 'To Date']) {
    await tap(page, `${field}, Select date`);
    await page.getByRole('dialog', { name: field }).getByText('15', { exact: true }).click();
  }
  await tap(page, 'Leave Type, Select');
  await page.getByRole('option', { name: 'Medical leave' }).click();
  await page.getByRole('radio', { name: 'Full day' }).click();
  const picker = page.waitForEvent('filechooser');
  await tap(page, 'Add Attachment');
  const file = { name: 'certificate.png', mimeType: 'image/png', buffer: await page.screenshot() };
  await (await picker).setFiles(file);
  await page.getByRole('button', { name: 'Remove certificate.png' }).waitFor();
  await tap(page, 'Raise Request');

  await page.getByText('Leave request has been sent successfully.').waitFor();
  const leave = studentLeaves(portal.world).at(-1);
  assert(leave);
  const request = (status: string) =>
    page.getByRole('button', { name: `Medical leave ${status} ${dateText(leave.fromDate)}` });
  await request('Pending').waitFor();
  decideLeave(portal.world, leave, 'approved');
  decideLeave(portal.world, leave, 'approved');
  await request('Pending').click();
  await page.getByText('Head of Department | Prof. Sunita Rao').waitFor();
  await page.getByRole('button', { name: 'certificate.png', exact: true }).waitFor();
  // The second tap doesn't also leave the list.
  await page.getByRole('button', { name: 'Back' }).last().dblclick();
  await request('Approved').waitFor();
});

journey('a class marked without a connection is saved when it returns', async ({ page, context, portal }) => {
  const lecture = lectureOfToday(portal);
  await enter(page, 'faculty');
  await openTab(page, 'Modules');
  await tap(page, /^Academic Planning/);
  await tap(page, /^More, Database Management Systems/);
  await page.getByRole('menuitem', { name: 'Update Attendance' }).click();
  const asha = page.getByRole('switch', { name: 'Asha Kulkarni' });
  await asha.waitFor();

  await context.setOffline(true);
  await asha.click();
  await tap(page, 'Update Attendance');
  await page.getByText(/^You are offline: nothing was saved/).waitFor();
  await page.getByText('Not saved yet').waitFor();
  await context.setOffline(false);
  await tap(page, 'Update Attendance');
  await page.getByText('Attendance Updated Successfully!').waitFor();
  assert.deepEqual(lecture.absentIds?.toSorted(), ['4117', '5006', '5009']);
});

journey(
  'a teacher hands a lecture to a colleague, who takes it into her own day',
  async ({ page: teacher, portal, takeAnotherPhone }) => {
    const lecture = lectureOfToday(portal);
    await enter(teacher, 'faculty');
    await openTab(teacher, 'Modules');
    await tap(teacher, /^Academic Planning/);
    await tap(teacher, /^More, Database Management Systems/);
    await teacher.getByRole('menuitem', { name: 'Transfer Session' }).click();
    await tap(teacher, /^Faculty/);
    await teacher.getByPlaceholder('Search Faculty').fill('sunita');
    await teacher.clock.runFor(1000);
    await teacher.getByRole('option', { name: /^Sunita Rao/ }).click();
    await tap(teacher, 'Transfer');
    await tap(teacher, 'Okay');
    await teacher.getByText('To : Prof. Sunita Rao').first().waitFor();

    const colleague = await takeAnotherPhone();
    await enter(colleague, 'sunita');
    await openTab(colleague, 'Modules');
    await tap(colleague, /^Academic Planning/);
    await openTab(colleague, 'Transfer');
    await openTab(colleague, 'Received');
    await colleague.getByRole('button', { name: 'Accept' }).first().click();
    await tap(colleague, /^Subject/);
    await colleague.getByRole('option', { name: /^Database Management Systems/ }).click();
    await tap(colleague, 'Confirm');
    await colleague.getByText('Session transfer request accepted').waitFor();
    assert.equal(lecture.facultyId, '312');
    await openTab(colleague, 'Lectures');
    await colleague
      .getByText('Database Management Systems', { exact: true })
      .locator('visible=true')
      .first()
      .click();
    await colleague.getByText('Created By: Prof. Sunita Rao').first().waitFor();
  },
);
