/*
 * Walks through attendance, a lecture's end time and a new notice with nothing but key presses
 * once the sign-in is done. Each step moves the focus with the Tab key to the element it names and
 * then presses a key or types there, so a control that the Tab key can't reach fails the journey.
 * What the portal has stored is checked after each of the two parts.
 */
import assert from 'node:assert/strict';
import { categoryAccess } from '#portal/features/notices/noticeCategories';
import { allNotices } from '#portal/features/notices/noticeData';
import { teaching } from '#portal/institute/teachingSessions';
import { enter, journey } from './journey';

journey('a member of staff marks a class, types a time and posts a notice without a mouse', async (walk) => {
  const { page, portal } = walk;
  portal.switches.grant('faculty', 'manage_notice');
  categoryAccess(portal.world).push({ id: '90', staffId: '311', categoryId: '3', streamId: '51' });
  await page.setViewportSize({ width: 1440, height: 900 });
  await enter(page, 'faculty');
  await page.getByText('Hi Vikram !').waitFor();

  /** Goes on with the Tab key until the focus stands on what begins with the name. */
  const to = async (name: string) => {
    // Reads the name of the focused element: its label, or else its text. When nothing has the
    // focus, the body is the active element with a tabIndex of -1, which gives an empty name.
    // Characters outside printable ASCII become blanks and are trimmed, so a symbol in front of a
    // name doesn't spoil the comparison.
    const focused = () =>
      page.evaluate(() => {
        const { tabIndex, ariaLabel, textContent } = document.activeElement as HTMLElement;
        return (tabIndex < 0 ? '' : ariaLabel || textContent).replace(/[^ -~]/g, ' ').trim();
      });
    // The focus is checked before the first press, so an element that already has it is used at
    // once. After 200 presses without a match the loop gives up, as the focus could go round for
    // ever.
    for (let stop = 0; !(await focused()).startsWith(name); stop++) {
      if (stop === 200) throw new Error(`The Tab key doesn't lead to ${name}.`);
      await page.keyboard.press('Tab');
    }
  };
  const press = async (name: string, key = 'Enter') => {
    // The name is a beginning, not the whole: the first match from the present focus onwards is
    // taken.
    await to(name);
    await page.keyboard.press(key);
  };
  const type = async (name: string, text: string) => {
    await to(name);
    await page.keyboard.type(text);
  };

  await press('Academic Planning');
  await press('Attendance');
  await page.getByText('Chirag Kadam').waitFor();
  await press('Chirag Kadam', 'Space');
  await page.getByText('9 present, 1 absent').waitFor();
  await press('Update Attendance');
  await press('More, Engineering Drawing, 9:00 AM');
  await press('Update Lecture Details');
  // The time is typed without colon or blank and has to show as 11:30 AM below.
  await type('End Time', '1130AM');
  await press('Update Session');
  await page.getByText('9:00 AM to 11:30 AM').waitFor();
  // The lecture is found by its new end, and the one absence has to have outlasted the change of
  // time.
  const lecture = teaching(portal.world).sessions.find(({ end }) => end.startsWith('11:30'));
  assert.equal(lecture?.absentIds?.length, 1);

  await press('Back');
  await press('Notice Board');
  await press('Post Notice');
  await press('New Notice');
  await type('Title', 'Drawing test');
  await type('Description', 'Bring a pencil.');
  await press('Category');
  await press('Examinations', 'Space');
  await press('Department');
  await press('Computer Engineering', 'Space');
  await press('Done');
  await press('Date');
  await press('15');
  await press('Academic Year');
  await press('2026-27', 'Space');
  await press('Next');
  await press('Add Assignees');
  await press('Open Computer Engineering');
  await press('Semester 5', 'Space');
  // The first press of this name opened the choice of assignees; this one confirms it.
  await press('Add Assignees');
  await press('Save');
  await page.getByText('The assignees have been added.').waitFor();
  assert.equal(allNotices(portal.world)[0]?.title, 'Drawing test');
});
