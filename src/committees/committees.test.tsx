import { act, screen, waitFor } from '@testing-library/react-native';
import { committeeBook } from '#portal/features/committees/committeeData';
import { type Employee, employees } from '#portal/institute/staff';
import { createPortal, type Portal } from '#portal/portal';
import { day } from '#portal/text';
import { reload } from '@/api';
import { encodeToBase64, questions } from '@/basics';
import { go, goBack, goToTab, type RouteName } from '@/navigation';
import { navigationRef } from '@/navigation/go';
import { files } from '@/platform/files';
import { when } from '@/testing/besideOthers';
import { openApp, reopenApp, sent } from '@/testing/openApp';
import { choose, pass, pickDay, pickTime, press, pressOneOf, said, type } from '@/testing/press';
import { flagged, switched } from './meetings/attendance';
import { type Meeting, readableText } from './records';

const book = ({ world }: Portal) => committeeBook(world);
const meetingDetails: Meeting = { meetingId: '701', committeeId: '41', access: ['Manage Meeting'] };

test('an administrator founds a committee and takes in staff, learners and somebody from outside', async () => {
  const portal = await openApp({ as: 'faculty', at: 'AddCommitteee' });
  await type('Committee Title', 'Library Committee');
  await pickDay('Formation Date', day(portal.world.now()));
  await choose(/^Academic Year/, '2026-27');
  await type('Minimum Members', '1');
  await type('Maximum Members', '501');
  await press('Add Committee');
  await said('Maximum members should be between 1 to 500.');
  await type('Maximum Members', '10');
  portal.switches.once('addCommittee', 'lose');
  await press('Add Committee');
  await said('The committee is saved.');
  const [committee, ...twice] = book(portal).committees.filter(({ title }) => title === 'Library Committee');
  expect(twice).toEqual([]);
  expect(committee).toMatchObject({ title: 'Library Committee', least: 1, most: 10, level: 'institute' });

  await openApp({
    as: 'faculty',
    at: 'MemberList',
    params: { committeeDeatils: { UniqueId: committee?.id ?? '', Title: committee?.title } },
    portal,
  });
  await press('Add Member');
  await type('Role', 'Reader');
  await press('Click to select member');
  await press(/Anjali Deshpande/, 'checkbox');
  await press('Students', 'tab');
  await choose(/^Academic Year/, '2026-27');
  await choose(/^Department/, 'Computer Engineering');
  await choose(/^Group/, 'Semester 5');
  await press(/Asha Kulkarni/, 'checkbox');
  await press('External', 'tab');
  await press('Meenakshi Iyer', 'checkbox');
  await act(async () => void goBack());
  await press('Stay');
  await press('Select 3 members');
  await screen.findByText('3 member selected');
  await press('Add Member');
  await said('3 Member Added Successfully!');
  expect(book(portal).members.filter(({ committeeId }) => committeeId === committee?.id)).toMatchObject([
    { name: 'Anjali Deshpande', role: 'Reader' },
    { name: 'Asha Kulkarni', role: 'Reader' },
    { name: 'Meenakshi Iyer', role: 'Reader' },
  ]);
});

test('after a lost answer an addition and a deletion are told as they went', async () => {
  const portal = createPortal();
  const { committees, members } = book(portal);
  const [known] = committees;
  if (known) committees.push({ ...known, id: '51', title: 'Chess Club' }, { ...known, id: '52' });
  // One of the two belongs to it already.
  const [anjali] = members.filter(({ userId }) => userId === '320');
  if (anjali) members.push({ ...anjali, id: '599', committeeId: '51', role: 'Coach' });
  await openApp({
    as: 'faculty',
    at: 'AddNewMember',
    params: {
      committeeDeatils: { UniqueId: '51' },
      emp: ['312', '320'].map((id) => ({ faculty_id: id, faculty_role: 'Lecturer' })),
      student: [],
      external: [],
    },
    portal,
  });
  await type('Role', 'Coach');
  portal.switches.once('assignCommitteeToMember', 'fail');
  await press('Add Member');
  await said(/^No answer came/);
  portal.switches.once('assignCommitteeToMember', 'lose');
  await press('Add Member');
  await said('1 Member Added Successfully!');
  expect(members.filter(({ committeeId }) => committeeId === '51')).toHaveLength(2);

  await openApp({
    as: 'faculty',
    at: 'CommitteeDetails',
    params: { committeeDeatils: { UniqueId: '52' } },
    portal,
  });
  portal.switches.once('deleteCommittee', 'lose');
  await press('Committee');
  await press('Delete', 'menuitem');
  await press('Delete');
  await said('Committee Deleted Successfully!');
  expect(book(portal).committees.some(({ id }) => id === '52')).toBe(false);
});

