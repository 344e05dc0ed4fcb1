import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { type Leave, leaveBook, punchOf } from '#portal/features/leave/leaveData';
import { decideTransfer, offerSession } from '#portal/institute/sessionTransfers';
import { teaching } from '#portal/institute/teachingSessions';
import { createPortal, type Portal } from '#portal/portal';
import { day } from '#portal/text';
import { goBack, goToTab, navigationRef, type RouteName, type RouteParams, resetTo } from '@/navigation';
import { files } from '@/platform/files';
import { pressUnheard } from '@/testing/besideOthers';
import { openApp, reopenApp, screen } from '@/testing/openApp';
import { choose, pass, pickDay, pickTime, press, pressOneOf, said } from '@/testing/press';

const { standIn } = files;
const pdf = () => standIn.make('certificate.pdf', 'application/pdf', 'x');
const sent = ({ log }: Portal, action: string) => log.filter((request) => request.action === action);
const newest = (portal: Portal) => leaveBook(portal.world).leaves.at(-1);
/** Two Sundays on: nobody teaches then. */
const freeDay = (portal: Portal, more = 0) => {
  const now = portal.world.now();
  return day(portal.world.inDays(14 - now.getDay() + more * 7, '12:00'));
};

async function fillIn(date: string, type: RegExp | string) {
  await screen.findByLabelText('Reason');
  await pickDay('From Date', date);
  await pickDay('To Date', date);
  await press(/^Leave Type/);
  await press(type, 'option');
}

describe.each([false, true])('with the newer service: %s', (newer) => {
  const open = async (at: 'LeaveApplyScreen' | 'LeaveManagement' = 'LeaveApplyScreen') => {
    const portal = createPortal();
    portal.switches.leaveService({ newer });
    await openApp({ as: 'faculty', at, portal });
    return portal;
  };

  test('a half day is moved, sent with a file and two colleagues, and stands in the list once', async () => {
    const portal = await open();
    await fillIn(freeDay(portal), /^Duty Leave/);
    await press(/^Leave Day/);
    await press('Second Half', 'option');
    await pickDay('To Date', freeDay(portal, 1));
    await pickDay('From Date', freeDay(portal, 1));
    fireEvent.changeText(screen.getByLabelText('Reason'), 'Conference');
    await press(/^Alternate Responsible/);
    await press(/^Anjali Deshpande/, 'checkbox');
    await press(/^Farhan Qureshi/, 'checkbox');
    await press('Done');
    standIn.picked = [pdf()];
    await press('Add Attachment');
    portal.switches.expireTokens('faculty');
    await press('Apply');
    await screen.findByText('Leave applied successfully.', {}, { timeout: 8000 });
    expect(newest(portal)).toMatchObject({
      from: freeDay(portal, 1),
      to: freeDay(portal, 1),
      days: 0.5,
      dayType: 'halfday-2',
      file: expect.stringMatching(/certificate\.pdf$/),
    });
    const { standIns, leaves } = leaveBook(portal.world);
    expect(standIns.filter(({ leaveId }) => leaveId === newest(portal)?.id)).toHaveLength(2);
    expect(leaves.filter(({ reason }) => reason === 'Conference')).toHaveLength(1);
  });

  test('two approvers decide in their order; then it can no longer be edited', async () => {
    const portal = createPortal();
    portal.switches.leaveService({ newer });
    const [leave] = leaveBook(portal.world).leaves;
    Object.assign(leave as Leave, { dayType: 'halfday-1', days: 0.5 });
    const decideAs = async (user: string, meanwhile = () => {}) => {
      await openApp({
        as: 'faculty',
        user,
        at: 'TeamLeaveView',
        params: { leaveDetails: { Uniqueid: '8101' } },
        portal,
      });
      await press('Approve');
      fireEvent.changeText(screen.getByPlaceholderText('Enter your remark here'), 'Fine');
      meanwhile();
      await pressOneOf('Approve');
    };
    await decideAs('prakash');
    await screen.findByText('It is not your turn to decide.');
    await decideAs('sunita', () => Object.assign(leave as Leave, { dayType: 'halfday-2' }));
    await said(/has changed since you opened it/);
    await screen.findByText(/, Second Half$/);
    await press('Approve');
    portal.switches.once(newer ? 'requestApproveRejectWithNewLeaveType' : 'requestApproveReject', 'lose');
    await pressOneOf('Approve');
    await screen.findByText('Request Approved successfully.');
    expect(screen.queryByRole('button', { name: 'Reject' })).toBeNull();
    await openApp({
      as: 'faculty',
      at: 'LeaveViewScreen',
      params: { leaveDetails: { Uniqueid: '8101' } },
      portal,
    });
    await screen.findByText('In Progress');
    screen.getByText('yet to approve');
    expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
    await decideAs('prakash');
    await screen.findByText('Request Approved successfully.');
    expect(leave).toMatchObject({
      status: 'Approved',
      decisions: [{ comment: 'Fine' }, { comment: 'Fine' }],
    });
    await pass(2000);
    screen.getByText('Request Approved successfully.');
    await pass(1500);
    expect(navigationRef.getCurrentRoute()?.name).toBe('TeamLeave');
  });
});

