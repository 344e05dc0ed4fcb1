import { toList, toLoad, commonWords as words } from '@/api';
import { listIn, textIn } from '@/basics';
import type { Account, Id } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import { optionsOf } from '../requests';
import { approvalsOf, type LeaveApproval, type LeaveDecision } from './leaveApprovals';

const path = 'api-app/academicPlanning/V1/StudentLeaves/studentLeaves.php';

export interface ApprovalFilters {
  /** "YYYY-MM-DD", or both empty. */
  fromDate: string;
  toDate: string;
  /** None for all. */
  programs: Id[];
  semester: Id;
  student: string;
}

const nothing: ApprovalFilters = { fromDate: '', toDate: '', programs: [], semester: '', student: '' };

const question = (
  { instituteId, yearId }: Account,
  { fromDate, toDate, programs, semester, student }: ApprovalFilters,
  pages: { page: number; limit: number },
  reqId: Id = '',
) => ({
  iid: instituteId,
  fromDate,
  toDate,
  statusFilter: 'active',
  acaYr: yearId,
  programId: programs,
  studentSearch: student,
  groupId: semester,
  ...pages,
  reqId,
  sortBy: 'addedByDesc',
  getApprovalLevelRequest: true,
});

const pageSize = 10;

export const listAction = 'getStudentLeaves';

/** The requests that come to this approver. */
export const getStudentLeaves = (account: Account, filters: ApprovalFilters) =>
  toList(
    callPlanning,
    path,
    listAction,
    (page) => question(account, filters, { page: page + 1, limit: pageSize }),
    {
      rows: approvalsOf,
      total: ({ total_records }) => Number(total_records),
      keyOf: ({ uid }) => String(uid),
      pageSize,
      words,
    },
  );

export const getStudentLeave = (account: Account, uid: Id) =>
  toLoad(
    callPlanning,
    path,
    listAction,
    question(account, nothing, { page: 1, limit: 1 }, uid),
    (reply): LeaveApproval | undefined => approvalsOf(reply)[0],
  );

export const getDepartments = ({ instituteId }: Account) =>
  toLoad(
    callPlanning,
    'api-app/settings/instituteDepartments.php',
    'GetInstituteDepartment',
    { iid: instituteId, delete_status: 'active' },
    ({ data }) =>
      listIn<{ unique_id?: Id; department_name?: string }>(data).map(
        ({ unique_id = 0, department_name }) => ({
          value: String(unique_id),
          label: textIn(department_name),
        }),
      ),
    { words },
  );

export const getGroupList = ({ instituteId, yearId }: Account, program: Id) =>
  toLoad(
    callPlanning,
    'api-app/admission/groupDetails.php',
    'GetGroupList',
    { iid: instituteId, sidArray: [program], academicIdArray: [yearId], deleteStatus: 'active' },
    ({ data }) => optionsOf(Object.keys(data ?? {}), (id) => textIn(data[id]?.groupName)),
    { words, when: program !== '' },
  );

export const updateLeaveStatus = (
  { userId, instituteId }: Account,
  { uid, currentApproverLevel }: LeaveApproval,
  status: LeaveDecision,
  remark: string,
) =>
  callPlanning(path, 'academicPlanning_appRejStudentLeave', {
    iid: instituteId,
    facultyId: userId,
    leaveUniqueId: uid,
    approverLevel: currentApproverLevel,
    status,
    remark,
  });
