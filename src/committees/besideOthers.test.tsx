import { committeeBook } from '#portal/features/committees/committeeData';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { choose, pickDay, type } from '@/testing/press';

const book = ({ world }: Portal) => committeeBook(world);

keepsWhatOthersSave([
  {
    name: 'a committee',
    as: 'faculty',
    at: 'EditCommitteee',
    params: () => ({ committeeDeatils: { UniqueId: '41' } }),
    save: 'Update',
    record: (portal) => book(portal).committees[0] as object,
    change: () => type('Committee Title', 'Complaints and Care'),
    mine: { title: 'Complaints and Care' },
    others: { most: 45, objective: 'To help.' },
    same: { title: 'Complaints Board' },
  },
]);

const committees = (portal: Portal) => book(portal).committees;

addsOnce([
  {
    name: 'a new committee',
    as: 'faculty',
    at: 'AddCommitteee',
    save: /Add Committee|Update/,
    action: 'addCommittee',
    fill: async () => {
      await type('Committee Title', 'Chess Club');
      await pickDay('Formation Date', '2027-01-04');
      await choose(/^Academic Year/, '2026-27');
      await type('Minimum Members', '3');
      await type('Maximum Members', '9');
    },
    correct: () => type('Committee Title', 'Chess and Draughts Club'),
    records: committees,
    another: (portal) => {
      const [known] = committees(portal);
      if (known) committees(portal).push({ ...known, id: '91', title: 'Chess Club of the Staff' });
    },
    isKept: true,
  },
]);
