/*
 * Drives the hostel screens against a simulated portal and checks both what the user sees and what
 * the portal holds afterwards. A test creates a portal or gets one from `openApp`, sometimes edits
 * its records directly, and uses `switches` to make a named action fail, be refused, be slow or
 * lose its answer. Opening the app again with the same portal changes the user but keeps the
 * records, which lets several people act on one pass. The last tests call the rules for stays and
 * codes without any screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { gatePasses } from '#portal/features/hostel/gatePassRequests';
import { hostelBook } from '#portal/features/hostel/hostelAttendance';
import { roomRequests } from '#portal/features/hostel/hostelRooms';
import { createPortal, type Portal } from '#portal/portal';
import { day } from '#portal/text';
import { FilterDateSelection } from '@/components';
import { goToTab } from '@/navigation';
import { standInCamera } from '@/platform/codeCamera';
import { network } from '@/platform/network';
import { openApp, sent } from '@/testing/openApp';
import { choose, pass, pickDay, pickTime, press, pressOneOf, said, type } from '@/testing/press';
import { codeOf, problemOf, readCode, refusalOf, type Stay } from './gatePass/rules';

/**
 * Runs inside `act`, so that the updates a reading sets off are applied before the test goes on.
 */
const scan = (code: string) => act(async () => standInCamera.read([code]));

// The pass goes through the whole chain: asked for by the learner, decided by the parent and two
// wardens, then scanned twice at the gate.
test('an evening out is asked for, decided by parent and wardens in their order, and ends once at the gate', async () => {
  const portal = await openApp({ as: 'learner', at: 'AddGatePassRequest' });
  // A plain string here, which hides the function `today` of the module inside this test.
  const today = day(portal.world.now());
  await screen.findByLabelText('Remark');
  await pickDay('Departure Date', today);
  // With both days the same, 00:01 and 23:59 leave the stay in order at whatever hour the test
  // runs.
  await pickTime('Departure Time', '00:01');
  await pickDay('Return Date', today);
  await pickTime('Return Time', '23:59');
  await choose(/^Reason/, 'Other');
  await type('Other Reason', 'Concert');
  // The portal stores the request but its answer gets lost. The form must close all the same, and
  // exactly one pass may exist afterwards.
  portal.switches.once('addHostelGatePassRequest', 'lose');
  await press('Request');
  await waitFor(() => expect(screen.queryByLabelText('Remark')).toBeNull());
  const concerts = gatePasses(portal.world).filter(({ reason }) => reason === 'Concert');
  expect(concerts).toHaveLength(1);

  // Opens the app anew as somebody else on the same portal, goes to that person's list and
  // approves the pass with a remark. What the portal answers is left to the caller to check, since
  // one of the calls is meant to be turned down.
  const decideAs = async (as: 'faculty' | 'parent', user: string) => {
    await openApp({
      as,
      user,
      at: as === 'parent' ? 'ParentHostelBottomTabs' : 'FacultyHostelDashboard',
      portal,
    });
    await screen.findAllByText('Gate Pass');
    await act(async () => void goToTab(as === 'parent' ? 'GatepassApprovalScreen' : 'GatePassScreen'));
    await pressOneOf(/^Asha Kulkarni/, 0);
    // Several passes may carry the same name, so the reason proves that the one made above is
    // open.
    await screen.findByText('Concert');
    await type('Remark', 'Enjoy it');
    await press('Approve');
  };
  // This warden comes before the parent has decided and is turned down; the same step succeeds
  // once the parent has approved.
  await decideAs('faculty', 'sunita');
  await said('It is not your turn to decide.');
  await decideAs('parent', 'parent');
  await said('Gate pass approved successfully.');
  await decideAs('faculty', 'sunita');
  await said('Gate pass approved successfully.');
  // The second warden is the last to decide. Only then is the pass approved and its code good for
  // the gate.
  await decideAs('faculty', 'faculty');
  await said('Gate pass approved successfully.');

  const [concert] = concerts;
  await openApp({ as: 'faculty', at: 'FacultyHostelDashboard', portal });
  await screen.findAllByText('Gate Pass');
  await act(async () => void goToTab('ScanGatePass'));
  await screen.findByText('Scan Gate Pass');
  // Same form as `codeOf` gives: pass, resident and custom number joined by hyphens, with 4117 as
  // the resident.
  const code = `${concert?.id}-4117-${concert?.customId}`;
  await scan(code);
  await screen.findByText('In Time have been Marked Successfully!');
  // Five seconds of simulated time pass before the same code is held up again.
  await act(() => jest.advanceTimersByTimeAsync(5000));
  // The second reading must be told that the return is recorded already, not be marked as another
  // one.
  await scan(code);
  await screen.findByText(/^The return was recorded/);
});

