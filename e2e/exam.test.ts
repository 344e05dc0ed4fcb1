/*
 * Takes an online exam in real browser pages and checks the result both on the screen and in the
 * portal's own world, which the test reads directly. A page enters as the learner, goes through
 * openExams to startExam and then answers, while the test moves the page's clock by hand. The
 * journeys cover crashes without a network, two devices with different answers, and a submission
 * on one device that ends the exam on the other.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { onlineExamPapers } from '#portal/features/exams/examPapers';
import { enter, journey, passLogo, type Walk } from './journey';

/**
 * With a string the whole name must match, letter case included; exact does nothing for a pattern.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
const choose = (page: Page, name: string) => page.getByRole('radio', { name }).click();

async function openExams(page: Page) {
  await page.getByRole('tab', { name: 'Modules' }).click();
  await tap(page, /^Online Exam/);
  await tap(page, /^Semester 5/);
  await tap(page, /^Database Management Systems/);
  await page.getByText('Unit test 1: the relational model').waitFor();
}

async function startExam(page: Page) {
  await openExams(page);
  await page.getByRole('button', { name: 'View Details' }).first().click();
  await tap(page, 'Start');
  await page.getByText(/^Timer:/).waitFor();
}

/** The application is gone without a word, and opened again with a connection. */
async function crash(page: Page, context: Walk['context'], said?: string) {
  // The address has to be read before the page closes, as the next page opens there.
  const address = page.url();
  await page.close();
  // Being offline belongs to the context, so a new page would inherit it and fail to load.
  await context.setOffline(false);
  const next = await context.newPage();
  await next.goto(address);
  // It would be gone again with the time that the logo takes.
  if (said) await next.getByText(said).waitFor();
  await passLogo(next);
  return next;
}

journey(
  'an exam survives two crashes without a network and counts once',
  async ({ page, context, portal }) => {
    // A function, so that each check reads the attempt as it is then.
    const attempt = () => onlineExamPapers(portal.world)[0]?.attempts['4117'];
    await enter(page, 'learner');
    await startExam(page);
    await choose(page, 'False');
    await context.setOffline(true);
    await page.getByText('No Internet Connection').waitFor();
    await tap(page, 'Next');
    await choose(page, 'First name');
    await page.clock.runFor(130_000);

    const second = await crash(page, context);
    await startExam(second);
    await second.getByText(/^Timer:1[67]:\d\d Min$/).waitFor();
    await tap(second, 'Next');
    // This answer was chosen offline before the crash.
    assert(await second.getByRole('radio', { name: 'First name' }).isChecked());
    await tap(second, /all questions$/);
    await tap(second, 'Question 4, not answered');
    await second.getByLabel('Please enter Answer here....').fill('sql');
    await context.setOffline(true);
    await tap(second, 'Submit');
    await tap(second, 'YES');
    await second.getByText('Not submitted yet').last().waitFor();
    // The portal must not have the submission while the network is gone.
    assert.equal(attempt()?.handedIn, undefined);

    const third = await crash(second, context, 'Your exam has been submitted successfully.');
    await openExams(third);
    await third.getByText('Completed').first().waitFor();
    assert.equal(attempt()?.score, 1.75);
    assert.match(attempt()?.remainingTime ?? '', /^1[67]:/);
    assert.deepEqual(
      attempt()
        ?.performance?.map(({ s }) => s)
        .join(''),
      'ciici',
    );
    // A submission sent again after the crash would make this 2.
    assert.equal(portal.log.filter(({ payload }) => payload.submissionType === 'submit').length, 1);
  },
);

journey('an exam on two phones counts with the answers of both, whichever clock runs out', async (walk) => {
  const { page: first, portal } = walk;
  const attempt = () => onlineExamPapers(portal.world)[0]?.attempts['4117'];
  const saved = () =>
    attempt()
      ?.performance?.map(({ s }) => s)
      .join('');
  const saves = async (page: Page, marks: string) => {
    // Moves only this page's clock, a second at a time, and ends only when the portal holds
    // exactly these marks.
    while (saved() !== marks) await page.clock.runFor(1000);
  };
  // Set before either page starts the exam, so both get the same duration.
  Object.assign(onlineExamPapers(portal.world)[0] as object, { duration: 10 });
  await enter(first, 'learner');
  await startExam(first);
  await choose(first, 'True');
  await tap(first, 'Next');
  await choose(first, 'First name');
  await saves(first, 'iiiii');

  const second = await walk.takeAnotherPhone();
  await enter(second, 'learner');
  await startExam(second);
  assert(await second.getByRole('radio', { name: 'True' }).isChecked());
  await choose(second, 'False');
  await tap(second, /all questions$/);
  await tap(second, 'Question 4, not answered');
  await second.getByLabel('Please enter Answer here....').fill('sql');
  await saves(second, 'ciici');

  // The first phone was forgotten on a table.
  await tap(first, 'Prev');
  // Matches only once the other phone's answer is chosen here; the locator looks anew each time.
  const theirs = first.getByRole('radio', { name: 'False', checked: true });
  const pass = async () => {
    for (const page of [first, second]) await page.clock.runFor(1000);
  };
  while (!(await theirs.isVisible())) await pass();
  // Nobody presses Submit, so only a clock that runs out can end this loop.
  while (!attempt()?.handedIn) await pass();
  assert.equal(attempt()?.score, 1.75);
  assert.equal(saved(), 'ciici');
  assert.equal(portal.log.filter(({ payload }) => payload.submissionType === 'submit').length, 1);
});

journey('an exam goes on at a laptop while the phone stays open, and is over on both', async (walk) => {
  const { page: first, portal } = walk;
  const attempt = () => onlineExamPapers(portal.world)[0]?.attempts['4117'];
  await enter(first, 'learner');
  await startExam(first);
  await first.clock.runFor(70_000);
  await choose(first, 'True');
  await first.clock.runFor(15_000);

  const second = await walk.takeAnotherPhone();
  await enter(second, 'learner');
  await startExam(second);
  const pass = async (seconds: number) => {
    // The pages take turns, so pass(70) moves both clocks by 70 seconds in step.
    for (; seconds > 0; seconds--) for (const page of [first, second]) await page.clock.runFor(1000);
  };
  await choose(second, 'False');
  await tap(second, 'Next');
  await choose(second, 'Enrolment number');
  await pass(70);
  await tap(second, /all questions$/);
  await tap(second, 'Question 4, not answered');
  await second.getByLabel('Please enter Answer here....').fill('sql');
  await tap(second, 'Submit');
  await tap(second, 'YES');
  await second.getByText('Submitted', { exact: true }).last().waitFor();
  // Only the second answer differs from the journeys that score 1.75, so it accounts for the other
  // 1.25.
  assert.equal(attempt()?.score, 3);
  await pass(60);
  await first.getByText('Submitted', { exact: true }).last().waitFor();
});
