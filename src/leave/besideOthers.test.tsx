/*
 * Checks that leaves and regularizations survive lost answers and changes made by others at the
 * same time. Most cases are descriptions of a form, handed to the shared helpers
 * keepsWhatOthersSave and addsOnce, and newer derives a variant of a leave form for the newer
 * service. The last two tests drive the app by hand. All of them work on the simulated portal's
 * leave book, reading it for what was stored and altering it to play the part of somebody else.
 */
import { leaveBook } from '#portal/features/leave/leaveData';
import { createPortal, type Portal } from '#portal/portal';
import { writeDay } from '@/basics';
import {
  type AddingForm,
  addsOnce,
  type ChangingForm,
  keepsWhatOthersSave,
  when,
} from '@/testing/besideOthers';
import { openApp, screen } from '@/testing/openApp';
import { choose, pass, pickDay, pickTime, press, pressOneOf, said, type } from '@/testing/press';
import { regularizationIn } from './records';

const book = ({ world }: Portal) => leaveBook(world);

/** On a Sunday to come nobody teaches or has been at the door. */
const sunday = (weeks: number) => {
  // getDay is 0 on a Sunday, so taking it off leads to the latest Sunday, which may be today. On
  // Wednesday the 10th, two weeks on gives 10 - 3 + 14, the 21st. Date carries a day past the
  // month's end over into the next month.
  const now = new Date();
  return writeDay(new Date(now.getFullYear(), now.getMonth(), now.getDate() - now.getDay() + weeks * 7));
};

/** So many days after another. */
const dayOf = (date: string, days: number) => {
  // The days may be negative, and Date rolls over the ends of months: one day before "2024-03-01"
  // is "2024-02-29".
  const [year = 0, month = 1, day = 1] = date.split('-').map(Number);
  return writeDay(new Date(year, month - 1, day + days));
};

const pickDays = async (date: string) => {
  // The form may still be loading, so its reason field is awaited before any date is picked.
  await screen.findByLabelText('Reason');
  // The end goes first. When the days move to a later Sunday, picking the start first would put it
  // behind the end for a while.
  await pickDay('To Date', date);
  await pickDay('From Date', date);
};

/** The same where the institute uses the newer service. */
const newer = <Form extends ChangingForm | AddingForm>(form: Form, more: Partial<Form>): Form => ({
  ...form,
  ...more,
  name: `${form.name} of the newer service`,
  // The switch is set while the parameters are made, then the form's own parameters are used, if
  // it has any.
  params: (portal) => {
    portal.switches.leaveService({ newer: true });
    return form.params?.(portal);
  },
});

/**
 * The page is opened by id while the stored leave is taken by its place in the book, so both must
 * mean the same record. The values under mine are what the change leads to, others touches a
 * different field, and same touches the field of mine with another value.
 */
const leave: ChangingForm = {
  name: 'a leave',
  as: 'faculty',
  at: 'EditLeaveScreen',
  params: () => ({ leaveDetails: { Uniqueid: '8101' } }),
  save: 'Save',
  record: (portal) => book(portal).leaves[0] as object,
  change: () => choose(/^Leave Day/, 'Second Half'),
  mine: { dayType: 'halfday-2' },
  others: { reason: 'Moving house' },
  same: { dayType: 'halfday-1' },
};

keepsWhatOthersSave([
  leave,
  newer(leave, {}),
  {
    name: 'a regularization',
    as: 'faculty',
    at: 'EditRegularization',
    params: () => ({ regularizationDetails: regularizationIn({ Uniqueid: '8801' }) }),
    save: 'Update',
    // As with the leave, the first correction in the book has to be the one opened by id.
    record: (portal) => book(portal).corrections[0] as object,
    change: () => type('Reason', 'Out for an exam'),
    mine: { reason: 'Out for an exam' },
    others: { inTime: '08:30:00' },
    same: { reason: 'The card was lost' },
  },
]);

const newLeave: AddingForm = {
  name: 'a new leave',
  as: 'faculty',
  at: 'LeaveApplyScreen',
  save: /^(Apply|Save)$/,
  action: 'requestLeave',
  fill: async () => {
    await pickDays(sunday(2));
    await choose(/^Leave Type/, /^Casual Leave/);
    await choose(/^Leave Day/, 'Full Day');
    await type('Reason', 'Rest');
  },
  // Moves the leave a week on, so a corrected form differs from the first attempt in its days.
  correct: () => pickDays(sunday(3)),
  records: (portal) => book(portal).leaves,
  // Puts a cancelled leave of the very same days into the book. It is a copy of the first one
  // under an id of its own, so every other field stays filled.
  another: (portal) => {
    const [known] = book(portal).leaves;
    const [from, to] = [sunday(2), sunday(2)];
    if (known) book(portal).leaves.push({ ...known, id: '8999', from, to, status: 'Cancelled' });
  },
  isKept: true,
};