test.each([
  [/^Medical Leave/, 'Attachment is mandatory for continued processing.'],
  [/^Duty Leave/, 'Please select alternate responsible.'],
])('%s is judged by its rules, however quickly it is sent', async (type, problem) => {
  const portal = createPortal();
  portal.switches.once('validateLeaveTypeRestrictions', { slow: 5000 });
  await openApp({ as: 'faculty', at: 'LeaveApplyScreen', portal });
  await fillIn(freeDay(portal), type);
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Unwell');
  await choose(/^Leave Day/, 'Full Day');
  await press('Apply');
  await waitFor(() => expect(screen.getAllByText(problem)).toHaveLength(2));
  expect(sent(portal, 'requestLeave')).toHaveLength(0);
});

test('of two versions of a type the chosen one is sent, with the days that the portal counts', async () => {
  const portal = createPortal();
  portal.switches.leaveService({ newer: true });
  const casual = { leaveTypeId: 41, leaveTypeTitle: 'Casual Leave', leaveTypeUnit: 'DAYS' };
  const data = [3, 4].map((versionNumber) => ({ ...casual, versionNumber }));
  portal.switches.once('getApplicableLeaveTypesForEmployee', { reply: { success: 'true', data } }, 3);
  const rules = { success: 'true', status: 'success', leaveDaysCount: 0, approverIdArray: ['312'] };
  portal.switches.once('validateLeaveTypeRestrictions', { reply: rules }, 9);
  await openApp({ as: 'faculty', at: 'LeaveApplyScreen', portal });
  await fillIn(freeDay(portal), 'Casual Leave | 4');
  await choose(/^Leave Day/, 'Full Day');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Rest');
  await press('Apply');
  await waitFor(() =>
    expect(sent(portal, 'requestLeaveWithNewLeaveType')[0]?.payload).toMatchObject({
      versionNo: '4',
      leave_day_count: 0,
    }),
  );
});

test('a chosen type stays chosen while the types of other days are on their way', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'LeaveApplyScreen', portal });
  await fillIn(freeDay(portal), /^Casual Leave/);
  await choose(/^Leave Day/, 'Full Day');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Rest');
  await pickDay('To Date', freeDay(portal, 1));
  portal.switches.once('getAssignedLeavePolicyToEmployee', { slow: 500 }, 2);
  await pickDay('From Date', freeDay(portal, 1));
  await press('Apply');
  await screen.findByText('Leave applied successfully.');
  expect(newest(portal)).toMatchObject({ to: freeDay(portal, 1), reason: 'Rest' });
});

