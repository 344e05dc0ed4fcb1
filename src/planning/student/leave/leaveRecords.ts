import { orderedRecords, type Reply } from '@/api';
import { commonFunction, readDay } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

export interface LeaveApprovalLevel {
  level: Id;
  role: string;
  /** Names of the approvers; may be empty. */
  employees: string;
  status: string;
}

/** A leave request of the learner as the portal lists it. */
export interface StudentLeaveRequest {
  uid: Id;
  leaveTypeId: Id;
  leaveTypeName: string;
  /** "pending", "approved", "rejected" or "inprogress", in any letter case */
  leaveStatus: string;
  /** "full day" or "specific duration" */
  dayType: string;
  /** "YYYY-MM-DD" */
  fromDate: string;
  toDate: string;
  dateRange: string;
  /** "HH:mm" */
  startTime?: string;
  endTime?: string;
  startTimeReadable?: string;
  endTimeReadable?: string;
  reason?: string;
  last_modified_on?: string;
  approvalLevels?: LeaveApprovalLevel[];
  /** Names of files under `attachmentPath`. */
  attachments?: string[];
  attachmentPath?: string;
}

export const leavesOf = (reply: Reply) => orderedRecords<StudentLeaveRequest>(reply, 'sorted_ids');

const statusTones: Record<string, Tone> = {
  pending: 'amber',
  approved: 'green',
  rejected: 'red',
  inprogress: 'blue',
};

export const statusMark = (status: string) => ({
  word: commonFunction.toCamelCase(status),
  tone: statusTones[status.toLowerCase()] ?? 'plain',
});

export const isPending = ({ leaveStatus }: StudentLeaveRequest) => leaveStatus.toLowerCase() === 'pending';

/** The days of a leave, the first and the last included. */
export function getDaysBetweenDates(from: string, to: string): string {
  const first = readDay(from)?.getTime() ?? 0;
  const last = readDay(to)?.getTime() ?? 0;
  const days = Math.abs(Math.round((last - first) / 86_400_000) + 1);
  return `${days} Day${days > 1 ? 's' : ''}`;
}

export const lengthOf = ({ dayType, fromDate, toDate }: StudentLeaveRequest) =>
  `${commonFunction.toCamelCase(dayType)} - ${getDaysBetweenDates(fromDate, toDate)}`;

/** The dates, with the hours of a leave that is shorter than a day. */
export function timeOf({ dayType, dateRange, startTimeReadable, endTimeReadable }: StudentLeaveRequest) {
  const hours =
    dayType.toLowerCase() === 'specific duration' && ` (${startTimeReadable} - ${endTimeReadable})`;
  return dateRange + (hours || '');
}

/** The stored files with their addresses. */
export const filesOf = ({ attachments = [], attachmentPath = '' }: StudentLeaveRequest) =>
  attachments.map((name) => ({ name, uri: `${attachmentPath}/${encodeURIComponent(name)}` }));
