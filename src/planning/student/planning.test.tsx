/*
 * Drives the planning screens of learners and parents against a test portal, from the lectures of
 * a day to the list of subjects and the history of one subject. A test changes the portal's world,
 * or queues a single odd reply with `switches.once`, before the request that should meet it; then
 * it opens a screen through `openApp` and works it by the names of its buttons. Changes to
 * `portal.world` made before `openApp` are in place for the first load. What is checked is the
 * text on the screen, the links opened and what the portal has recorded.
 */
import { fireEvent, waitFor } from '@testing-library/react-native';
import { attendanceHidden } from '#portal/features/planning/lectures';
import { teaching } from '#portal/institute/teachingSessions';
import { createPortal, type Portal } from '#portal/portal';
import { encodeToBase64, writeDay } from '@/basics';
import { links } from '@/platform/links';
import { openApp, screen, sent } from '@/testing/openApp';
import { pass } from '@/testing/press';

const subject = {
  subjectid: '7101',
  subject_name: 'Database Management Systems',
  subject_type: 'Theory',
  subject_choice: 'regular',
  streamid: '51',
  groupid: '503',
};
const semester = { groupid: '503', streamid: '51', groupname: 'Semester 5' };
/**
 * The params with which both history screens are opened. Subject and semester agree on group 503
 * and stream 51; the key `selectedSemister` has to keep this spelling.
 */
const history = { itemValue: subject, selectedSemister: { item: semester, index: 0 } };

/** For what comes after the notice before it, or after a renewed token. */
const patience = { timeout: 5000 };

/**
 * Waits until the button is there, so a press may directly follow a step that loads something.
 * `at` chooses among buttons of the same name, the first by default.
 */
const press = async (name: string | RegExp, at = 0) =>
  fireEvent.press((await screen.findAllByRole('button', { name }))[at]);

/** A lecture that goes on all day today, wherever the test runs. */
function runningLecture(portal: Portal) {
  // `Object.assign` below changes this very object in the portal's world and returns it, so a test
  // can go on changing the lecture or read from it what the portal recorded.
  const lecture = teaching(portal.world).sessions.find(({ onlineClass }) => onlineClass);
  if (!lecture) throw new Error('no lecture has an online class');
  return Object.assign(lecture, { date: writeDay(new Date()), start: '00:00:00', end: '23:59:59' });
}

test.each([
  ['learner', 'StudentAcademicPlanning'],
  ['parent', 'ParentsSessionList'],
] as const)('a %s sees the lectures of the day and the attendance of the semester', async (as, at) => {
  const portal = createPortal();
  runningLecture(portal);
  await openApp({ as, at, portal });
  await screen.findByText('Database Management Systems');
  await press(/^Courses/);
  await screen.findByText('Average Attendance 81.25 %');
  // 9 / 16 is 0.5625 and 5 / 8 is 0.625, so the second text also proves that two decimals are
  // written when the last one is zero.
  screen.getByText('Present 9 / 16 | 56.25%');
  screen.getByText('Attendance : 5 / 8 | 62.50%');
});

test('lectures of one day never stand under another', async () => {
  const portal = createPortal();
  runningLecture(portal);
  await openApp({ as: 'learner', at: 'StudentAcademicPlanning', portal });
  await screen.findByText('Database Management Systems');
  // Queued only after today's list has arrived, so the refusal meets the request for next week.
  portal.switches.once('getLearnerAssignedDateWiseSessionDetails', 'refuse');
  await press('Next week');
  // The Retry button shows that the request has ended, so the check below looks at the failed day
  // and not at a moment of loading.
  await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByText('Database Management Systems')).toBeNull();
});

test.each([
  ['learner', 'StudentAcademicPlanning', 'the day that was left'],
  ['parent', 'ParentsSessionList', 'today'],
] as const)('a %s who comes back to %s sees %s', async (as, at, seen) => {
  const portal = createPortal();
  runningLecture(portal);
  await openApp({ as, at, portal });
  await screen.findByText('Now');
  await press('Next week');
  // "Now" stands only in a list with the running lecture, which makes it the sign for today in
  // this test.
  await waitFor(() => expect(screen.queryByText('Now')).toBeNull());
  await press(/^Courses/);
  await screen.findByText('Average Attendance 81.25 %');
  await press(/^Lectures/);
  // That something stays away can't be waited for, so the list gets a second in which "Now" could
  // return before the one check that serves both cases.
  await pass(1000);
  expect(screen.queryByText('Now') !== null).toBe(seen === 'today');
});

