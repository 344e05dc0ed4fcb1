/*
 * Plays a learner's way through a course against a test portal: opening items, taking tests,
 * paying for another attempt and asking questions. The tests usually set the portal to refuse,
 * fail, delay or lose a given request, act on the screen, and then compare what is shown with what
 * the portal holds. Courses 2101 and 2102 supply the items, and the enrolment read through
 * standingOf is the portal's own record. Many tests turn on order: a switch has to be set before
 * the step whose request it should hit.
 */
import { act, fireEvent } from '@testing-library/react-native';
import { allCourses, type Course, type Enrolment, enrolmentOf } from '#portal/features/courses/courseData';
import { reattemptPayments } from '#portal/features/courses/reattempts';
import { openOrder, settleOrder } from '#portal/institute/gateways';
import { createPortal, type Portal } from '#portal/portal';
import { formatDate } from '@/basics';
import { goBack, resetTo } from '@/navigation';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { standInSound } from '@/platform/sound';
import { phoneCheckout } from '@/testing/atGateway';
import { openApp, reopenApp, screen, sent } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';
import { hasPassed } from '../player/standing';

/**
 * The cast hides a wrong id: it gives undefined, and the test breaks at the first use.
 */
const courseOf = (portal: Portal, id: string) =>
  allCourses(portal.world).find((one) => one.id === id) as Course;
/**
 * Not a copy: tests write to this enrolment to change what the portal answers next. 4117 is the
 * learner as whom the app is opened.
 */
const standingOf = (portal: Portal, id: string) => enrolmentOf(courseOf(portal, id), '4117') as Enrolment;

afterEach(() => {
  // The checkout is shared by all tests of the file, so one left in place would answer for the
  // next test.
  razorpayCheckout.open = undefined;
});

/**
 * A portal can be handed in where its data must be changed before the app first reads it.
 */
const study = (itemId: string, courseId = '2101', portal?: Portal) =>
  openApp({ as: 'learner', at: 'CourseStudy', params: { courseId, itemId }, portal });

/** Leaves what a screen has opened over itself. */
async function leavePage() {
  // Screens underneath stay mounted with their own Back buttons; the last one found belongs to the
  // screen on top.
  const back = await screen.findAllByRole('button', { name: 'Back' });
  await act(async () => void fireEvent.press(back.at(-1) as never));
}

/** Answers so many of the four questions rightly, and hands them in. */
async function takeTest(right: number) {
  // The right choices in the order of the questions; the second question needs both of its ticks.
  const answers = [
    [['read_csv', 'radio']],
    [
      ['Numbers', 'checkbox'],
      ['Dates', 'checkbox'],
    ],
    [['False', 'radio']],
    [['2', 'radio']],
  ] as const;
  await press('Start Test');
  for (const [at, ticks] of answers.entries()) {
    // Questions from this count on are left unanswered: 3 gives 75%, which just passes, and 2
    // gives 50%, which doesn't.
    if (at < right) for (const [name, role] of ticks) await press(name, role);
    // The last question has no next one; it is followed by handing in.
    if (at < answers.length - 1) await press('Next');
  }
  await press('Submit Test');
  await press('Yes');
}

test('items are completed by opening them; one opened without a connection is told later', async () => {
  const portal = await openApp({ as: 'learner', at: 'MyCourseDetails', params: { courseId: '2101' } });
  // Two of six items are completed at the start: 2 / 6 is 33.33%.
  await screen.findByText('33.33% Completed');
  await press(/The library at a glance/);
  await screen.findByText('Completed');
  // Goes offline only after the first item was reported, so just the next one, 4104, remains
  // untold.
  portal.switches.offline();
  await press('Next');
  await screen.findByRole('heading', { name: 'How an analyst looks at a table' });
  await press('Play');
  expect(standInSound.address).toMatch(/lesson\.mp3$/);
  await pass(20_000);
  // The learner sees the item as completed and gets no error, while the portal still lacks 4104.
  screen.getByText('Completed');
  expect(screen.queryByText(/try again/)).toBeNull();
  expect(standingOf(portal, '2101').progress).toEqual(['4101', '4102', '4103']);

  await press('Prev');
  // Leaving the item must also stop its sound.
  expect(standInSound.address).toBe('');
  portal.switches.offline(false);
  // The untold item has to outlast a restart of the app; it is sent after the connection is back.
  await reopenApp();
  await pass(3000);
  expect(standingOf(portal, '2101').progress).toEqual(['4101', '4102', '4103', '4104']);
});

