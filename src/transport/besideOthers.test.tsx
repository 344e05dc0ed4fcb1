import { type Pass, passes } from '#portal/features/transport/transportData';
import { addsOnce } from '@/testing/besideOthers';
import { pickDay, press } from '@/testing/press';

const kinds = [
  ['learner', 'BusPassRequestScreen'],
  ['parent', 'ParentBusPassRequest'],
] as const;

addsOnce(
  kinds.map(([as, at]) => ({
    name: `the bus pass that a ${as} asks for`,
    as,
    at,
    save: 'Request',
    action: 'transport_addPassengersToSchedule',
    fill: async () => {
      await pickDay('From Date', '2027-06-01');
      await pickDay('To Date', '2027-06-30');
      await press(/^Your Stop/);
      await press(/^Karve Nagar/, 'option');
      await press('Choose');
    },
    correct: () => pickDay('To Date', '2027-06-29'),
    records: ({ world }) => passes(world),
    another: ({ world }) => {
      const [known] = passes(world);
      passes(world).push({ ...(known as Pass), id: '991', from: '2027-05-01', to: '2027-05-31' });
    },
    isKept: true,
    isFinal: true,
  })),
);
