import { act, fireEvent, screen } from '@testing-library/react-native';
import { allCourses } from '#portal/features/courses/courseData';
import { createPortal, type Portal } from '#portal/portal';
import { openApp, sent } from '@/testing/openApp';
import { press, said } from '@/testing/press';

const write = (placeholder: string, text: string) =>
  act(async () => fireEvent.changeText(screen.getByPlaceholderText(placeholder), text));
const requestsOf = ({ world }: Portal) => allCourses(world).find(({ id }) => id === '2101')?.collaborations;

const invite = (portal: Portal) =>
  openApp({
    as: 'faculty',
    user: 'sunita',
    at: 'CollaborationRequestSentScreen',
    params: { courseId: '2101' },
    portal,
  });

test('an invitation goes only to the address that was verified, and only once', async () => {
  const portal = createPortal();
  await invite(portal);
  await screen.findByText('Vikram Joshi');
  await press('Verify');
  await screen.findByText('Please enter email for verification.');
  for (const [email, refusal] of [
    ['nobody@example.org', /^Cannot verify the entered email/],
    ['sunita.rao@sahyadri.example', /^Creator cannot be collaborator/],
    ['vikram.joshi@sahyadri.example', /already been added to collaboration$/],
  ] as const) {
    await write('Email', email);
    await press('Verify');
    await screen.findByText(refusal);
  }

  await write('Email', 'prakash.gaikwad@sahyadri.example');
  await press('Verify');
  await screen.findByText('Verified');
  await write('Message', 'Would you draw the charts?');
  await write('Email', 'leela.menon@sahyadri.example');
  expect(screen.queryByRole('button', { name: 'Send Request' })).toBeNull();
  await press('Verify');
  await screen.findByText('Verified');
  portal.switches.once('lms_sendCollaborationRequest', 'lose');
  await press('Send Request');
  await said('The request has been sent.');
  expect(sent(portal, 'lms_sendCollaborationRequest')).toMatchObject([
    { receiver_id: '351', receiver_iid: '34' },
  ]);
  expect(requestsOf(portal)).toMatchObject([
    {},
    { receiverId: '351', comment: 'Would you draw the charts?' },
  ]);
  await screen.findByText('Leela Menon');
});

test('both administrators and the colleague decide, and the author follows them', async () => {
  const portal = createPortal();
  const [first] = requestsOf(portal) ?? [];
  if (!first) throw new Error('There is an invitation.');
  requestsOf(portal)?.push({ ...first, id: '8990', receiverId: '351', comment: '' });

  const approvals = { at: 'CourseApprovalTopNavigatorScreen', portal } as const;
  await openApp({ as: 'faculty', ...approvals });
  await screen.findByRole('button', { name: 'Modify LMS Approver' });
  await press('Sender Requests', 'tab');
  await press('Approve');
  await said('No faculty is selected to update.');
  await press(/^Leela Menon/, 'radio');
  await press('Approve');
  await write('Comment here', 'Gladly.');
  portal.switches.once('lms_updateCollaborationRequestStatusByRequesterAdmin', 'fail');
  await press('Approved');
  await screen.findByText('Leela Menon, Python for Data Work');
  expect(screen.getByPlaceholderText('Comment here').props.value).toBe('Gladly.');
  await press('Approved');
  await said('The request has been approved.');

  await openApp({ as: 'faculty', user: 'leela', ...approvals });
  await press('Receiver Requests', 'tab');
  await press('Decline');
  await press('Declined');
  await said('The request has been declined.');

  await openApp({ as: 'faculty', user: 'leela', at: 'CollaborationRequestReceivedScreen', portal });
  await screen.findByText('Gladly.');
  await press('Approve');
  portal.switches.once('lms_updateCollaborationRequestStatusByReceiver', 'lose');
  await press('Approved');
  await said('The request has been updated.');
  await press('Approved', 'radio');
  await screen.findByText('Python for Data Work');

  expect(requestsOf(portal)).toMatchObject([
    { senderAdmin: { status: '' } },
    {
      senderAdmin: { status: 'approved', comment: 'Gladly.' },
      receiver: { status: 'approved' },
      receiverAdmin: { status: 'declined' },
    },
  ]);
  expect(sent(portal, 'lms_updateCollaborationRequestStatusByReceiver')).toHaveLength(1);
  await invite(portal);
  await screen.findByText('Gladly.');
  expect(screen.getAllByText('Approved')).toHaveLength(2);
});

