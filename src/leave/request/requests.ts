import { noConnection, orderedRecords, toLoad } from '@/api';
import { toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { type Regularization, type StaffLeave, saysTheSame } from '../records';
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
const standingOf = (id: Id, approvedBy: unknown, status = '') => ({
  employeeDetails: { [id]: approvedBy ?? '' },
  requestStatus: { [id]: status },
});

export const decideLeave = (
  { instituteId, userId, yearId = '' }: Account,
  service: LeaveService,
  { Uniqueid, ApprovedBy, Status }: StaffLeave,
  action: Decision,
  remark: string,
) => {
  const decision = {
    institute_id: instituteId,
    ...standingOf(Uniqueid, ApprovedBy, Status),
    action,
    approverComment: remark,
    facultyId: userId,
  };
  return service.isNewer
    ? callLeave(employeeScript, 'requestApproveRejectWithNewLeaveType', {
        ...decision,
        academicYear: yearId,
        iidArray: service.institutes,
      })
    : callLeave(leavesScript, 'requestApproveReject', decision);
};

export const decideRegularization = (
  { instituteId, userId }: Account,
  { Uniqueid, ApprovedBy, status }: Regularization,
  action: Decision,
  remark: string,
) =>
  callLeave(leavesScript, 'regularizationApproveReject', {
    institute_id: instituteId,
    ...standingOf(Uniqueid, ApprovedBy, status),
    action,
    approverComment: remark,
    approverId: userId,
  });

export const deleteRegularization = ({ instituteId }: Account, id: Id) =>
  callLeave(detailsScript, 'deleteUserRegularization', { instituteId, uniqueIds: [id] });

/** Somebody asks one to stand in during a leave. */
export interface StandInRequest {
  uniqueId: Id;
  leaveUniqueId: Id;
  leaveType?: string;
  addedByName?: string;
  leaveStartDate?: string;
  leaveEndDate?: string;
  requestStatus?: string;
  leaveStatus?: string;
  requestComment?: string;
}

export const isSameStandIn = saysTheSame<StandInRequest>(
  'leaveStatus',
  'leaveType',
  'leaveStartDate',
  'leaveEndDate',
);

export const standInAction = 'leaveGetAlternateResponsibleRequests';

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
    (reply) => orderedRecords<StandInRequest>(reply).filter(({ leaveType }) => !!leaveType),
    { when: service !== undefined, words: reasons },
  );

export const answerStandIn = (
  { instituteId, userId }: Account,
  service: LeaveService,
  { uniqueId, leaveUniqueId }: StandInRequest,
  status: 'Accepted' | 'Declined',
  comment: string,
) =>
  callLeave(alternateScript, 'leaveUpdateAlternateResponsibleStatus', {
    institute_id: instituteId,
    institute_id_array: service.institutes,
    request_id: uniqueId,
    request_status: status,
    leave_unique_id: leaveUniqueId,
    comment,
    updated_by: userId,
    facultyId: userId,
  });
