import { act, screen } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { grievances } from '#portal/features/grievances/onlineGrievances';
import { createPortal } from '#portal/portal';
import { goToTab } from '@/navigation';
import { files } from '@/platform/files';
import { openApp } from '@/testing/openApp';
import { press, pressOneOf, said, type } from '@/testing/press';
import { judgeFiles } from './AddGrievance';
import { committeesOf, statusOf } from './records';

const file = (name: string, size = 1) => ({ ...files.standIn.make(name, 'application/pdf', 'x'), size });

test('a grievance is raised once over a lost answer, taken up, given to committees and closed with a remark', async () => {
  const portal = await openApp({ as: 'faculty', user: 'sunita', at: 'AddGrievance' });
  await type('Subject', 'The lift stands still');
  await type('Description', 'Since Monday.');
  files.standIn.picked = [file('lift.pdf'), file('letter.pdf')];
  await press('Add Attachment');
  portal.switches.once('addMyGrievance', 'lose');
  await press('Add');
  await said('Your grievance has been added.');
  const lift = grievances(portal.world).filter(({ subject }) => subject === 'The lift stands still');
  expect(lift).toMatchObject([{ files: [{ name: 'lift.pdf' }, { name: 'letter.pdf' }] }]);

  await openApp({ as: 'faculty', at: 'OnlineGrievance', portal });
  await screen.findByText('Redressal Cell');
  await act(async () => void goToTab('RedressalScreen'));
  await press('New', 'tab');
  await press(/The lift stands still/);
  await press('Accept');
  await press('Accepted', 'tab');
  await press(/The lift stands still/);
  await press('Assign Committee');
  await press('Internal Complaints Committee', 'checkbox');
  await press('Anti-Ragging Committee', 'checkbox');
  await press('Add');
  await said('Committee updated successfully.');

  await press(/The lift stands still/);
  await screen.findByText('Anti-Ragging Committee');
  await press('Edit Committees');
  await press('Campus Development Committee', 'checkbox');
  await press('Update');
  await press(/The lift stands still/);
  await press('Close grievance');
  await type('Remark', 'It runs again.');
  portal.switches.once('updateGrievanceStatus', 'refuse');
  await press('Add Remark');
  await said('Failed to add remark, please try again later.');
  await press('Add Remark');
  await screen.findByText('Closed');
  expect(lift[0]).toMatchObject({
    status: '4',
    committeeIds: ['41', '43', '42'],
    remarks: [{ text: 'It runs again.' }],
  });
});

test('a remark waits until what a colleague has noted is read, and is there once though its answer is lost', async () => {
  const portal = createPortal();
  const all = grievances(portal.world);
  const [projector] = all;
  if (!projector) throw new Error('no grievance');
  all.push(...Array.from({ length: 12 }, (_, at) => ({ ...projector, id: `7${at}`, remarks: [] })));
  const grievanceDetails = { Uniqueid: projector.id, Status: '3' };
  await openApp({ as: 'faculty', at: 'ViewEGrievanceDetails', params: { grievanceDetails }, portal });
  await press('Mark as in progress');
  await type('Remark', 'It has a new lamp.');
  projector.remarks.push({ on: portal.world.now(), by: 'Sunita Rao', text: 'The lamp is on its way.' });
  await press('Add Remark');
  await said(/^A colleague has dealt with this/);
  await screen.findByText('The lamp is on its way.');
  portal.switches.once('updateGrievanceStatus', 'lose');
  await press('Add Remark');
  await said('Remark Added Successfully...');
  expect(projector.remarks.filter(({ text }) => text === 'It has a new lamp.')).toHaveLength(1);
  await screen.findByText('In-Progress');
});

test('who decides after a colleague is told so, and a decision counts though its answer is lost', async () => {
  const portal = createPortal();
  const parking = { grievanceDetails: { Uniqueid: '604' } };
  await openApp({ as: 'faculty', at: 'ViewLatestGrievanceDetails', params: parking, portal });
  portal.switches.once('updateGrievanceStatus', 'lose');
  await press('Decline');
  await pressOneOf('Decline');
  await said('Status updated successfully...');
  const params = { grievanceDetails: { Uniqueid: '603' } };
  await openApp({ as: 'faculty', at: 'ViewLatestGrievanceDetails', params, portal });
  const library = grievances(portal.world).find(({ id }) => id === '603');
  if (library) library.status = '2';
  await press('Accept');
  await said('This grievance is decided already.');
});

test('feedback whose answer was lost stays to be sent again', async () => {
  const portal = createPortal();
  const params = { grievanceDetails: { Uniqueid: '602' } };
  await openApp({ as: 'faculty', at: 'GrievanceDetails', params, portal });
  await press('Add Feedback');
  await type('Comment', 'Thank you.');
  portal.switches.once('addMyGrievanceFeedback', 'lose');
  await pressOneOf('Add Feedback', 0);
  await said(/^No answer came. Your comment may have arrived/);
  await screen.findByDisplayValue('Thank you.');
});

test('staff outside the redressal cell see none of its lists', async () => {
  const portal = await openApp({ as: 'faculty', user: 'sunita', at: 'OnlineGrievance' });
  await screen.findByText('Redressal Cell');
  await act(async () => void goToTab('RedressalScreen'));
  await screen.findByText('Only for the redressal cell');
  expect(portal.log.some(({ action }) => action === 'getApprovedGrievances')).toBe(false);
});

test('whoever pulls a list down gets the counts above it too', async () => {
  const portal = await openApp({ as: 'faculty', at: 'OnlineGrievance' });
  portal.switches.once('getGrievancesCount', 'refuse');
  await act(async () => void goToTab('RedressalScreen'));
  await screen.findByText('The projector in room 204 flickers');
  expect(screen.queryByText('In Progress')).toBeNull();
  await act(() => screen.UNSAFE_getAllByType(RefreshControl).at(-1)?.props.onRefresh());
  await screen.findByText('In Progress');
});

test('each file is judged by itself', () => {
  const limit = 5 * 1024 * 1024;
  const { accepted, said: why } = judgeFiles(
    [file('a.PDF', limit), file('b.pdf', limit + 1), file('c.gif'), file('d.png'), file('e.jpg')],
    3,
  );
  expect(accepted.map(({ name }) => name)).toEqual(['a.PDF', 'd.png']);
  expect(why).toHaveLength(3);
});

test('a record is read as it comes', () => {
  expect([4, '4', '1', undefined].map((Status) => statusOf({ Status }).word)).toEqual([
    'Closed',
    'Closed',
    'Pending',
    'Pending',
  ]);
  expect(committeesOf({ Uniqueid: 1, AssignedCommittee: [{ '"41"': 'Complaints' }] })).toEqual([
    { id: 41, title: 'Complaints' },
  ]);
  expect(committeesOf({ Uniqueid: 1, AssignedCommittee: 'Complaints' })).toMatchObject([
    { title: 'Complaints' },
  ]);
  expect(committeesOf({ Uniqueid: 1, AssignedCommittee: '' })).toEqual([]);
});
