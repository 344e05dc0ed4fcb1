import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { type TeachingSession, teaching } from '#portal/institute/teachingSessions';
import { closeScreen, resetTo } from '@/navigation';
import { network } from '@/platform/network';
import { reopenApp } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';
import { chooseFor, isAt, lectureOfToday, openDay, portalAtNoon } from '@/testing/teacherDay';

async function openClass(session: TeachingSession) {
  await chooseFor(session, 'Update Attendance');
  await screen.findByRole('switch', { name: 'Asha Kulkarni' });
  await waitFor(() => expect(screen.getByRole('button', { name: 'Update Attendance' })).toBeEnabled());
}
const student = (name: string) => screen.getByRole('switch', { name });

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
  within(student('Diya Pawar')).getByText('Leave P');

  await press('Mark by roll number');
  const field = screen.getByLabelText(/^Roll numbers/);
  await act(async () => void fireEvent.changeText(field, '21, s5002, 99'));
  await press('Mark Absent');
  await said(/^Attendance updated for 2 students. No match found for: 99. Click/);

  screen.getByText('30 present, 4 absent');
  // All sessions of the course are read before, which takes its time on a slow line.
  portal.switches.once('getSubjectSessionList', { slow: 25_000 });
  portal.switches.once('getTimeTable', { slow: 3_000 });
  const daysAsked = () => portal.log.filter(({ action }) => action === 'getTimeTable').length;
  const before = daysAsked();
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  await isAt('Lectures');
  // Of those on leave, 5002 counts as present and 5006 doesn't; 5009 owes fees.
  expect(lecture.absentIds?.toSorted()).toEqual(['4117', '4121', '5006', '5009']);
  expect(lecture.remarks['4118']).toEqual({ isLate: true, isExcused: false, remark: 'Bus' });
  expect(lecture).toMatchObject({ completed: false, onlineClass: { link: expect.stringContaining('meet') } });
  await said('Absent students 4');
  expect(daysAsked()).toBe(before + 1);
  const named = portal.log.find(({ action }) => action === 'addSesionWiseAttendanceStatus');
  expect(named?.payload.sessionDate).toBe(`${lecture.date} ${lecture.start}`);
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
  await press('Complete');
  await said('Something went wrong, please try again later....');
  expect(student('Rohan Deshmukh')).not.toBeChecked();

  await reopenApp();
  // Meanwhile a colleague has marked somebody else.
  lecture.absentIds = ['4121'];
  lecture.comment = 'Board work';
  await act(() => resetTo({ name: 'AcademicPlanning', params: { screen: 'Lectures' } }));
  await press('Next week');
  await press(/^Database Management Systems, /);
  await screen.findByText('Marks not saved yet');
  await openClass(lecture);
  expect(student('Asha Kulkarni')).not.toBeChecked();
  await screen.findByText('Not saved yet');
  await press('Update Attendance');
  await isAt('Lectures');
  expect(lecture.absentIds.toSorted()).toEqual(['4117', '4118', '4121', '5006', '5009']);
  expect(lecture.comment).toBe('Board work');
});

test('a mark taken back after a lost answer is gone, and opened again the class shows it at once', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await openClass(lecture);
  for (const name of ['Asha Kulkarni', 'Rohan Deshmukh']) await press(name, 'switch');
  portal.switches.once('updateSubjectSessionDetails', 'lose');
  await press('Update Attendance');
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await said(/^You are offline/);
  await act(async () => network.set({ connected: true, kind: 'wifi' }));
  await press('Asha Kulkarni', 'switch');
  await press('Update Attendance');
  await isAt('Lectures');
  expect(lecture.absentIds?.toSorted()).toEqual(['4118', '5006', '5009']);

  portal.switches.once('getSubjectSessionList', { slow: 20_000 });
  await chooseFor(lecture, 'Update Attendance');
  expect(await screen.findByRole('switch', { name: 'Rohan Deshmukh' })).not.toBeChecked();
  expect(student('Asha Kulkarni')).toBeChecked();

  // A slip of the thumb.
  await press('Asha Kulkarni', 'switch');
  await screen.findByText('Not saved yet');
  await press('Asha Kulkarni', 'switch');
  expect(screen.queryByText('Not saved yet')).toBeNull();
});

