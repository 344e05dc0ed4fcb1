import { orderedRecords, type Reply } from '@/api';
import { commonFunction, filesIn, listIn, textIn } from '@/basics';
import type { Id } from '@/storage';
import { getDaysBetweenDates } from '../../shared/leave';
import { withTexts } from '../../shared/withTexts';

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

const blankLevel = { role: '', employees: '', status: '' };
const blank = { leaveTypeName: '', leaveStatus: '', dayType: '', fromDate: '', toDate: '', dateRange: '' };

export const leavesOf = (reply: Reply): StudentLeaveRequest[] =>
  orderedRecords<StudentLeaveRequest>(reply, 'sorted_ids').map((request) => ({
    ...withTexts(request, blank),
    attachments: listIn(request.attachments).map(textIn).filter(Boolean),
    approvalLevels: listIn<LeaveApprovalLevel>(request.approvalLevels).map((level) =>
      withTexts(level, blankLevel),
    ),
  }));

export const isPending = ({ leaveStatus }: StudentLeaveRequest) => leaveStatus.toLowerCase() === 'pending';

const lengthOf = ({ dayType, fromDate, toDate }: StudentLeaveRequest) =>
  [commonFunction.toCamelCase(dayType), getDaysBetweenDates(fromDate, toDate)].filter(Boolean).join(' - ');

/** The dates, with the hours of a leave that is shorter than a day. */
function timeOf({ dayType, dateRange, startTimeReadable, endTimeReadable }: StudentLeaveRequest) {
  const hours = [startTimeReadable, endTimeReadable].filter(Boolean).join(' - ');
  const isShort = dayType.toLowerCase() === 'specific duration';
  return isShort && hours ? `${dateRange} (${hours})` : dateRange;
}

/** The stored files with their addresses. */
export const filesOf = ({ attachments = [], attachmentPath = '' }: StudentLeaveRequest) =>
  filesIn(attachmentPath, attachments);

export const cardOf = (request: StudentLeaveRequest) => ({
  title: request.leaveTypeName,
  status: request.leaveStatus,
  time: timeOf(request),
  details: lengthOf(request),
  reason: request.reason,
  note: request.last_modified_on && `Updated ${request.last_modified_on}`,
});
