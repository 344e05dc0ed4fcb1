import { library, type Verification } from '#portal/features/library/libraryData';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { press, type } from '@/testing/press';

const counts = ({ world }: Portal) => library(world).verifications;
const at = {
  as: 'faculty',
  at: 'LibraryManagement',
  params: () => ({ screen: 'FacultyStockVerification' }),
} as const;

keepsWhatOthersSave([
  {
    ...at,
    name: 'the name of a stock verification',
    save: 'Save',
    record: (portal) => counts(portal)[0] as Verification,
    change: async () => {
      await press('Annual count 2025');
      await press('Edit', 'menuitem');
      await type('Name', 'Hall');
    },
    mine: { name: 'Hall' },
    others: { lastVerifiedBy: '311' },
    same: { name: 'Reading Hall' },
  },
]);

addsOnce([
  {
    ...at,
    name: 'a new stock verification',
    save: /^(Start|Save)$/,
    action: 'addLibraryResourceStockVerification',
    fill: async () => {
      await press('Start Verification');
      await type('Name', 'Shelf A');
    },
    correct: () => type('Name', 'Shelf B'),
    records: counts,
    another: (portal) => {
      const [known] = counts(portal);
      if (known) counts(portal).push({ ...known, id: '91', name: 'Shelf C' });
    },
  },
]);