test('a decision of which nobody has heard is not taken for another one', async () => {
  const portal = createPortal();
  const [first] = requestsOf(portal) ?? [];
  if (!first) throw new Error('There is an invitation.');
  requestsOf(portal)?.push({ ...first, id: '8990', receiverId: '351' });
  await openApp({ as: 'faculty', at: 'CourseApprovalTopNavigatorScreen', portal });
  await press('Sender Requests', 'tab');
  await press('Approve');
  await press(/^Vikram Joshi/, 'radio');
  await press('Approve');
  portal.switches.once('lms_updateCollaborationRequestStatusByRequesterAdmin', 'lose');
  portal.switches.once('lms_getCollaborationRequestsListForSenderAdmin', { slow: 1 });
  portal.switches.once('lms_getCollaborationRequestsListForSenderAdmin', 'refuse');
  await press('Approved');
  await said(/^No answer came/);
  await press('Cancel');
  await press(/^Leela Menon/, 'radio');
  await press('Decline');
  await press('Declined');
  await said('The request has been declined.');
  expect(requestsOf(portal)?.map(({ senderAdmin }) => senderAdmin.status)).toEqual(['approved', 'declined']);
});

test('an approval that got lost is not taken for done because another one of the course is', async () => {
  const portal = createPortal();
  const [first] = requestsOf(portal) ?? [];
  if (!first) throw new Error('There is an invitation.');
  const approved = { ...first, id: '8990', receiverId: '351' };
  requestsOf(portal)?.push({ ...approved, senderAdmin: { ...first.senderAdmin, status: 'approved' } });
  await openApp({ as: 'faculty', at: 'CourseApprovalTopNavigatorScreen', portal });
  await press('Sender Requests', 'tab');
  await press('Approve');
  await press(/^Vikram Joshi/, 'radio');
  await press('Approve');
  portal.switches.once('lms_updateCollaborationRequestStatusByRequesterAdmin', 'fail');
  await press('Approved');
  await said(/^No answer came/);
  await press('Approved');
  await press('Send Again');
  await said('The request has been approved.');
  expect(first.senderAdmin.status).toBe('approved');
});

test('a comment stays until somebody knows that it has arrived, which no list tells the sender’s side', async () => {
  const portal = await openApp({ as: 'faculty', at: 'CourseApprovalTopNavigatorScreen' });
  await press('Sender Requests', 'tab');
  await press('Approve');
  await press(/^Vikram Joshi/, 'radio');
  await press('Approve');
  await write('Comment here', 'Gladly.');
  portal.switches.once('lms_updateCollaborationRequestStatusByRequesterAdmin', 'lose');
  await press('Approved');
  await said(/^No answer came/);
  expect(screen.getByPlaceholderText('Comment here').props.value).toBe('Gladly.');
});

test('what another administrator has decided meanwhile is not written over unseen', async () => {
  const portal = createPortal();
  const [request] = requestsOf(portal) ?? [];
  await openApp({ as: 'faculty', at: 'CourseApprovalTopNavigatorScreen', portal });
  await press('Sender Requests', 'tab');
  await press('Approve');
  await press(/^Vikram Joshi/, 'radio');
  await press('Approve');
  if (request) request.senderAdmin = { ...request.senderAdmin, status: 'declined' };
  await press('Approved');
  await said(/^This request has been decided meanwhile/);
  expect(request?.senderAdmin.status).toBe('declined');
});
