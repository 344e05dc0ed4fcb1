import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { categoryAccess } from '#portal/features/notices/noticeCategories';
import { allNotices, newNotice } from '#portal/features/notices/noticeData';
import { byId } from '#portal/lists';
import { createPortal } from '#portal/portal';
import { go } from '@/navigation';
import { files } from '@/platform/files';
import { when } from '@/testing/besideOthers';
import { openApp, reopenApp, screen, sent } from '@/testing/openApp';
import { choose, pickDay, press, pressOneOf, said, type } from '@/testing/press';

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
  if (notice) notice.description = '<p>Corrected on <b>another</b> device</p>';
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
  expect(notice?.description).toBe('<p>Corrected on <b>another</b> device</p>');
});

test('a corrected notice keeps its link, and no colleague’s text is written over unasked', async () => {
  const portal = createPortal();
  portal.switches.grant('faculty', 'manage_notice');
  const notice = newNotice({
    id: '740',
    title: 'Tests',
    description: '<p>At ten, see the <a href="https://a.example/?x=1&amp;y=2">rules</a>.</p>',
    postedOn: portal.world.now(),
    postedBy: '311',
  });
  allNotices(portal.world).unshift(notice);
  await openApp({ as: 'faculty', at: 'editBasicDetails', params: { notice: { noticeId: '740' } }, portal });
  await screen.findByDisplayValue('At ten, see the rules (https://a.example/?x=1&y=2).');
  await type('Description', 'At nine, see the rules (https://a.example/?x=1&y=2).');
  notice.description = '<p>At <b>eleven</b>.</p>';
  await press('Update');
  await screen.findByText(/It says now: “At eleven\.”/);
  await press('Save mine');
  await said('The notice has been updated.');
  const address = 'https://a.example/?x=1&amp;y=2';
  expect(notice.description).toBe(`At nine, see the rules (<a href="${address}">${address}</a>).`);
});

test.each(['lost', 'answered late'])(
  'a photo goes into a notice beside a colleague’s of the same name, and can be taken off again, when the request is %s',
  async (what) => {
    const portal = createPortal();
    portal.switches.grant('faculty', 'manage_notice');
    const notice = newNotice({
      id: '740',
      title: 'Tests',
      description: 'At ten.',
      postedOn: portal.world.now(),
      postedBy: '311',
    });
    allNotices(portal.world).unshift(notice);
    const params = { notice: { noticeId: '740' } };
    await openApp({ as: 'faculty', at: 'editBasicDetails', params, portal });
    await type('Title', 'Test');
    files.standIn.picked = [files.standIn.make('image.jpg', 'image/jpeg', 'x')];
    await press('Add Attachment');
    notice.files.push('image.jpg');
    portal.switches.once('updateNotice', what === 'lost' ? 'fail' : 'lose');
    when(portal, 'updateNotice', () => portal.switches.once('getIndividualNoticeDetails', 'fail', 4));
    await press('Update');
    await said(/^No answer came/);
    // Both are shown by now, one's own last.
    if (what !== 'lost') await pressOneOf('Remove image.jpg');
    await press('Update');
    await said('The notice has been updated.');
    expect(notice.files).toEqual(what === 'lost' ? ['image.jpg', 'image-2.jpg'] : ['image.jpg']);
  },
);

test.each(['stays open', 'is closed by the phone'])(
  'a notice that is corrected after its answer was lost is posted once, with the correction, when the application %s',
  async (what) => {
    const portal = createPortal();
    portal.switches.grant('faculty', 'manage_notice');
    categoryAccess(portal.world).push({ id: '90', staffId: '311', categoryId: '3', streamId: '51' });
    await openApp({ as: 'faculty', at: 'addNewNotice', portal });
    await type('Title', 'Drawing test');
    await type('Description', 'In <room> 12.');
    await choose(/^Category/, 'Examinations');
    await press(/^Department/);
    await press('Computer Engineering', 'checkbox');
    await press('Done');
    await pickDay('Date', '2027-03-05');
    await choose(/^Academic Year/, '2026-27');
    files.standIn.picked = [files.standIn.make('plan.pdf', 'application/pdf', 'x')];
    await press('Add Attachment');
    const before = allNotices(portal.world).length;
    portal.switches.once('postNotice', 'lose');
    when(portal, 'postNotice', () => portal.switches.once('getNoticeList', 'fail', 4));
    await press('Next');
    await said(/^No answer came/);
    if (what === 'stays open') await press('Remove plan.pdf');
    else {
      await reopenApp();
      await act(() => go('addNewNotice'));
      await screen.findByDisplayValue('In <room> 12.');
    }
    await type('Description', 'In <room> 14.');
    await press('Next');
    await press('OK');
    await press('Next');
    await screen.findByText(/^You have 0 selected/);
    expect(allNotices(portal.world)).toHaveLength(before + 1);
    expect(allNotices(portal.world)[0]).toMatchObject({
      description: 'In &lt;room&gt; 14.',
      files: what === 'stays open' ? [] : ['plan.pdf'],
    });
  },
);
