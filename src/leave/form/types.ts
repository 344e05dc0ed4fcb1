/*
 * Reads which types of leave can be chosen and brings the replies of two services into one
 * `LeaveTypes` shape. `getLeaveTypes` picks the endpoint and with it the reader, `olderTypes` for
 * policies that hold types or `newerTypes` for a flat list. `typeOf` builds the same kind of entry
 * from a leave itself. They all make their keys with `keyOf`, so a leave's type can be matched
 * with the list.
 */
import { noConnection, type Reply, toLoad } from '@/api';
import { isOneOf, isYes, listIn, plainText, textIn, toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { isShort, type StaffLeave } from '../records';
import type { Days, LeaveType } from '../rules';
import { callLeave, type LeaveService, leavesScript, typesScript } from '../service';

interface OlderType {
  LeaveTypeId?: Id;
  LeaveTypeTitle?: unknown;
  compensatoryFlag?: unknown;
  shortLeaveFlag?: unknown;
  shortLeavePerAttempt?: unknown;
  totalShortLeaveDuration?: unknown;
}

interface Policy {
  PolicyUid?: Id;
  PolicyDetails?: {
    LeaveTypeDetails?: Record<string, OlderType>;
    leavesConsideration?: { alternateResponsibleAllowed?: unknown };
  };
}

interface NewerType {
  leaveTypeId: Id;
  leaveTypeTitle?: unknown;
  versionNumber?: unknown;
  paidUnpaidType?: unknown;
  leaveTypeUnit?: unknown;
}

export interface LeaveTypes {
  types: LeaveType[];
  /** Older service: the one policy that applies; 0 where there are several. */
  policyId: Id;
  /** Older service: colleagues must be named. */
  needsColleagues: boolean;
}

/**
 * Text that is empty or no number gives undefined, and so does 0: a limit of 0 reads as no limit.
 */
const numberIn = (value: unknown) => Number(textIn(value)) || undefined;

/** Several versions of a type share its id. */
const keyOf = (id: Id, version: Id) => [id, version].join(' ').trim();

/**
 * Types are merged by their record key: if two policies both hold '7', the later details win but
 * keep the first one's place in the list. `policyId` is also 0 when no policy came back. For
 * `needsColleagues` the last policy that says anything decides, so a later one without the setting
 * doesn't undo an earlier yes.
 */
function olderTypes({ data }: Reply): LeaveTypes {
  const policies = listIn<Policy>(data);
  const details = policies.map(({ PolicyDetails }) => PolicyDetails ?? {});
  // Where several policies apply, the later one counts.
  const types = new Map(details.flatMap(({ LeaveTypeDetails }) => Object.entries(LeaveTypeDetails || {})));
  return {
    types: [...types].map(([key, type]) => {
      // The record key stands in where a type carries no id of its own.
      const id = type.LeaveTypeId ?? key;
      return {
        key: keyOf(id, ''),
        id,
        title: plainText(type.LeaveTypeTitle),
        version: '',
        isShort: isYes(type.shortLeaveFlag),
        isCompensatory: isYes(type.compensatoryFlag),
        most: numberIn(type.shortLeavePerAttempt),
        allotted: numberIn(type.totalShortLeaveDuration),
      };
    }),
    policyId: policies.length === 1 ? (policies[0]?.PolicyUid ?? 0) : 0,
    needsColleagues: isYes(
      details
        .map(({ leavesConsideration }) => leavesConsideration?.alternateResponsibleAllowed)
        .findLast((said) => said !== undefined),
    ),
  };
}

const newerTypes = ({ data }: Reply): LeaveTypes => ({
  types: listIn<NewerType>(data).map((type) => {
    // The version goes into the title too, since types that share an id could otherwise look
    // alike: 'Casual' in version 3 reads 'Casual | 3'.
    const version = textIn(type.versionNumber);
    return {
      key: keyOf(type.leaveTypeId, version),
      id: type.leaveTypeId,
      title: [plainText(type.leaveTypeTitle), version].filter(Boolean).join(' | '),
      version,
      isShort: isOneOf(type.leaveTypeUnit, 'MINUTES'),
      isCompensatory: isOneOf(type.paidUnpaidType, 'COMPENSATORY'),
    };
  }),
  policyId: 0,
  needsColleagues: false,
});

const words = {
  offline: noConnection.retryToast,
  failed: toast('Something went wrong while getting leave type. Please try again after some time.', 'long'),
};

/** The types of leave that one may take in these days. */
export const getLeaveTypes = (
  { instituteId, userId }: Account,
  service: LeaveService,
  { from, to }: Pick<Days, 'from' | 'to'>,
) =>
  service.isNewer
    ? toLoad(
        callLeave,
        typesScript,
        'getApplicableLeaveTypesForEmployee',
        {
          institute_id_array: service.institutes,
          employee_id: userId,
          leave_start_date: from,
          leave_end_date: to,
          useCurrentDate: 'true',
        },
        newerTypes,
        { words, onReturn: false },
      )
    : toLoad(
        callLeave,
        leavesScript,
        'getAssignedLeavePolicyToEmployee',
        {
          iid: instituteId,
          employeeId: userId,
          offset: 0,
          limit: 50,
          filterFromDate: from,
          filterToDate: to,
        },
        olderTypes,
        { words, onReturn: false },
      );

/** The type that a leave has, which may not be offered any more. */
export function typeOf(leave: StaffLeave, { isNewer }: LeaveService): LeaveType {
  // Left empty for the older service because `olderTypes` makes its keys without a version. Type
  // 12 in version 3 gets the key '12 3' with the newer service and '12' with the older; a version
  // kept here would match nothing in the older list.
  const version = isNewer ? leave.version : '';
  return {
    key: keyOf(leave.typeId, version),
    id: leave.typeId,
    title: [leave.typeTitle, version].filter(Boolean).join(' | '),
    version,
    isShort: isShort(leave),
    isCompensatory: false,
  };
}
