import { act, fireEvent, waitFor, within } from '@testing-library/react-native';
import { categoryAccess } from '#portal/features/notices/noticeCategories';
import { allNotices, isFor } from '#portal/features/notices/noticeData';
import { studentsOf } from '#portal/institute/roll';
import { byId } from '#portal/lists';
import { createPortal, type Portal } from '#portal/portal';
import { goBack, navigationRef } from '@/navigation';
import { files } from '@/platform/files';
import { openApp, screen, sent } from '@/testing/openApp';
import { choose, pickDay, press, pressOneOf } from '@/testing/press';

const rights = ['manage_notice', 'manage_notice_category'];

async function fillIn(portal: Portal, title: string) {
  fireEvent.changeText(await screen.findByLabelText('Title'), title);
  fireEvent.changeText(screen.getByLabelText('Description'), 'Bring a pencil.\nCome early.');
  await choose(/^Category/, 'Examinations');
  await press(/^Department/);
  await press('Computer Engineering', 'checkbox');
  await press('Done');
  await pickDay('Date', '2027-03-05');
  await choose(/^Academic Year/, '2026-27');
  expect(sent(portal, 'postNotice')).toHaveLength(0);
}

test('who gets the right and a category posts to one semester, and nobody else reads it', async () => {
  const portal = createPortal();
  // Lists come under other keys than their ids.
  portal.switches.unkind();
  portal.world.settings.askForRating = false;
  await openApp({ as: 'faculty', at: 'NoticeDashboardScreen', portal });
  await press('Post Notice');
  await press('Request Access');
  await screen.findByText('You have successfully requested for Grant Access !');
  portal.switches.grant('faculty', ...rights);
  categoryAccess(portal.world).push({ id: '90', staffId: '311', categoryId: '3', streamId: '51' });

  await openApp({ as: 'faculty', at: 'NoticeDashboardScreen', portal });
  await press('More');
  await press('My Notices', 'menuitem');
  await press('New Notice');
  await press('Next');
  expect(await screen.findAllByRole('alert')).toHaveLength(6);
  await fillIn(portal, 'Drawing test');
  files.standIn.picked = [
    files.standIn.make('Fees, May.pdf', 'application/pdf', 'x'),
    files.standIn.make('Photo.JPG', 'image/jpeg', 'y'),
  ];
  await press('Add Attachment');
  await press('Notify on the application', 'switch');
  await press('Next');
  await screen.findByText('The notice has been posted.');
  await press('Add Assignees');
  // It would lie over the departments.
  expect(screen.queryByText('The notice has been posted.')).toBeNull();

  const [notice] = allNotices(portal.world);
  expect(notice).toMatchObject({ title: 'Drawing test', files: ['Fees May.pdf', 'Photo.JPG'] });
  expect(sent(portal, 'postNotice')).toMatchObject([{ sendNotification: 'true' }]);
  await press('Open Computer Engineering');
  await press('Semester 5', 'checkbox');
  await pressOneOf('Add Assignees');
  await screen.findByText('You have 1 departments Assignee selected in order to post notice');
  portal.switches.expireTokens('faculty');
  await press('Save');
  await screen.findByText('The assignees have been added.');
  const readers = notice?.assignments.map(({ personId }) => personId).sort();
  expect(readers).toEqual(
    studentsOf(portal.world, '12', '503')
      .map(({ id }) => id)
      .sort(),
  );
  await press('Close');
  await screen.findByText('Drawing test');

  await openApp({ as: 'parent', at: 'ParentNotice', portal });
  await press('Drawing test');
  await screen.findByText('Notice marked as read.');
  await openApp({ as: 'learner', at: 'NoticeDashboardLearnerScreen', portal });
  const row = await screen.findByRole('button', { name: 'Drawing test' });
  within(row).getByLabelText('Read');
  expect(notice && isFor(notice, '4302')).toBe(false);

  await openApp({ as: 'faculty', at: 'facultyNotices', portal });
  await press('Drawing test');
  await screen.findByRole('img', { name: /^Assigned: Student 34, Teaching 0, .* View: Student 1,/ });
  await press('Notification', 'tab');
  await press('Notify Again');
  const unread = (readers?.length ?? 0) - 1;
  await screen.findByText(`This will notify again to ${unread} assignees who have yet not read the notice.`);
  await press('Yes');
  await screen.findByText(`You have successfully notified to ${unread} Users !!`);
  expect(notice?.messages[0]?.to).toEqual(readers?.filter((id) => id !== '4117'));
});

async function openOwn(portal = createPortal()) {
  portal.switches.grant('faculty', ...rights);
  const notice = byId(allNotices(portal.world), '731');
  for (const [at, streamId] of ['51', '61'].entries())
    categoryAccess(portal.world).push({ id: String(90 + at), staffId: '311', categoryId: '3', streamId });
  categoryAccess(portal.world).push({ id: '95', staffId: '311', categoryId: '7', streamId: '61' });
  if (notice) notice.postedBy = '311';
  await openApp({ as: 'faculty', at: 'facultyNotices', portal });
  await press('Change Timetable of the internal tests');
  return { portal, notice };
}