const correction: AddingForm = {
  name: 'a new regularization',
  as: 'faculty',
  at: 'RegularizationApplyScreen',
  params: () => ({ screen: 'RegularizationScreen' }),
  save: /^(Submit|Update)$/,
  action: 'addUserRegularization',
  // Uses the latest Sunday rather than one to come, with both times given.
  fill: async () => {
    await pickDays(sunday(0));
    await pickTime('In Time', '09:00');
    await pickTime('Out Time', '17:00');
    await choose(/^Regularization Type/, /^Forgot to punch/);
    await type('Reason', 'No power');
  },
  correct: () => type('Reason', 'No power at the gate'),
  records: (portal) => book(portal).corrections,
  another: (portal) => {
    const [known] = book(portal).corrections;
    if (known) book(portal).corrections.push({ ...known, id: '8999', date: sunday(0) });
  },
  isKept: true,
};

// The newer variant of the leave needs its own action name, since that service is called by
// another one. The correction is run as it is and once more for a team member.
addsOnce([
  newLeave,
  newer(newLeave, { action: 'requestLeaveWithNewLeaveType' }),
  correction,
  {
    ...correction,
    name: 'a regularization for somebody of the team',
    params: () => ({ screen: 'TeamRegularization' }),
    // The employee is chosen first, and the rest is filled in just as for one's own
    // regularization.
    fill: async () => {
      await choose(/^Employee/, 'Anjali Deshpande');
      await correction.fill();
    },
    // The same for somebody else.
    another: (portal) => {
      const known = book(portal).corrections[1];
      const times = { date: sunday(0), inTime: '09:00:00', outTime: '17:00:00', typeId: '61' };
      if (known)
        book(portal).corrections.push({ ...known, ...times, id: '8999', userId: '321', reason: 'No power' });
    },
    // Nothing is altered in this case; the form stays as filled.
    correct: async () => {},
  },
]);

test('a regularization of several days, corrected after a lost answer, is corrected for all of them', async () => {
  const portal = createPortal();
  const params = { screen: 'RegularizationScreen' } as const;
  await openApp({ as: 'faculty', at: 'RegularizationApplyScreen', params, portal });
  await correction.fill();
  // Starting two days before the Sunday makes it three days, hence the three additional records
  // expected below.
  await pickDay('From Date', dayOf(sunday(0), -2));
  // The list is copied because the portal goes on adding to the original. The records themselves
  // stay the same objects, which is how the new ones are told apart at the end.
  const others = [...book(portal).corrections];
  portal.switches.once('addUserRegularization', 'lose');
  // The connection goes as well once the action is called, so the app can't find out yet what
  // became of its first attempt.
  when(portal, 'addUserRegularization', () => portal.switches.offline());
  await press('Submit');
  await pass(20_000);
  portal.switches.offline(false);
  // All three days have been stored, although the answer never reached the form.
  expect(book(portal).corrections).toHaveLength(others.length + 3);
  await type('Reason', 'No power at the gate');
  // The range shrinks from three days to two, so the correction has to change two records and drop
  // the third.
  await pickDay('From Date', dayOf(sunday(0), -1));
  await press('Submit');
  await screen.findByText(/^Your first attempt has arrived/);
  await press('OK');
  // The first press only brought the message about the earlier attempt. This one sends the
  // correction.
  await press('Submit');
  await said('Regularization added successfully.');
  const added = book(portal).corrections.filter((one) => !others.includes(one));
  // Exactly two new records may remain, the Saturday and the Sunday, both with the new reason.
  expect(added.map(({ date, reason }) => [date, reason])).toEqual(
    [-1, 0].map((days) => [dayOf(sunday(0), days), 'No power at the gate']),
  );
});

test.each([
  ['TeamLeaveView', 'requestApproveReject', '8103'],
  ['TeamLeaveView', 'requestApproveRejectWithNewLeaveType', '8103'],
  ['TeamRegularizationViewScreen', 'regularizationApproveReject', '8802'],
] as const)('at %s, %s isn’t done because the request was changed meanwhile', async (at, action, id) => {
  const portal = createPortal();
  // Only the action whose name ends in "Type" belongs to the newer service; the other two cases
  // run with the switch off.
  portal.switches.leaveService({ newer: action.endsWith('Type') });
  // Leaves and corrections are searched together, so one id per case is enough whichever kind it
  // names.
  const record = [...book(portal).leaves, ...book(portal).corrections].find((one) => one.id === id);
  const regularizationDetails = regularizationIn({ Uniqueid: id });
  const params = { leaveDetails: { Uniqueid: id }, regularizationDetails };
  await openApp({ as: 'faculty', at, params, portal });
  await press('Approve');
  portal.switches.once(action, 'fail');
  // The stored record is altered in place, so the variable still shows its state when the status
  // is checked further down.
  when(portal, action, () => Object.assign(record as object, { reason: 'Something else' }));
  await pressOneOf('Approve');
  await said(/^No answer came/);
  await pressOneOf('Approve');
  await said(/has changed since you opened it/);
  // The second attempt must not have gone through: the request changed between the two.
  expect(record?.status).toBe('Applied');
  await screen.findByText('Something else');
  // Once the new reason is on the screen, approving starts afresh and succeeds.
  await press('Approve');
  await pressOneOf('Approve');
  await screen.findByText('Request Approved successfully.');
});
