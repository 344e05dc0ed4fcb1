/*
 * Drives the help desk screens against a simulated portal and then looks into its book to see what
 * was really stored. Switches make single calls fail, get lost or answer slowly, which brings the
 * app into the cases where it cannot know at once whether its message arrived. The last test opens
 * no screen and checks the size limit of ticket files directly.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { answerTicket, helpBook } from '#portal/features/helpDesk/makersDesk';
import { createPortal } from '#portal/portal';
import { day } from '#portal/text';
import { files } from '@/platform/files';
import { links } from '@/platform/links';
import { openApp } from '@/testing/openApp';
import { choose, pickDay, press, said, type } from '@/testing/press';
import { ticketFiles } from './tickets/files';

test('a ticket with a PDF is written once; a reply tried offline stays typed and shows once', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'AddNewTicketScreen', portal });
  await choose(/^Module/, 'Library');
  await type('Subject', 'The scanner beeps twice');
  await type('Description', 'Since the update.');
  await choose(/^Type of Service Request/, 'Change Request');
  await press('Web Portal', 'radio');
  await choose(/^Account Type/, 'Student');
  // Sets what the file picker will hand back, so it has to stand before the press on "Add
  // Attachment".
  files.standIn.picked = [files.standIn.make('beep.pdf', 'application/pdf', 'x')];
  await press('Add Attachment');
  // Even with this call disturbed, the form must report success and the book must hold the ticket
  // just once.
  portal.switches.once('PostQueryFromHelpDesk', 'lose');
  await press('Add');
  await screen.findByText('You have successfully Added Ticket.');
  // "Change Request" is only the label; the value that the form sends for it is "Error".
  const tickets = helpBook(portal.world).tickets.filter(({ fields }) => fields.queryType === 'Error');
  expect(tickets).toMatchObject([
    { files: [expect.stringMatching(/beep/)], fields: { moduleName: 'Library', accountType: 'Student' } },
  ]);

  // This is the object in the book itself, so messages added later show up in `ticket.messages`
  // without another search.
  const [ticket] = tickets;
  answerTicket(portal.world, ticket?.id ?? '', '<p>Please try it again.</p>');
  await openApp({
    as: 'faculty',
    at: 'FacultyHelpDeskQueryDetailsScreen',
    params: { queryId: ticket?.id ?? '' },
    portal,
  });
  await screen.findByText('Please try it again.');
  await type('Reply', 'It works.');
  portal.switches.offline(true);
  await press('Send');
  // The reply has to be in its field still, because the next press sends it without any typing.
  await screen.findByDisplayValue('It works.');
  portal.switches.offline(false);
  await press('Send');
  await said('Comment added successfully.');
  expect(await screen.findAllByText('It works.')).toHaveLength(1);
  // One answer from the makers and one reply make 2, so the try without a connection left nothing
  // behind.
  expect(ticket?.messages).toHaveLength(2);

  // The makers write while nobody knows whether the reply has arrived.
  const details = 'GetIndividualQueryDetailsWithCorrespondance';
  await type('Reply', 'Now it beeps again.');
  portal.switches.once('PostCommentToClientCorrespondenceFromHelpDesk', 'fail');
  portal.switches.once(details, { slow: 1 });
  // The details answer slowly once and then fail four times, so the app cannot learn from them
  // whether the reply is there and has to say that no answer came.
  portal.switches.once(details, 'fail', 4);
  await press('Send');
  await said(/^No answer came/);
  answerTicket(portal.world, ticket?.id ?? '', '<p>Good to hear.</p>');
  await press('Send');
  await waitFor(() => expect(ticket?.messages[0]?.text).toBe('Now it beeps again.'));
  // The 2 messages from before, one more from the makers and one reply make 4: pressing "Send"
  // twice stored the reply once.
  expect(ticket?.messages).toHaveLength(4);
});

test('a demo is booked for the day that was picked, in an hour that this day offers', async () => {
  const portal = createPortal();
  const taken = helpBook(portal.world).demos[0]?.day ?? '';
  // Counts on `taken` lying three days ahead. The day after it is used, or the second day after
  // when `taken` is a Saturday, so that `free` is never a Sunday: 3 + 2 = 5 days from now for a
  // Saturday, otherwise 3 + 1 = 4.
  const free = day(portal.world.inDays(3 + (new Date(taken).getUTCDay() === 6 ? 2 : 1)));
  await openApp({ as: 'faculty', at: 'ScheduleDemoScreen', portal });
  await type('Meeting Name', 'Library for beginners');
  await choose(/^Module/, 'Library');
  await press(/^Attendees/);
  await press(/Anjali Deshpande/, 'checkbox');
  await press('Done');
  await pickDay('Date', free);
  await choose(/^Time Slots/, '10:00:00 - 11:00:00');
  await pickDay('Date', taken);
  // The hour picked for `free` is still in the form, but `taken` does not offer it, so this press
  // must end in the message. Going back to `free` makes the same hour count again without choosing
  // it anew.
  await press('Schedule Demo');
  await screen.findByText('Please Select Time Slot.');
  await pickDay('Date', free);
  portal.switches.once('AddClientDemoFromHelpDesk', 'lose');
  await press('Schedule Demo');
  await screen.findByText('You have successfully Added Demo.');
  expect(helpBook(portal.world).demos.at(-1)).toMatchObject({
    day: free,
    start: '10:00:00',
    attendeeIds: ['320'],
  });
});

test('a demo is joined by its link as somebody typed it', async () => {
  const portal = createPortal();
  const demo = { uniqueid: '9', meeting_name: 'Library', meeting_link: 'meet.example.org/9' };
  // `data` is an object with the id as key here and not a list, so the test also covers reading
  // that shape.
  const reply = { success: 'true', totalCount: 1, data: { 9: demo } };
  portal.switches.once('GetClientDemoList', { reply });
  await openApp({ as: 'faculty', at: 'ViewDemoScreen', params: { demoId: '9' }, portal });
  await press('Join');
  expect(links.standIn.opened).toContain('https://meet.example.org/9');
});

test('all files of a ticket together have 25 MB', () => {
  const file = (size: number) => ({ ...files.standIn.make('a.pdf', 'application/pdf', 'x'), size });
  const accepted = (...picked: number[]) =>
    ticketFiles.judge(picked.map(file), [file(10_000_000)]).accepted.length;
  // One file of 10,000,000 bytes is there already. Adding 10,000,000 and 5,000,000 makes
  // 25,000,000, which is still allowed, so both are accepted. One byte more and neither is,
  // although the first would fit alone.
  expect([accepted(10_000_000, 5_000_000), accepted(10_000_000, 5_000_001)]).toEqual([2, 0]);
});
