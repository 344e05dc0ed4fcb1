import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  decideLeave,
  leaveById,
  requestLeave,
  type StudentLeave,
  studentLeaves,
} from '#portal/institute/studentLeaves';
import { createPortal, type Portal } from '#portal/portal';
import { FilterDateSelection, List } from '@/components';
import { go } from '@/navigation';
import { files } from '@/platform/files';
import { network } from '@/platform/network';
import { push } from '@/platform/push';
import { when } from '@/testing/besideOthers';
import { openApp, reopenApp, sent } from '@/testing/openApp';
import { choose, pass, pickDay, press, said, type } from '@/testing/press';

const listAction = 'academicPlanning_getStudentLeaveRequest';
const addAction = 'academicPlanning_addStudentLeaveRequest';

const openList = (portal?: Portal) =>
  openApp({ as: 'learner', at: 'StudentAcademicPlanning', params: { screen: 'leave-request' }, portal });
test('a leave applied for survives every mishap, is sent once and is seen decided', async () => {
  const portal = await openList();
  await press('Raise Request');
  await choose(/^Leave Type/, 'Medical leave');
  await pickDay('From Date', '2027-01-11');
  await pickDay('To Date', '2027-01-12');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Fever');

  await reopenApp();
  await act(() => go('StudentAcademicPlanning', { screen: 'leave-request' }));
  await press('Raise Request');
  await screen.findByDisplayValue('Fever');
  files.standIn.picked = [files.standIn.make('certificate.png', 'image/png', 'x')];
  await press('Add Attachment');
  await press('Back');
  await press('Stay');
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await screen.findByText('No Internet Connection');
  await act(async () => network.set({ connected: true, kind: 'wifi' }));
  portal.switches.once(addAction, { reply: { success: 'true', status: 'fail', message: 'Not today.' } });
  await press('Raise Request');
  await said('Not today.');

  portal.switches.once(addAction, 'lose');
  const save = await screen.findByRole('button', { name: 'Raise Request' });
  await act(async () => {
    fireEvent.press(save);
    fireEvent.press(save);
  });
  await screen.findByRole('button', { name: /^11 Jan 2027 to 12 Jan 2027/ });
  expect(sent(portal, addAction)).toHaveLength(2);
  const leave = studentLeaves(portal.world).at(-1);
  expect(leave).toMatchObject({ reason: 'Fever', attachments: ['certificate.png'], dayType: 'full day' });

  if (leave) decideLeave(portal.world, leave, 'approved');
  await press(/^11 Jan 2027/);
  await screen.findByText('Class Teacher | Dr. Vikram Joshi');
  await screen.findAllByText('Inprogress');
});

test('a file is stored once when its answer got lost and the reason is corrected', async () => {
  const portal = await openList();
  await press('Raise Request');
  await choose(/^Leave Type/, 'Medical leave');
  await pickDay('From Date', '2027-01-11');
  await pickDay('To Date', '2027-01-12');
  files.standIn.picked = [files.standIn.make('image.jpg', 'image/jpeg', 'x')];
  await press('Add Attachment');
  portal.switches.once(addAction, 'lose');
  when(portal, addAction, () => portal.switches.offline());
  await press('Raise Request');
  await pass(20_000);
  portal.switches.offline(false);
  await type('Reason', 'Fever');
  await press('Raise Request');
  await said('Saved without your latest changes');
  await press('OK');
  await press('Save');
  await screen.findByRole('button', { name: /^11 Jan 2027 to 12 Jan 2027/ });
  expect(studentLeaves(portal.world).at(-1)).toMatchObject({ reason: 'Fever', attachments: ['image.jpg'] });
});