test('the code for the gate is found again without a connection', async () => {
  const portal = createPortal();
  // The reason is taken from the portal's own record and serves to find the card in the list, both
  // with and without a connection.
  const reason = gatePasses(portal.world).find(({ residentId }) => residentId === '4117')?.reason ?? '';
  await openApp({ as: 'learner', at: 'HostelDashboard', portal });
  await screen.findAllByText('Gate Pass');
  await act(async () => void goToTab('GatePassScreen'));
  await pressOneOf(new RegExp(reason), 0);
  await screen.findByText(/^Requested on/);
  // The connection goes only after the pass has been opened once. Going back and opening it again
  // must then work with what the app still holds.
  await act(async () => network.set({ connected: false, kind: 'unknown' }));
  await pressOneOf('Back');
  await pressOneOf(new RegExp(reason), 0);
  await screen.findByText(/^Requested on/);
});

test('a first gate pass is asked for where the portal refuses to list none, and shows whatever the dates', async () => {
  const portal = createPortal();
  // Empties the portal's own array in place; assigning a new array to a variable here wouldn't
  // reach the portal.
  gatePasses(portal.world).length = 0;
  const list = 'getHostelGatePassRequestList';
  // The refusal stands for an empty list, so the learner must see the invitation to ask for a pass
  // and not an error.
  portal.switches.once(list, 'refuse');
  await openApp({ as: 'learner', at: 'HostelDashboard', portal });
  await screen.findAllByText('Gate Pass');
  await act(async () => void goToTab('GatePassScreen'));
  await screen.findByText('Click on the button placed below to request a Gate Pass');
  // Calls the date field's handler directly. With a day set, the empty list must change to the
  // text about the selected dates.
  act(() => screen.UNSAFE_getAllByType(FilterDateSelection)[0]?.props.onSelect('2030-01-01'));
  await screen.findByText(/^No gate pass records found/);

  // Asking for a pass clears the filter. Otherwise the day in 2030 would still apply when the list
  // returns with a pass of 2027.
  await press('Request');
  await pickDay('Departure Date', '2027-02-05');
  await pickTime('Departure Time', '16:00');
  await pickDay('Return Date', '2027-02-05');
  await pickTime('Return Time', '20:00');
  await choose(/^Reason/, 'Medical');
  // The list is refused once more, now around the sending of the form; the request must still be
  // added and then be found.
  portal.switches.once(list, 'refuse');
  await press('Request');
  await said('Gate pass request added successfully.');
  await screen.findByText(/^Requested on/);
});

// The stay runs from tomorrow 18:00 to the day after at 20:00, so both days are counted from the
// portal's clock and not from the machine's.
test('staff ask for a pass for a resident, and a lost answer makes no second one', async () => {
  const portal = await openApp({ as: 'faculty', at: 'FacultyAddGatePassRequest' });
  const [tomorrow, dayAfter] = [1, 2].map((days) => day(portal.world.inDays(days)));
  await choose(/^Institute/, /^Sahyadri/);
  await choose(/^Student/, /^Meera Nair/);
  await pickDay('Departure Date', tomorrow ?? '');
  await pickTime('Departure Time', '18:00');
  await pickDay('Return Date', dayAfter ?? '');
  await pickTime('Return Time', '20:00');
  await choose(/^Reason/, 'Medical');
  portal.switches.once('addHostelGatePassRequest', 'lose');
  await press('Request');
  // The form disappears only when the request counts as done. After a lost answer that can take
  // longer, hence the wait of up to 20 seconds.
  await waitFor(() => expect(screen.queryByLabelText('Remark')).toBeNull(), { timeout: 20_000 });
  const wishes = gatePasses(portal.world).filter(({ residentId }) => residentId === '4121');
  // "Shopping" was there before the test. Sending the request twice would show as a third entry.
  expect(wishes.map(({ reason }) => reason)).toEqual(['Shopping', 'Medical']);
  // Compares days only; a missing date stays undefined and fails the comparison instead of
  // breaking `day`.
  expect([wishes[1]?.leave, wishes[1]?.back].map((one) => one && day(one))).toEqual([tomorrow, dayAfter]);
});

