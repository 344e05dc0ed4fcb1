import { gatePasses } from '#portal/features/hostel/gatePassRequests';
import { roomRequests } from '#portal/features/hostel/hostelRooms';
import { addsOnce } from '@/testing/besideOthers';
import { choose, pickDay, pickTime, type } from '@/testing/press';

addsOnce([
  {
    name: 'a gate pass',
    as: 'learner',
    at: 'AddGatePassRequest',
    save: 'Request',
    action: 'addHostelGatePassRequest',
    fill: async () => {
      await pickDay('Departure Date', '2027-02-05');
      await pickTime('Departure Time', '16:00');
      await pickDay('Return Date', '2027-02-07');
      await pickTime('Return Time', '20:00');
      await choose(/^Reason/, 'Other');
      await type('Other Reason', 'A wedding');
    },
    correct: () => type('Remark', 'My sister comes along.'),
    records: ({ world }) => gatePasses(world),
    another: ({ world }) => {
      const known = gatePasses(world).find(({ residentId }) => residentId === '4117');
      // The same days, at other hours.
      const [leave, back] = [new Date('2027-02-05T10:00+05:30'), new Date('2027-02-07T20:00+05:30')];
      if (known) gatePasses(world).push({ ...known, id: '991', reason: 'A wedding', leave, back });
    },
    isKept: true,
    isFinal: true,
  },
  {
    name: 'a gate pass that staff ask for',
    as: 'faculty',
    at: 'FacultyAddGatePassRequest',
    save: 'Request',
    action: 'addHostelGatePassRequest',
    fill: async () => {
      await choose(/^Institute/, /^Sahyadri/);
      await choose(/^Student/, /^Meera Nair/);
      await pickDay('Departure Date', '2027-02-05');
      await pickTime('Departure Time', '18:00');
      await pickDay('Return Date', '2027-02-07');
      await pickTime('Return Time', '20:00');
      await choose(/^Reason/, 'Medical');
    },
    correct: () => type('Remark', 'Her mother comes along.'),
    records: ({ world }) => gatePasses(world),
    another: ({ world }) => {
      const known = gatePasses(world).find(({ residentId }) => residentId === '4121');
      if (known) gatePasses(world).push({ ...known, id: '993', residentId: '4117', reason: 'Medical' });
    },
    isKept: true,
    isFinal: true,
  },
  {
    name: 'a room',
    as: 'learner',
    user: 'rohan',
    at: 'HostelRoomRequest',
    save: 'Request',
    action: 'addHostelRoomRequest',
    fill: async () => {
      await choose(/^Academic Year/, '2026-27');
      await choose(/^Room Type/, 'Shared room, two beds');
      await choose(/^Mess Package/, 'Dinner only');
    },
    correct: async () => {},
    records: ({ world }) => roomRequests(world),
    another: ({ world }) => {
      const [known] = roomRequests(world);
      if (known)
        roomRequests(world).push({
          ...known,
          id: '992',
          userId: '4118',
          status: 'cancelled',
          roomTypeId: '2',
        });
    },
    isFinal: true,
  },
]);
