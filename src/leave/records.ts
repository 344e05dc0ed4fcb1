import { capitalised, plainText, readMoment } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

export type DayType = 'fullday' | 'halfday-1' | 'halfday-2' | 'shortleave';

/** A colleague who is asked to stand in. */
export interface AlternateResponsible {
  alternateResponsibleId?: Id;
  alternateResponsibleName?: string;
  requestStatus?: string;
}

interface Approver {
  approver_id?: Id;
  approverName?: string;
  approvedStatus?: string;
}

/** A leave as both services give it. */
export interface StaffLeave {
  Uniqueid: Id;
  Status?: string;
  Reason?: string;
  AppliedOn?: string;
  Fromdate?: string;
  Todate?: string;
  LeaveDaysCount?: Id;
  leave_day_type?: string;
  LeaveDayType?: string;
  leaveType?: Id;
  leaveTypeTitle?: string;
  versionNumber?: Id;
  /** In minutes. */
  shortLeaveDuration?: Id;
  shortLeaveStartTime?: string;
  shortLeaveEndTime?: string;
  /** By level in the older service, a name each in the newer one. */
  AssignedApproverDetails?: unknown;
  ApprovedByJson?: unknown;
  ApprovedBy?: unknown;
  isAddedByAdmin?: string;
  attachment_path?: string;
  AttachmentPath?: string;
  attachmentUploadedPath?: string;
  alternateResponsibleArray?: AlternateResponsible[];
  alternateResponsible?: AlternateResponsible;
  /** Of somebody in the team. */
  EmployeeName?: string;
}

export interface Regularization {
  Uniqueid: Id;
  status?: string;
  regularizationTypeTitle?: string;
  regularization_type_id?: Id;
  /** "YYYY-MM-DD" */
  regularizationDate?: string;
  addedOn?: string;
  userInTime?: string;
  userOutTime?: string;
  reason?: string;
  attachment?: string;
  attachmentUploadedPath?: string;
  employeeName?: string;
  ApprovedBy?: unknown;
  ApprovedByJson?: unknown;
  AssignedApproverDetails?: unknown;
}

const tones: Record<string, Tone> = {
  Applied: 'amber',
  Added: 'amber',
  'Approval in progress': 'amber',
  'Provisional approve': 'amber',
  'Approved cancellation in progress': 'amber',
  'Cancellation in-progress': 'amber',
  Approved: 'green',
  Accepted: 'green',
  Pending: 'amber',
  Rejected: 'red',
  Declined: 'red',
};

/** A state of a leave or a regularization, with its word and colour. */
export const statusOf = (status = '') => ({
  word: status === 'Approval in progress' ? 'In Progress' : capitalised(status.toLowerCase()),
  tone: tones[status] ?? ('quiet' as Tone),
});

export const dayTypeOf = ({ leave_day_type, LeaveDayType }: StaffLeave) =>
  (leave_day_type || LeaveDayType || 'fullday') as DayType;

export const isShort = (leave: StaffLeave) => dayTypeOf(leave) === 'shortleave';

export const durationText = (leave: StaffLeave) =>
  isShort(leave) ? `${leave.shortLeaveDuration ?? 0} Minutes` : `${leave.LeaveDaysCount ?? ''} days`;

/** It waits for the approvers to take back what they have approved. */
export const isCancellation = ({ Status: status = '' }: StaffLeave) =>
  ['Cancel request', 'Cancellation in-progress', 'Approved cancellation in progress'].includes(status);

/** Of the colleagues asked, the one whose answer matters most. */
export function standInOf(leave: StaffLeave): AlternateResponsible | undefined {
  const asked = [Object.values(leave.alternateResponsibleArray ?? {}), leave.alternateResponsible ?? []]
    .flat()
    .filter((one) => Object.keys(one).length > 0);
  const answered = (status: string) => asked.find(({ requestStatus }) => requestStatus === status);
  return answered('Accepted') ?? answered('Declined') ?? (asked.length > 0 ? {} : undefined);
}

/** Lists come as lists, as records and as JSON. */
function valuesIn(given: unknown): unknown[] {
  if (typeof given === 'string') {
    try {
      return valuesIn(JSON.parse(given || '[]'));
    } catch {
      return [];
    }
  }
  return Object.values((given ?? {}) as object);
}

const named = ({ approverName }: Approver) => !!approverName?.trim();

type Decided = Pick<StaffLeave, 'AssignedApproverDetails' | 'ApprovedByJson' | 'Status'> &
  Pick<Regularization, 'status'>;

/** Who decides, and what each has said so far. */
export function approversOf({ AssignedApproverDetails, ApprovedByJson, Status, status }: Decided) {
  const decisions = valuesIn(ApprovedByJson) as Approver[];
  const assigned = valuesIn(AssignedApproverDetails);
  const byLevel = assigned.flatMap((level) =>
    typeof level === 'string'
      ? []
      : (valuesIn((level as { approverDetails?: unknown }).approverDetails) as Approver[]),
  );
  const waiting = 'yet to approve';
  if (byLevel.length > 0)
    return byLevel.filter(named).map(({ approver_id, approverName = '' }) => ({
      name: plainText(approverName),
      status:
        decisions.findLast((one) => String(one.approver_id) === String(approver_id))?.approvedStatus ??
        waiting,
    }));
  const decided = decisions.filter(named).map(({ approverName = '', approvedStatus }) => ({
    name: plainText(approverName),
    status: approvedStatus || waiting,
  }));
  // Once it is decided nobody is waited for.
  const isOpen = ['Applied', 'Added', 'Approval in progress'].includes(Status ?? status ?? '');
  const next = isOpen ? assigned.map((name) => (typeof name === 'string' ? plainText(name).trim() : '')) : [];
  return [
    ...decided,
    ...next
      .filter((name) => name && !decided.some((one) => one.name === name))
      .map((name) => ({ name, status: waiting })),
  ];
}

/** Whether a record still says the same in what is to be decided about. */
export const saysTheSame =
  <Kind>(...fields: (keyof Kind)[]) =>
  (one: Kind, other: Kind) =>
    fields.every((field) => JSON.stringify(one[field] ?? '') === JSON.stringify(other[field] ?? ''));

export const isSameLeave = saysTheSame<StaffLeave>(
  'Status',
  'Fromdate',
  'Todate',
  'LeaveDaysCount',
  'leaveTypeTitle',
  'shortLeaveDuration',
  'Reason',
  'AttachmentPath',
  'ApprovedBy',
);

export const isSameRegularization = saysTheSame<Regularization>(
  'status',
  'regularizationDate',
  'userInTime',
  'userOutTime',
  'regularizationTypeTitle',
  'reason',
  'attachment',
  'ApprovedBy',
);

/** When it was raised: "5th Mar, 2025 | 10:30 AM". */
export const appliedOn = ({ AppliedOn }: StaffLeave) => readMoment(AppliedOn?.replace('|', '')) ?? AppliedOn;
