import { leaveById, requestLeave, type StudentLeave, studentLeaves } from '#portal/institute/studentLeaves';
import { sessionById, type TeachingSession, teaching } from '#portal/institute/teachingSessions';
import type { Portal } from '#portal/portal';
import { leavesOf } from '@/planning/student/leave/leaveRecords';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { choose, pickDay, pickTime, press, type } from '@/testing/press';
import { course } from '@/testing/teacherDay';

keepsWhatOthersSave([
  {
    name: "a learner's leave",
    as: 'learner',
    at: 'RequestLeave',
    params: (portal) => {
      const leave = JSON.parse(JSON.stringify(leaveById(portal.world, '5203')));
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

const lecture = ({ world }: Portal) => sessionById(world, '9009') as object;

keepsWhatOthersSave([
  {
    name: 'what was taught in a session',
    as: 'faculty',
    at: 'UpdateSessionScreen',
    params: () => ({ item: { sessionId: '9009', course } }) as never,
    save: 'Update Session',
    record: lecture,
    change: async () => {
      await type('Comment', 'Board work');
      await press('Update Syllabus');
      await press('Completed, Normal forms', 'checkbox');
      await press('Ok');
    },
    mine: { comment: 'Board work', topicsCompleted: ['814'] },
    others: { beyondSyllabus: 'History of SQL', files: ['keys.pdf'], absentIds: ['4118'] },
    same: { comment: 'Quiz' },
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
  {
    name: 'a new session',
    as: 'faculty',
    at: 'CreateNewSession',
    params: () => ({ items: { course, sessionType: 'Session' } }),
    save: /^(Create|Add)/,
    action: 'addFacultyCreatedAcademicSessionMakeAPI',
    fill: async () => {
      await pickDay('Date', '2027-03-11');
      await pickTime('Start Time', '10:00');
      await pickTime('End Time', '11:00');
    },
    correct: () => pickTime('End Time', '11:30'),
    records: ({ world }) => teaching(world).sessions,
    another: ({ world }) => {
      const { sessions } = teaching(world);
      const like = { date: '2027-03-11', start: '12:00:00', end: '13:00:00' };
      sessions.push({ ...(sessionById(world, '9009') as TeachingSession), ...like, id: '9991' });
    },
    isKept: true,
    isFinal: true,
  },
]);