test('a leave that an approver has begun to approve meanwhile is not cancelled', async () => {
  const portal = createPortal();
  const params = { leaveDetails: { Uniqueid: '8101' } };
  await openApp({ as: 'faculty', at: 'LeaveViewScreen', params, portal });
  await press('Cancel Leave');
  Object.assign(leaveBook(portal.world).leaves[0] as Leave, { status: 'Approval in progress' });
  await press('Yes');
  await said(/^Leave cancellation is not permissible once approval has been granted/);
  await screen.findByText(/^Editing or canceling the leave is not permitted/);
  expect(sent(portal, 'cancelAppliedLeave')).toHaveLength(0);
});

test('a compensatory leave names the day that was worked for it', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LeaveApplyScreen' });
  await fillIn(freeDay(portal), /^Compensatory Leave/);
  await choose(/^Leave Day/, 'Full Day');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Open day');
  await press('Apply');
  await said('Please select extra working days.');
  expect(screen.queryByText('Alternate Responsible')).toBeNull();
  const worked = day(portal.world.inDays(-6, '12:00'));
  await choose(/^Extra Working Day/, worked);
  await press('Apply');
  await screen.findByText('Leave applied successfully.');
  expect(newest(portal)?.extraDay).toBe(worked);
});

test('after a leave that a message has opened, the next one is opened from the list', async () => {
  await openApp({ as: 'faculty', at: 'TeamLeaveView', params: { leaveDetails: { Uniqueid: '8103' } } });
  await press('Approve');
  await pressOneOf('Approve');
  await screen.findByText('Request Approved successfully.');
  await pass(3500);
  await press(/^Waiting/);
  await press(/^Farhan Qureshi/);
  await screen.findByText('Bank');
  await pass(4000);
  screen.getByRole('button', { name: 'Approve' });
});

test('who has approved a leave provisionally decides once more', async () => {
  const portal = createPortal();
  const params = { leaveDetails: { Uniqueid: '8101' } };
  await openApp({ as: 'faculty', user: 'sunita', at: 'TeamLeaveView', params, portal });
  await press('Approve');
  await press('Provisional Approval');
  await screen.findByText('Request Provisional approve successfully.');
  await press('Reject');
  await pressOneOf('Reject');
  await waitFor(() => expect(leaveBook(portal.world).leaves[0]?.status).toBe('Rejected'));
});

test('an approved leave is taken back when the approvers agree', async () => {
  const portal = createPortal();
  const params = { leaveDetails: { Uniqueid: '8102' } };
  await openApp({ as: 'faculty', at: 'LeaveViewScreen', params, portal });
  await press('Cancel Leave');
  await press('Yes');
  await said('Cancel leave request sent successfully.');
  for (const user of ['sunita', 'prakash']) {
    await openApp({ as: 'faculty', user, at: 'TeamLeaveView', params, portal });
    await press('Approve');
    await screen.findByText('Are you sure you want to approve cancellation request ?');
    await pressOneOf('Approve');
    await screen.findByText('Request Approved successfully.');
  }
  expect(leaveBook(portal.world).leaves[1]?.status).toBe('Cancelled');
});

test('a lost answer makes no second leave', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LeaveApplyScreen' });
  await fillIn(freeDay(portal), /^Short Leave/);
  await pickTime('Start Time', '10:00');
  await pickTime('End Time', '10:30');
  fireEvent.changeText(screen.getByLabelText('Duration in Minutes'), '45');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Bank');
  portal.switches.once('requestLeave', 'lose');
  await press('Apply');
  await screen.findByText('Your leave request has been saved.', {}, { timeout: 8000 });
  expect(sent(portal, 'requestLeave')).toHaveLength(1);
  expect(newest(portal)).toMatchObject({ minutes: 45, dayType: 'shortleave' });
});

