import { commonWords, type FileEntry, type Reply, type ToLoad, toLoad } from '@/api';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import { leavesOf, type StudentLeaveRequest } from './leaveRecords';

const path = 'api-app/learner/academicPlanning/studentLeave.php';

export interface LeaveFilters {
  /** "YYYY-MM-DD", or empty. */
  fromDate: string;
  toDate: string;
  leaveRequestDate: string;
  leaveTypeId: Id;
}

export const noFilters: LeaveFilters = { fromDate: '', toDate: '', leaveRequestDate: '', leaveTypeId: '' };

interface Wanted {
  filters?: LeaveFilters;
  /** Pages are counted from 1. */
  pageIndex?: number;
  limit?: number;
  /** Only this request. */
  reqId?: Id;
}

export function getLeaveRequests({ learnerId, instituteId }: Account, wanted: Wanted) {
  const { filters = noFilters, pageIndex = 1, limit = 1, reqId = '' } = wanted;
  return callPlanning(path, 'academicPlanning_getStudentLeaveRequest', {
    iid: instituteId,
    studentId: learnerId,
    fromDate: filters.fromDate,
    toDate: filters.toDate,
    leaveRequestDate: filters.leaveRequestDate,
    leaveTypeIdArray: filters.leaveTypeId ? [filters.leaveTypeId] : [],
    statusFilter: 'active',
    pageIndex,
    limit,
    reqId,
  });
}

/** Kept by the whole request, not by what is asked: an older answer never shows in place of a newer `known`. */
export const getLeaveRequest = (
  account: Account,
  known: StudentLeaveRequest,
): ToLoad<StudentLeaveRequest | undefined> => ({
  name: 'leaveRequest',
  input: known,
  ask: () => getLeaveRequests(account, { reqId: known.uid }),
  read: (reply) => leavesOf(reply)[0],
  words: commonWords,
});

const readTypes = ({ totalCount, sorted_id_array: ids, data }: Reply): Option<string>[] =>
  Number(totalCount) > 0
    ? ids.map((id: Id) => ({ value: String(id), label: String(data[id]?.typeName ?? '') }))
    : [];

export const getLeaveTypes = ({ instituteId }: Account) =>
  toLoad(
    callPlanning,
    'api-app/academicPlanning/V1/LeaveType/leaveType.php',
    'getLeaveTypes',
    { iid: instituteId, status: 'active', allowedToRequestLeave: 'allowed' },
    readTypes,
    { words: commonWords },
  );

/** A leave as the portal takes it. */
export interface LeavePayload {
  fromDate: string;
  toDate: string;
  dayType: 'full day' | 'specific duration';
  dayPart: '';
  leaveTypeId: Id;
  startTime: string;
  endTime: string;
  /** The request that is changed. */
  leaveRequestId?: Id;
  reason: string;
}

export const saveLeaveRequest = (
  { learnerId, instituteId }: Account,
  leave: LeavePayload,
  files: FileEntry[],
) =>
  callPlanning(
    path,
    leave.leaveRequestId === undefined
      ? 'academicPlanning_addStudentLeaveRequest'
      : 'academicPlanning_updateStudentLeaveRequest',
    { iid: instituteId, studentId: learnerId, ...leave },
    files,
  );

export const deleteLeaveRequest = ({ instituteId }: Account, uid: Id) =>
  callPlanning(path, 'academicPlanning_updateStudentLeaveRequestStatus', {
    iid: instituteId,
    leaveRequestIdArray: [uid],
    status: 'inactive',
  });

export const addAttachment = ({ instituteId }: Account, leaveUid: Id, file: FileEntry) =>
  callPlanning(path, 'academicPlanning_addStudentLeaveRequestAttachment', { iid: instituteId, leaveUid }, [
    file,
  ]);

export const deleteAttachment = ({ instituteId }: Account, leaveUid: Id, attachmentName: string) =>
  callPlanning(path, 'academicPlanning_deleteStudentLeaveRequestAttachment', {
    iid: instituteId,
    leaveUid,
    attachmentName,
  });
