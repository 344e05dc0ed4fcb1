import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { leaveById, leaveStatus } from '#portal/institute/studentLeaves';
import { createPortal, type Portal } from '#portal/portal';
import { FilterDateSelection } from '@/components';
import { goBack, navigationRef } from '@/navigation';
import { push } from '@/platform/push';
import { openApp, sent } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';
import { cardOf, type LeaveApproval } from './leaveApprovals';

const openList = (portal: Portal, user?: string) =>
  openApp({ as: 'faculty', user, at: 'AcademicPlanning', params: { screen: 'StudentLeave' }, portal });
const opens = (moduleName: string, uniqueId: string) =>
  act(async () => push.standIn.open({ data: { moduleName, uniqueId } }));
const asked = (portal: Portal) => sent(portal, 'getStudentLeaves');

/** On the page, and then in the dialog that stands before it. */
async function decide(word: 'Approve' | 'Reject') {
  const [button] = await screen.findAllByRole('button', { name: word });
  await act(async () => void fireEvent.press(button));
}

test('a request goes through both levels, and its learner reads how it ended', async () => {
  const portal = await openApp({ as: 'faculty' });
  const leave = leaveById(portal.world, '5203');
  if (!leave) throw new Error('The learner has asked for a leave.');
  await opens('Academic Planning', leave.id);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('StudentLeaveDetailScreen'));
  await decide('Approve');
  fireEvent.changeText(await screen.findByLabelText('Remark'), 'Get well soon');
  portal.switches.once('academicPlanning_appRejStudentLeave', {
    reply: { success: 'true', status: 'fail', message: 'The approval could not be stored.' },
  });
  await decide('Approve');
  await said('The approval could not be stored.');
  expect(screen.getByLabelText('Remark').props.value).toBe('Get well soon');
  leave.toDate = '2031-01-01';
  await decide('Approve');
  await said(/has changed since you opened it/);
  await screen.findByText(/1 Jan 2031/);
  expect(leave.levels[0]?.status).toBe('pending');
  await decide('Approve');
  expect(screen.getByLabelText('Remark').props.value).toBe('Get well soon');
  await decide('Approve');
  await said('Leave request has been approved.');
  await screen.findByRole('button', { name: 'Inprogress' });
  expect(leave.levels[0]).toMatchObject({ status: 'approved', remark: 'Get well soon' });
  // The message has done its work: the list shows all requests, with its filters.
  expect(asked(portal)[0]).toMatchObject({ reqId: leave.id, page: 1, limit: 1 });
  expect(asked(portal).at(-1)).toMatchObject({ reqId: '', limit: 10 });

  await openList(portal, 'sunita');
  await press('Inprogress');
  await decide('Reject');
  await screen.findByLabelText('Remark');
  portal.switches.once('academicPlanning_appRejStudentLeave', 'lose');
  await decide('Reject');
  await said('Leave request has been rejected.');
  expect(leaveStatus(leave)).toBe('rejected');

  await openApp({ as: 'learner', portal });
  await opens('Academic Planning', leave.id);
  await screen.findByText('Head of Department | Prof. Sunita Rao');
  expect(screen.getAllByText('Rejected').length).toBeGreaterThan(0);
});

test('the list is narrowed by dates, place and name, and a failed one is not an empty one', async () => {
  const portal = createPortal();
  portal.switches.once('getStudentLeaves', 'refuse');
  await openList(portal);
  await press('Retry');
  await screen.findByText('Pranav Iyer');
  const day = (label: string, text: string) =>
    act(async () =>
      screen
        .UNSAFE_getAllByType(FilterDateSelection)
        .find(({ props }) => props.label === label)
        ?.props.onSelect(text),
    );
  await day('From Date', '2020-01-01');
  await screen.findByText('Select both dates to see the leaves between them.');
  screen.getByText('Pranav Iyer');
  await day('To Date', '2020-01-31');
  await screen.findByText('Leave has not been requested yet.');
  expect(asked(portal).at(-1)).toMatchObject({ fromDate: '2020-01-01', toDate: '2020-01-31', programId: [] });
  await day('From Date', '');
  await day('To Date', '');

  await press(/^Department/);
  const [first] = await screen.findAllByRole('option');
  await act(async () => void fireEvent.press(first));
  await waitFor(() => expect(asked(portal).at(-1)?.programId).not.toEqual([]));
  await press(/^Program/);
  await press('Computer Engineering', 'option');
  await press(/^Group/);
  await press('Semester 5', 'option');
  await waitFor(() => expect(asked(portal).at(-1)).toMatchObject({ programId: ['51'], groupId: '503' }));
  fireEvent.changeText(screen.getByPlaceholderText('Search student'), 'asha');
  await pass(1000);
  await waitFor(() => expect(asked(portal).at(-1)).toMatchObject({ studentSearch: 'asha', page: 1 }));

  const [newest] = await screen.findAllByRole('button', { name: /^Asha Kulkarni/ });
  await act(async () => void fireEvent.press(newest));
  await act(async () => void goBack());
  await waitFor(() => expect(asked(portal).at(-1)).toMatchObject({ studentSearch: 'asha', programId: [] }));
});

const leave: LeaveApproval = {
  uid: '1',
  currentApproverLevel: 1,
  studentFirstName: 'Asha',
  studentLastName: 'Kulkarni',
  fromDate: '2024-03-05',
  toDate: '2024-03-07',
  approvalStatus: 'pending',
  addedOnDate: '2024-03-05',
  dayType: 'full day',
  startTimeReadable: '10:00 AM',
  endTimeReadable: '12:00 PM',
  leaveTypeName: 'Medical leave',
};

test.each([
  [{}, 'Applied on 05 Mar, 2024 for 3 Days'],
  [
    { dayType: 'specific duration', toDate: '2024-03-05' },
    'Applied on 05 Mar, 2024 (10:00 AM - 12:00 PM) for 1 Day',
  ],
])('%p reads "%s"', (more, note) => expect(cardOf({ ...leave, ...more }).note).toBe(note));