// After a failed request the app can't tell from the pass being decided that its own approval
// counted, as the decision may be somebody else's.
test("a decision that got lost isn't called done because a colleague decided otherwise", async () => {
  const portal = createPortal();
  const pass = gatePasses(portal.world).find(({ id }) => id === '503');
  const requestDetails = { id: '503', student_id: '4121', approver_status: 'approval-in-progress' };
  await openApp({ as: 'faculty', at: 'GatePassRequestApprove', params: { requestDetails }, portal });
  await type('Remark', 'Enjoy it');
  // Changes the portal's record behind the app's back: a colleague at the second level declines
  // while the form is still open.
  Object.assign(pass?.levels[1]?.[0] ?? {}, { status: 'decline' });
  portal.switches.once('updateHostelGatePassStatus', 'fail');
  await press('Approve');
  await said(/^No answer came/);
  // The form stays open with its remark field, so the decision can be made again.
  expect(screen.getByLabelText('Remark')).toBeTruthy();
});

// The screen is opened with a pass in progress, and every approver in the portal is set to
// approved only afterwards. The app therefore decides on a record that is out of date.
test('who decides about a gate pass after a colleague is told so, and has nothing left to decide', async () => {
  const portal = createPortal();
  const requestDetails = { id: '503', student_id: '4121', approver_status: 'approval-in-progress' };
  const params = { requestDetails };
  await openApp({ as: 'faculty', user: 'sunita', at: 'GatePassRequestApprove', params, portal });
  await type('Remark', 'Enjoy it');
  const pass = gatePasses(portal.world).find(({ id }) => id === '503');
  for (const one of pass?.levels.flat() ?? []) one.status = 'approved';
  await press('Approve');
  await said('This gate pass is decided already.');
  await screen.findByText('This gate pass has been decided meanwhile.');
  // Once the new state is known the button must go, or the same refused decision could be sent
  // again.
  expect(screen.queryByRole('button', { name: 'Approve' })).toBeNull();
});

// Covers two places where the right matters: the attendance log, which must show no switches, and
// the decision on a pass.
test('a warden without the right to edit changes nothing', async () => {
  const portal = createPortal();
  await openApp({
    as: 'faculty',
    user: 'prakash',
    at: 'AttendanceLog',
    params: { selectedDate: today(portal) },
    portal,
  });
  await press('Edit');
  await screen.findByText('Access Restricted');
  expect(screen.queryByRole('switch')).toBeNull();

  const params = { requestDetails: { id: '503', approver_status: 'pending' } };
  await openApp({ as: 'faculty', user: 'prakash', at: 'GatePassRequestApprove', params, portal });
  await type('Remark', 'Enjoy it');
  await press('Approve');
  await screen.findByText('Access Restricted');
  // The message alone wouldn't prove it; this checks that no decision left the app.
  expect(sent(portal, 'updateHostelGatePassStatus')).toEqual([]);
});

// A failure to read the rights must lead to "Retry" and not to the screen for missing rights.
// Pressing it has to bring back the dashboard with its attendance entry.
test("rights that couldn't be read are asked for again, not taken away", async () => {
  const portal = createPortal();
  portal.switches.once('getHostelUserAccess', 'fail', 4);
  await openApp({ as: 'faculty', at: 'FacultyHostelDashboard', portal });
  await act(async () => void fireEvent.press(await screen.findByText('Retry', {}, { timeout: 20_000 })));
  await screen.findByText('Attendance');
});

test('a room is asked for, without its meals', async () => {
  const portal = createPortal();
  // Starts from no requests, because the comparison at the end also checks the length of the list.
  roomRequests(portal.world).length = 0;
  await openApp({ as: 'learner', at: 'HostelRoomRequest', portal });
  await choose(/^Academic Year/, '2026-27');
  await choose(/^Room Type/, /two beds/);
  await choose(/^Mess Package/, /^Dinner/);
  // The package is chosen first and then switched off, so the earlier choice must not be sent
  // along.
  await press('With a mess package', 'checkbox');
  await press('Request');
  await said('Room requested successfully.');
  expect(roomRequests(portal.world)).toMatchObject([{ yearId: '12', roomTypeId: '1', messPackageId: '' }]);
});

