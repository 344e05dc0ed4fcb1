/*
 * Checks how loosely shaped portal data becomes the records, approver lists and texts that the
 * leave screens show. Most cases build a raw record, pass it through leaveIn or regularizationIn
 * and look at what the helpers make of the result. The cases for leave types and the dashboard
 * call a request's read function directly on made-up replies, so nothing is sent.
 */
import type { Account } from '@/storage';
import { approversOf, hasDecided, isSameLeave } from './approvals';
import { describeDay, hoursText } from './attendance/days';
import { getDashboard } from './dashboard/requests';
import { getLeaveTypes } from './form/types';
import { leaveIn, regularizationIn } from './records';
import { unknownService } from './service';
import { periodText, statusOf } from './words';

const account = { instituteId: '1', userId: '2' } as Account;

/**
 * One id is a number and the other a string on purpose: approverIn turns both into text before
 * they are compared.
 */
const sunita = { approver_id: 312, approverName: 'Sunita Rao' };
const prakash = { approver_id: '340', approverName: 'Prakash Jadhav' };
const decided = [{ ...sunita, approvedStatus: 'Approved' }];

// Three shapes of levels times three shapes of decisions give nine combinations, and each must
// yield the same two approvers.
test('approvers are read in every form in which the services name them', () => {
  const both = [
    { name: 'Sunita Rao', status: 'Approved' },
    { name: 'Prakash Jadhav', status: 'yet to approve' },
  ];
  const levels = [{ approverDetails: { 0: sunita } }, { approverDetails: [prakash] }];
  // Levels come as a list, as an object with keys, or as bare names. Bare names carry no id, so a
  // decision can then be matched only by name.
  for (const AssignedApproverDetails of [
    levels,
    { a: levels[0], b: levels[1] },
    ['Sunita Rao', 'Prakash Jadhav'],
  ])
    for (const ApprovedByJson of [decided, { 312: decided[0] }, JSON.stringify(decided)])
      expect(
        approversOf(leaveIn({ Status: 'Approval in Progress', AssignedApproverDetails, ApprovedByJson })),
      ).toEqual(both);
});

test.each([
  [
    'with ids',
    [{ approverDetails: [sunita] }, { approverDetails: [prakash] }, { approverDetails: [sunita] }],
  ],
  ['by names alone', ['Sunita Rao', 'Prakash Jadhav', 'Sunita Rao']],
])('who is named at a later level again decides again, %s', (_, levels) => {
  // Each status passed after the levels becomes one decision by Sunita, in that order.
  const leave = (AssignedApproverDetails: unknown[], ...said: string[]) =>
    leaveIn({
      Status: 'Approval in progress',
      AssignedApproverDetails,
      ApprovedByJson: said.map((approvedStatus) => ({ ...sunita, approvedStatus })),
    });
  expect(hasDecided(leave(levels.slice(0, 2), 'Approved'), '312')).toBe(true);
  // She stands at two of the three levels here. A provisional approval doesn't use up a level, so
  // these two decisions settle only one of them.
  expect(hasDecided(leave(levels, 'Provisional approve', 'Approved'), '312')).toBe(false);
  expect(hasDecided(leave(levels, 'Approved', 'Approved'), '312')).toBe(true);
  // Decided on another device meanwhile, at a level that leaves the state as it is.
  expect(isSameLeave(leave(levels, 'Approved'), leave(levels, 'Approved', 'Approved'))).toBe(false);
  const shown = approversOf(leave(levels, 'Approved')).map(({ name, status }) => `${name}: ${status}`);
  // Her single approval is credited to the first level that names her, and the last one stays
  // open.
  expect(shown).toEqual([
    'Sunita Rao: Approved',
    'Prakash Jadhav: yet to approve',
    'Sunita Rao: yet to approve',
  ]);
});

test('who has a namesake among the approvers decides once, like the other', () => {
  // The levels hold names only while the decisions hold ids 399 and 312, so two people share the
  // name at two levels. Each has decided once, which has to be enough for both.
  const leave = leaveIn({
    AssignedApproverDetails: ['Sunita Rao', 'Sunita Rao', 'Prakash Jadhav'],
    ApprovedByJson: [{ ...sunita, approver_id: 399 }, sunita].map((one) => ({
      ...one,
      approvedStatus: 'Approved',
    })),
  });
  expect(['312', '399', '340'].map((id) => hasDecided(leave, id))).toEqual([true, true, false]);
});

