import { formatDate, timeIn } from '@/basics';
import type { Option, ShownFile } from '@/components';
import type { Errors } from '@/navigation';
import { filled, type Id } from '@/storage';
import { filesOf, type StudentLeaveRequest } from './leaveRecords';
import type { LeavePayload } from './requests';

export const fullDay = 'Full day';
export const specificDuration = 'Specific duration';
export const durations: LeaveForm['leaveDuration'][] = [fullDay, specificDuration];

export interface LeaveForm {
  /** "YYYY-MM-DD" */
  fromDate: string;
  toDate: string;
  leaveTypeId: string;
  leaveDuration: '' | typeof fullDay | typeof specificDuration;
  /** "HH:mm" */
  startTime: string;
  endTime: string;
  reason: string;
  /** Those that the request has, and those picked now. */
  files: ShownFile[];
}

const emptyForm: LeaveForm = {
  fromDate: '',
  toDate: '',
  leaveTypeId: '',
  leaveDuration: '',
  startTime: '',
  endTime: '',
  reason: '',
  files: [],
};

/** The form as it opens: empty, or filled with the request that is changed. */
export function formOf(request?: StudentLeaveRequest, types: readonly Option<string>[] = []): LeaveForm {
  if (!request) return emptyForm;
  const { leaveTypeId, leaveTypeName, dayType, reason = '' } = request;
  const hasTimes = dayType.toLowerCase() === specificDuration.toLowerCase();
  return {
    fromDate: formatDate(request.fromDate, 'YYYY-MM-DD'),
    toDate: formatDate(request.toDate, 'YYYY-MM-DD'),
    // Some records only name the type.
    leaveTypeId: filled(leaveTypeId)
      ? String(leaveTypeId)
      : (types.find(({ label }) => label === leaveTypeName)?.value ?? ''),
    // One that doesn't tell isn't taken for a whole day.
    leaveDuration: hasTimes ? specificDuration : dayType && fullDay,
    // Some records only hold the times as they are read.
    startTime: hasTimes ? timeIn(request.startTime) || timeIn(request.startTimeReadable) : '',
    endTime: hasTimes ? timeIn(request.endTime) || timeIn(request.endTimeReadable) : '',
    reason,
    files: filesOf(request),
  };
}

/** Only such a leave can be shorter than a day. */
export const isOneDay = ({ fromDate, toDate }: LeaveForm) => fromDate !== '' && fromDate === toDate;

export const hasTimes = (form: LeaveForm) => isOneDay(form) && form.leaveDuration === specificDuration;

const always = () => true;

/** What must be filled in, in this order. */
const checks: [field: keyof LeaveForm, needed: (form: LeaveForm) => boolean, text: string][] = [
  ['fromDate', always, 'Please select the from date.'],
  ['toDate', always, 'Please select the to date.'],
  ['leaveTypeId', always, 'Please select the leave type.'],
  ['leaveDuration', isOneDay, 'Please select the leave duration.'],
  ['startTime', hasTimes, 'Please select the start time.'],
  ['endTime', hasTimes, 'Please select the end time.'],
];

export const errorsOf = (form: LeaveForm): Errors<LeaveForm> =>
  Object.fromEntries(
    checks.filter(([field, needed]) => !form[field] && needed(form)).map(([field, , text]) => [field, text]),
  );

/** Why a time can't be taken beside the other one. */
export function timeProblem({ startTime, endTime }: LeaveForm, changed: 'startTime' | 'endTime') {
  if (!startTime || !endTime || startTime < endTime) return undefined;
  return changed === 'startTime'
    ? 'Start time must be earlier than the end time.'
    : 'End time should be after start time.';
}

export function payloadOf(form: LeaveForm, leaveRequestId?: Id): LeavePayload {
  const { fromDate, toDate, leaveTypeId, startTime, endTime, reason } = form;
  return {
    fromDate,
    toDate,
    ...(hasTimes(form)
      ? { dayType: 'specific duration', dayPart: '', leaveTypeId, startTime, endTime }
      : { dayType: 'full day', dayPart: '', leaveTypeId, startTime: '00:00', endTime: '00:00' }),
    leaveRequestId,
    reason,
  };
}