test('another category keeps no department for which one may not post, and a failed update nothing loses', async () => {
  const { portal, notice } = await openOwn();
  await press('Edit Notice Details', 'menuitem');
  const before = notice?.postedOn;
  await choose(/^Category/, 'Library');
  await press('Remove rules.pdf');
  await press('Display on website', 'switch');
  portal.switches.once('updateNotice', 'refuse');
  await press('Update');
  await screen.findByText(/^Something went wrong, while getting notice list again/);
  await press('Update');
  await waitFor(() => expect(notice?.categoryId).toBe('7'));
  expect(notice).toMatchObject({
    streamIds: ['61'],
    files: ['timetable.jpg'],
    onWebsite: true,
    postedOn: before,
  });
  await screen.findByText(/^Notices by/);
});

test('assignees are added in the chosen year and taken off; what fails keeps the choice', async () => {
  const { portal, notice } = await openOwn();
  if (notice) notice.assignments.length = 2;
  await press('Edit Assignees', 'menuitem');
  await press('Ananya Patil', 'checkbox');
  await press('Remove 1 Assignees');
  await press('Remove');
  await screen.findByText('The assignees have been removed.');
  await press('Close');
  await press('Add Assignee');
  await choose(/^Academic Year/, '2025-26');
  await press('Teaching', 'tab');
  await screen.findByText('Mechanical Engineering');
  const [ofComputing] = screen.getAllByText('Select Custom Faculty');
  fireEvent.press(ofComputing as never);
  await press('Anjali Deshpande', 'checkbox');
  await press('Select Teachers');
  portal.switches.once('addNoticeRoleWiseAssignee', {
    reply: { success: 'true', status: 'fail', message: 'No.' },
  });
  await press('Add Assignees');
  await screen.findByText('No.');
  await press('Add Assignees');
  await screen.findByText('The assignees have been added.');
  expect(notice?.assignments.map(({ firstName }) => firstName)).toContain('Anjali');
  expect(sent(portal, 'addNoticeRoleWiseAssignee').at(-1)).toMatchObject({
    assigneeAcademicYear: '11',
    assigneeObject: { student: {}, teaching: { 51: ['320'] }, nonteaching: {} },
  });
});

test('a notice is deleted only when that is meant', async () => {
  const { portal } = await openOwn();
  await press('Delete', 'menuitem');
  await press('Cancel');
  expect(sent(portal, 'deleteNotice')).toHaveLength(0);
  await press('Change Timetable of the internal tests');
  await press('Delete', 'menuitem');
  portal.switches.once('deleteNotice', { reply: { success: 'true', status: 'fail', message: 'Not now.' } });
  await press('Delete');
  await screen.findByText('Not now.');
  await press('Delete');
  await screen.findByText('The notice has been deleted.');
  expect(screen.queryByText('Timetable of the internal tests')).toBeNull();
});

test('who has no category yet adds one while writing; a lost answer posts nothing twice, and no notice stays without readers unasked', async () => {
  const portal = createPortal();
  portal.switches.grant('faculty', ...rights);
  await openApp({ as: 'faculty', at: 'addNewNotice', portal });
  await press('Add Category');
  fireEvent.changeText(await screen.findByLabelText('Category Name'), 'Hackathon');
  fireEvent.changeText(screen.getByLabelText('Category Series'), 'HCK');
  await pressOneOf('Add Category');
  await screen.findByText('Please Select Department');
  await press(/^Department, Select Multiple/);
  await press('Mechanical Engineering', 'checkbox');
  await press('Done');
  await pressOneOf('Add Category');
  await screen.findByText('Category has been Added Successfully !');
  await press('Close');
  await press('Department, Select Department');
  await press('Mechanical Engineering', 'checkbox');
  await press('Done');
  fireEvent.changeText(screen.getByLabelText('Title'), 'Hack');
  fireEvent.changeText(screen.getByLabelText('Description'), 'Come.');
  await pickDay('Date', '2027-03-05');
  await choose(/^Academic Year/, '2026-27');
  portal.switches.once('postNotice', 'lose');
  await press('Next');
  await screen.findByText(/^You have 0 selected/);
  expect(sent(portal, 'postNotice')).toMatchObject([{ sendNotification: 'false' }]);
  await act(async () => void goBack());
  await press('Stay');
  expect(navigationRef.getCurrentRoute()?.name).toBe('addNewNotice');
  await press('Add Assignees');
  await press('Mechanical Engineering', 'checkbox');
  await pressOneOf('Add Assignees');
  portal.switches.once('addNoticeRoleWiseAssignee', 'lose');
  await press('Save');
  await screen.findByText('The assignees have been added.');
  expect(sent(portal, 'addNoticeRoleWiseAssignee')).toHaveLength(1);
});