test('what is typed after a lost answer changes the leave that had arrived', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LeaveApplyScreen' });
  await fillIn(freeDay(portal), /^Casual Leave/);
  await choose(/^Leave Day/, 'Full Day');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Rest');
  standIn.picked = [pdf()];
  await press('Add Attachment');
  portal.switches.once('requestLeave', 'lose');
  portal.switches.once('getRequestedLeaveDetails', { slow: 1 });
  portal.switches.once('getRequestedLeaveDetails', 'lose', 4);
  await press('Apply');
  await said(/^No answer came/);
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Rest at home');
  await press('Apply');
  await screen.findByText('Saved without your latest changes');
  await press('OK');
  await press('Save');
  await screen.findByText('Leave updated successfully.');
  expect(newest(portal)).toMatchObject({
    from: freeDay(portal),
    reason: 'Rest at home',
    file: expect.stringMatching(/certificate\.pdf$/),
  });
  expect(sent(portal, 'requestLeave')).toHaveLength(1);
  expect(sent(portal, 'updateRequestedLeaveAttachment')).toEqual([]);
});

/** Opens one's own leave, as the portal has it by then, to change it. */
async function edit(
  change: (leave: Leave, book: ReturnType<typeof leaveBook>, switches: Portal['switches']) => void,
  newer = false,
) {
  const portal = createPortal();
  portal.switches.leaveService({ newer });
  const book = leaveBook(portal.world);
  const leave = book.leaves[0] as Leave;
  change(leave, book, portal.switches);
  const leaveDetails = { Uniqueid: leave.id };
  await openApp({ as: 'faculty', at: 'LeaveViewScreen', params: { leaveDetails }, portal });
  await press('Edit');
  await screen.findByLabelText('Reason');
  return { portal, leave, book };
}

test('a leave whose type is no longer offered can be changed, and a change that got lost is never called saved', async () => {
  const { portal, leave } = await edit((stored, _, { once }) => {
    Object.assign(stored, { typeId: '43' });
    once('getAssignedLeavePolicyToEmployee', { reply: { success: 'true', data: '' } }, 9);
  });
  await choose(/^Leave Day/, 'First Half');
  screen.getByRole('button', { name: /^Alternate Responsible/ });
  portal.switches.once('updateRequestedLeave', 'fail');
  await press('Save');
  await said(/^No answer came/);
  expect(leave.dayType).toBe('fullday');
  await press('Save');
  await screen.findByText('Leave updated successfully.');
  expect(leave).toMatchObject({ dayType: 'halfday-1', days: 0.5 });
});

test('a file that could not be changed stays in the form, though the leave is saved', async () => {
  const old = 'files/old-letter.pdf';
  const { portal, leave } = await edit((stored) => Object.assign(stored, { file: old }), true);
  await press(/^Remove old-letter/);
  standIn.picked = [pdf()];
  await press('Add Attachment');
  portal.switches.once('updateRequestedLeaveAttachment', 'fail');
  await press('Save');
  await screen.findByText('The attachment could not be changed. Please try again.');
  expect(leave.file).toBe(old);
  await press('Save');
  await screen.findByText('Leave updated successfully.');
  expect(leave.file).toMatch(/certificate\.pdf$/);
});

test('a file that arrived though its answer got lost can be taken off again', async () => {
  const { portal, leave } = await edit(() => {});
  standIn.picked = [pdf()];
  await press('Add Attachment');
  portal.switches.once('updateRequestedLeaveAttachment', 'lose');
  await press('Save');
  await said(/^The attachment could not be changed/);
  expect(leave.file).toMatch(/certificate\.pdf$/);
  await press(/^Remove .*certificate\.pdf$/);
  await press('Save');
  await screen.findByText('Leave updated successfully.');
  expect(leave.file ?? '').toBe('');
});

test('a short leave opens with its times, and colleagues taken off together are all gone', async () => {
  const { leave, book } = await edit((stored, { standIns }) => {
    Object.assign(stored, { typeId: '44', dayType: 'shortleave', minutes: 45, start: '10:00' });
    for (const toId of ['320', '321'])
      standIns.push({ id: `9${toId}`, leaveId: stored.id, toId, status: 'Pending', comment: '' });
  });
  await press(/^Alternate Responsible/);
  await press(/^Anjali Deshpande/, 'checkbox');
  await press(/^Farhan Qureshi/, 'checkbox');
  await press('Done');
  await waitFor(() => expect(book.standIns.filter(({ leaveId }) => leaveId === leave.id)).toEqual([]));
  await press('Save');
  await screen.findByText('Leave updated successfully.');
  expect(leave.minutes).toBe(45);
  expect(book.standIns.filter(({ leaveId }) => leaveId === leave.id)).toEqual([]);
});