test('a weekly meeting is called once and one member reminded once, though both answers get lost', async () => {
  const portal = await openApp({ as: 'faculty', at: 'AddMeeting' });
  const { meetings, mails } = book(portal);
  const known = meetings.length;
  await press('Table Conference Meeting', 'checkbox');
  await choose(/^Committee/, 'Internal Complaints Committee');
  await type('Title', 'Open hour');
  await type('Agenda', 'Für alle');
  await pickDay('Date', day(portal.world.inDays(1)));
  await choose(/^Organized By/, /Vikram Joshi/);
  await pickTime('Start Time', '10:00');
  await pickTime('End Time', '11:00');
  await type('Location', 'Room 4');
  await choose(/^Repeats on Weekdays/, 'Yes');
  await press(/^Days/);
  await press('Monday', 'checkbox');
  await press('Done');
  await type('Number of Repetitions', '3');
  await press('Leave out annual holidays', 'checkbox');
  portal.switches.once('createMeeting', 'lose');
  await press('Create Meeting');
  await said('The meeting is saved.');
  expect(meetings).toHaveLength(known + 3);
  expect(meetings.at(-1)?.fields.repeat_data).toMatchObject({ days: ['1'], skip_annual_holidays: 'yes' });

  await openApp({ as: 'faculty', at: 'SendEmailtoAttendees', params: { meetingDetails }, portal });
  await choose(/^Send To/, 'Custom members');
  await press(/^Members/);
  await type('Search', 'Sunita');
  await press(/Sunita/, 'checkbox');
  await press('Done');
  await choose(/^Template/, 'Default Template 1');
  portal.switches.once('sendMeetingReminderMail', 'lose');
  await press('Send');
  await said('The reminder is sent.');
  expect(mails.filter(({ meetingId }) => meetingId === '701')).toMatchObject([
    { to: [expect.stringContaining('sunita')], subject: expect.stringContaining('Complaints of the month') },
  ]);
});

test('a member and somebody from outside keep what an edit leaves alone', async () => {
  const portal = createPortal();
  const { members, externals } = book(portal);
  const ravi = members.find(({ id }) => id === '502');
  ravi?.rights.push('manage_member');
  const before = { ...ravi };
  await openApp({
    as: 'faculty',
    at: 'MemberList',
    params: { committeeDeatils: { UniqueId: '41' } },
    portal,
  });
  await press(ravi?.name ?? '');
  await press('Edit', 'menuitem');
  await type('Responsibility', 'Keeps the minutes');
  await press('Update');
  await said('Member Updated Successfully!');
  expect(ravi).toEqual({ ...before, responsibility: 'Keeps the minutes' });

  await openApp({
    as: 'faculty',
    at: 'MemberSelectionList',
    params: { committeeDeatils: { UniqueId: '41' } },
    portal,
  });
  await press('External', 'tab');
  await press('Add External Member');
  await type('First Name', 'Zoë');
  files.standIn.picked = [files.standIn.make('zoe.jpg', 'image/jpeg', 'x')];
  await press('Choose Photo');
  portal.switches.once('addExternalMember', 'lose');
  await press('Add');
  const [zoe, ...twice] = externals.filter(({ fields }) => fields.fname === 'Zoë');
  await screen.findByText('Zoë');
  expect(twice).toEqual([]);
  const photo = zoe?.photo;
  expect(photo).toMatch(/photo/);
  await press('Zoë');
  await press('Edit', 'menuitem');
  await type('Designation', 'Judge');
  await press('Update');
  await screen.findByText('Add External Member');
  expect(zoe).toMatchObject({ fields: { fname: 'Zoë', designation: 'Judge' }, photo });
});

