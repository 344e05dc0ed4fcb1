import { committeeBook } from '#portal/features/committees/committeeData';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { encodeToBase64 } from '@/basics';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { choose, pickDay, pickTime, press, type } from '@/testing/press';

const book = ({ world }: Portal) => committeeBook(world);
const fieldsOf = (portal: Portal, id: string) => byId(book(portal).meetings, id)?.fields as object;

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
  {
    name: 'a meeting',
    as: 'faculty',
    at: 'EditMeeting',
    params: () => ({ meetingDetails: { meetingId: '702' } }),
    save: 'Update',
    record: (portal) => fieldsOf(portal, '702'),
    change: () => type('Title', 'Rules for guests'),
    mine: { title: 'Rules for guests' },
    others: { location: 'Room 9', agenda: encodeToBase64('Guests\n\nMusic') },
    same: { title: 'Rules for everybody' },
  },
  {
    name: 'a meeting that is moved',
    as: 'faculty',
    at: 'Reschedule',
    params: () => ({ meetingDetails: { meetingId: '702' } }),
    save: 'Reschedule',
    record: (portal) => byId(book(portal).meetings, '702') as object,
    change: () => pickTime('End Time', '17:00'),
    mine: { to: '05:00:00 pm' },
    others: { day: '2027-03-01' },
    same: { to: '06:00:00 pm' },
  },
  {
    name: 'a member',
    as: 'faculty',
    at: 'EditMember',
    params: () => ({
      committee_id: '41',
      memberDetails: { memberId: '502', role: 'Member', responsibility: '', access: ['Manage Members'] },
    }),
    save: 'Update',
    record: (portal) => byId(book(portal).members, '502') as object,
    change: () => type('Role', 'Clerk'),
    mine: { role: 'Clerk' },
    others: { rights: [], responsibility: 'Keeps the minutes.' },
    same: { role: 'Treasurer' },
  },
  {
    name: 'somebody from outside',
    as: 'faculty',
    at: 'ExternalMember',
    params: () => ({
      member: { uniqueId: '801', FirstName: 'Meenakshi', LastName: 'Iyer', Contact: '', Email: '' },
    }),
    save: 'Update',
    record: (portal) => byId(book(portal).externals, '801')?.fields as object,
    change: () => type('Last Name', 'Iyer-Rao'),
    mine: { lname: 'Iyer-Rao' },
    others: { contact: '9822000999' },
    same: { lname: 'Menon' },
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
  {
    name: 'a new meeting',
    as: 'faculty',
    at: 'AddMeeting',
    save: /Create Meeting|Update/,
    action: 'createMeeting',
    fill: async () => {
      await press('Table Conference Meeting', 'checkbox');
      await choose(/^Committee/, 'Internal Complaints Committee');
      await type('Title', 'Open hour');
      await type('Agenda', 'Whatever there is');
      await pickDay('Date', '2027-02-02');
      await choose(/^Organized By/, /Vikram Joshi/);
      await pickTime('Start Time', '10:00');
      await pickTime('End Time', '11:00');
      await type('Location', 'Room 4');
    },
    correct: () => type('Location', 'Room 5'),
    records: (portal) => book(portal).meetings,
    another: (portal) => {
      const known = byId(book(portal).meetings, '702');
      if (known)
        book(portal).meetings.push({ ...known, id: '791', fields: { ...known.fields, title: 'Open hours' } });
    },
    isKept: true,
  },
  {
    name: 'somebody new from outside',
    as: 'faculty',
    at: 'ExternalMember',
    save: /^(Add|Update)$/,
    action: 'addExternalMember',
    fill: () => type('First Name', 'Farida'),
    correct: () => type('Last Name', 'Khan'),
    records: (portal) => book(portal).externals,
    another: (portal) =>
      book(portal).externals.push({ id: '891', fields: { fname: 'Fatima' }, photo: '', files: [] }),
    isKept: true,
  },
  {
    name: 'a new member',
    as: 'faculty',
    at: 'AddNewMember',
    params: (portal) => {
      const { committees } = book(portal);
      if (committees[0]) committees.push({ ...committees[0], id: '51', title: 'Chess Club' });
      const emp = [{ faculty_id: '312', faculty_role: 'Lecturer' }];
      return { committeeDeatils: { UniqueId: '51' }, emp, student: [], external: [] };
    },
    save: 'Add Member',
    action: 'assignCommitteeToMember',
    fill: () => type('Role', 'Coach'),
    correct: () => type('Role', 'Trainer'),
    records: (portal) => book(portal).members.filter(({ committeeId }) => committeeId === '51'),
    another: (portal) => {
      const { members } = book(portal);
      if (members[0])
        members.push({ ...members[0], id: '591', committeeId: '51', userId: '320', role: 'Coach' });
    },
    isFinal: true,
  },
  {
    name: 'a reminder',
    as: 'faculty',
    at: 'SendEmailtoAttendees',
    params: () => ({ meetingDetails: { meetingId: '702', committeeId: '41' } }),
    save: 'Send',
    action: 'sendMeetingReminderMail',
    fill: async () => {
      await type('Subject', 'Please come');
      await type('Content', 'At ten.');
    },
    correct: () => type('Content', 'At eleven.'),
    records: (portal) => book(portal).mails,
    another: (portal) =>
      book(portal).mails.push({
        id: '92',
        meetingId: '702',
        on: portal.world.now(),
        by: 'Vikram Rao',
        to: [],
        subject: '',
        content: '',
      }),
    isKept: true,
    isFinal: true,
  },
]);
