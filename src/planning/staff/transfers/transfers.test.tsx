/*
 * Plays session transfers through the whole app against a simulated portal, whose state outlives
 * each openApp, so that one teacher can act on what the other has done. Switches make a single
 * call fail or answer in a set way, and the tests then check both what is on the screen and what
 * reached the portal. The last test calls subjectOptions directly.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { sessionTransfers } from '#portal/institute/sessionTransfers';
import { sessionById, teaching } from '#portal/institute/teachingSessions';
import { createPortal, type Portal } from '#portal/portal';
import { push } from '@/platform/push';
import { openApp, sent } from '@/testing/openApp';
import { press, said } from '@/testing/press';
import { subjectOptions } from './transfers';

/**
 * A fixed hour of the current day keeps the tests from depending on when they run. setHours
 * returns milliseconds, hence the outer Date.
 */
const portalAtNoon = () => createPortal({ time: new Date(new Date().setHours(12, 0, 0, 0)) });
/**
 * The parameter named screen is the planner's tab and hides the imported screen within this
 * function.
 */
const openPlanner = (portal: Portal, screen = 'TransferSession', user?: string) =>
  openApp({ as: 'faculty', user, at: 'AcademicPlanning', params: { screen }, portal });
/**
 * Opens the app's message as a tap on it would; act lets the resulting navigation settle.
 */
const opens = (moduleName: string) =>
  act(async () => push.standIn.open({ data: { moduleName, uniqueId: '1' } }));
/** In the dialog in front, when the page behind has a button with that word too. */
async function pressInFront(name: string) {
  // The dialog is rendered after the page, so the last match is the one in front.
  const buttons = await screen.findAllByLabelText(name, { exact: true });
  await act(async () => void fireEvent.press(buttons[buttons.length - 1]));
}
/**
 * The first search matches the teacher alone and so comes out empty. The second leaves one
 * colleague, whose count has no plural "s".
 */
async function chooseSunita() {
  await press(/^Faculty/);
  const search = await screen.findByPlaceholderText('Search Faculty');
  // Nobody is a colleague of oneself.
  fireEvent.changeText(search, 'vikram');
  await screen.findByText('Employees Not Found');
  fireEvent.changeText(search, 'sunita');
  await screen.findByText('1 Employee');
  await press(/^Sunita Rao/, 'option');
}
/**
 * Holds the decisions that reached the portal, so an empty array shows that none was sent.
 */
const decisions = (portal: Portal) => sent(portal, 'updateTransactionRequest');

test('a session goes from one teacher to the other, who learn of it by their messages', async () => {
  const portal = portalAtNoon();
  const session = teaching(portal.world).sessions.find(({ onlineClass }) => onlineClass);
  if (!session) throw new Error('There is a lecture today.');

  await openPlanner(portal);
  // Leaves the transfer tabs on Received, so that finding Sent selected after the offer shows that
  // the planner was opened anew.
  await press('Received', 'tab');
  await press(/^Lectures, tab/);
  await press(/^More.*, 10:00 AM/);
  await press('Transfer Session', 'menuitem');
  await screen.findByLabelText('Faculty, Search Faculty');
  await pressInFront('Transfer');
  await screen.findByText('Please select the faculty...');
  await chooseSunita();
  // Only the next call is refused. The second press succeeds without a new choice, which shows
  // that the dialog stays open and keeps the colleague.
  portal.switches.once('transferSession', 'refuse');
  await pressInFront('Transfer');
  await said('Something Went Wrong, please try again later.');
  await pressInFront('Transfer');
  await said(/^Session transfer request sent to Prof. Sunita Rao for Database Management Systems/);
  await press('Okay');
  await screen.findByRole('tab', { name: 'Sent', selected: true });
  // The new request joins one to the same colleague that was listed before.
  await waitFor(() => expect(screen.getAllByText('To : Prof. Sunita Rao')).toHaveLength(2));
  const transfer = sessionTransfers(portal.world).at(-1);
  expect(transfer).toMatchObject({ toId: '312', status: 'requested', session: { id: session.id } });

  // The colleague signs in to the same portal and so meets the request just made.
  await openApp({ as: 'faculty', user: 'sunita', portal });
  await opens('Academic planning session transfer approval');
  // With the subjects refused, the dialog has a Retry but no Confirm, because its decisions stay
  // empty until the load has a value.
  portal.switches.once('getFacultyAssignedSubjectwithGroup', 'refuse');
  const [newest] = await screen.findAllByRole('button', { name: 'Accept' });
  await act(async () => void fireEvent.press(newest));
  await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByRole('button', { name: 'Confirm' })).toBeNull();
  await press('Retry');
  await press('Confirm');
  await screen.findByText('Please select subject to accept request');
  await press(/^Subject/);
  await press('Database Management Systems | Theory | Regular', 'option');
  fireEvent.changeText(screen.getByLabelText('Note'), 'Gladly');
  await press('Confirm');
  await said('Session transfer request accepted');
  await screen.findByText('Accepted Subject : Database Management Systems');
  // One entry, although Confirm was pressed twice: the press without a subject stopped in the
  // dialog.
  expect(decisions(portal)).toMatchObject([{ status: 'accepted', subjectId: '7101', note: 'Gladly' }]);
  // The session itself has changed hands, not just the status of the request.
  expect(sessionById(portal.world, session.id)?.facultyId).toBe('312');

  await openApp({ as: 'faculty', portal });
  await opens('Academic planning session transfer accepted');
  await screen.findByText(/^Accepted\. /);
  await press(/^Lectures, tab/);
  // Waiting for another lecture first makes sure that the day is loaded; before that, the absence
  // checked next would prove nothing.
  await screen.findByText('Engineering Drawing');
  expect(screen.queryByText('Database Management Systems')).toBeNull();
});

