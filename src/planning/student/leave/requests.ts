import {
  commonWords,
  type FileEntry,
  orderedEntries,
  Problem,
  type Reply,
  readNow,
  toList,
  toLoad,
  type Watched,
  type Words,
} from '@/api';
import { textIn, toast } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import { isPending, leavesOf, type StudentLeaveRequest } from './leaveRecords';

const path = 'api-app/learner/academicPlanning/studentLeave.php';

export interface LeaveFilters {
  /** "YYYY-MM-DD", or empty. */
  fromDate: string;
  toDate: string;
  leaveRequestDate: string;
  leaveTypeId: Id;
}

export const noFilters: LeaveFilters = { fromDate: '', toDate: '', leaveRequestDate: '', leaveTypeId: '' };

export const listAction = 'academicPlanning_getStudentLeaveRequest';

const question = (
  { learnerId, instituteId }: Account,
  { fromDate, toDate, leaveRequestDate, leaveTypeId }: LeaveFilters,
  pages: { pageIndex: number; limit: number },
  reqId: Id = '',
) => ({
  iid: instituteId,
  studentId: learnerId,
  fromDate,
  toDate,
  leaveRequestDate,
  leaveTypeIdArray: leaveTypeId ? [leaveTypeId] : [],
  statusFilter: 'active',
  ...pages,
  reqId,
});

const pageSize = 10;

export const getLeaveRequests = (account: Account, filters: LeaveFilters) =>
  toList(
    callPlanning,
    path,
    listAction,
    (page) => question(account, filters, { pageIndex: page + 1, limit: pageSize }),
    {
      rows: leavesOf,
      total: (reply) => Number(reply.total_records),
      keyOf: ({ uid }) => String(uid),
      pageSize,
      words: commonWords,
    },
  );

export const getLeaveRequest = (account: Account, uid: Id) =>
  toLoad(
    callPlanning,
    path,
    listAction,
    question(account, noFilters, { pageIndex: 1, limit: 1 }, uid),
    (reply): StudentLeaveRequest | undefined => leavesOf(reply)[0],
    { words: commonWords },
  );

/** The request as it is by now, unless somebody has begun to decide on it since it was opened. */
export async function readUndecided(account: Account, uid: Id) {
  const now = await readNow(getLeaveRequest(account, uid));
  if (now && !isPending(now)) throw new Problem('refused', { isDecided: true });
  return now;
}

const decided = toast('This request is being decided or has been: it can no longer be changed.', 'long');

/** For what `readUndecided` goes before. */
export const changeWords: Words = {
  ...commonWords,
  failed: (_, { isDecided }) => (isDecided ? decided : commonWords.failed),
};

const readTypes = (reply: Reply): Option<string>[] =>
  orderedEntries<{ typeName?: string }>(reply, 'sorted_id_array').map(([id, { typeName }]) => ({
    value: String(id),
    label: textIn(typeName),
  }));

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
  watched: Watched,
) =>
  callPlanning(
    path,
    leave.leaveRequestId === undefined
      ? 'academicPlanning_addStudentLeaveRequest'
      : 'academicPlanning_updateStudentLeaveRequest',
    { iid: instituteId, studentId: learnerId, ...leave },
    files,
    watched,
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
