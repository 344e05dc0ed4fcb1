/*
 * Runs the player against a portal of its own making, mostly through the whole app: a test opens a
 * screen, presses what a user would press and checks the screen or what the portal received.
 * `portal.switches` slows, fails or replaces a reply, and has to be set before the request it is
 * meant for. The release days, the progress and the reading of results are checked directly,
 * without a screen.
 */
import { act } from '@testing-library/react-native';
import { allCourses, enrolmentOf } from '#portal/features/courses/courseData';
import { createPortal, type Portal } from '#portal/portal';
import { goBack } from '@/navigation';
import { network } from '@/platform/network';
import { standInSound } from '@/platform/sound';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass, press } from '@/testing/press';
import { readCourse } from '../content';
import { itemsOf } from './items';
import { progressPercent, released } from './released';
import { readTestResult } from './requests';

/**
 * The learner's record in the portal. A test further down writes into it, to change what the
 * portal knows.
 */
const enrolment = (portal: Portal, id = '2101') => {
  const course = allCourses(portal.world).find((one) => one.id === id);
  return course && enrolmentOf(course, '4117');
};
/**
 * What was handed in, in order; its length shows whether a test went out twice.
 */
const submissions = (portal: Portal) => sent(portal, 'lms_submitUserTest');

/**
 * A test that has to prepare the portal passes its own; the others go without.
 */
const study = (courseId = '2101', portal?: Portal) =>
  openApp({ as: 'learner', at: 'LearningPreviewDisplayLearnerScreen', params: { courseId }, portal });

/**
 * Works from the first step of a course with six, as the button that opens the contents carries
 * the position in its label.
 */
async function openTest() {
  await press('1 of 6, course contents');
  await press('What have you learnt?');
  await press('Start Test');
}

/**
 * Keys count from 1: `files(0, 1, 0)` gives sub-units 1, 2 and 3, of which the second comes a day
 * after the first.
 */
const files = (...delays: number[]) =>
  Object.fromEntries(delays.map((delay, at) => [at + 1, { SubUnitType: 'FILE', delay }]));
/**
 * Unit 5 has three steps. Unit 6 is an older one: its own item has a delay of 1, and the 9 of its
 * sub-unit is ignored, as that comes with the unit.
 */
const course = readCourse({
  learnerAddedOnDate: '2027-01-10 18:30:00',
  learnerProgress: ['1', '2', '5'],
  contentsDetails: {
    5: { unitContent: 'new', subUnitDetails: files(0, 1, 0) },
    6: { unitContent: 'old', unitMediatype: 'FILE', unitDelay: 1, subUnitDetails: files(9) },
  },
});

// The delays add up over the units: 0, 1 and 1 for unit 5, then 2 for the own item of unit 6. The
// second row is only hours after the enrolment at 18:30, yet a new calendar day, so it counts as
// day 1.
test.each([
  ['the day of the enrolment', '2027-01-10T23:59', ['5/1', '6/1']],
  ['the morning after', '2027-01-11T00:01', ['5/1', '5/2', '5/3', '6/1']],
  ['the day when all is there', '2027-01-12T08:00', ['5/1', '5/2', '5/3', '6/6', '6/1']],
])('%s brings its items, and those of an older unit come at once', (_day, now, ids) => {
  const items = itemsOf(course.units, { linksFor: 'learner', ownItems: true });
  expect(released(items, course, new Date(now)).map(({ unitId, id }) => `${unitId}/${id}`)).toEqual(ids);
});

// Three completed of four, the older unit being the fourth, make 75. With no units one completed
// item gives 100, and nothing completed gives 0 before any division.
test('progress counts an older unit as one', () => {
  expect(progressPercent(course)).toBe(75);
  expect(progressPercent(readCourse({ learnerProgress: ['1'] }))).toBe(100);
  expect(progressPercent(readCourse({}))).toBe(0);
});

// The fraction is cut, not rounded, so 7.5 reads as 7.0. A missing mark stays a bare 0 without a
// decimal.
test.each([
  [7.5, '7.0'],
  ['8', '8.0'],
  ['', '0'],
])('%s marks read %s', (marksObtained, marks) => {
  expect(readTestResult({ marksObtained }).marks).toBe(marks);
});