// Although the answer to the deletion is lost, the user must be told that it worked, and the
// portal must have been asked only once.
test('a room request is cancelled once, though the answer gets lost', async () => {
  const portal = createPortal();
  const [request] = roomRequests(portal.world);
  // The object is the portal's own record. Setting it to pending makes it cancellable, and its
  // status can be read from the same object at the end.
  if (request) request.status = 'pending';
  await openApp({ as: 'learner', at: 'HostelDashboard', portal });
  await press(/^Shared room/);
  portal.switches.once('deleteHostelRoomRequest', 'lose');
  await press('Cancel Request');
  // The label is on screen a second time after the first press; this press confirms the
  // cancellation.
  await pressOneOf('Cancel Request');
  await said('The request is cancelled.');
  expect(request?.status).toBe('cancelled');
  expect(sent(portal, 'deleteHostelRoomRequest')).toHaveLength(1);
});

/**
 * Stands below a test that uses it, which works because the tests' bodies run only after the whole
 * module has been evaluated.
 */
const today = ({ world }: Portal) => day(world.now());

test('a mark is made, and undone at once', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'AttendanceLog', params: { selectedDate: today(portal) }, portal });
  // A function, since the filter makes a new array and a result kept from before would miss later
  // marks.
  const marks = () => hostelBook(portal.world).marks.filter(({ userId }) => userId === '4117');
  await press('Edit');
  // Holds the answer back for a while, so that the next check can see the switch gone while the
  // mark is under way.
  portal.switches.once('hostel_markManualAttendance', { slow: 500 });
  await press('Asha Kulkarni present', 'switch');
  expect(screen.queryByRole('switch', { name: 'Asha Kulkarni present' })).toBeNull();
  expect(await screen.findByRole('switch', { name: 'Asha Kulkarni present', checked: true })).toBeTruthy();
  expect(marks()).toHaveLength(1);
  await press('Asha Kulkarni present', 'switch');
  expect(await screen.findByRole('switch', { name: 'Asha Kulkarni present', checked: false })).toBeTruthy();
  // Undoing removes the mark from the book instead of adding a second entry.
  expect(marks()).toHaveLength(0);

  // A colleague was faster.
  const { slotId } = hostelBook(portal.world).marks[0] ?? { slotId: '' };
  // The app still shows the resident as absent when this mark appears in the portal. Pressing the
  // switch must end with present and not take the colleague's mark away.
  hostelBook(portal.world).marks.push({ id: '1', userId: '4117', slotId, day: today(portal), by: 'Manual' });
  await press('Asha Kulkarni present', 'switch');
  expect(await screen.findByRole('switch', { name: 'Asha Kulkarni present', checked: true })).toBeTruthy();

  // Reading the attendance again fails after the mark is undone. The switch must still end up as
  // absent, for which the last check waits up to 40 seconds.
  portal.switches.once('hostel_getSlotWiseBuildingWiseStudentAttendance', 'fail', 30);
  await press('Asha Kulkarni present', 'switch');
  const absent = { name: 'Asha Kulkarni present', checked: false };
  expect(await screen.findByRole('switch', absent, { timeout: 40_000 })).toBeTruthy();
});

// The night slot is chosen before the code is shown, so the single code in the portal must belong
// to slot 62.
test('the code on the desk is that of the chosen slot, and who was just marked stays in a filtered list', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'AttendanceLog', params: { selectedDate: today(portal) }, portal });
  await choose(/^Slot/, /^Night/);
  await press('Show QR Code');
  await screen.findByText(/^Residents scan this code/);
  expect(hostelBook(portal.world).codes).toMatchObject([{ slotId: '62' }]);
  await pressOneOf('Back');
  // Marking somebody present makes them fall out of this filter. The row must stay while editing,
  // so that a slip can be undone, and leave after "Done".
  await choose(/^Attendance Status/, 'Absent');
  await press('Edit');
  await press('Asha Kulkarni present', 'switch');
  expect(await screen.findByRole('switch', { name: 'Asha Kulkarni present', checked: true })).toBeTruthy();
  await press('Done');
  await waitFor(() => expect(screen.queryByText('Asha Kulkarni')).toBeNull());
});

