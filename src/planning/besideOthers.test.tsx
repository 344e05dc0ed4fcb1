import { leaveById, requestLeave, type StudentLeave, studentLeaves } from '#portal/institute/studentLeaves';
import { leavesOf } from '@/planning/student/leave/leaveRecords';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { choose, pickDay, type } from '@/testing/press';

keepsWhatOthersSave([
  {
    name: "a learner's leave",
    as: 'learner',
    at: 'RequestLeave',
    params: (portal) => {
      const leave = leaveById(portal.world, '5203') as StudentLeave;
      const [requestDetails] = leavesOf({ data: { 5203: { ...leave, uid: '5203' } }, sorted_ids: ['5203'] });
      return { requestDetails } as never;
    },
    save: 'Save',
    record: ({ world }) => leaveById(world, '5203') as StudentLeave,
    change: () => type('Reason', 'A fever'),
    mine: { reason: 'A fever' },
    others: { toDate: '2027-06-30', attachments: ['letter.pdf'] },
    same: { reason: 'A cough' },
  },
]);

addsOnce([
  {
    name: "a learner's new leave",
    as: 'learner',
    at: 'RequestLeave',
    save: /^(Raise Request|Save)$/,
    action: 'academicPlanning_addStudentLeaveRequest',
    fill: async () => {
      await choose(/^Leave Type/, 'Medical leave');
      await pickDay('From Date', '2027-03-11');
      await pickDay('To Date', '2027-03-12');
      await type('Reason', 'Fever');
    },
    correct: () => type('Reason', 'A high fever'),
    records: ({ world }) => studentLeaves(world),
    another: ({ world }) => requestLeave(world, '4117', studentLeaves(world)[0] as StudentLeave),
    isKept: true,
  },
]);
