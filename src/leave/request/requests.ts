import { noConnection, orderedEntries, type Reply, toLoad } from '@/api';
import { capitalised, isSameData, plainText, textIn, toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { idIn, type Regularization, type Sent, type StaffLeave } from '../records';
import {
  alternateScript,
  callLeave,
  detailsScript,
  employeeScript,
  type LeaveService,
  leavesScript,
} from '../service';

/** As the portal wants decisions named. */
export type Decision = 'Approved' | 'Provisional approve' | 'Rejected';

/** What the portal says of an action, or that it failed. */
export const reasons = {
  offline: noConnection.retryToast,
  // `||` makes an empty message fall back to the general sentence, just as a missing one does.
  failed: (message?: string) =>
    toast(message || 'Something went wrong. Please try again after some time.', 'long'),
};

/** Nobody decides about what they haven't seen. */
export const changedSince = 'This request has changed since you opened it. Please look at it again.';

export const cancelLeave = ({ instituteId, userId }: Account, id: Id) =>
  callLeave(leavesScript, 'cancelAppliedLeave', {
    institute_id: instituteId,
    leaverequest_uids: [id],
    faculty_id: userId,
  });

/** Who has decided so far, and on what: as it was when the approver saw it. */
const standingOf = ({ Uniqueid, approvedBy, status }: StaffLeave | Regularization) => ({
  employeeDetails: { [Uniqueid]: approvedBy },
  requestStatus: { [Uniqueid]: status },
});

/**
 * For a leave 7 that is 'Applied', the decision carries `requestStatus: { 7: 'Applied' }`. So
 * `leave` has to be the one the approver had on screen, not one read again just before sending.
 */
export const decideLeave = (
  { instituteId, userId, yearId = '' }: Account,
  service: LeaveService,
  leave: StaffLeave,
  action: Decision,
  remark: string,
) => {
  const decision = {
    institute_id: instituteId,
    ...standingOf(leave),
    action,
    approverComment: remark,
    facultyId: userId,
  };
  // The newer service has a script and an action of its own, and is also told the year and all
  // institutes. An account without a year sends empty text.
  return service.isNewer
    ? callLeave(employeeScript, 'requestApproveRejectWithNewLeaveType', {
        ...decision,
        academicYear: yearId,
        iidArray: service.institutes,
      })
    : callLeave(leavesScript, 'requestApproveReject', decision);
};

/**
 * Goes to the same script whichever service is in use, and names the approver `approverId`, where
 * a decision about a leave has `facultyId`.
 */
export const decideRegularization = (
  { instituteId, userId }: Account,
  row: Regularization,
  action: Decision,
  remark: string,
) =>
  callLeave(leavesScript, 'regularizationApproveReject', {
    institute_id: instituteId,
    ...standingOf(row),
    action,
    approverComment: remark,
    approverId: userId,
  });

export const deleteRegularization = ({ instituteId }: Account, id: Id) =>
  callLeave(detailsScript, 'deleteUserRegularization', { instituteId, uniqueIds: [id] });

/** Somebody asks one to stand in during a leave. */
export interface StandInRequest {
  /**
   * The entry's key in the reply, where the entry brings no usable id of its own.
   */
  id: Id;
  leaveId: Id;
  leaveType: string;
  askedBy: string;
  /** "5 Jan 2027", or two of them. */
  days: string;
  /** "Pending", "Accepted" or "Declined". */
  status: string;
  /**
   * The state of the leave itself, while `status` is that of the answer. The screen asks for an
   * answer only while this is 'Applied'.
   */
  leaveStatus: string;
  comment: string;
}

/**
 * The Set merges equal dates: a leave of one day reads "5 Jan 2027", a longer one "5 Jan 2027 to 7
 * Jan 2027", and an empty date drops out. Entries without a type of leave are left out of the
 * list.
 */
const standInsIn = (reply: Reply): StandInRequest[] =>
  orderedEntries<Sent>(reply)
    .map(([key, sent]) => ({
      id: idIn(sent.uniqueId) || key,
      leaveId: idIn(sent.leaveUniqueId),
      leaveType: capitalised(plainText(sent.leaveType)),
      askedBy: plainText(sent.addedByName),
      days: [...new Set([sent.leaveStartDate, sent.leaveEndDate].map(textIn))].filter(Boolean).join(' to '),
      status: capitalised(textIn(sent.requestStatus).toLowerCase()),
      leaveStatus: textIn(sent.leaveStatus),
      comment: plainText(sent.requestComment),
    }))
    .filter(({ leaveType }) => leaveType);

/** Whether it is still about the same leave. */
export const isSameStandIn = (one: StandInRequest, other: StandInRequest) =>
  isSameData([one.leaveStatus, one.leaveType, one.days], [other.leaveStatus, other.leaveType, other.days]);

/**
 * Names the action for the load and also for the screen's `changes`, so the two can't drift apart.
 */
export const standInAction = 'leaveGetAlternateResponsibleRequests';

/**
 * May be called before the service is known: `when` is false then, and the empty list of
 * institutes merely fills the field.
 */
export const getStandInRequests = ({ instituteId, userId }: Account, service: LeaveService | undefined) =>
  toLoad(
    callLeave,
    alternateScript,
    standInAction,
    {
      institute_id: instituteId,
      requested_to: userId,
      institute_id_array: service?.institutes ?? [],
      page_index: '',
      limit: '',
    },
    standInsIn,
    { when: service !== undefined, words: reasons },
  );

export const answerStandIn = (
  { instituteId, userId }: Account,
  service: LeaveService,
  { id, leaveId }: StandInRequest,
  status: 'Accepted' | 'Declined',
  comment: string,
) =>
  callLeave(alternateScript, 'leaveUpdateAlternateResponsibleStatus', {
    institute_id: instituteId,
    institute_id_array: service.institutes,
    request_id: id,
    request_status: status,
    leave_unique_id: leaveId,
    comment,
    updated_by: userId,
    facultyId: userId,
  });