test('what the portal refuses is told again, and holds up no course', async () => {
  const portal = await openApp({ as: 'learner', at: 'MyCourseDetails', params: { courseId: '2101' } });
  // Refuses twice, once for each of the two items opened below.
  portal.switches.once('lms_updateLearnerCourseProgress', 'refuse', 2);
  await press(/The library at a glance/);
  await press('Next');
  await pass(1000);
  expect(standingOf(portal, '2101').progress).toEqual(['4101', '4102']);
  portal.switches.once('lms_updateLearnerCourseProgress', { slow: 30_000 });
  await act(async () => void goBack());
  // Four of six items: the course counts what was opened here, though the slowed report has not
  // yet been answered.
  await screen.findByText('66.67% Completed');
  await pass(60_000);
  expect(standingOf(portal, '2101').progress).toEqual(['4101', '4102', '4103', '4104']);
});

test('a test is passed with 75%, also when the portal doesn’t hear of it at once', async () => {
  const portal = await study('4106');
  // The result itself arrives; only the notes of completion fail, four times over, and must be
  // repeated until 4106 is in the progress.
  portal.switches.once('lms_updateLearnerCourseProgress', 'fail', 4);
  await takeTest(3);
  await screen.findByText('Test successful!');
  await pass(10_000);
  expect(standingOf(portal, '2101')).toMatchObject({
    tests: { 4106: { percentage: 75 } },
    progress: expect.arrayContaining(['4106']),
  });
  expect(screen.queryByText('Not passed')).toBeNull();
});

test('each test keeps its own answers', async () => {
  const portal = createPortal();
  const [, unit] = courseOf(portal, '2101').units;
  const test = unit?.items[2];
  // A copy with the same questions and another id, so that only the id can keep the answers apart.
  // It is added before the app opens and reads the course.
  if (test) unit?.items.push({ ...test, id: '4107', name: 'Once more' });
  await study('4106', '2101', portal);
  await press('Start Test');
  await press('read_csv', 'radio');
  await leavePage();
  await press('Next');
  // "Start" and not "Continue" shows that the copy took over nothing from the first test.
  await screen.findByRole('button', { name: 'Start Test' });
  await press('Prev');
  await screen.findByRole('button', { name: 'Continue Test' });
});

const submissions = (portal: Portal) => sent(portal, 'lms_submitUserTest');

test('a test that is on its way is handed in once, whatever is opened meanwhile', async () => {
  const portal = await study('4106');
  // Five seconds leave time to leave the test and come back while it is still being sent; the wait
  // below is longer than that.
  portal.switches.once('lms_submitUserTest', { slow: 5000 });
  await takeTest(3);
  await leavePage();
  await press('Prev');
  await press('Next');
  await screen.findByRole('button', { name: 'Continue Test', busy: true });
  await screen.findByText('Test successful!', {}, { timeout: 9000 });
  expect(submissions(portal)).toHaveLength(1);
});

test('after a lost answer nothing can be changed until it is known whether the test has arrived', async () => {
  const portal = await study('4106');
  // The test reaches the portal but the answer doesn't come back, and the first two enquiries
  // about it are refused as well.
  portal.switches.once('lms_submitUserTest', 'lose');
  portal.switches.once('lms_getUserTestDetails', 'refuse', 2);
  await takeTest(3);
  await screen.findByText(/^No answer came: your test/);
  await press('4 of 4, all questions');
  await press('Question 1, answered');
  // A change now could differ from what the portal already has, so the options stay locked.
  expect(await screen.findByRole('radio', { name: 'load' })).toBeDisabled();
  await press('1 of 4, all questions');
  await press('Question 4, not answered');
  // Pressing again first finds out what became of the test; its result is there, so nothing is
  // sent a second time.
  await press('Submit Test');
  await screen.findByText('Test successful!');
  expect(submissions(portal)).toHaveLength(1);
  expect(standingOf(portal, '2101').progress).toContain('4106');
});

