import { helpBook } from '#portal/features/helpDesk/makersDesk';
import type { Portal } from '#portal/portal';
import { addsOnce } from '@/testing/besideOthers';
import { choose, press, type } from '@/testing/press';

const tickets = ({ world }: Portal) => helpBook(world).tickets;

addsOnce([
  {
    name: 'a ticket',
    as: 'faculty',
    at: 'AddNewTicketScreen',
    save: 'Add',
    action: 'PostQueryFromHelpDesk',
    fill: async () => {
      await choose(/^Module/, 'Library');
      await type('Subject', 'The scanner beeps twice');
      await type('Description', 'Since the update.');
      await choose(/^Type of Service Request/, 'Change Request');
      await press('Web Portal', 'radio');
      await choose(/^Account Type/, 'Faculty');
    },
    correct: () => type('Description', 'Since Monday.'),
    records: tickets,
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
]);