test.each([
  ['Sent', 'Cancel Request', 'cancelled successfully', 'Cancelled'],
  ['Received', 'Decline', 'rejected', 'Rejected'],
])('under %s, "%s" ends a request once that is confirmed', async (tab, button, outcome, mark) => {
  const portal = portalAtNoon();
  // The first load of the list fails, so the test also covers its way back by Retry.
  portal.switches.once('getSessionTransferRequestList', 'refuse');
  await openPlanner(portal);
  await press('Retry');
  await press(tab, 'tab');
  await press(button);
  // Closing the question must leave the request alone, which the empty list of decisions confirms.
  await press('Close');
  expect(decisions(portal)).toEqual([]);
  await press(button);
  await screen.findByText(/will not be revoked/);
  await pressInFront(button);
  await said(`Session transfer request ${outcome}`);
  // After the refresh no request on this side waits any more, so no card shows its buttons.
  await waitFor(() => expect(screen.queryByRole('button', { name: button })).toBeNull());
  expect(screen.getAllByText(mark).length).toBeGreaterThan(0);
});

test('who decides too late is told so and sees how the request stands', async () => {
  const portal = portalAtNoon();
  // These are the portal's own records. Changing their status below decides them behind the app's
  // back, while its rows still say that they wait.
  const waiting = sessionTransfers(portal.world).filter(({ status }) => status === 'requested');
  const decided = 'This request has been decided already.';
  await openPlanner(portal);
  await press('Cancel Request');
  await screen.findByText(/^Database Management Systems, .*\d{4}, 10:00 AM to 11:00 AM This transfer/);
  // Happens while the question is open, so the app sends its decision about a row that is out of
  // date.
  for (const transfer of waiting) transfer.status = 'accepted';
  await pressInFront('Cancel Request');
  await said(decided);
  await screen.findByText(/^Accepted/);

  // Makes them wait again before Received is opened, since otherwise its cards would have no
  // Accept.
  for (const transfer of waiting) transfer.status = 'requested';
  await press('Received', 'tab');
  await press('Accept');
  await press(/^Subject/);
  await press('Database Management Systems | Theory | Regular', 'option');
  for (const transfer of waiting) transfer.status = 'cancelled';
  await press('Confirm');
  await said(decided);
  // Nobody closes this dialog: the failed decision refreshes the list, and the new status takes
  // the dialog away.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Confirm' })).toBeNull());
});

test('a session that was offered already makes no second request, and says so', async () => {
  const portal = portalAtNoon();
  await openPlanner(portal, 'Lectures');
  // The call succeeds but brings no request id, so the message must appear without the success
  // dialog.
  portal.switches.once('transferSession', {
    reply: { success: 'true', message: 'This session has been offered already.', transferRequestIdArray: [] },
  });
  await press(/^More.*, 10:00 AM/);
  await press('Transfer Session', 'menuitem');
  await chooseSunita();
  await pressInFront('Transfer');
  await said('This session has been offered already.');
  expect(screen.queryByText('Success!')).toBeNull();
});

test('the receiver chooses among own subjects, and a practical batch by batch', () => {
  const subject = { subjectName: 'Networks', subjectChoice: 'REGULAR' };
  // The type in small letters is deliberate input: only the exact "Practical" is split by batch,
  // so this subject stays a single option.
  const theory = { b: { ...subject, subjectId: '9', subjectType: 'practical' } };
  const practical = { 7: { ...subject, subjectId: 7, subjectType: 'Practical', batch: { 2: 'B', 1: 'a' } } };
  // JavaScript puts whole-number keys first and in ascending order, however they were written. So
  // subject 7 comes before b, and batch 1 before 2, giving "7-1", "7-2" and then "9".
  expect(subjectOptions({ theory, practical })).toEqual([
    { value: '7-1', label: 'Networks | Practical | Regular | A' },
    { value: '7-2', label: 'Networks | Practical | Regular | B' },
    { value: '9', label: 'Networks | Practical | Regular' },
  ]);
  // Without a semester in the reply there are no options, and the dialog then asks for no subject.
  expect(subjectOptions(undefined)).toEqual([]);
});