test.each([
  { elsewhere: 100, title: 'Test successful!', next: 'Completed' },
  { elsewhere: 25, title: 'Test unsuccessful!', next: 'Not passed' },
])('a test that had $elsewhere% on another device meanwhile keeps that result', async (other) => {
  const portal = await study('4106');
  const answers = [{ q: '1', a: ['2'] }];
  await press('Start Test');
  await press('load', 'radio');
  await pass(1000);
  // Written only after the test was begun here, so the app learns of the other result when it
  // hands in. The marks are out of 20: 100% is 20, and 25% is 5.
  standingOf(portal, '2101').tests['4106'] = {
    answers,
    marks: other.elsewhere / 5,
    percentage: other.elsewhere,
  };
  for (const name of ['Next', 'Next', 'Next', 'Submit Test', 'Yes']) await press(name);
  await screen.findByText(other.title);
  screen.getByText(/^This test was submitted on another device\./);
  // The answers given here are dropped without being sent.
  expect(submissions(portal)).toEqual([]);
  await press('Close');
  await screen.findByText(other.next);
});

test('a failed test is taken again, and its answers stay its own', async () => {
  const portal = await study('4106');
  // The course must have been read before the switch below starts refusing it.
  await screen.findByText('Start Test');
  // What the portal has said counts, though the course can't be read anew.
  portal.switches.once('lms_getCourseDetailsForLearnerToPreview', 'refuse', 9);
  await takeTest(2);
  await screen.findByText('Test unsuccessful!');
  await press('Close');
  await screen.findByText('Not passed');
  await press('Re-attempt');
  await press('Start Test');
  // Neither the ticks on the screen nor the result at the portal may survive into the new attempt.
  expect(screen.queryByRole('radio', { checked: true })).toBeNull();
  expect(standingOf(portal, '2101').tests).toEqual({});
});

test('a paid re-attempt whose report is lost is paid once and opens the test', async () => {
  const portal = await study('4112', '2102');
  phoneCheckout(portal, 'paid');
  // The portal books the payment although its answer is lost, so the app must find out by asking
  // and not report or charge again.
  portal.switches.once('updateTransactionHistoryForLMSCourse', 'lose');
  await press('Pay Re-attempt Fee');
  await pass(20_000);
  await screen.findByText('Transaction Successful.');
  await press('Go Back');
  await screen.findByRole('button', { name: 'Start Test' });
  // Amounts are kept in hundredths here: 25,000 is the ₹ 250 shown in the history.
  expect(reattemptPayments(portal.world)).toMatchObject([{ status: 'success', amount: 25_000 }]);
  expect(sent(portal, 'updateTransactionHistoryForLMSCourse')).toHaveLength(1);
  await press('Payment History');
  await screen.findByText('₹ 250 /-');
  screen.getByText(formatDate(new Date(), 'D MMM YYYY'));
  await press('View');
  await screen.findByText('Receipt Details');
});

test('a re-attempt opens though its payment is confirmed late, and the course still has the old marks', async () => {
  const portal = await study('4112', '2102');
  phoneCheckout(portal, 'paid');
  // This time the report doesn't arrive, so the payment is confirmed only later, after the learner
  // has gone back.
  portal.switches.once('updateTransactionHistoryForLMSCourse', 'fail');
  await press('Pay Re-attempt Fee');
  await said('Please wait while your transaction is being processed');
  // Every new reading of the course is refused, so the confirmed payment alone has to open the
  // test.
  portal.switches.once('lms_getCourseDetailsForLearnerToPreview', 'refuse', 99);
  await press('Back');
  await pass(30_000);
  expect(reattemptPayments(portal.world)).toMatchObject([{ status: 'success' }]);
  await screen.findByRole('button', { name: 'Start Test' });
});

