/*
 * Builds the requests to the portal for gate passes: listing them, deciding, adding one and
 * recording a return, besides the choices that the forms offer. The account's kind picks the
 * caller and the fields that are sent, while the calls for institutes, residents and returns go
 * through the faculty caller. Lists are reshaped here, so that screens get rows or pairs of value
 * and label. Page 0 of the passes goes out as `pageIndex` 1, and `limitPerPage` has to agree with
 * `pageSize`.
 */
import { makeApiCall, orderedRecords, recordsWithId, toList, toLoad } from '@/api';
import { listIn, personName, textIn, wordIn } from '@/basics';
import type { Account, Id } from '@/storage';
import type { GatePass } from './records';
import type { Stay } from './rules';

const script = 'api-app/hostelManagement/hostelGatePassRequest.php';

/**
 * Shared by the request, the reload of the list and the changes that a recorded return declares;
 * they must name the same action to meet.
 */
export const passesAction = 'getHostelGatePassRequestList';

export interface Days {
  /** "YYYY-MM-DD", or "" */
  from: string;
  to: string;
}

/**
 * Null, undefined, an empty array and an empty object count as nothing, and so does a bare number
 * or boolean, which has no keys. `{ a: 1 }` and any string with characters count as something.
 */
const holdsAnything = (value: unknown) =>
  typeof value === 'string' ? value !== '' : Object.keys(value ?? {}).length > 0;

/** The resident's own, those of the chosen child, or those that a member of staff has to do with. */
export const getPasses = ({ kind, instituteId, userId, learnerId }: Account, { from, to }: Days) =>
  toList<GatePass, { parentDecides: boolean }>(
    makeApiCall[kind],
    script,
    passesAction,
    (page) => ({
      iid: instituteId,
      pageIndex: page + 1,
      limitPerPage: 10,
      ...(kind === 'faculty' ? { facultyId: userId } : { studentUserId: learnerId }),
      from_date: from,
      to_date: to,
    }),
    {
      rows: (reply) => recordsWithId<GatePass, 'id'>(reply, 'id'),
      keyOf: ({ id }) => id,
      total: ({ totalRecords }) => Number(totalRecords),
      beside: ({ parentApproval }) => ({ parentDecides: holdsAnything(parentApproval) }),
      pageSize: 10,
      refusedIfEmpty: true,
      onlyGrows: true,
    },
  );

export interface Decision {
  action: 'Approve' | 'Decline';
  remarks: string;
}

/**
 * A parent's request takes the institute from the pass, a staff member's from the account. The
 * role follows the account's kind as well.
 */
export const decide = (
  { kind, instituteId, userId }: Account,
  pass: GatePass,
  { action, remarks }: Decision,
) =>
  makeApiCall[kind](script, 'updateHostelGatePassStatus', {
    iid: kind === 'parent' ? pass.iid : instituteId,
    studentId: pass.student_id,
    gatePassId: pass.id,
    action,
    remarks,
    approverId: userId,
    approverRole: kind === 'parent' ? 'Parent' : 'Employee',
  });

interface Reason {
  reasonName?: string;
  delete_status?: string;
}

export const otherReason = 'Other';

/** Why residents go out, by the institute's list; anything else can be written. */
export const getReasons = ({ kind }: Account, instituteId: Id) =>
  toLoad(
    makeApiCall[kind],
    'api-app/hostelManagement/hostelGatePassReasons.php',
    'GetHostelGatePassReasonsList',
    { iid: instituteId, pageIndex: 1, limitPerPage: 100 },
    ({ data, sortedIdArray }) => {
      // Inactive reasons and blank names drop out. Trimming serves the test only: " Medical " is
      // kept with its spaces.
      const names = orderedRecords<Reason>({ data, sortedIdArray })
        .filter(
          ({ delete_status, reasonName }) => wordIn(delete_status) === 'active' && textIn(reasonName).trim(),
        )
        .map(({ reasonName }) => textIn(reasonName));
      return [...names, otherReason].map((name) => ({ value: name, label: name }));
    },
    { when: instituteId !== '', onReturn: false },
  );

/**
 * `id` is the key under which the portal lists the resident, `erpId` the `student_user_id` inside
 * that entry. `addPass` sends them as `studentUserId` and `studentErpId`.
 */
export interface Resident {
  id: Id;
  name: string;
  erpId?: Id;
}

/** The institutes whose residents a member of staff may ask for. */
export const getInstitutes = ({ kind, userId }: Account) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/management/management.php',
    'GetInstructorAssignedInstituteList',
    { facultyId: userId },
    ({ data }) =>
      listIn<{ iid: Id; institute_name: string }>(data).map(({ iid, institute_name }) => ({
        value: iid,
        label: institute_name,
      })),
    { when: kind === 'faculty', name: 'institutes of the hostel', onReturn: false },
  );

/**
 * One page of at most 20 matches is asked for, so a resident further down is reached by a narrower
 * search.
 */
export const getResidents = (instituteId: Id, search: string) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/admission/customRegistrationFields.php',
    'admissionGetStudentList',
    { institute_id: instituteId, pageIndex: 1, limitPerPage: 20, filterStudentSearch: search },
    ({ data }): Resident[] =>
      Object.entries<{ d101?: string; d102?: string; student_user_id?: Id }>(data?.displayData ?? {}).map(
        ([id, { d101, d102, student_user_id }]) => ({
          id,
          name: personName(d101, d102),
          erpId: student_user_id,
        }),
      ),
    { when: instituteId !== '', onReturn: false },
  );

export interface PassWish extends Stay {
  reason: string;
  remarks: string;
  /** Whom a member of staff asks for. */
  resident?: Resident;
}

/**
 * Leaving at 18:00 and returning at 21:00 goes out as `in_time` 18:00 and `out_time` 21:00. A
 * `resident` in the wish decides the form of the request: with one, staff ask for that resident;
 * without one, the pass is for the account's own learner.
 */
export function addPass({ kind, instituteId, userId, learnerId }: Account, wish: PassWish) {
  const { leaveDay, leaveTime, returnDay, returnTime, reason, remarks, resident } = wish;
  const common = {
    iid: instituteId,
    from_date: leaveDay,
    to_date: returnDay,
    in_time: leaveTime,
    out_time: returnTime,
    selectedReason: reason,
    added_by: userId,
    delete_status: 'active',
    status: 'pending',
    remarks,
  };
  return makeApiCall[kind](
    script,
    'addHostelGatePassRequest',
    resident
      ? {
          ...common,
          studentUserId: resident.id,
          studentErpId: resident.erpId,
          moduleName: 'hostel',
          InputUserId: userId,
          InputUserRole: 'instructor',
        }
      : { ...common, studentUserId: learnerId, source: 'student' },
  );
}

/**
 * The code's parts are spread in under the names that `readCode` gives them, so renaming them
 * there changes what is sent.
 */
export const recordReturn = (
  { instituteId, userId }: Account,
  code: { gatePassRequestId: string; occupantId: string; custom_id: string },
) =>
  makeApiCall.faculty(script, 'hostel_scanQrToMarkIntime', {
    ...code,
    added_by: userId,
    institute_id: instituteId,
  });
