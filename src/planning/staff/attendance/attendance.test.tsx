import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { type TeachingSession, teaching } from '#portal/institute/teachingSessions';
import { createPortal, type Portal } from '#portal/portal';
import { clockTime } from '#portal/text';
import { navigationRef, resetTo } from '@/navigation';
import { network } from '@/platform/network';
import { openApp, reopenApp } from '@/testing/openApp';
import { press } from '@/testing/press';

/** Noon, so that it is the same day here and at the institute. */
const portalAtNoon = () => createPortal({ time: new Date(new Date().setHours(12, 0, 0, 0)) });

/** The lecture of today: one student owes fees, one is on leave as present and one as absent. */
function lectureOfToday({ world }: Portal): TeachingSession {
  const lecture = teaching(world).sessions.find(
    ({ subjectId, onLeave }) => subjectId === '7101' && '5002' in onLeave,
  );
  if (!lecture) throw new Error('no lecture');
  return lecture;
}

const openDay = (portal: Portal) =>
  openApp({ as: 'faculty', at: 'AcademicPlanning', params: { screen: 'Lectures' }, portal });

async function openClass(session: TeachingSession) {
  await press(new RegExp(`^More.*, ${clockTime(session.start)}`));
  await press('Update Attendance', 'menuitem');
  await screen.findByRole('switch', { name: 'Asha Kulkarni' });
  await waitFor(() => expect(screen.getByRole('button', { name: 'Update Attendance' })).toBeEnabled());
}
const student = (name: string) => screen.getByRole('switch', { name });
const said = (text: string | RegExp) => screen.findByText(text, {}, { timeout: 5000 });
const isBack = () => waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Lectures'));

test('a class is marked, and fees and leaves go before the teacher', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await openClass(lecture);
  await press('Asha Kulkarni', 'switch');
  await press('Remark, Rohan Deshmukh');
  await press('Late', 'checkbox');
  await act(async () => void fireEvent.changeText(screen.getByLabelText('Remark'), 'Bus'));
  expect(student('Diya Pawar')).toBeDisabled();

  await press('Mark by roll number');
  const field = screen.getByLabelText(/^Roll numbers/);
  await act(async () => void fireEvent.changeText(field, '21, s5002, 99'));
  await press('Mark Absent');
  await said(/^Attendance updated for 2 students. No match found for: 99. Click/);

  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  await isBack();
  // Of those on leave, 5002 counts as present and 5006 doesn't; 5009 owes fees.
  expect(lecture.absentIds?.toSorted()).toEqual(['4117', '4121', '5006', '5009']);
  expect(lecture.remarks['4118']).toEqual({ isLate: true, isExcused: false, remark: 'Bus' });
  expect(lecture).toMatchObject({ completed: false, onlineClass: { link: expect.stringContaining('meet') } });
  await screen.findByText('Absent students 4');
});

test('marks outlive a lost connection, a refusal and a restart until the portal has them', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await openClass(lecture);
  await press('Asha Kulkarni', 'switch');
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await press('Rohan Deshmukh', 'switch');
  await press('Update Attendance');
  await said(/^You are offline: nothing was saved/);
  await act(async () => network.set({ connected: true, kind: 'wifi' }));
  portal.switches.once('addSesionWiseAttendanceStatus', { reply: { success: 'true', status: 'fail' } });
  await press('Mark as Complete');
  await said('Something went wrong, please try again later....');
  expect(student('Rohan Deshmukh')).not.toBeChecked();

  await reopenApp();
  // Meanwhile a colleague has marked somebody else.
  lecture.absentIds = ['4121'];
  lecture.comment = 'Board work';
  await act(() => resetTo({ name: 'AcademicPlanning', params: { screen: 'Lectures' } }));
  await openClass(lecture);
  expect(student('Asha Kulkarni')).not.toBeChecked();
  await screen.findByText('Not saved yet');
  await press('Update Attendance');
  await isBack();
  expect(lecture.absentIds.toSorted()).toEqual(['4117', '4118', '4121', '5006', '5009']);
  expect(lecture.comment).toBe('Board work');
});

test('a completed class is only read until it is opened for editing', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  Object.assign(lecture, { completed: true, absentIds: [] });
  await openDay(portal);
  await press(new RegExp(`^More.*, ${clockTime(lecture.start)}`));
  await press('Update Attendance', 'menuitem');
  expect(await screen.findByRole('switch', { name: 'Asha Kulkarni' })).toBeDisabled();
  expect(screen.queryByRole('button', { name: 'Mark by roll number' })).toBeNull();
  await press('Options');
  await press('Edit Attendance', 'menuitem');
  await press('Options');
  await press('Mark All Absent', 'menuitem');
  expect(student('Asha Kulkarni')).not.toBeChecked();
  await press('Options');
  await press('Consider Online Attendance', 'menuitem');
  await press('Replace');
  expect(student('Asha Kulkarni')).toBeChecked();
});

test('nothing can be saved before the class is there', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  portal.switches.once('getStudentListBatchWise', 'refuse');
  await openDay(portal);
  await press(new RegExp(`^More.*, ${clockTime(lecture.start)}`));
  await press('Update Attendance', 'menuitem');
  await screen.findByText(/^Something went wrong/);
  expect(screen.queryByRole('button', { name: 'Update Attendance' })).toBeNull();
  await press('Retry');
  await screen.findByRole('switch', { name: 'Asha Kulkarni' });
});
