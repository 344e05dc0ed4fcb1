/*
 * Follows one course through the hands of three people, each on a page of their own but all
 * against the same portal. The teacher writes it and asks for approval, the office first sends it
 * back and then approves it, and a learner enrols, studies and passes the test. The order matters
 * throughout, as each person needs the status that the one before has set. At the end the portal's
 * own data is checked, not just the screens.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { allCourses, enrolmentOf } from '#portal/features/courses/courseData';
import { enter, journey, type Walk } from './journey';

const shown = (page: Page) => ({
  // Among several visible matches the last in the document is taken. That matters where a form's
  // button is named like the one that opened it: "Create Course" is pressed once to open the form
  // and once more to send it.
  press: (name: string | RegExp, role: 'button' | 'tab' | 'radio' | 'checkbox' | 'menuitem' = 'button') =>
    page.getByRole(role, { name, exact: true }).locator('visible=true').last().click(),
  type: (label: string, text: string) =>
    page.getByLabel(label, { exact: true }).locator('visible=true').last().fill(text),
  see: (text: string | RegExp) => page.getByText(text).locator('visible=true').first().waitFor(),
});

/** Somebody else at a device of their own, in the learning platform. */
async function join({ takeAnotherPhone }: Walk, name: string) {
  // A separate phone lets this person stay signed in while the others go on working on theirs.
  const own = await takeAnotherPhone();
  await openLearning(own, name);
  return own;
}

async function openLearning(page: Page, name: string) {
  await enter(page, name);
  await shown(page).press('Modules', 'tab');
  await shown(page).press(/^Learning Management System/);
}

journey(
  'a course is written, sent back, approved, and passed by a learner of another institute',
  async (walk) => {
    const { page, portal } = walk;
    const teacher = shown(page);
    await openLearning(page, 'faculty');
    await teacher.press(/^My Courses/);
    await teacher.press('Create Course');
    await teacher.type('Course Name', 'Bridges of Paper');
    await teacher.type('Course Overview', 'How a sheet carries a book.');
    await teacher.press('Engineering');
    await teacher.press('Create Course');
    await teacher.press(/^Bridges of Paper/);

    await teacher.press('Add Unit');
    await teacher.type('Title', 'Folds');
    await teacher.type('Description', 'Why a fold is strong.');
    await teacher.press('Save');
    await teacher.press('Add');
    await teacher.press('File');
    // The wait starts before the press, or the event could be missed. It isn't awaited here, since
    // nothing would open the chooser until the next line has run.
    const chooser = page.waitForEvent('filechooser');
    await teacher.press('Add Attachment');
    const drawing =
      '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path d="M0 9 4 0 9 9"/></svg>';
    await (await chooser).setFiles({
      name: 'fold.svg',
      mimeType: 'image/svg+xml',
      buffer: Buffer.from(drawing),
    });
    await teacher.type('Title', 'A fold, drawn');
    await teacher.press('Upload');
    await teacher.press('Add');
    await teacher.press('Test');
    await teacher.type('Title', 'Did you fold?');
    await teacher.type('Marks', '10');
    await teacher.type('Duration (In Minutes)', '5');
    await teacher.press('Create Test');
    await teacher.press(/Did you fold\?/);
    await teacher.press('Add Question');
    await teacher.press('True / False');
    await teacher.type('Question', 'A fold makes paper stiff.');
    await teacher.press('Add');
    // The list below shows it before the form has closed.
    await page.getByPlaceholder('Question text').waitFor({ state: 'hidden' });
    await teacher.see('A fold makes paper stiff.');
    await teacher.press('Back');
    // A newer answer takes the ticks of units away.
    await teacher.see(/1 question$/);

    // Used twice, for the first request and for the one after the change. It ends only when the
    // new status shows, so the office can look for the course right after.
    const sendForApproval = async () => {
      await teacher.press('Select 1. Folds', 'checkbox');
      await teacher.press('Change status');
      await teacher.press('Send');
      await teacher.see('Requested for approval');
    };
    await sendForApproval();

    const office = await join(walk, 'sunita');
    const approver = shown(office);
    await approver.press(/^My Courses/);
    await approver.press('Course Approval');
    // The decision is pressed twice: the first press leads to the comment, the second sends it.
    // The name of the button serves for both.
    const decide = async (decision: string) => {
      await approver.press(/^Bridges of Paper/);
      await approver.press('1. Folds', 'checkbox');
      await approver.press(decision);
      await approver.type('Comment', 'Seen.');
      await approver.press(decision);
      await approver.see('Status updated successfully');
      // The office's clock is moved by hand, which fires the timers due in these two seconds
      // without waiting for them.
      await office.clock.fastForward(2000);
      await office.goBack();
    };
    await decide('Request for change');

    // The teacher's page still shows the old state, so the course is left and opened again before
    // the new status is expected.
    await page.goBack();
    await teacher.press(/^Bridges of Paper/);
    await teacher.see('Requested for change');
    await sendForApproval();
    // What waits is asked for anew.
    await approver.press('Request for change', 'radio');
    await approver.press('Pending for approval', 'radio');
    await decide('Approve');

    // The learner belongs to another institute, so the course is made global before she searches
    // for it.
    await teacher.press('Course');
    await teacher.press('Configure Course', 'menuitem');
    await teacher.press(/^Course Level/);
    await teacher.press('Global', 'radio');
    await teacher.press('Save');
    await teacher.see('Saved');

    const home = await join(walk, 'tara');
    const learner = shown(home);
    await home.getByPlaceholder('Search by course name').fill('Bridges');
    // Moves her page's clock on by a second, so that the typed words are acted on without a real
    // wait.
    await home.clock.fastForward(1000);
    await learner.press(/^Bridges of Paper/);
    await learner.press('Enroll Now');
    await learner.press('Submit');
    await learner.see('Enrolled.');
    await home.clock.fastForward(2000);
    await learner.press('Start learning');
    await learner.press(/A fold, drawn/);
    // Opening the drawing is enough to complete it; only the test asks for more.
    await learner.see('Completed');
    await learner.press('Next');
    await learner.press('Start Test');
    await learner.press('True', 'radio');
    await learner.press('Submit Test');
    await learner.press('Yes');
    await learner.see('Test successful!');

    const course = allCourses(portal.world).find(({ title }) => title === 'Bridges of Paper');
    // The two entries are the drawing and the test, the only contents of the unit. A course that
    // isn't found gives undefined, which fails here as well.
    assert.equal(course && enrolmentOf(course, '7045')?.progress.length, 2);
  },
);
