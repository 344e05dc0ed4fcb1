import { act, fireEvent } from '@testing-library/react-native';
import { allCourses } from '#portal/features/courses/courseData';
import type { Portal } from '#portal/portal';
import { go, goBack } from '@/navigation';
import { files } from '@/platform/files';
import { network } from '@/platform/network';
import { openApp, reopenApp, screen, sent } from '@/testing/openApp';
import { pass, press, said, type } from '@/testing/press';

const courseId = '2104';
const open = () => openApp({ as: 'faculty', at: 'CourseContentScreen', params: { courseId } });
const courseOf = (portal: Portal) => {
  const course = allCourses(portal.world).find(({ id }) => id === courseId);
  if (!course) throw new Error('There is no such course');
  return course;
};

test('a unit that is refused stays in its form, and one whose answer is lost is there once', async () => {
  const portal = await open();
  await press('Add Unit');
  await type('Title', 'Tree');
  await press('Save');
  await screen.findByText('Unit title should have 5 to 150 characters.');
  await type('Title', 'Trees');
  await type('Description', 'Forks in the road');
  await press('Save');
  await said('A unit of this name exists already.');
  await type('Title', 'Forests');
  portal.switches.once('lms_addUnitToCourse', 'lose');
  await press('Save');
  await pass(3000);
  await screen.findByText('3. Forests');
  expect(courseOf(portal).units.map(({ name }) => name)).toEqual([
    'A line through points',
    'Trees',
    'Forests',
  ]);
});

test('what was changed after a lost answer goes to the unit that was added', async () => {
  const portal = await open();
  await press('Add Unit');
  await type('Title', 'Forests');
  await type('Description', 'Many trees');
  portal.switches.once('lms_addUnitToCourse', 'lose');
  portal.switches.once('lms_getCourseContentsList', { slow: 1 });
  portal.switches.once('lms_getCourseContentsList', 'refuse', 2);
  await press('Save');
  await said(/^No answer came/);
  await type('Title', 'Woods and forests');
  await press('Save');
  await press('OK');
  await press('Save');
  await screen.findByText('3. Woods and forests');
  expect(courseOf(portal).units).toHaveLength(3);
});

test('a form that is saved while the connection is away is gone when it comes back', async () => {
  const portal = await open();
  await press('Add Unit');
  await type('Title', 'Forests');
  await type('Description', 'Many trees');
  portal.switches.once('lms_addUnitToCourse', { slow: 2000 });
  await press('Save');
  // What is typed by now would be lost.
  await screen.findByText('Adding new unit');
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await pass(4000);
  await act(async () => network.set({ connected: true, kind: 'wifi' }));
  await screen.findByText('3. Forests');
  expect(screen.queryByRole('button', { name: 'Save' })).toBeNull();
});

/** "Add" of the second unit, which is empty. */
const addTo = async (kind: string) => {
  const buttons = await screen.findAllByRole('button', { name: 'Add' });
  await act(async () => void fireEvent.press(buttons[1] as never));
  await press(kind);
};

