import { orderedRecords, type Reply } from '@/api';
import { formatDate } from '@/basics';
import type { Id } from '@/storage';
import type { LeaveCardProps } from '../../shared/LeaveCard';
import { getDaysBetweenDates } from '../../shared/leave';
import { withTexts } from '../../shared/withTexts';

/** A student's leave request as it comes to those who decide on it. */
export interface LeaveApproval {
  uid: Id;
  /** The level at which the one who asks decides. */
  currentApproverLevel: Id;
  studentFirstName: string;
  studentLastName: string;
  /** "YYYY-MM-DD" */
  fromDate: string;
  toDate: string;
  /** "pending", "approved", "rejected" or "inprogress", in any letter case. */
  approvalStatus: string;
  addedOnDate: string;
  /** "full day" or "specific duration" */
  dayType: string;
  startTimeReadable?: string;
  endTimeReadable?: string;
  leaveTypeName: string;
  reason?: string;
}

const blank = {
  studentFirstName: '',
  studentLastName: '',
  fromDate: '',
  toDate: '',
  approvalStatus: '',
  dayType: '',
  leaveTypeName: '',
};

export const approvalsOf = (reply: Reply): LeaveApproval[] =>
  orderedRecords<LeaveApproval>(reply, 'sorted_ids').map((leave) => withTexts(leave, blank));

/** Approved or rejected at one level, it may still wait for the next. */
export const isDecided = ({ approvalStatus }: LeaveApproval) => /^(approved|rejected)$/i.test(approvalStatus);

export type LeaveDecision = 'approved' | 'rejected';

/** Whether a request stands as the decision leaves it: approved at one level, it goes on to the next. */
export function isDecidedAs(decision: LeaveDecision, now: LeaveApproval, before: LeaveApproval): boolean {
  const [status, earlier] = [now, before].map(({ approvalStatus }) => approvalStatus.toLowerCase());
  return status === decision || (decision === 'approved' && status === 'inprogress' && earlier === 'pending');
}

export function cardOf(leave: LeaveApproval): LeaveCardProps {
  const { fromDate, toDate, dayType, startTimeReadable, endTimeReadable } = leave;
  const days = [...new Set([fromDate, toDate])].map((day) => formatDate(day, 'D MMM YYYY')).join(' to ');
  const times = [startTimeReadable, endTimeReadable].filter(Boolean).join(' - ');
  const hours = times && dayType.toLowerCase() === 'specific duration' ? `(${times}) ` : '';
  const length = getDaysBetweenDates(fromDate, toDate);
  const applied = formatDate(leave.addedOnDate, 'DD MMM, YYYY');
  return {
    title: `${leave.studentFirstName} ${leave.studentLastName}`,
    status: leave.approvalStatus,
    time: days,
    details: leave.leaveTypeName,
    reason: leave.reason,
    note: `Applied on ${applied} ${hours}${length && `for ${length}`}`,
  };
}

/** Whether the approver would read the same: learners may change a request until it is decided. */
export const isAsSeen = (now: LeaveApproval, seen: LeaveApproval) =>
  JSON.stringify(cardOf(now)) === JSON.stringify(cardOf(seen));