test('the older service decides itself about a type that the check does not know', async () => {
  const portal = createPortal();
  const reply = { success: 'true', status: 'failed', message: 'This type of leave is not known.' };
  portal.switches.once('validateLeaveTypeRestrictions', { reply }, 9);
  await openApp({ as: 'faculty', at: 'LeaveApplyScreen', portal });
  await fillIn(freeDay(portal), /^Casual Leave/);
  await choose(/^Leave Day/, 'Full Day');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Rest');
  await press('Apply');
  await screen.findByText('Leave applied successfully.');
});

describe('after a restart', () => {
  const reopenAt = async <Name extends RouteName>(name: Name, params?: RouteParams[Name]) => {
    await reopenApp();
    await act(() => resetTo({ name: 'LeaveManagement' }, { name, params }));
    await screen.findByLabelText('Reason');
    await pass(500);
    return screen.getByLabelText('Reason').props.value;
  };

  test('a leave that stands already is not in the form again', async () => {
    const portal = await openApp({ as: 'faculty', at: 'LeaveApplyScreen' });
    await fillIn(freeDay(portal), /^Duty Leave/);
    await choose(/^Leave Day/, 'Full Day');
    fireEvent.changeText(screen.getByLabelText('Reason'), 'Rest');
    await press(/^Alternate Responsible/);
    await press(/^Anjali Deshpande/, 'checkbox');
    await press('Done');
    const reply = { success: 'true', status: 'fail', message: 'She is on leave herself.' };
    portal.switches.once('leaveAddAlternateResponsibleRequest', { reply });
    await press('Apply');
    await screen.findByText(/Anjali Deshpande: She is on leave herself\.$/);
    expect(await reopenAt('LeaveApplyScreen')).toBe('');
  });

  test('a certificate that has to be chosen again goes into a leave whose change had arrived', async () => {
    const { portal, leave } = await edit(() => {});
    const attach = async () => {
      standIn.picked = [pdf()];
      await press('Add Attachment');
    };
    await press(/^Alternate Responsible/);
    await press(/^Anjali Deshpande/, 'checkbox');
    await press('Done');
    await attach();
    await pressUnheard(portal, 'updateRequestedLeave', 'Save');
    await reopenAt('EditLeaveScreen', { leaveDetails: { Uniqueid: leave.id } });
    await attach();
    await press('Save');
    await screen.findByText('Your leave request has been saved.');
    expect(leave.file).toMatch(/certificate\.pdf$/);
  });

  test('what was written for somebody of the team is never sent for oneself', async () => {
    const screenOf = (name: 'TeamRegularization' | 'RegularizationScreen') => ({ screen: name });
    await openApp({
      as: 'faculty',
      at: 'RegularizationApplyScreen',
      params: screenOf('TeamRegularization'),
    });
    await choose(/^Employee/, 'Anjali Deshpande');
    fireEvent.changeText(screen.getByLabelText('Reason'), 'On duty');
    await pass(500);
    expect(await reopenAt('RegularizationApplyScreen', screenOf('TeamRegularization'))).toBe('On duty');
    expect(await reopenAt('RegularizationApplyScreen', screenOf('RegularizationScreen'))).toBe('');
  });
});

test('a session of these days bars the leave until a colleague has taken it over', async () => {
  const portal = createPortal();
  portal.switches.leaveService({ mustTransfer: true });
  const today = day(portal.world.now());
  const own = teaching(portal.world).sessions.filter(
    ({ facultyId, date, cancelled }) => facultyId === '311' && date > today && !cancelled,
  );
  const date = own[0]?.date ?? '';
  await openApp({ as: 'faculty', at: 'LeaveApplyScreen', portal });
  await fillIn(date, /^Casual Leave/);
  await press(/^Leave Day/);
  await press('Full Day', 'option');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Wedding');
  await press('Apply');
  await waitFor(() => expect(screen.getAllByText(/^Please transfer the sessions/)).toHaveLength(2));
  expect(sent(portal, 'requestLeave')).toHaveLength(0);
  for (const session of own.filter((one) => one.date === date))
    decideTransfer(portal.world, offerSession(portal.world, session, '320'), 'accepted');
  await press('Apply');
  await screen.findByText('Leave applied successfully.');
});