test('stored answers find their questions, also those whose keys are no numbers', () => {
  // "07" is stored under 7, the form that a number takes as a key. "old" is no number and keeps
  // its text.
  const examDetails = [
    { q: '07', a: ['1'] },
    { q: 'old', a: ['2'] },
  ];
  expect(readTestResult({ data: { examDetails } }).answers).toEqual({ 7: ['1'], old: ['2'] });
});

test('an older unit with the id of a sub-unit is a step of its own', async () => {
  const portal = createPortal();
  const item = (Name: string) => ({ Name, SubUnitType: 'URL', attachmentName: 'example.org' });
  const old = { unitContent: 'old', unitName: 'An older unit', unitMediatype: 'URL' };
  // The id 8 occurs three times here, but the keys differ: "7/8", "8" and "8/8". The older unit's
  // own step comes before its sub-unit.
  const contentsDetails = {
    7: { unitName: 'First', unitContent: 'new', subUnitDetails: { 8: item('One') } },
    8: { ...old, subUnitDetails: { 8: item('Two') } },
    9: { unitName: 'Last', unitContent: 'new', subUnitDetails: { 10: item('Three') } },
  };
  const reply = { success: 'true', data: { learnerUid: '1', contentsDetails } };
  portal.switches.once('lms_getCourseDetailsForLearnerToPreview', { reply });
  await study('2101', portal);
  for (const name of ['One', 'An older unit', 'Two']) {
    await screen.findByRole('heading', { name });
    await press('Next');
  }
  await screen.findByRole('heading', { name: 'Three' });
});

test('who comes back finds what was completed last time, however slow the network is', async () => {
  const portal = await openApp({
    as: 'learner',
    at: 'LearningCoursePreviewLearnerScreen',
    params: { courseId: '2101' },
  });
  await press('Continue learning');
  await press('Next');
  await press('Next');
  await screen.findByText('50% Completed');
  // Set before going back, so that the course is read slowly on the second visit.
  portal.switches.once('lms_getCourseDetailsForLearnerToPreview', { slow: 2000 }, 2);
  await act(async () => void goBack());
  await press('Continue learning');
  // Of six items two make 33.33% and three make 50%. The lower figure stands until the slowed
  // reply is in, and the 3000 that pass below outlast its 2000.
  await screen.findByText('33.33% Completed');
  await pass(3000);
  screen.getByText('50% Completed');
});

test('when its time is over a test is handed in once, and can then be looked at', async () => {
  const portal = await study();
  await openTest();
  await press('read_csv', 'radio');
  await press('Next');
  await press('Numbers', 'checkbox');
  await press('Dates', 'checkbox');
  portal.switches.once('lms_submitUserTest', { slow: 500 });
  await press('Next');
  await press('Next');
  // The question is left open on purpose: the time runs out behind it.
  await press('Submit Test');
  await pass(30 * 60_000);
  // The end of the sitting has withdrawn the question, so a late Yes can't hand the test in again.
  expect(screen.queryByRole('button', { name: 'Yes' })).toBeNull();
  expect(submissions(portal)).toHaveLength(1);
  await screen.findByText('You have scored 50%.');
  // Longer than the 2000 after which the result closes by itself.
  await pass(3000);
  expect(screen.queryByText('You have scored 50%.')).toBeNull();
  // It doesn't count, so it is open again, with what was answered.
  await press('Start Test');
  expect(await screen.findByRole('radio', { name: 'read_csv' })).toBeChecked();
  for (const name of ['Next', 'Next', 'Next']) await press(name);
  await press('Submit Test');
  // The question was declined, so the count below stays at one.
  await press('No');
  expect(submissions(portal)).toHaveLength(1);
});

test('what is read late about the first attempt says nothing about the next one', async () => {
  const portal = await study();
  portal.switches.once('lms_getUserTestDetails', { slow: 9000 });
  await openTest();
  // Only "2" is ever pressed. In the first round "False" merely marks the turn, and the test goes
  // out with the last question untouched.
  for (const right of ['False', '2']) {
    for (const name of ['Next', 'Next', 'Next']) await press(name);
    if (right === '2') await press(right, 'radio');
    await press('Submit Test');
    await press('Yes');
    await screen.findByText(/^You have scored/);
    // Outlasts the 9000 of the slowed reply, which so has time to arrive before the next attempt
    // starts.
    await pass(10_000);
    if (right !== '2') await press('Start Test');
  }
  expect(submissions(portal)).toHaveLength(2);
});

