import { act, screen, waitFor } from '@testing-library/react-native';
import { goBack, navigationRef } from '@/navigation';
import { pass, press, said } from '@/testing/press';
import { chooseFor, isAt, lectureOfToday, openDay, portalAtNoon } from '@/testing/teacherDay';

test('who has scanned the code is present, and of the marks made before only the remarks stay', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  lecture.remarks = { 4118: { isLate: false, isExcused: true, remark: 'Sports day' } };
  await openDay(portal);
  await chooseFor(lecture, 'Update Lecture Details');
  await press('Choose Students');
  await press(/^Meera Nair/, 'checkbox');
  await press('Done');
  await press('Save and Open Attendance');
  await press('Rohan Deshmukh', 'switch');
  await press('Remark, Asha Kulkarni');
  await press('Late', 'checkbox');
  await press('Attendance QR');

  await screen.findByText('QR Code re-generating in 10 sec.');
  await pass(10_000);
  expect(lecture.qrCodes.length).toBeGreaterThan(1);
  // 5009 owes fees and 5006 is on leave as absent, though both have scanned; the device saw 5000, 5001 and 5003.
  lecture.markedBy = { 4117: 'qr_code', 4118: 'qr_code', 5009: 'qr_code', 5006: 'qr_code' };
  portal.switches.once('addSesionWiseAttendanceStatusMakeAPI', 'refuse');
  await press('Update');
  await screen.findByText('By the code: 6 present, 27 absent.\nMarked before: 30 present, 3 absent.');
  await press('Cancel');
  expect(lecture.absentIds).toBeUndefined();
  await press('Update');
  await press('Update Anyway');
  await said('Failed to update attendance');
  for (const slow of [0, 20_000]) portal.switches.once('getSubjectSessionList', { slow });
  await press('Update');
  await isAt('UpdateAttendence');
  screen.getByText('6 present, 27 absent');
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).not.toContain('UpdateSessionScreen');

  for (const id of ['4117', '4118', '5000', '5001', '5002', '5003'])
    expect(lecture.absentIds).not.toContain(id);
  for (const id of ['5006', '5009']) expect(lecture.absentIds).toContain(id);
  // Since the form has changed it the session isn't for her.
  expect(lecture.absentIds).not.toContain('4121');
  expect(await screen.findByRole('switch', { name: 'Rohan Deshmukh' })).toBeChecked();
  await screen.findByText('Late');
  await screen.findByText('Not saved yet');
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  expect(lecture.remarks).toMatchObject({ 4117: { isLate: true }, 4118: { remark: 'Sports day' } });
});

test('the code is left only after a question, and once saved the attendance takes its place', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await chooseFor(lecture, 'Attendance QR');
  await screen.findByText('QR Code re-generating in 10 sec.');
  await act(async () => void goBack());
  await press('No');
  await press('Update');
  await screen.findByText(/^Nobody has scanned the code yet/);
  await press('Update Anyway');
  await isAt('UpdateAttendence');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Update Attendance' })).toBeNull());
  await act(async () => void goBack());
  await isAt('Lectures');
});

test('remarks aren’t asked about before the code is used, and outlive it though a student is marked at once', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  lecture.remarks = { 4118: { isLate: false, isExcused: true, remark: 'Sports day' } };
  lecture.markedBy = { 4117: 'qr_code' };
  await openDay(portal);
  await chooseFor(lecture, 'Update Attendance');
  await press('Remark, Asha Kulkarni');
  await press('Late', 'checkbox');
  await press('Attendance QR');
  for (const slow of [0, 2_000]) portal.switches.once('getSubjectSessionList', { slow });
  await press('Update');
  await isAt('UpdateAttendence');
  await press('Rohan Deshmukh', 'switch');
  await pass(3_000);
  await press('Update Attendance');
  await isAt('Lectures');
  expect(lecture.remarks).toMatchObject({ 4117: { isLate: true }, 4118: { remark: 'Sports day' } });
});

test('who scans while the class is being saved by the code is present too', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await chooseFor(lecture, 'Attendance QR');
  lecture.markedBy = { 4117: 'qr_code' };
  portal.switches.once('updateSubjectSessionAttendanceMakeAPI', { slow: 3_000 });
  // Saving once more takes longer than the pause before the class is looked at again.
  for (const slow of [0, 12_000]) portal.switches.once('addSesionWiseAttendanceStatusMakeAPI', { slow });
  await press('Update');
  await pass(1_000);
  expect(screen.getByText('Scan the QR code to mark your attendance.')).not.toBeVisible();
  // 5009 owes fees.
  Object.assign(lecture.markedBy, { 4118: 'qr_code', 5009: 'qr_code' });
  await pass(15_000);
  expect(screen.queryByText('Save your marks again?')).toBeNull();
  await isAt('UpdateAttendence');
  expect(lecture.absentIds).not.toContain('4118');
  expect(lecture.absentIds).toContain('5009');

  // He has scanned from elsewhere: the teacher's word is the last.
  await press('Rohan Deshmukh', 'switch');
  portal.switches.once('addSesionWiseAttendanceStatus', { slow: 12_000 });
  await press('Update Attendance');
  await pass(13_000);
  await isAt('Lectures');
  await pass(40_000);
  expect(screen.queryByText('Save your marks again?')).toBeNull();
  expect(lecture.absentIds).toContain('4118');
});