test('a video goes into its unit, and a new title leaves its file alone', async () => {
  const portal = await open();
  const unit = courseOf(portal).units[1];
  await addTo('Video');
  const film = files.standIn.make('film.mp4', 'video/mp4');
  for (const [picked, problem] of [
    [{ ...film, size: 50_000_001 }, 'File size should not be greater than 50 MB.'],
    [film, 'This file is empty.'],
    [files.standIn.make('film.docx', 'application/msword', 'a text'), 'Allowed File Format .mp4, .avi'],
  ] as const) {
    files.standIn.picked = [picked];
    await press('Add Attachment');
    await said(problem);
  }
  files.standIn.picked = [files.standIn.make('unit.one.mp4', 'video/mp4', 'the film')];
  await press('Add Attachment');
  await type('Title', ' Oaks ');
  await press('Upload');
  await screen.findByText('Subunit title should be between 5 to 150 characters.');
  await type('Title', ' Old oaks ');
  await type('Appropriate learning time (in minutes)', '12');
  await type('Appropriate learning time (in minutes)', '12 min');
  portal.switches.once('lms_addVideoTypeSubUnit', {
    reply: { success: 'true', status: 'fail', message: 'Full' },
  });
  await press('Upload');
  await said('Full');
  portal.switches.once('lms_addVideoTypeSubUnit', 'lose');
  await press('Upload');
  await press(/Old oaks/);
  const [file] = unit?.items.map((item) => item.file) ?? [];
  expect(String(Buffer.from(portal.world.files.get(file ?? '')?.bytes ?? []))).toBe('the film');
  expect(unit?.items).toMatchObject([{ name: ' Old oaks ', minutes: 12, delay: 0 }]);

  await screen.findByDisplayValue(' Old oaks ');
  await type('Title', 'Young oaks');
  await press('Upload');
  await screen.findByText('1. Young oaks');
  expect(unit?.items).toMatchObject([{ name: 'Young oaks', minutes: 12, file }]);
  expect(sent(portal, 'lms_updateVideoTypeSubunitDetails')).toMatchObject([{ file: '', extension: 'mp4' }]);
});

test('a file that stalls once all is sent can be called off, and is there once', async () => {
  const portal = await open();
  await addTo('Video');
  files.standIn.picked = [files.standIn.make('film.mp4', 'video/mp4', 'the film')];
  await press('Add Attachment');
  await type('Title', 'Old oaks');
  await type('Appropriate learning time (in minutes)', '12');
  portal.switches.once('lms_addVideoTypeSubUnit', { slow: 50_000 });
  await press('Upload');
  await screen.findByText(/^100% sent/);
  await press('Cancel');
  await press('Upload');
  await screen.findByText('1. Old oaks');
  expect(courseOf(portal).units[1]?.items).toHaveLength(1);
});

test('a unit gets another name beside what a colleague changes, unless somebody has deleted it', async () => {
  const portal = await open();
  const { units } = courseOf(portal);
  const edit = async () => {
    await press('Unit 2');
    await press('Edit', 'menuitem');
  };
  await edit();
  await screen.findByDisplayValue('Trees');
  await type('Title', 'Old trees');
  Object.assign(units[1] ?? {}, { description: 'By a colleague' });
  const refusal = { success: 'true', status: 'fail', unitNameExists: 'no', message: 'Not today.' };
  portal.switches.once('lms_updateCourseUnitDetails', { reply: refusal });
  await press('Save');
  await said('Not today.');
  await press('Save');
  await screen.findByText('2. Old trees');
  expect(units[1]).toMatchObject({ name: 'Old trees', description: 'By a colleague' });

  // Both have changed the same.
  await edit();
  await screen.findByDisplayValue('Old trees');
  await type('Title', 'Ancient trees');
  Object.assign(units[1] ?? {}, { name: 'Young trees' });
  await press('Save');
  await screen.findByText('Changed in the meantime');
  expect(units[1]?.name).toBe('Young trees');
  await press('Save mine');
  await screen.findByText('2. Ancient trees');
  units.pop();
  await edit();
  await screen.findByText('This is no longer in the course.');
});

test('a unit and what it holds are deleted after a question, approved or not', async () => {
  const portal = await open();
  const course = courseOf(portal);
  if (course.units[0]) course.units[0].status = 'approved';
  const item = course.units[0]?.items[0];
  await press('Subunit 1 of A line through points');
  await press('Delete', 'menuitem');
  await screen.findByText('Are you sure you want to delete this Subunit?');
  await press('Cancel');
  expect(course.units[0]?.items).toHaveLength(1);
  await press('Subunit 1 of A line through points');
  await press('Delete', 'menuitem');
  await press('Yes');
  await said('The sub-unit has been deleted.');
  expect(course.units.map(({ items }) => items)).toEqual([[], []]);
  const remove = async () => {
    await press('Unit 1');
    await press('Delete', 'menuitem');
    await press('Yes');
  };
  await screen.findAllByText('Subunit 0');
  await pass(3000);
  if (item) course.units[0]?.items.push(item);
  await remove();
  await said(/^Something has been added to this unit/);
  await screen.findByText(/Squared paper/);
  portal.switches.once('lms_deleteCourseUnit', 'lose');
  await remove();
  await said('Deleted');
  expect(course.units.map(({ name }) => name)).toEqual(['Trees']);
});