test('a long staff is chosen at once, also while the list is read anew', async () => {
  const portal = createPortal();
  const staff = employees(portal.world);
  staff.push(...Array.from({ length: 40 }, (_, at) => ({ ...staff[0], id: String(5000 + at) }) as Employee));
  const params = { committeeDeatils: { UniqueId: '41' } };
  await openApp({ as: 'faculty', at: 'MemberSelectionList', params, portal });
  await screen.findByRole('checkbox', { name: /Anjali Deshpande/ });
  portal.switches.once('getEmployeeDetails', { slow: 2000 });
  void reload('staff for a committee');
  await press('Select All', 'checkbox');
  const here = staff.filter(({ instituteId }) => instituteId === '21');
  await screen.findByText(`Select ${here.length} members`, {}, { timeout: 10_000 });
});

test('rights that the portal does not tell are not taken away unasked', async () => {
  const portal = createPortal();
  const chair = book(portal).members.find(({ id }) => id === '501');
  const memberDetails = { memberId: '501', fName: 'Vikram', role: 'Chairperson' };
  const reply = { success: 'true', sequenceIdArray: ['501'], data: { 501: memberDetails } };
  portal.switches.once('getCommitteeMembersList', { reply }, 3);
  await openApp({ as: 'faculty', at: 'EditMember', params: { committee_id: '41', memberDetails }, portal });
  await press('Manage Meeting', 'checkbox');
  await press('Update');
  await press('Go Back');
  await screen.findByText('Update');
  expect(chair?.rights).toEqual(['manage_meeting', 'manage_member']);
});

test('a template that a colleague renames too gets the name that one insists on', async () => {
  const portal = await openApp({ as: 'faculty', at: 'SendEmailtoAttendees', params: { meetingDetails } });
  const [template] = book(portal).templates;
  await choose(/^Template/, 'Short');
  await press('Manage Template');
  await press('Rename', 'menuitem');
  await type('Template Name', 'Brief');
  Object.assign(template ?? {}, { name: 'Shortest', subject: 'Soon' });
  await press('Save');
  await press('Save mine');
  await said('The template is saved.');
  expect(template).toMatchObject({ name: 'Brief', subject: 'Soon' });
  expect(screen.queryByText('Rename Template')).toBeNull();
});

test('who does not manage the members of a committee can only look at them', async () => {
  const params = { committeeDeatils: { UniqueId: '41' } };
  await openApp({ as: 'faculty', user: 'sunita', at: 'MemberList', params });
  await screen.findByText('Vikram Joshi');
  await pass(1000);
  expect(screen.queryByRole('button', { name: /^(Add Member|Vikram Joshi)/ })).toBeNull();
});

test('a meeting and a committee keep all that an edit of their title leaves alone', async () => {
  const portal = createPortal();
  const meeting = book(portal).meetings[0];
  meeting?.storedFiles.push('https://example.org/old.pdf');
  const before = structuredClone(meeting);
  await openApp({ as: 'faculty', at: 'CommiteeAndMeetingBottomNavigator', portal });
  await screen.findByText('Meetings');
  await act(async () => void goToTab('MeetingsScreen'));
  await choose(/^Status/, 'Todays Meeting');
  await waitFor(() => expect(screen.queryByText('Safety of the laboratories')).toBeNull());
  await pressOneOf(/^Complaints of the month/, 0);
  await press('Edit');
  await type('Title', 'Complaints of the year');
  files.standIn.picked = [files.standIn.make('plan.pdf', 'application/pdf', 'x')];
  await press('Add Attachment');
  portal.switches.once('updateMeetingDetails', 'lose');
  await press('Update');
  await said('Meeting updated successfully.');
  expect(meeting).toEqual({
    ...before,
    storedFiles: ['https://example.org/old.pdf', expect.stringMatching(/plan\.pdf$/)],
    fields: {
      ...before?.fields,
      title: 'Complaints of the year',
      updated_by: '311',
      update_details_in_linked_meeting: 'no',
      removeAttachmentArray: [],
    },
  });

  const committee = book(portal).committees[1];
  const known = { ...committee };
  const params = { committeeDeatils: { UniqueId: committee?.id ?? '' } };
  await openApp({ as: 'faculty', at: 'EditCommitteee', params, portal });
  await type('Committee Title', 'Campus Committee');
  await press('Update');
  await said('Committee updated successfully.');
  expect(committee).toEqual({ ...known, title: 'Campus Committee' });
});