test('a file taken off a request is deleted once the change is saved, and not before', async () => {
  const portal = await openList();
  const leave = leaveById(portal.world, '5203');
  await press(/^Medical leave/);
  await press('More');
  await press('Edit', 'menuitem');
  await press('Remove doctor-certificate.pdf');
  files.standIn.picked = [files.standIn.make('doctor-certificate.pdf', 'application/pdf', 'x')];
  await press('Add Attachment');
  const [level] = leave?.levels ?? [];
  if (level) level.status = 'approved';
  await press('Save');
  await said(/can no longer be changed/);
  expect(sent(portal, 'academicPlanning_updateStudentLeaveRequest')).toEqual([]);
  if (level) level.status = 'pending';
  portal.switches.once('academicPlanning_updateStudentLeaveRequest', 'refuse');
  await press('Save');
  await said('Something went wrong,. please try again after some time.');
  expect(leave?.attachments).toEqual(['doctor-certificate.pdf']);

  await press('Save');
  await screen.findByRole('button', { name: /^Sports meet/ });
  const saved = portal.log.findLast(({ action }) => action === 'academicPlanning_updateStudentLeaveRequest');
  expect(saved?.files).toMatchObject([{ name: 'doctor-certificate-2.pdf' }]);
  expect(leave?.attachments).toEqual(['doctor-certificate-2.pdf']);
});

test('a decided request can no longer be changed; files can be added to it and deleted from it', async () => {
  const portal = await openList();
  await press(/^Sports meet/);
  await screen.findByText('Head of Department | Prof. Sunita Rao');
  expect(screen.queryByRole('button', { name: 'More' })).toBeNull();
  files.standIn.picked = [files.standIn.make('medal.png', 'image/png', 'x')];
  portal.switches.once('academicPlanning_addStudentLeaveRequestAttachment', 'lose');
  await press('Add Attachment');
  await screen.findByText('medal.png');
  await press('Remove team-list.jpg');
  await press('Delete');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'team-list.jpg' })).toBeNull());
  expect(leaveById(portal.world, '5202')?.attachments).toEqual(['medal.png']);
});

test.each([false, true])(
  'an opened message leads to its request, once; the portal fails: %s',
  async (fails) => {
    const portal = await openApp({ as: 'learner' });
    if (fails) portal.switches.once(listAction, 'refuse');
    await act(async () => push.standIn.open({ data: { moduleName: 'Academic Planning', uniqueId: '5202' } }));
    await screen.findByText(fails ? /^Something went wrong/ : 'Head of Department | Prof. Sunita Rao');
    expect(sent(portal, listAction)[0]).toMatchObject({ reqId: '5202', limit: 1 });

    if (!fails) await press('Back');
    await screen.findByRole('button', { name: /^Medical leave/ });
    await waitFor(() => expect(sent(portal, listAction).at(-1)).toMatchObject({ reqId: '', limit: 10 }));
  },
);

test('pages follow one another; a filter asks anew, half a range of dates for nothing', async () => {
  const portal = createPortal();
  const [, sports] = studentLeaves(portal.world);
  for (let count = 0; count < 22; count++) requestLeave(portal.world, '4117', sports as StudentLeave);
  await openList(portal);
  await screen.findAllByRole('button', { name: /^Sports meet/ });
  const asked = () => sent(portal, listAction);
  for (let pages = 0; pages < 4; pages++) await act(async () => screen.UNSAFE_getByType(List).props.more());
  expect(asked().map(({ pageIndex }) => pageIndex)).toEqual([1, 2, 3]);

  const pickFilter = (at: number, day: string) =>
    act(async () => screen.UNSAFE_getAllByType(FilterDateSelection)[at]?.props.onSelect(day));
  await pickFilter(0, '2027-01-01');
  expect(asked()).toHaveLength(3);
  await pickFilter(1, '2027-01-02');
  expect(asked().at(-1)).toMatchObject({ fromDate: '2027-01-01', toDate: '2027-01-02', pageIndex: 1 });
  await choose(/^Leave Type/, 'Medical leave');
  expect(asked().at(-1)).toMatchObject({ fromDate: '2027-01-01', leaveTypeIdArray: ['61'] });
});