test('a regularization is added once though its answer gets lost, and is deleted', async () => {
  const portal = createPortal();
  const params = { screen: 'RegularizationScreen' } as const;
  const { corrections } = leaveBook(portal.world);
  corrections.splice(0);
  const today = day(portal.world.now());
  await openApp({ as: 'faculty', at: 'RegularizationApplyScreen', params, portal });
  await pickDay('From Date', today);
  await pickDay('To Date', today);
  await pickTime('In Time', '09:00');
  await pickTime('Out Time', '17:00');
  await choose(/^Regularization Type/, /^Forgot to punch/);
  fireEvent.changeText(screen.getByLabelText('Reason'), 'No power');
  portal.switches.once('addUserRegularization', 'lose');
  await press('Submit');
  await screen.findByText('Regularization has been added successfully .', {}, { timeout: 8000 });
  expect(corrections).toHaveLength(1);
  await pass(3500);
  await press(/^Forgot to punch/);
  await press('Delete');
  await screen.findByText('Delete Regularization?');
  await pressOneOf('Delete');
  await said('You have deleted the regularization.');
  expect(corrections).toEqual([]);
});

test('a regularization keeps its file through a change that failed', async () => {
  const portal = createPortal();
  const [correction] = leaveBook(portal.world).corrections;
  const file = leaveBook(portal.world).corrections[1]?.file ?? '';
  if (correction) Object.assign(correction, { file, date: day(portal.world.now()) });
  await openApp({ as: 'faculty', at: 'LeaveManagement', portal });
  await act(() => goToTab('LeaveAccountNavigator', { screen: 'RegularizationScreen' }));
  await press(/^Forgot to punch/);
  await press('Edit');
  portal.switches.once('updateUserRegularizationAttachment', 'refuse');
  await press(/^Remove .*certificate\.pdf/);
  await screen.findByText('The portal refused this request.');
  await press('Update');
  await screen.findByText('Regularization updated successfully.');
  expect(correction?.file).toMatch(/certificate\.pdf$/);
});

test('a file that was added stays when the form is opened again', async () => {
  const portal = createPortal();
  const [correction] = leaveBook(portal.world).corrections;
  if (correction) correction.date = day(portal.world.now());
  await openApp({ as: 'faculty', at: 'LeaveManagement', portal });
  await act(() => goToTab('LeaveAccountNavigator', { screen: 'RegularizationScreen' }));
  await press(/^Forgot to punch/);
  await press('Edit');
  standIn.picked = [pdf()];
  await press('Add Attachment');
  await screen.findByText('The attachment has been added.');
  await act(async () => void goBack());
  await press('Edit');
  await press('Update');
  await screen.findByText('Regularization updated successfully.');
  expect(correction?.file).toMatch(/certificate\.pdf$/);
  await pass(3500);
  await press(/^Forgot to punch/);
  await press('Edit');
  await press(/^Remove .*certificate\.pdf/);
  await screen.findByText('The attachment has been removed.');
  expect(correction?.file).toBe('');
});

test('a regularization of the team is approved, and its answer stays to be read', async () => {
  const portal = createPortal();
  const { corrections } = leaveBook(portal.world);
  const correction = corrections[1];
  if (correction) correction.date = day(portal.world.now());
  // More than a page on that day.
  const others = Array.from({ length: 11 }, (_, at) => ({ ...correction, id: `89${at}`, userId: '321' }));
  corrections.unshift(...(others as typeof corrections));
  await openApp({ as: 'faculty', at: 'LeaveManagement', portal });
  await act(() => goToTab('LeaveTeamNavigator', { screen: 'TeamRegularization' }));
  await press(/^Anjali Deshpande/);
  await press('Approve');
  fireEvent.changeText(screen.getByPlaceholderText('Enter your remark here'), 'Seen there');
  await pressOneOf('Approve');
  await screen.findByText('Request Approved successfully.');
  expect(correction).toMatchObject({ status: 'Approved', comment: 'Seen there' });
  await pass(2000);
  screen.getByText('Request Approved successfully.');
  await pass(1500);
  expect(navigationRef.getCurrentRoute()?.name).toBe('TeamRegularization');
});

