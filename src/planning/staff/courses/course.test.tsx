/*
 * Runs the course page inside the whole app against a simulated portal whose clock stands at noon.
 * The tests change the portal's data or make it refuse a call, press what a teacher would press,
 * and check the words shown, the route reached or the portal's own records. Steps within a test
 * build on each other, since they share one portal.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { curriculum } from '#portal/institute/courses';
import { sessionById, teaching } from '#portal/institute/teachingSessions';
import type { Portal } from '#portal/portal';
import { goBack, navigationRef } from '@/navigation';
import { openApp } from '@/testing/openApp';
import { press, said } from '@/testing/press';
import { course, portalAtNoon } from '@/testing/teacherDay';

const openCourse = (portal: Portal) =>
  openApp({ as: 'faculty', at: 'LectureList', params: { items: course }, portal });
const current = () => navigationRef.getCurrentRoute();

/** Chooses something to do with the first session in the list. */
async function choose(item: string) {
  // Waiting for the menu buttons also waits for the list. They all begin with "More, ", so the
  // full label of the first one is needed to press exactly that one.
  const [first] = await screen.findAllByRole('button', { name: /^More, / });
  await press(first?.props.accessibilityLabel);
  await press(item, 'menuitem');
}

test('a course names itself and lists its sessions; a failed list can be asked for again', async () => {
  const portal = portalAtNoon();
  // Refuses a single call, so the first load fails and the one after Retry succeeds.
  portal.switches.once('planningGetSubjectSessionList', 'refuse');
  await openCourse(portal);
  await screen.findByText('Computer Engineering | Semester 5');
  await screen.findByText('Regular | Theory');
  await press('Retry');
  await screen.findAllByText('Created By: Dr. Vikram Joshi');
  // The app is opened again after the sessions are removed, so that the list is loaded anew and
  // comes back empty.
  teaching(portal.world).sessions = [];
  await openCourse(portal);
  await screen.findByText('Selected subject does not have any added sessions at the moment.');
});

test('a session of the course is changed only by its owner, as the rules of the semester allow', async () => {
  const portal = portalAtNoon();
  const { sessions, rules } = teaching(portal.world);
  const rule = rules['503'];
  // Has to be the same session that choose() reaches, the first one in the list; the session id in
  // the route below confirms it.
  const first = sessions.find(({ subjectId }) => subjectId === course.subjectId);
  if (!first || !rule) throw new Error('The course has sessions and rules.');
  await openCourse(portal);
  await choose('Update Lecture');
  await waitFor(() => expect(current()?.name).toBe('UpdateSessionScreen'));
  expect(current()?.params).toMatchObject({ item: { sessionId: first.id, course: course } });
  // Going back updates mounted screens, so it runs inside act; otherwise the next step could meet
  // the page before it has settled.
  await act(async () => void goBack());

  await choose('Delete Lecture');
  await said(/^Please navigate to the web portal/);
  // Changed while the page stays open. Cancelling from the lectures fetches the rules on each
  // attempt, so the block takes effect at once, and so does lifting it below.
  rule.restrict_session_cancellation.status = 'block';
  await choose('Cancel Lecture');
  await said('Session cancellation is restricted for this group.');
  rule.restrict_session_cancellation.status = 'open';
  await choose('Cancel Lecture');
  await press('Yes');
  await said('Session has been cancelled.');
  // Looks at the portal's record, since the toast alone would not show that the right session was
  // cancelled.
  expect(sessionById(portal.world, first.id)?.cancelled).toBe(true);

  // Gives the session to another teacher. The app is opened again so that the list carries the new
  // owner, whose name the refusal has to mention.
  first.facultyId = '312';
  await openCourse(portal);
  await choose('Cancel Lecture');
  await said('Cancel not allowed as this session is created by Prof. Sunita Rao');
});

test('a lecture is added to the course in view, unless its semester keeps that closed', async () => {
  const portal = portalAtNoon();
  const rule = teaching(portal.world).rules['503'];
  // Only tutorials are closed, so the same menu can show both a refusal and, with revisions, a way
  // through.
  if (rule) rule.add_tutorial_access.status = 'block';
  await openCourse(portal);
  await press('Add Lecture');
  await press('Tutorials');
  await said("You don't have access to add tutorial please contact to admin");
  await press('Add Lecture');
  await press('Revisions');
  await waitFor(() => expect(current()?.name).toBe('CreateNewSession'));
  // The button says "Revisions" but the type handed on is "Revision". The rules fetched for the
  // check go along to the new screen, including the block on tutorials that did not matter here.
  expect(current()?.params).toMatchObject({
    items: { course: course, sessionType: 'Revision' },
    rules: { add_tutorial_access: { status: 'block' } },
  });
});

test('the syllabus keeps the order of the institute, and outcomes show as they were written', async () => {
  const portal = portalAtNoon();
  const subject = curriculum(portal.world).subjects.find(({ id }) => id === course.subjectId);
  // Turning the topics round before opening makes sure that the page follows the portal's order
  // and not one that happens to match.
  subject?.topics.reverse();
  await openCourse(portal);
  await press('Syllabus', 'tab');
  await screen.findByText('Normal forms');
  const topics = screen.getAllByText(/^(Transactions and recovery|Normal forms|Keys and constraints)$/);
  expect(topics.map(({ props }) => props.children)).toEqual([
    'Transactions and recovery',
    'Normal forms',
    'Keys and constraints',
  ]);
  // One hour and 30 minutes in the format of the syllabus.
  screen.getByText('1H:30M');
  await press('Course Outcome', 'tab');
  // The apostrophe and the double quotes have to arrive unchanged, which holds because course
  // outcomes are shown as text and not as HTML.
  await screen.findByText('Model the data of an organisation, and say why it isn\'t a "table".');
  // A refused call for unit outcomes is expected to read like an empty list, not like a failure
  // with a retry.
  portal.switches.once('getUnitAndPracticalOutcome', 'refuse');
  await press('Unit Outcome', 'tab');
  await screen.findByText('Unit Outcome have not been added for this subject.');
});
