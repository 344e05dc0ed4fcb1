import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { teaching } from '#portal/institute/teachingSessions';
import { resetTo } from '@/navigation';
import { files } from '@/platform/files';
import { accountOf, kept, store } from '@/storage';
import { openApp, reopenApp } from '@/testing/openApp';
import { pass, press, said, type } from '@/testing/press';
import { chooseFor, isAt, lectureOfToday, openDay, portalAtNoon } from '@/testing/teacherDay';
import { forgetMarks } from '../attendance/unsavedMarks';

/** The page over the form. */
const closePage = () =>
  act(async () => void fireEvent.press(screen.getAllByRole('button', { name: 'Back' }).at(-1) as never));

test('a class marked, saved, commented and saved again is the same to everybody', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await chooseFor(lecture, 'Update Attendance');
  await press('Asha Kulkarni', 'switch');
  await press('Update Attendance');
  await said('Attendance Updated Successfully!');
  await isAt('Lectures');

  await chooseFor(lecture, 'Update Lecture Details');
  await type('Comment', 'Board work');
  await press('Update Session');
  await said('Session updated successfully.');
  await isAt('Lectures');
  // One of the other classes has as many.
  await waitFor(() => expect(screen.getAllByText('Absent students 3')).toHaveLength(2));
  expect(lecture.comment).toBe('Board work');
  expect(lecture.absentIds?.toSorted()).toEqual(['4117', '5006', '5009']);

  for (const [as, at] of [
    ['learner', 'StudentAcademicPlanning'],
    ['parent', 'ParentsSessionList'],
  ] as const) {
    await openApp({ as, at, portal });
    await press(/^Courses/);
    await screen.findByText('Attendance : 5 / 9 | 55.56%');
  }
});

test('the form saves what was typed over what is newer, and each file once', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await chooseFor(lecture, 'Update Lecture Details');
  await type('Comment', 'Board work');
  await press('Update Syllabus');
  await press('Completed, Normal forms', 'checkbox');
  expect(screen.getByRole('checkbox', { name: 'Completed, Relational algebra' })).toBeDisabled();
  await press('Ok');
  files.standIn.picked = ['Keys', 'Locks'].map((text) => files.standIn.make('notes.txt', 'text/plain', text));
  await press('Add Attachment');
  // Meanwhile a colleague takes the attendance.
  lecture.absentIds = ['4118'];
  lecture.beyondSyllabus = 'History of SQL';
  lecture.files = ['locks.pdf'];
  lecture.topicsCompleted = ['812'];

  portal.switches.once('updateSubjectSessionDetails', 'lose');
  await press('Save and Open Attendance');
  await isAt('UpdateAttendence');
  expect(await screen.findByRole('switch', { name: 'Rohan Deshmukh' })).not.toBeChecked();
  await press('Back');
  await type('Comment', 'Board work, exercises');
  await press('Mark as Complete');
  await press('Complete');
  await isAt('Lectures');
  expect(lecture).toMatchObject({
    comment: 'Board work, exercises',
    beyondSyllabus: 'History of SQL',
    absentIds: ['4118'],
    topicsCompleted: ['812', '814'],
    topicsInProgress: [],
    files: ['locks.pdf', 'notes.txt', 'notes-2.txt'],
    completed: true,
  });
});

test('attendance taken in the form is saved with it; only looked at, it stays untaken', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await chooseFor(lecture, 'Update Lecture Details');
  await press('Mark Attendance');
  await screen.findByRole('switch', { name: 'Asha Kulkarni' });
  await closePage();
  await type('Comment', 'Board work');
  portal.switches.once('updateSubjectSessionDetails', {
    reply: { success: 'true', message: 'Session is locked.' },
  });
  await press('Update Session');
  await said('Session is locked.');
  portal.switches.once('updateSubjectSessionDetails', { reply: { success: 'true' } });
  await press('Update Session');
  await said('Failed to update session');
  await press('Update Session');
  await isAt('Lectures');
  expect(lecture).toMatchObject({ comment: 'Board work', absentIds: undefined });

  // A colleague's words are there before anything can be typed.
  lecture.comment = 'Board work, quiz';
  portal.switches.once('getSubjectSessionList', { slow: 500 });
  await chooseFor(lecture, 'Update Lecture Details');
  expect((await screen.findByLabelText('Comment')).props.value).toBe('Board work, quiz');
  await press('Mark Attendance');
  await press('Remark, Rohan Deshmukh');
  await press('Late', 'checkbox');
  await closePage();
  await press('Update Session');
  await said('Attendance Updated Successfully!');
  expect(lecture.absentIds?.toSorted()).toEqual(['5006', '5009']);
  expect(lecture.remarks['4118']).toMatchObject({ isLate: true });
});