test('an old committee is found without reading all newer ones', async () => {
  const portal = createPortal();
  const { committees, members } = book(portal);
  const old = committees[0] as (typeof committees)[number];
  for (let count = 0; count < 300; count++) committees.push({ ...old, id: `new ${count}`, title: 'Newer' });
  members.length = 0;
  const params = { committeeDeatils: { UniqueId: old.id, Title: old.title } };
  await openApp({ as: 'faculty', at: 'EditCommitteee', params, portal });
  await screen.findByDisplayValue(old.title);
  for (const list of ['getAssignedCommitteeList', 'getCommitteeList'])
    expect(sent(portal, list)).toMatchObject([{ search_text: old.title }]);
});

test.each(['before', 'after a restart'])(
  'a file chosen %s goes out once when an answer got lost',
  async (time) => {
    const portal = createPortal();
    await openApp({ as: 'faculty', at: 'AddCommitteee', portal });
    await type('Committee Title', 'Chess Club');
    await pickDay('Formation Date', '2027-01-04');
    await choose(/^Academic Year/, '2026-27');
    await type('Minimum Members', '3');
    await type('Maximum Members', '9');
    const attach = async () => {
      files.standIn.picked = [files.standIn.make('image.jpg', 'image/jpeg', 'x')];
      await press('Add Attachment');
    };
    if (time === 'before') await attach();
    portal.switches.once('addCommittee', 'lose');
    when(portal, 'addCommittee', () => portal.switches.offline());
    await press('Add Committee');
    await pass(20_000);
    portal.switches.offline(false);
    if (time === 'before') await type('Committee Title', 'Chess and Draughts Club');
    else {
      await reopenApp();
      await act(async () => void go('AddCommitteee'));
      await said('What you wrote before is here again.');
      await attach();
    }
    await press('Add Committee');
    await said('Saved without your latest changes');
    await press('OK');
    await press('Update');
    await said('Committee updated successfully.');
    const committee = book(portal).committees.at(-1);
    expect(committee?.title).toBe(time === 'before' ? 'Chess and Draughts Club' : 'Chess Club');
    expect(committee?.files).toEqual([expect.stringMatching(/image\.jpg$/)]);
  },
);

test.each(['image.jpg', 'WhatsApp Image 2027-01-04 at 10.15.02 (1).jpeg'])(
  '%s goes out once though an answer got lost, and can be taken off again',
  async (name) => {
    const portal = createPortal();
    const committee = book(portal).committees[0];
    const params = { committeeDeatils: { UniqueId: '41' } };
    await openApp({ as: 'faculty', at: 'EditCommitteee', params, portal });
    files.standIn.picked = [files.standIn.make(name, 'image/jpeg', 'x')];
    await press('Add Attachment');
    portal.switches.once('updateCommittee', 'lose', 2);
    when(portal, 'updateCommittee', () => when(portal, 'updateCommittee', () => portal.switches.offline()));
    await press('Update');
    await said(/^No answer came|went wrong/);
    expect(committee?.files).toHaveLength(1);
    portal.switches.offline(false);
    // It shows as the portal has it by now.
    await press(/^Remove .*image/i);
    await press('Update');
    await said('Committee updated successfully.');
    expect(committee?.files).toEqual([]);
  },
);

test('a file goes out beside a colleague’s of the same name when the first attempt never went out', async () => {
  const portal = createPortal();
  const committee = book(portal).committees[0];
  const params = { committeeDeatils: { UniqueId: '41' } };
  await openApp({ as: 'faculty', at: 'EditCommitteee', params, portal });
  files.standIn.picked = [files.standIn.make('image.jpg', 'image/jpeg', 'x')];
  await press('Add Attachment');
  portal.switches.offline();
  await press('Update');
  await said(/nothing was sent/);
  portal.switches.offline(false);
  committee?.files.push('https://example.org/image.jpg');
  await press('Update');
  await said('Committee updated successfully.');
  expect(committee?.files).toHaveLength(2);
});

