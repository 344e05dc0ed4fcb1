import { act, screen, waitFor } from '@testing-library/react-native';
import { sessionById, teaching } from '#portal/institute/teachingSessions';
import { createPortal } from '#portal/portal';
import { goBack, navigationRef } from '@/navigation';
import { push } from '@/platform/push';
import { openApp, sent } from '@/testing/openApp';
import { nameOf, press, said } from '@/testing/press';
import { lectureOfToday } from '@/testing/teacherDay';

/** Noon, so that it is the same day here and at the institute. */
const portalAtNoon = () => createPortal({ time: new Date(new Date().setHours(12, 0, 0, 0)) });
const openDay = (portal = portalAtNoon()) =>
  openApp({ as: 'faculty', at: 'AcademicPlanning', params: { screen: 'Lectures' }, portal });
const current = () => navigationRef.getCurrentRoute();
const goesBack = () => act(async () => void goBack());

/** Chooses something to do with the session that begins at that time. */
async function choose(time: string, item: string) {
  await press(new RegExp(`^More.*, ${time}`));
  await press(item, 'menuitem');
}

test.each([
  ['Academic Planning', 'StudentLeaveDetailScreen'],
  ['Academic planning session transfer rejected', 'TransferSession'],
])('a message "%s" opens what it is about, whatever card was pressed before', async (moduleName, opened) => {
  await openApp({ as: 'faculty', portal: portalAtNoon() });
  await press(/^Modules/);
  await press(/^Academic Planning/);
  await screen.findByText('Engineering Drawing');
  await goesBack();
  await press(/^Notice/);
  await act(async () => push.standIn.open({ data: { moduleName, uniqueId: '5203' } }));
  await waitFor(() => expect(current()?.name).toBe(opened));
});

test('a session opens for changes with its rules, or says why not', async () => {
  const portal = portalAtNoon();
  const rules = teaching(portal.world).rules['601'];
  await openDay(portal);
  await choose('9:00 AM', 'Update Attendance');
  await waitFor(() => expect(current()?.name).toBe('UpdateAttendence'));
  expect(current()?.params).toMatchObject({
    item: { course: { streamId: '61', semesterId: '601' } },
    configurationRule: { add_session_access: { status: 'open' } },
  });
  await goesBack();

  if (rules) rules.add_all_session_access.status = 'block';
  await choose('9:00 AM', 'Update Attendance');
  await said('Editing blocked: session access restricted for this group.');
  portal.switches.once('getPlanningConfigurationRules', 'refuse');
  await choose('9:00 AM', 'Update Attendance');
  await said('Something went wrong, please try again later.');
  expect(current()?.name).toBe('Lectures');
});

test('cancelling, linking and deleting change the session that was chosen, once that is confirmed', async () => {
  const portal = await openDay();
  const [drawing] = teaching(portal.world).sessions.filter(
    ({ subjectId, completed }) => subjectId === '7301' && !completed,
  );
  const id = drawing?.id;
  await choose('9:00 AM', 'Cancel Session');
  await press('No');
  await choose('9:00 AM', 'Cancel Session');
  await press('Yes');
  await said('Session has been cancelled.');
  expect(sent(portal, 'cancelAcademicPlanningSession')).toMatchObject([
    { sessionid_array: [id], groupid: '601', status: 'cancel' },
  ]);
  await waitFor(() =>
    expect(screen.getAllByRole('button').map(nameOf)).toContainEqual(
      expect.stringMatching(/^9:00 AM.* Canceled Engineering Drawing/),
    ),
  );
  await choose('9:00 AM', 'Cancel Session');
  await said('Session is already cancelled.');

  await choose('9:00 AM', 'Link Session to Zoom');
  await press('Yes');
  await said('Session linked to Zoom successfully.');
  await press('OK');
  expect(sent(portal, 'LinkSessionToZoom')).toMatchObject([{ sessionIdArray: [id], sid: '61' }]);

  await choose('4:00 PM', 'Delete Session');
  await said(/^Please navigate to the web portal/);
  await choose('9:00 AM', 'Delete Session');
  portal.switches.once('deleteAcademicPlanningSession', 'refuse');
  await press('Yes');
  await said('Something went wrong, try again later...');
  await choose('9:00 AM', 'Delete Session');
  await press('Yes');
  await said('Session has been deleted.');
  expect(sessionById(portal.world, id)).toBeUndefined();
  await waitFor(() => expect(screen.queryByText('Engineering Drawing')).toBeNull());

  // Completed on another device since the list was read.
  const lecture = lectureOfToday(portal);
  lecture.completed = true;
  await choose('10:00 AM', 'Delete Session');
  await press('Yes');
  await said(/^Please navigate to the web portal/);
  expect(sessionById(portal.world, lecture.id)).toBe(lecture);
});

test('a failed day can be asked for again, and coming back shows today', async () => {
  const portal = portalAtNoon();
  portal.switches.once('getTimeTable', 'refuse');
  await openDay(portal);
  await press('Retry');
  await screen.findByText('Engineering Drawing');
  await press('Next week');
  await screen.findByText(/^No Sessions Created for \d+-[A-Z][a-z]+-\d{4} You can/);
  await press('Academic Calendar', 'tab');
  await press('Lectures', 'tab');
  await screen.findByText('Engineering Drawing');
});