test("a resident is present by today's code, not by yesterday's", async () => {
  const portal = createPortal();
  const { codes, marks } = hostelBook(portal.world);
  const yesterday = day(portal.world.inDays(-1));
  // Both codes belong to the same slot and differ in id and day, so the day is what makes the
  // first one outdated.
  codes.push({ id: 'Old1', slotId: '62', day: yesterday }, { id: 'New1', slotId: '62', day: today(portal) });
  await openApp({ as: 'learner', at: 'HostelDashboard', portal });
  await screen.findAllByText('Hostel');
  await act(async () => void goToTab('HostelAttendanceScan'));
  await screen.findByText('Hostel Attendance');
  await scan(`Old1-${yesterday}`);
  await screen.findByText('This QR code is no longer valid.');
  await press('Scan Again');
  // Today's code is refused once, to see whether it can be used again later.
  portal.switches.once('hostel_scanQrToMarkAttendance', 'refuse');
  await scan(`New1-${today(portal)}`);
  await said(/^Something went wrong/);
  // It is still held up.
  await scan(`New1-${today(portal)}`);
  // Three readings have led to two requests: the repeat right after the refusal wasn't sent.
  expect(sent(portal, 'hostel_scanQrToMarkAttendance')).toHaveLength(2);
  // After four more seconds the same code is taken again and leads to the mark.
  await pass(4000);
  await scan(`New1-${today(portal)}`);
  await screen.findByText(/Time Slot: 8:30 PM - 9:30 PM/);
  // `by` tells a scanned mark from one that staff made by hand, which has "Manual" there.
  expect(marks).toContainEqual(expect.objectContaining({ userId: '4117', by: 'Qr_scan' }));
});

/**
 * A night out: the return at 09:00 is earlier on the clock than the departure at 18:00, so it is
 * in order only because of the days. The tests copy it with changes and leave it as it is.
 */
const stay: Stay = {
  leaveDay: '2027-03-05',
  leaveTime: '18:00',
  returnDay: '2027-03-06',
  returnTime: '09:00',
};

// Moving the return to 5 March compares "2027-03-05 18:00" with "2027-03-05 09:00", which is out
// of order. Moving the departure to 6 March fails likewise, but the message follows the field that
// was changed.
test.each<[keyof Stay, string, string | undefined]>([
  ['returnDay', '2027-03-05', 'Please select a return time that comes after the departure time.'],
  ['leaveDay', '2027-03-06', 'Please select a departure time that is earlier than the return time.'],
  ['returnDay', '2027-03-07', undefined],
  // On different days times aren't compared.
  ['leaveTime', '08:00', undefined],
  ['returnTime', '18:00', undefined],
])('of a night out %s can be %s: %s', (field, value, refusal) => {
  expect(refusalOf(stay, field, value)).toBe(refusal);
});

test('times of one day must differ, and days turned around are told when it is sent', () => {
  // The same day from 18:00 to 21:00. Setting the departure to 21:00 makes both times equal, which
  // has a message of its own.
  const evening = { ...stay, returnDay: stay.leaveDay, returnTime: '21:00' };
  expect(refusalOf(evening, 'leaveTime', '21:00')).toMatch(/different departure time/);
  // The return on 4 March lies before the departure on 5 March, whatever the times say.
  expect(problemOf({ ...stay, returnDay: '2027-03-04' })).toMatch(/comes after/);
  // The day came last, so nobody compared the times.
  expect(problemOf({ ...evening, returnTime: evening.leaveTime })).toMatch(/comes after/);
  // The unchanged stay passes, as "2027-03-05 18:00" sorts before "2027-03-06 09:00".
  expect(problemOf(stay)).toBeUndefined();
});

// Checks writing and reading together, since the gate depends on `readCode` taking exactly what
// `codeOf` gives.
test('only an approved pass has a code, and the gate reads nothing else', () => {
  // Text and numbers are mixed on purpose. "012" must keep its leading zero, so ids are handled as
  // text.
  const pass = { id: '012', student_id: 345, custom_id: 6, approver_status: 'approved' };
  expect(codeOf(pass)).toBe('012-345-6');
  expect(readCode('012-345-6')).toEqual({ gatePassRequestId: '012', occupantId: '345', custom_id: '6' });
  expect(codeOf({ ...pass, approver_status: 'pending' })).toBeUndefined();
  // A missing number becomes an empty text, which isn't made of digits, so there is no code at all
  // rather than one with a gap.
  expect(codeOf({ ...pass, custom_id: undefined })).toBeUndefined();
  // Too few numbers, too many, a letter in front, a space behind and an empty middle: the pattern
  // covers the whole text, so each is turned down.
  expect(['12-34', '12-34-56-78', 'A12-34-56', '12-34-56 ', '12--56'].map(readCode)).toEqual(
    Array(5).fill(undefined),
  );
});