test('ticked units are sent to their approver, and an approved one is changed only after it was taken back', async () => {
  const portal = await open();
  const units = courseOf(portal).units;
  await press('Change status');
  await said('Add/Select Unit before changing the status.');
  await press('Select 2. Trees', 'checkbox');
  await press('Select 1. A line through points', 'checkbox');
  await press('Change status');
  await type('Message', 'For the new term');
  portal.switches.once('lms_updateCourseApprovalRequest', { reply: { success: 'true', status: 'fail' } });
  await press('Send');
  await said('Could not send request for approval');
  portal.switches.once('lms_updateCourseApprovalRequest', 'lose');
  await press('Send');
  await said('Request sent successfully');
  expect(sent(portal, 'lms_updateCourseApprovalRequest').at(-1)).toMatchObject({
    unit_ids: '3132,3131',
    comment: 'For the new term',
  });
  expect(units.map(({ status }) => status)).toEqual(['requested-for-approval', 'requested-for-approval']);
  await screen.findByRole('checkbox', { name: 'Select 2. Trees', disabled: true, checked: false });

  for (const unit of units) unit.status = 'approved';
  await openApp({ as: 'faculty', at: 'CourseContentScreen', params: { courseId }, portal });
  await press(/Squared paper/);
  await said('Mark the Unit as "In progress" before making changes');
  await press('Select 1. A line through points', 'checkbox');
  await press('Change status');
  await press('In progress', 'radio');
  await press('Send');
  await said('Unit(s) status updated successfully.');
  await press(/Squared paper/);
  await screen.findByDisplayValue('Squared paper');
});

test('what was typed is there again after the phone has closed the application', async () => {
  await open();
  await press('Add Unit');
  await type('Title', 'Forests');
  await pass(100);
  await reopenApp();
  await pass(5000);
  await act(() => go('CourseUnitScreen', { courseId }));
  await screen.findByDisplayValue('Forests');
  await act(async () => void goBack());
  await press('Leave');
  await act(() => go('CourseUnitScreen', { courseId }));
  await pass(1000);
  expect(screen.queryByDisplayValue('Forests')).toBeNull();
});

test('what was typed before a restart never takes the place of a later text unseen', async () => {
  const portal = await open();
  const [unit] = courseOf(portal).units;
  const params = { courseId, unitId: unit?.id };
  await act(() => go('CourseUnitScreen', params));
  await screen.findByDisplayValue('A line through points');
  await type('Title', 'Lines');
  await pass(100);
  await reopenApp();
  if (unit) unit.name = 'Lines and points';
  await pass(5000);
  await act(() => go('CourseUnitScreen', params));
  await press('Leave out');
  await screen.findByDisplayValue('Lines and points');
});

test('a link whose answer the application did not live to see is not added again', async () => {
  const portal = await open();
  const unit = courseOf(portal).units[1];
  await addTo('URL');
  await type('URL', 'https://example.org/oaks');
  await type('Title', 'About oaks');
  await pass(100);
  portal.switches.once('lms_addURLTypeSubUnit', { slow: 60_000 });
  await press('Add');
  await pass(1000);
  expect(unit?.items).toHaveLength(1);
  await reopenApp();
  await pass(5000);
  await act(() => go('CourseSubUnitScreen', { courseId, unitId: unit?.id ?? '', kind: 'URL' }));
  await screen.findByDisplayValue('About oaks');
  await press('Add');
  await said('Saved');
  expect(unit?.items).toHaveLength(1);
});
