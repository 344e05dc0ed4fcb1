/*
 * Describes to `addsOnce` three things that a faculty member can add: a ticket, a demo and a
 * reply. Each entry tells how to fill the form and correct it, where the portal keeps the records,
 * and how a similar record of somebody else gets among them.
 */
import { helpBook } from '#portal/features/helpDesk/makersDesk';
import type { Portal } from '#portal/portal';
import { addsOnce } from '@/testing/besideOthers';
import { choose, pickDay, press, type } from '@/testing/press';

const tickets = ({ world }: Portal) => helpBook(world).tickets;
const demos = ({ world }: Portal) => helpBook(world).demos;
/**
 * Looked up anew at each use, so `params`, `records` and `another` agree on one ticket as long as
 * no earlier ticket gets its first message.
 */
const withMessages = (portal: Portal) => tickets(portal).find(({ messages }) => messages.length > 0);

addsOnce([
  {
    name: 'a ticket',
    as: 'faculty',
    at: 'AddNewTicketScreen',
    save: 'Add',
    action: 'PostQueryFromHelpDesk',
    // No sub module is chosen, which the form accepts only while the module has none.
    fill: async () => {
      await choose(/^Module/, 'Library');
      await type('Subject', 'The scanner beeps twice');
      await type('Description', 'Since the update.');
      await choose(/^Type of Service Request/, 'Change Request');
      await press('Web Portal', 'radio');
      await choose(/^Account Type/, 'Faculty');
    },
    // The ticket form recognises its ticket by subject and place, so a corrected description
    // leaves that match as it was.
    correct: () => type('Description', 'Since Monday.'),
    records: tickets,
    // The copy has its own id and subject, so it is a new row that must not pass for the ticket
    // being sent.
    another: (portal) => {
      const [known] = tickets(portal);
      if (known)
        tickets(portal).push({
          ...known,
          id: '991',
          fields: { ...known.fields, querySubject: 'The scanner is slow' },
        });
    },
    isKept: true,
    isFinal: true,
  },
  {
    name: 'a demo',
    as: 'faculty',
    at: 'ScheduleDemoScreen',
    save: 'Schedule Demo',
    action: 'AddClientDemoFromHelpDesk',
    fill: async () => {
      await type('Meeting Name', 'Library for beginners');
      await choose(/^Module/, 'Library');
      await press(/^Attendees/);
      await press(/Anjali Deshpande/, 'checkbox');
      await press('Done');
      await pickDay('Date', '2027-02-04');
      await choose(/^Time Slots/, '10:00:00 - 11:00:00');
    },
    // The name is one of the two things by which the form recognises its booking, so this
    // correction changes what it looks for.
    correct: () => type('Meeting Name', 'Library for all'),
    records: demos,
    another: (portal) => {
      const [known] = demos(portal);
      if (known) demos(portal).push({ ...known, id: '992', name: 'Fees for beginners' });
    },
    isKept: true,
    isFinal: true,
  },
  {
    name: 'a reply about a ticket',
    as: 'faculty',
    at: 'FacultyHelpDeskQueryDetailsScreen',
    params: (portal) => ({ queryId: withMessages(portal)?.id ?? '' }),
    save: 'Send',
    action: 'PostCommentToClientCorrespondenceFromHelpDesk',
    fill: () => type('Reply', 'Thank you.'),
    correct: () => type('Reply', 'Thank you very much.'),
    records: (portal) => withMessages(portal)?.messages ?? [],
    // The text is the same as in `fill`, so text alone cannot tell this message from the reply
    // that was sent.
    another: (portal) =>
      withMessages(portal)?.messages.unshift({
        by: 'Anjali Deshpande',
        on: portal.world.now(),
        text: 'Thank you.',
        files: [],
      }),
    isKept: true,
    isFinal: true,
  },
]);