test('a failed attempt that arrives late is nobody else’s, and the next one goes out over it', async () => {
  const portal = await study();
  await openTest();
  for (const name of ['Next', 'Next', 'Next']) await press(name);
  await press('4', 'radio');
  portal.switches.once('lms_submitUserTest', 'fail');
  await press('Submit Test');
  await press('Yes');
  await pass(5000);
  const first = submissions(portal)[0] ?? {};
  const tests = enrolment(portal)?.tests ?? {};
  // Puts the failed attempt into the portal after all, as if it had arrived after the app gave it
  // up. Its answer to the last question was 4, so it differs from the next attempt.
  tests[first.test_id] = { answers: JSON.parse(first.test_data), marks: 0, percentage: 0 };
  await press('Start Test');
  for (const name of ['Next', 'Next', 'Next']) await press(name);
  await press('2', 'radio');
  await press('Submit Test');
  await press('Yes');
  // The score belongs to the second attempt, whose answer was 2; the record written above has 0.
  await screen.findByText('You have scored 25%.');
  expect(submissions(portal)).toHaveLength(2);
});

test('a lesson and a running test stay in view without a connection', async () => {
  await study();
  await openTest();
  // The connection goes while the test page is open, and the steps up to the Yes have to work
  // without it.
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await press('read_csv', 'radio');
  await press('1 of 4, all questions');
  // Submit Test stands at the last question only, so the list of questions is the short way there.
  await press('Question 4, not answered');
  await press('Submit Test');
  await press('Yes');
  await act(async () => network.set({ connected: true, kind: 'wifi' }));
  await press('Start Test');
  expect(await screen.findByRole('radio', { name: 'read_csv' })).toBeChecked();
});

test('a test that counts is completed, and shows its answers beside the right ones', async () => {
  const portal = createPortal();
  // Cuts the test down to its first question before the app reads it. One right answer then
  // passes, and Submit Test is there at once.
  allCourses(portal.world)[0]?.units[1]?.items[2]?.questions.splice(1);
  await study('2101', portal);
  await openTest();
  await press('read_csv', 'radio');
  await press('Submit Test');
  await press('Yes');
  await press('Review Answers');
  await screen.findByText('Marks Scored: 20.0');
  screen.getByText('Correct answer');
  // Passing alone isn't enough: the portal must have noted the test as completed.
  expect(enrolment(portal)?.progress).toContain('4106');
});

test('what comes with delays is there after them, and a sound plays on beside the next item', async () => {
  const portal = createPortal();
  // One day after the enrolment two items are out, hence "1 of 2".
  portal.switches.enrolledDaysAgo('learner', 1);
  await study('2103', portal);
  await screen.findByText('1 of 2');
  await press('Play');
  await press('Next');
  await screen.findByRole('heading', { name: 'A bandage that holds' });
  // The heading has moved on to the next item, while the sound is still that of the first.
  expect(standInSound.address).toMatch(/lesson\.mp3$/);
  await press('Pause');
  // A sound that broke off goes on from where it was.
  await act(async () => standInSound.tell({ playing: false, position: 12, length: 60, failed: true }));
  await press('Play');
  // The 12 seconds told above, kept through the failure; Play has also taken the error message
  // away.
  await screen.findByText('00:12');
  expect(screen.queryByText(/can't be played/)).toBeNull();
});

test('authors see every item and the solutions, and learn of links that lead nowhere', async () => {
  await openApp({ as: 'faculty', at: 'PreviewDisplayScreen', params: { courseId: '2101' } });
  await press('Next');
  await press('Next');
  await press('Open Link');
  await screen.findByText('The URL added here, is incorrect/incomplete.');
  await press('OK');
  await press('3 of 6, course contents');
  await press('What have you learnt?');
  await press('Show Questions');
  // The solution is filled in as a chosen option, and being disabled it can't be changed.
  expect(await screen.findByRole('radio', { name: 'read_csv', checked: true })).toBeDisabled();
});