test.each([
  ['whose address ends in another key each time', () => `https://example.org/old.pdf?key=${Math.random()}`],
  ['without a name that can be shown', () => ({ id: 5 })],
])('a title is changed, and a document stays %s', async (_, document) => {
  const portal = createPortal();
  const committee = book(portal).committees[0];
  Object.defineProperty(committee, 'files', { get: () => [document()], set: () => {}, enumerable: true });
  await openApp({
    as: 'faculty',
    at: 'EditCommitteee',
    params: { committeeDeatils: { UniqueId: '41' } },
    portal,
  });
  await type('Committee Title', 'Campus Committee');
  await press('Update');
  await said('Committee updated successfully.');
  expect(sent(portal, 'updateCommittee')).toMatchObject([{ removeAttachmentArray: [] }]);
});

test.each(['Department', undefined])(
  'a department’s committee stays one though its level reads "%s"',
  async (level) => {
    const portal = createPortal();
    const committee = book(portal).committees[1];
    Object.assign(committee ?? {}, { level, departmentId: '51' });
    const params = { committeeDeatils: { UniqueId: committee?.id ?? '' } };
    await openApp({ as: 'faculty', at: 'EditCommitteee', params, portal });
    await type('Committee Title', 'Campus Committee');
    await press('Update');
    await said('Committee updated successfully.');
    expect(committee).toMatchObject({ title: 'Campus Committee', level: 'department', departmentId: '51' });
  },
);

test('everybody is marked over all pages, and the minutes keep every letter', async () => {
  const portal = createPortal();
  await openApp({ as: 'faculty', at: 'CommiteeAndMeetingBottomNavigator', portal });
  await act(async () => void go('Attendance', { meetingDetails }));
  await press('Mark all Present');
  await press('Save');
  await said('Attendance Updated Successfully!');
  expect(navigationRef.getCurrentRoute()?.name).toBe('MeetingsScreen');
  const members = book(portal).members.filter(({ committeeId }) => committeeId === '41');
  const present = Object.values(book(portal).meetings[0]?.attendance ?? {});
  expect(present).toHaveLength(members.length);
  expect(members.length).toBeGreaterThan(10);

  await openApp({ as: 'faculty', at: 'AddMOM', params: { meetingDetails }, portal });
  await type('Minutes', 'Frau Müller öffnet die Tür – शुभं');
  files.standIn.picked = [files.standIn.make('plan.pdf', 'application/pdf', 'x')];
  await press('Add Attachment');
  await said('Attachment added successfully.');
  await press('Save Minutes');
  await said('Minutes saved successfully.');
  expect(book(portal).meetings[0]).toMatchObject({ minutes: 'Frau Müller öffnet die Tür – शुभं', files: [{}] });
});

test('minutes that were being written come back after a restart, and are nobody else’s', async () => {
  const params = { meetingDetails: { meetingId: '703' } } as never;
  await openApp({ as: 'faculty', at: 'AddMOM', params });
  await screen.findByDisplayValue('The fire doors stay closed.');
  await type('Minutes', 'The fire doors stay open.');
  await pass(2000);
  await reopenApp();
  await act(async () => void go('AddMOM', params));
  await screen.findByDisplayValue('The fire doors stay open.');
  expect(questions.now()).toEqual([]);
});

test('what colleagues have changed meanwhile stays: marks, minutes and the day', async () => {
  const portal = createPortal();
  const [meeting] = book(portal).meetings;
  if (!meeting) throw new Error('There is no meeting.');
  await openApp({ as: 'faculty', at: 'Attendance', params: { meetingDetails }, portal });
  await press('Sunita Rao present', 'switch');
  const excused = { status: 'absent', excused: 'yes', late_joined: 'no', remark: 'Ill' };
  meeting.attendance = { 311: excused };
  await press('Save');
  await said('Attendance Updated Successfully!');
  expect(meeting.attendance).toMatchObject({ 311: excused, 312: { status: 'present' } });

  await openApp({ as: 'faculty', at: 'AddMOM', params: { meetingDetails }, portal });
  await type('Minutes', 'Mine');
  meeting.minutes = 'Theirs';
  await press('Save Minutes');
  await press('OK');
  expect(meeting.minutes).toBe('Theirs');
  await press('Save Minutes');
  await said('Minutes saved successfully.');
  expect(meeting.minutes).toBe('Theirs\n\nMine');

  const asRead = { ...meetingDetails, startDateRaw: meeting.day };
  const moved = day(portal.world.inDays(3));
  meeting.day = moved;
  await openApp({ as: 'faculty', at: 'EditMeeting', params: { meetingDetails: asRead }, portal });
  await type('Title', 'Complaints of the year');
  await press('Update');
  await said('Meeting updated successfully.');
  expect(meeting.day).toBe(moved);
});

