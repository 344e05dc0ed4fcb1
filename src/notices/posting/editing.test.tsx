import { fireEvent, waitFor } from '@testing-library/react-native';
import { categoryAccess } from '#portal/features/notices/noticeCategories';
import { allNotices } from '#portal/features/notices/noticeData';
import { byId } from '#portal/lists';
import { createPortal } from '#portal/portal';
import { files } from '@/platform/files';
import { openApp, screen, sent } from '@/testing/openApp';
import { press } from '@/testing/press';

test('an edited notice keeps departments that its poster has lost since, and gets each new file once, whatever its name', async () => {
  const portal = createPortal();
  portal.switches.grant('faculty', 'manage_notice');
  const notice = byId(allNotices(portal.world), '731');
  if (notice) notice.postedBy = '311';
  categoryAccess(portal.world).push({ id: '90', staffId: '311', categoryId: '3', streamId: '51' });
  await openApp({ as: 'faculty', at: 'facultyNotices', portal });
  await press('Change Timetable of the internal tests');
  await press('Edit Notice Details', 'menuitem');
  fireEvent.changeText(await screen.findByLabelText('Title'), 'Timetable');
  await press('Remove rules.pdf');
  files.standIn.picked = [
    files.standIn.make('rules.pdf', 'application/pdf', 'x'),
    files.standIn.make('image.jpg', 'image/jpeg', 'y'),
    files.standIn.make('image.jpg', 'image/jpeg', 'z'),
  ];
  await press('Add Attachment');
  await screen.findByText('rules.pdf');
  portal.switches.once('updateNotice', 'lose');
  await press('Update');
  await waitFor(() => expect(notice?.title).toBe('Timetable'));
  await screen.findByText('The notice has been updated.');
  expect(sent(portal, 'updateNotice')).toMatchObject([
    { department_array: ['51', '61'], removeAttachmentArray: ['rules.pdf'], sendNotification: false },
  ]);
  expect(notice?.files).toEqual(['timetable.jpg', 'rules-2.pdf', 'image.jpg', 'image-2.jpg']);
});