test('no second fee is taken for a test that is open again, or was passed without its answer', async () => {
  const portal = await study('4112', '2102');
  phoneCheckout(portal, 'paid');
  const standing = standingOf(portal, '2102');
  const [failed] = Object.values(standing.tests);
  // Wait for the old state to be on the screen, so that the change at the portal goes unseen until
  // the fee button is pressed.
  await screen.findByText('Not passed');
  standing.tests = {};
  await press('Pay Re-attempt Fee');
  await press('OK');
  await press('Start Test');
  expect(reattemptPayments(portal.world)).toEqual([]);

  // 8 of 10 is 80% and enough, but 4112 is missing from the progress, as when the answer to a
  // passed test was lost.
  standing.tests = { 4112: { ...failed, answers: [], marks: 8, percentage: 80 } };
  await reopenApp();
  await act(() => resetTo({ name: 'CourseStudy', params: { courseId: '2102', itemId: '4112' } }));
  await screen.findByText('8 of 10');
  await screen.findByText('Completed');
  expect(screen.queryByText('Pay Re-attempt Fee')).toBeNull();
  // The app has made up for the missing note by itself.
  expect(standing.progress).toContain('4112');
});

test('a payment that arrives late opens the test when its status is asked for', async () => {
  const portal = createPortal();
  const order = openOrder(portal.world, { company: 'RazorPay', amount: 25_000 }, { returnTo: '' });
  settleOrder(order, 'paid');
  // Paid at the gateway but still "initiated" at the portal: the state left behind when no report
  // ever came.
  reattemptPayments(portal.world).push({
    ...order,
    learnerId: '4117',
    testId: '4112',
    enrolment: standingOf(portal, '2102'),
    status: 'initiated',
    at: new Date(),
  });
  await study('4112', '2102', portal);
  await press('Payment History');
  await press('Check Status');
  await screen.findByText('Your payment has been received.');
  // Two pages lie over the course by now, and each needs its own Back.
  await leavePage();
  await leavePage();
  await press('Start Test');
});

// A score may be a number or a text with a percent sign. Nothing is rounded up, so 74.99 fails,
// and an empty one counts as not passed.
test.each([
  [74.99, false],
  ['75.00', true],
  ['80%', true],
  ['', false],
])('a score of %j counts as passed: %s', (score, passed) => {
  expect(hasPassed(score)).toBe(passed);
});

test('a reply goes in the learner’s own name, and one not yet sent stays with its question', async () => {
  const portal = await openApp({ as: 'learner', at: 'MyCourseDetails', params: { courseId: '2101' } });
  await press('Q&A', 'tab');
  const write = (text: string) =>
    act(async () => fireEvent.changeText(screen.getByPlaceholderText('Write a reply'), text));
  await press('1 replies');
  // Somebody has written the same before: that says nothing about a reply that didn't arrive.
  await write('Any version from 3.9 on will do.');
  // The reply is lost on its way, so the text has to stay in the field for another try.
  portal.switches.once('lms_postCourseQuestionAnswers', 'fail');
  await press('Send');
  await pass(5000);
  expect(screen.getByPlaceholderText('Write a reply').props.value).toMatch(/^Any/);
  await write('Which one do you use?');
  await leavePage();
  // The draft belongs to the question just left; this one must open with an empty field.
  await press('0 replies');
  expect(screen.getByPlaceholderText('Write a reply').props.value).toBe('');
  await write('On the first page.');
  await press('Send');
  await screen.findByText('1. On the first page.');
  expect(courseOf(portal, '2101').threads[1]?.replies).toMatchObject([{ userId: '4117' }]);
});

test('questions show under whatever ids they come', async () => {
  const portal = await openApp({ as: 'learner', at: 'MyCourseDetails', params: { courseId: '2101' } });
  // Ids such as q7 and r1 are no numbers, so neither reading nor sorting may depend on numeric
  // ids.
  const data = { q7: { comment: 'Is there a book?', responseDetails: { r1: { comment: 'No.' } } } };
  portal.switches.once('lms_getCourseQnADetails', { reply: { success: 'true', data } });
  await press('Q&A', 'tab');
  await screen.findByText('Is there a book?');
  await screen.findByText('1 replies');
});

test('a course that is gone says so', async () => {
  await openApp({ as: 'learner', at: 'MyCourseDetails', params: { courseId: '1' } });
  await screen.findByText('This course is no longer available.');
});