test('a class is saved where the portal says no more than that, but not where it says something else', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await openClass(lecture);
  const message = 'This month is closed.';
  portal.switches.once('updateSubjectSessionDetails', { reply: { success: 'true', message } });
  await press('Update Attendance');
  await said(message);
  portal.switches.once('updateSubjectSessionDetails', { reply: { success: 'true' } });
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
});

test('while a class is read no other one of its course shows in its place', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  const later = { ...lecture, id: '9777', start: '17:25:00', end: '18:25:00' };
  teaching(portal.world).sessions.push(later);
  await openDay(portal);
  await openClass(lecture);
  await act(() => closeScreen('UpdateAttendence'));
  await isAt('Lectures');
  portal.switches.once('getSubjectSessionList', { slow: 5_000 });
  await chooseFor(later, 'Update Attendance');
  await isAt('UpdateAttendence');
  await pass(2_000);
  expect(screen.queryByText(/10:00 AM to 11:00 AM/)).toBeNull();
  await said(/5:25 PM to 6:25 PM/);
});

test('what the portal leaves out just before a save stays as it is', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  const texts = { comment: 'Board work', files: ['keys.pdf'], chosenIds: ['4117', '4118'] };
  Object.assign(lecture, texts, { absentIds: ['4118'] });
  const { id, date } = lecture;
  const lacks = (record: object) =>
    portal.switches.once('getSubjectSessionList', { reply: { success: 'true', sessions: { [id]: record } } });
  await openDay(portal);
  await openClass(lecture);
  await press('Asha Kulkarni', 'switch');
  lacks({ ProposedDateRaw: date });
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  expect(lecture).toMatchObject({ ...texts, date, absentIds: ['4117', '4118'] });
});

test('marks that a colleague has saved over in the same seconds are saved again, once the teacher wants it', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await openClass(lecture);
  await press('Asha Kulkarni', 'switch');
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  await openClass(lecture);
  await press('Remark, Rohan Deshmukh');
  await press('Late', 'checkbox');
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  // The colleague's application had read the class before.
  Object.assign(lecture, { absentIds: ['4121', '5006', '5009'], remarks: {} });
  await pass(10_000);
  await screen.findByText(/Asha Kulkarni: absent Rohan Deshmukh: late$/);
  expect(lecture.absentIds).toEqual(['4121', '5006', '5009']);

  // What can't be saved now stays here like other marks.
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await press('Save Again');
  await said(/^Your marks could not be saved/);
  await act(async () => network.set({ connected: true, kind: 'wifi' }));
  await openClass(lecture);
  await screen.findByText('Not saved yet');
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  expect(lecture.absentIds?.toSorted()).toEqual(['4117', '4121', '5006', '5009']);
  expect(lecture.remarks['4118']).toMatchObject({ isLate: true });
  // What stays is asked about no more.
  await pass(30_000);
  expect(screen.queryByText('Save your marks again?')).toBeNull();
});

test('a completed class is only read until it is opened for editing', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  Object.assign(lecture, { completed: true, absentIds: [] });
  await openDay(portal);
  await chooseFor(lecture, 'Update Attendance');
  expect(await screen.findByRole('switch', { name: 'Asha Kulkarni' })).toBeDisabled();
  expect(screen.queryByRole('button', { name: 'Mark by roll number' })).toBeNull();
  await press('Options');
  await press('Edit Attendance', 'menuitem');
  await press('Options');
  await press('Mark All Absent', 'menuitem');
  expect(student('Asha Kulkarni')).not.toBeChecked();
  await press('Options');
  await press('Consider Online Attendance', 'menuitem');
  await press('Continue');
  expect(student('Asha Kulkarni')).toBeChecked();
});

test('nothing can be saved before the class is there', async () => {
  const portal = portalAtNoon();
  const elective = teaching(portal.world).sessions.find(({ batchId }) => batchId === '7503');
  if (!elective) throw new Error('no elective');
  elective.facultyId = '311';
  portal.switches.once('getElectiveSubjectStudentList', 'refuse');
  await openDay(portal);
  await chooseFor(elective, 'Update Attendance');
  await screen.findByText(/^Something went wrong/);
  expect(screen.queryByRole('button', { name: 'Update Attendance' })).toBeNull();
  await press('Retry');
  await screen.findByRole('switch', { name: 'Asha Kulkarni' });
  expect(screen.queryByRole('switch', { name: 'Rohan Deshmukh' })).toBeNull();
});