test('a record of nothing but empty lists is read, and so is a word that means something else to a program', () => {
  const names =
    'Status Reason Fromdate leave_day_type ApprovedByJson AssignedApproverDetails attachment_path ' +
    'alternateResponsibleArray alternateResponsible status userInTime attachment';
  // Gives every listed field an empty list, where the readers mostly expect text.
  const odd = Object.fromEntries(names.split(' ').map((name) => [name, []]));
  // With no Uniqueid sent, the key given as second argument becomes the id.
  expect(leaveIn(odd, '8101')).toMatchObject({
    Uniqueid: '8101',
    dayType: '',
    colleagues: [],
    file: null,
  });
  expect(regularizationIn(odd)).toMatchObject({ inTime: '', decisions: [], file: null });
  // A certificate without an address is one all the same; what didn't come may be there.
  expect(leaveIn({ attachment_path: 'files/b.pdf' }).file).toMatchObject({
    path: 'files/b.pdf',
    name: 'b.pdf',
  });
  const address = { attachmentUploadedPath: 'https://portal/files/Fever #2.pdf' };
  // The sign # would start a fragment and cut the address short, so it is written as %23; the 2
  // after it belongs to the name.
  expect(leaveIn({ attachment_path: 'Fever #2.pdf', ...address }).file?.uri).toMatch(/Fever %232\.pdf$/);
  // Undefined means the portal didn't tell, unlike the null above, which means there is no file.
  // The form page asks before a change only in the first case.
  expect(leaveIn({}).file).toBeUndefined();
  // Every plain object inherits a property called constructor, so a careless lookup by status
  // would find a function instead of nothing.
  expect(statusOf('constructor')).toEqual({ word: 'Constructor', tone: 'quiet' });
});

test('a short leave says from when to when', () => {
  // No end time is sent, so it is reckoned: 9:05 is 545 minutes, 45 more make 590, which is 9:50.
  const sent = { Fromdate: '2027-02-01', Todate: '2027-02-01', leave_day_type: 'shortleave' };
  const times = { shortLeaveStartTime: '9:5', shortLeaveDuration: 45 };
  expect(periodText(leaveIn({ ...sent, ...times }))).toBe('1 Feb 2027, 9:05 AM to 9:50 AM');
});

test('where two policies apply, each type stands once and the later one counts', () => {
  const policy = (most: number, alternateResponsibleAllowed: string) => ({
    PolicyUid: '9',
    PolicyDetails: {
      LeaveTypeDetails: { 44: { LeaveTypeId: 44, LeaveTypeTitle: 'Short', shortLeavePerAttempt: most } },
      leavesConsideration: { alternateResponsibleAllowed },
    },
  });
  const { read } = getLeaveTypes(account, unknownService, { from: '', to: '' });
  // Both policies describe type 44, so one entry is left, with the later limit of 60 in place of
  // 30. The text 'false' of the later policy must also be read as a no.
  expect(read({ data: [policy(30, 'true'), policy(60, 'false')] })).toMatchObject({
    types: [{ id: 44, most: 60 }],
    policyId: 0,
    needsColleagues: false,
  });
});

test('a day of leave that was corrected shows what became of the correction', () => {
  const day = {
    date: '2027-02-01',
    leave: 'casual leave',
    leaveStatus: 'Applied',
    leaveDayType: 'halfday-2',
  };
  expect(describeDay(day)).toMatchObject({
    title: 'Casual leave',
    lines: ['Second Half'],
    status: 'Applied',
  });
  const corrected = { ...day, regularizationType: '1', regularizationStatus: 'Approved' };
  // Once a correction exists its state replaces 'Applied', the state of the leave.
  expect(describeDay(corrected).status).toBe('Approved');
  expect(hoursText({ ...day, employeeWorkingDuration: '0:45' })).toBe('0:45 Hrs.');
});

test('both punches of a day stand in one text', () => {
  const { read } = getDashboard(account, []);
  // Two blanks part the punches. From 9:12 to 17:24 is 8 hours and 12 minutes.
  const attendanceData = { data: [{ regularization: '09:12AM  05:24PM' }] };
  expect(read({ attendanceData }).week).toMatchObject([
    { in: '09:12AM', out: '05:24PM', hours: 8, minutes: 12 },
  ]);
});