test('what was added can be taken away again: files, a template, people', async () => {
  const portal = createPortal();
  const [meeting] = book(portal).meetings;
  const at = (name: RouteName, params: object) => openApp({ as: 'faculty', at: name, params, portal });
  await at('AddMOM', { meetingDetails });
  for (const [kind, type] of [
    ['Attachment', 'application/pdf'],
    ['Photo', 'image/png'],
  ] as const) {
    files.standIn.picked = [files.standIn.make('first', type, 'x')];
    await press(`Add ${kind}`);
    await said(`${kind} added successfully.`);
    await press(/^Remove .*minutes/);
    await press('Remove');
    await said(`${kind} removed successfully.`);
  }
  expect(meeting).toMatchObject({ files: [], photos: [] });

  await at('SendEmailtoAttendees', { meetingDetails });
  await choose(/^Template/, 'Short');
  await press('Manage Template');
  await press('Delete', 'menuitem');
  await press('Delete');
  await waitFor(() => expect(book(portal).templates).toEqual([]));

  await at('MemberList', { committeeDeatils: { UniqueId: '41' } });
  await press('Sunita Rao');
  await press('Remove', 'menuitem');
  await press('Remove');
  await said('Member removed successfully.');
  expect(book(portal).members.some(({ id }) => id === '502')).toBe(false);
  const { externals } = book(portal);
  const [meenakshi] = externals;
  if (meenakshi) externals.push({ ...meenakshi, id: '699', fields: { ...meenakshi.fields, fname: 'Ilse' } });
  await at('MemberSelectionList', { committeeDeatils: { UniqueId: '41' } });
  await press('External', 'tab');
  await press('Meenakshi Iyer');
  await press('Delete', 'menuitem');
  portal.switches.once('deleteExternalMembers', { slow: 2000 });
  await press('Delete');
  await press('Ilse Iyer', 'checkbox');
  await said('External member deleted successfully.');
  expect(book(portal).externals.map(({ id }) => id)).toEqual(['699']);
  await screen.findByRole('checkbox', { name: 'Ilse Iyer', checked: true });

  await at('MeetingHistory', { meetingDetails });
  await screen.findByText('Scheduled by Vikram Joshi');
});

test.each([
  ['alone', '03:00:00 pm'],
  ['with all that it repeats as', '02:30:00 pm'],
])('a meeting is moved %s', async (reach, start) => {
  const portal = createPortal();
  const { meetings } = book(portal);
  const [first] = meetings;
  if (first) meetings.push({ ...structuredClone(first), id: '799', day: day(portal.world.inDays(7)) });
  await openApp({
    as: 'faculty',
    at: 'Reschedule',
    params: {
      meetingDetails: {
        meetingId: '701',
        startDateRaw: first?.day,
        startTime: first?.from,
        endTime: first?.to,
      },
    },
    portal,
  });
  await screen.findByText('Location');
  await pickTime('Start Time', '14:30');
  if (reach !== 'alone') await press(/^Please check if you want/, 'checkbox');
  await press('Reschedule');
  await said('The meeting is rescheduled.');
  expect([first, meetings.at(-1)]).toMatchObject([
    { from: '02:30:00 pm', to: '04:00:00 pm' },
    { from: start },
  ]);
});

test('who is late or excused was not there, and a switch clears both', () => {
  const late = flagged({ attendanceStatus: 'present', isExcused: 'yes' }, 'lateJoined');
  expect(late).toEqual({ attendanceStatus: 'absent', lateJoined: 'yes', isExcused: 'no' });
  expect(switched(late)).toEqual({ attendanceStatus: 'present', lateJoined: 'no', isExcused: 'no' });
});

test.each([
  [encodeToBase64('Tür und Tor'), 'Tür und Tor'],
  ['Budget22', 'Budget22'],
  ['Two words', 'Two words'],
  ['', ''],
])('the text %s reads %s', (text, read) => {
  expect(readableText(text)).toBe(read);
});
