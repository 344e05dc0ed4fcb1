import { grievances } from '#portal/features/grievances/onlineGrievances';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { press, type } from '@/testing/press';

const projector = ({ world }: Portal) => byId(grievances(world), '601') as object;
const of = ({ world }: Portal) => grievances(world);

keepsWhatOthersSave([
  {
    name: 'the committees of a grievance',
    as: 'faculty',
    at: 'AssignCommittee',
    params: () => ({
      grievanceDetails: { Uniqueid: '601', AssignedCommittee: [{ '"42"': 'Campus Development Committee' }] },
      isEditing: 'true',
    }),
    save: 'Update',
    record: projector,
    change: () => press('Internal Complaints Committee', 'checkbox'),
    others: { committeeIds: ['42', '43'] },
    mine: { committeeIds: ['42', '43', '41'] },
  },
]);

addsOnce([
  {
    name: 'a grievance',
    as: 'faculty',
    at: 'AddGrievance',
    save: 'Add',
    action: 'addMyGrievance',
    fill: async () => {
      await type('Subject', 'The lift stands still');
      await type('Description', 'Since Monday.');
    },
    correct: () => type('Description', 'Since Sunday.'),
    records: of,
    another: (portal) => {
      const known = byId(of(portal), '602');
      if (known) of(portal).push({ ...known, id: '691', status: '', subject: 'The lift is slow' });
    },
    isKept: true,
    isFinal: true,
  },
]);
