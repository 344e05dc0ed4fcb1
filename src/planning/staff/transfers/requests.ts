import { CommonServerAPI, noConnection, toList, toLoad } from '@/api';
import { toast } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import type { PlanningSession } from '../model/sessions';
import { callOlder } from '../requests';
import { subjectOptions, type TransferRecord, transfersOf } from './transfers';

const path = 'api-app/academicPlanning/V1/transfersession/transfersession.php';

/** Those that the teacher has sent, or those that colleagues have sent to the teacher. */
export type Side = 'sent' | 'received';

export const wentWrong = toast('Something went wrong, try again later...');

export function getSessionTransferRequestList({ userId, instituteId }: Account, side: Side) {
  const pageSize = side === 'sent' ? 100 : 10;
  return toList(
    CommonServerAPI.makeApiCall,
    path,
    'getSessionTransferRequestList',
    (page) => ({
      getListAction: side,
      iid: instituteId,
      facultyId: userId,
      pageIndex: page + 1,
      limitPerPage: String(pageSize),
      status: '',
    }),
    {
      rows: transfersOf,
      keyOf: ({ id }) => id,
      total: ({ totalRecords }) => Number(totalRecords),
      pageSize,
      words: { failed: wentWrong },
    },
  );
}

export interface TransferDecision {
  transfer: TransferRecord;
  status: 'cancelled' | 'accepted' | 'rejected';
  /** The receiver's course that takes the session; 0 leaves it without one. */
  subjectId?: Id;
  note?: string;
}

export const updateTransactionRequest = (
  { instituteId }: Account,
  { transfer, status, subjectId = 0, note = '' }: TransferDecision,
) =>
  CommonServerAPI.makeApiCall(path, 'updateTransactionRequest', {
    RequestIdArray: [transfer.id],
    action: status === 'cancelled' ? 'sent' : 'received',
    iid: instituteId,
    status,
    subjectId,
    note,
  });

/** The receiver's own courses in the semester of the session. */
export const getFacultyAssignedSubjectwithGroup = (transfer: TransferRecord) =>
  toLoad(
    callOlder('fields'),
    'api-app/instructor/subject.php',
    'getFacultyAssignedSubjectwithGroup',
    {
      sid: transfer.sid,
      acayr: transfer.academicYear,
      fid: transfer.transfer_to,
      gid: transfer.groupid,
      subtype: 'all',
    },
    ({ data }) => subjectOptions(data[transfer.groupid]),
    {
      words: {
        offline: noConnection.retryToast,
        failed: toast('Something went wrong while getting the data, please try again later'),
      },
    },
  );

interface Employee {
  FacultyId: Id;
  FirstName: string;
  LastName: string;
  faculty_dp?: string;
  usertextid?: string;
  designation?: string;
  defaultStream?: string;
}

/** Of the first ten whose name or id holds the text, all colleagues. */
export const getEmployeeDetails = ({ userId, instituteId }: Account, search: string) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/employee/employee.php',
    'getEmployeeDetails',
    { institute_id: instituteId, search, department: '', offset: 0, limit: 10 },
    ({ data, sequenceIdArray = [] }): Option<string>[] => {
      const employees: Employee[] = sequenceIdArray.map((id: Id) => data?.[id]).filter(Boolean);
      const found = employees.filter(({ FacultyId }) => String(FacultyId) !== String(userId));
      return found.map((one) => ({
        value: String(one.FacultyId),
        label: `${one.FirstName} ${one.LastName}`,
        note: [one.usertextid, one.designation, one.defaultStream].filter(Boolean).join(' | '),
        photo: one.faculty_dp,
        under: `${found.length} Employee${found.length > 1 ? 's' : ''}`,
      }));
    },
    { when: search !== '' },
  );

export const transferSession = (
  { userId, instituteId }: Account,
  { sessionId }: PlanningSession,
  colleague: string,
) =>
  CommonServerAPI.makeApiCall(path, 'transferSession', {
    iid: instituteId,
    sessionIdArray: [String(sessionId)],
    transferTo: colleague,
    requestedBy: String(userId),
  });