test('the form saves a class once it is known who owes fees or is on leave', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await chooseFor(lecture, 'Update Lecture Details');
  portal.switches.once('feesGetStudentInstallmentStatus', { slow: 5000 });
  await press('Mark Attendance');
  await press('Asha Kulkarni', 'switch');
  await closePage();
  expect(screen.getByRole('button', { name: 'Save and Open Attendance' })).toBeDisabled();
  await pass(5000);
  await press('Save and Open Attendance');
  await waitFor(() => expect(lecture.absentIds?.toSorted()).toEqual(['4117', '5006', '5009']));
});

test('marks that were left on the list of the class go out with the form once they are confirmed there', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  await openDay(portal);
  await chooseFor(lecture, 'Update Attendance');
  await press('Asha Kulkarni', 'switch');
  await press('Back');
  await press('Leave');
  await chooseFor(lecture, 'Update Lecture Details');
  await press('Mark Attendance');
  await press('Done');
  await press('Update Session');
  await isAt('Lectures');
  expect(lecture.absentIds?.toSorted()).toEqual(['4117', '5006', '5009']);
});

test('a class whose attendance is not told is marked before anything is saved, and both outlive a restart', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  const { id, date } = lecture;
  const record = { ProposedDateRaw: date, ProposedStartTime: '10:00 AM', ProposedEndTime: '11:00 AM' };
  portal.switches.once('getSubjectSessionList', { reply: { success: 'true', sessions: { [id]: record } } });
  await openDay(portal);
  await chooseFor(lecture, 'Update Lecture Details');
  await type('Comment', 'Board work');
  await press('Update Session');
  await screen.findAllByText(/^The attendance of this session could not be read/);
  await press('Mark Attendance');
  await press('Asha Kulkarni', 'switch');
  await press('Done');

  const account = accountOf(store.now());
  if (!account) throw new Error('signed out');
  const onDevice = await kept.all(account);
  // What the screens share would outlive it here.
  forgetMarks(account, id);
  for (const [name, value] of Object.entries(onDevice)) await kept.write(account, name, value);
  await reopenApp();
  await act(() => resetTo({ name: 'AcademicPlanning', params: { screen: 'Lectures' } }));
  await chooseFor(lecture, 'Update Lecture Details');
  await screen.findByDisplayValue('Board work');
  await press('Update Session');
  await isAt('Lectures');
  expect(lecture.comment).toBe('Board work');
  expect(lecture.absentIds?.toSorted()).toEqual(['4117', '5006', '5009']);
});

test('a session is for the students chosen, and keeps its links to study material until they are removed', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  const [notes, exercises] = ['notes', 'exercises'].map((name) => ({
    title: name,
    link: `https://x.example/${name}`,
  }));
  lecture.absentIds = ['4118', '4121'];
  lecture.materialLinks = [notes, exercises] as object[];
  await openDay(portal);
  await chooseFor(lecture, 'Update Lecture Details');
  await press('Remove https://x.example/notes');
  await press('Choose Students');
  await press('Select All', 'checkbox');
  await press('Done');
  await press('Update Session');
  await screen.findAllByText('Selected students cannot be empty, please select atleast one student.');
  await press('Choose Students');
  for (const name of [/^Rohan Deshmukh/, /^Asha Kulkarni/]) await press(name, 'checkbox');
  await press('Done');
  await press('Mark Attendance');
  expect(await screen.findAllByRole('switch', { name: /^(Asha|Rohan|Meera)/ })).toHaveLength(2);
  await closePage();
  await press('Update Session');
  await isAt('Lectures');
  expect(lecture).toMatchObject({
    chosenIds: ['4117', '4118'],
    absentIds: ['4118'],
    materialLinks: [exercises],
  });
});

test('where the rule asks for a topic, nothing is saved without one', async () => {
  const portal = portalAtNoon();
  const lecture = lectureOfToday(portal);
  const rules = teaching(portal.world).rules['503'];
  if (rules) rules.completion_topic_mandatory.status = 'block';
  lecture.topicsInProgress = [];
  await openDay(portal);
  await chooseFor(lecture, 'Update Lecture Details');
  await press('Update Session');
  await screen.findAllByText(/^As per the rule, updating the completion topic is mandatory/);
  expect(portal.log.some(({ action }) => action === 'updateSubjectSessionDetails')).toBe(false);
});