test('a team that has asked for nothing yet is no breakdown, though the portal refuses to list it', async () => {
  const portal = createPortal();
  for (const action of ['getMyTeamData', 'getTeamRegularization']) portal.switches.once(action, 'refuse', 9);
  await openApp({ as: 'faculty', at: 'LeaveManagement', portal });
  await act(() => goToTab('LeaveTeamNavigator', { screen: 'TeamLeave' }));
  await screen.findByText(/^As per the applied filter, .* applied for leave\.$/);
  await act(() => goToTab('LeaveTeamNavigator', { screen: 'TeamRegularization' }));
  await screen.findByText(/^As per the applied filter, .* applied for regularization\.$/);
});

test('a comment for one colleague never goes to another, and nobody stands in on days not seen', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LeaveManagement' });
  await act(() => goToTab('ResponsibleRequest'));
  const [first, second] = await screen.findAllByRole('button', { name: 'Accept' });
  await act(async () => void fireEvent.press(first as never));
  fireEvent.changeText(screen.getByPlaceholderText('Enter comment here...'), 'Only the morning');
  await press('Cancel');
  const moved = leaveBook(portal.world).leaves.find(({ id }) => id === '8104');
  Object.assign(moved as Leave, { from: freeDay(portal), to: freeDay(portal) });
  await act(async () => void fireEvent.press(second as never));
  await press('Approve');
  await said(/has changed since you opened it/);
  await pressOneOf('Decline');
  await pressOneOf('Decline');
  await waitFor(() => expect(leaveBook(portal.world).standIns[1]?.status).toBe('Declined'));
  expect(leaveBook(portal.world).standIns.map(({ comment }) => comment)).toEqual(['', '']);
});

test('synchronised logs show the punched times of the month in view', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LeaveManagement' });
  await act(() => goToTab('LeaveAccountNavigator', { screen: 'AttendanceScreen' }));
  await press('Previous month');
  await screen.findAllByText('00 Hrs.');
  await press('Sync Logs');
  await screen.findAllByText(/^[78]:\d\d Hrs\.$/);
  // There is a policy, though the next month has no record yet.
  portal.switches.once('getEmployeeAttendance', { reply: { success: 'true', data: '' } }, 2);
  await press('Next month');
  await press('Next month');
  await screen.findByText('Attendance is not added for selected month.');
});

test('another month of one’s own leaves is shown with all its states', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LeaveManagement' });
  await act(() => goToTab('LeaveAccountNavigator', { screen: 'LeaveScreen' }));
  const asked = () => sent(portal, 'getRequestedLeaveDetails').at(-1)?.payload.filterStatus;
  await choose(/^Status/, 'Rejected');
  await waitFor(() => expect(asked()).toBe('Rejected'));
  await press('Previous month');
  await waitFor(() => expect(asked()).toBe(''));
});

test('a day on which one was at work can’t be taken', async () => {
  const portal = await openApp({ as: 'faculty', at: 'LeaveApplyScreen' });
  const days = [-2, -3, -4].map((inDays) => day(portal.world.inDays(inDays, '12:00')));
  await fillIn(days.find((date) => punchOf('311', date)) ?? '', /^Casual Leave/);
  await choose(/^Leave Day/, 'Second Half');
  fireEvent.changeText(screen.getByLabelText('Reason'), 'Rest');
  await press('Apply');
  await said('You already have biometric punch records on the mentioned dates.');
  expect(sent(portal, 'requestLeave')).toHaveLength(0);
});