test.each([
  ['learner', 'StudentAcademicPlanning'],
  ['parent', 'ParentsSessionList'],
] as const)('an online class opens for a %s only once the attendance is recorded', async (as, at) => {
  const portal = createPortal();
  const lecture = runningLecture(portal);
  // Typed without "https://".
  const link = 'meet.sahyadri.example/dbms-503';
  lecture.onlineClass = { link, details: [] };
  // The list of opened links outlives a test, and this one runs twice; without the reset the
  // parent's run would start with the learner's link.
  links.standIn.opened = [];
  await openApp({ as, at, portal });
  await press(/^Details/);
  // Only the first try is refused. The link must stay closed then, as the portal hasn't recorded
  // the learner.
  portal.switches.once('MarkStudentAttendance', 'refuse');
  await press('Click to Join');
  await screen.findByText('Something went wrong please try again.');
  expect(links.standIn.opened).toEqual([]);
  // The second try meets an expired token and must still get through after the renewal.
  portal.switches.expireTokens();
  await press('Click to Join');
  await waitFor(() => expect(links.standIn.opened).toEqual([`https://${link}`]), patience);
  expect(lecture.markedBy['4117']).toBe('online');
  expect(sent(portal, 'MarkStudentAttendance').at(-1)?.url).toBe(encodeToBase64(link));
});

test("a child's leave shows where no semester tells whether attendance may be shown", async () => {
  const portal = createPortal();
  // The learner 4117 is in the list of absent ones, so the attendance is "Absent" and `leaveMark`
  // takes its first letter: "Leave (A)".
  const lecture = { sessionId: '1', subjecttype: 'theory', absent_students: '4117', isLeaveAdded: true };
  const reply = { success: 'true', sorted_session_ids: ['1'], data: { 1: lecture } };
  portal.switches.once('getLearnerAssignedDateWiseSessionDetails', { reply });
  portal.switches.once('getLearnerYearStreamGroupList', { reply: { success: 'true', data: {} } });
  await openApp({ as: 'parent', at: 'ParentsSessionList', portal });
  await screen.findByText('Leave (A)');
});

test('a refused re-sync says why and can be asked for again', async () => {
  const portal = await openApp({ as: 'learner', at: 'SessionListScreen', params: history });
  portal.switches.once('AcademicPlanning_resyncStudentAttendance', 'refuse');
  await press('Resync Attendance');
  await screen.findByText('The portal refused this request.');
  await press('Resync Attendance');
  await screen.findByText('Attendance sync in progress. Please check after sometime.', {}, patience);
  expect(screen.queryByRole('button', { name: 'Resync Attendance' })).toBeNull();
});

describe.each([
  ['learner', 'SessionListScreen'],
  ['parent', 'SubjectWiseSessionList'],
] as const)('the lecture history of a %s', (as, at) => {
  test('shows attendance unless the institute is known to hide it', async () => {
    const portal = createPortal();
    // While the rules are unknown the lectures are listed without any attendance; once the lost
    // tries are over, it shows although no rule was ever read.
    portal.switches.once('getPlanningConfigurationRules', 'lose', 4);
    await openApp({ as, at, params: history, portal });
    await screen.findAllByText('Dr. Vikram Joshi');
    expect(screen.queryByText('Present')).toBeNull();
    await screen.findAllByText('Present', {}, patience);
  });

  test('reads the rule for the semester in view', async () => {
    const portal = createPortal();
    const { rules } = teaching(portal.world);
    if (rules['503']) rules['503'].session_learner_display_access.status = 'block';
    const drawing = { ...subject, groupid: '504', subjectid: '7201' };
    await openApp({ as, at, params: { itemValue: drawing, selectedSemister: {} }, portal });
    expect((await screen.findAllByText('Attendance Restricted')).length).toBeGreaterThan(0);
  });

  test('another subject shows all of its lectures', async () => {
    await openApp({ as, at, params: history });
    fireEvent.press(await screen.findByRole('radio', { name: 'Tutorials' }));
    await press(/^Course Selection/);
    fireEvent.press(await screen.findByRole('option', { name: /Networks Laboratory/ }));
    // The filter set to Tutorials must fall back to All with the new subject, or some of its four
    // lectures would be missing below.
    await screen.findByRole('radio', { name: 'All', checked: true });
    expect(await screen.findAllByText('Prof. Sunita Rao')).toHaveLength(4);
  });
});

// The text 'false' hides as much as `true` does: `getModuleAccess` takes any text that isn't empty
// for a switch that is on.
test.each([true, 'false'])(
  'an institute that hides attendance (%p) hides it everywhere in the list of subjects',
  async (value) => {
    const portal = createPortal();
    Object.assign(attendanceHidden(portal.world), { value });
    await openApp({ as: 'learner', at: 'StudentAcademicPlanning', portal });
    await press(/^Courses/);
    expect(await screen.findAllByText('Attendance Restricted')).toHaveLength(3);
    expect(screen.queryByText(/Average Attendance/)).toBeNull();
  },
);
