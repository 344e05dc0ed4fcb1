import { errorsOf, formOf, type LeaveForm, payloadOf, timeProblem } from './leaveForm';
import type { StudentLeaveRequest } from './leaveRecords';

const filled: LeaveForm = {
  ...formOf(undefined),
  fromDate: '2027-01-03',
  toDate: '2027-01-03',
  leaveTypeId: '61',
};
const hours = { leaveDuration: 'Specific duration', startTime: '09:30', endTime: '11:00' } as const;

test.each<[string, Partial<LeaveForm>, string[]]>([
  [
    'dates and type come first',
    { fromDate: '', toDate: '', leaveTypeId: '' },
    ['fromDate', 'toDate', 'leaveTypeId'],
  ],
  ['one day needs its duration', {}, ['leaveDuration']],
  ['hours need both times', { leaveDuration: 'Specific duration' }, ['startTime', 'endTime']],
  ['several days need neither', { toDate: '2027-01-05', leaveDuration: 'Specific duration' }, []],
])('%s', (_, form, missing) => {
  expect(Object.keys(errorsOf({ ...filled, ...form }))).toEqual(missing);
});

test.each<[string, Partial<LeaveForm>, object]>([
  ['hours of one day', hours, { dayType: 'specific duration', startTime: '09:30', endTime: '11:00' }],
  [
    'hours that were chosen before the leave grew longer',
    { ...hours, toDate: '2027-01-05' },
    { dayType: 'full day', startTime: '00:00', endTime: '00:00' },
  ],
])('what is sent: %s', (_, form, sent) => {
  expect(payloadOf({ ...filled, ...form })).toMatchObject(sent);
});

test('a leave of some hours opens with them, also where they are only told as they are read', () => {
  const times = { startTimeReadable: '09:30 AM', endTimeReadable: '1:15 PM' };
  const request = { ...times, dayType: 'specific duration', fromDate: '2027-01-05', toDate: '2027-01-05' };
  expect(formOf(request as StudentLeaveRequest)).toMatchObject({ startTime: '09:30', endTime: '13:15' });
});

test('a leave ends after it has begun', () => {
  const form = { ...filled, ...hours };
  expect(timeProblem(form, 'endTime')).toBeUndefined();
  expect(timeProblem({ ...form, endTime: '09:30' }, 'endTime')).toMatch('after start time');
  expect(timeProblem({ ...form, startTime: '12:00' }, 'startTime')).toMatch('earlier than the end time');
});

test('a request that only names its type and writes its days apart opens as it can be sent', () => {
  const request = {
    fromDate: '05 Jan 2027',
    toDate: '05-01-2027',
    leaveTypeName: 'Sports',
    dayType: 'full day',
  };
  const form = formOf(request as StudentLeaveRequest, [{ value: '62', label: 'Sports' }]);
  expect(form).toMatchObject({ fromDate: '2027-01-05', toDate: '2027-01-05', leaveTypeId: '62' });
});
