import { CommonServerAPI, noConnection, type Reply, toLoad } from '@/api';
import { plainText, toast } from '@/basics';
import type { Option } from '@/components';
import { getEmployees, getStaffOfInstitutes } from '@/institute';
import type { PickedFile } from '@/platform/files';
import type { Account, Id } from '@/storage';
import type { Days, LeaveType, PeriodSession, PunchedDay } from '../rules';
import {
  alternateScript,
  callLeave,
  detailsScript,
  employeeScript,
  type LeaveService,
  leavesScript,
  typesScript,
} from '../service';

export interface Period extends Days {
  days: number;
}

const offline = noConnection.retryToast;

interface OlderType {
  LeaveTypeId: Id;
  LeaveTypeTitle?: string;
  compensatoryFlag?: string;
  shortLeaveFlag?: string;
  shortLeavePerAttempt?: Id;
  totalShortLeaveDuration?: Id;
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
  leaveTypeTitle?: string;
  versionNumber?: Id;
  paidUnpaidType?: string;
  leaveTypeUnit?: string;
}

export interface LeaveTypes {
  types: LeaveType[];
  /** Older service: the one policy that applies; 0 where there are several. */
  policyId: Id;
  /** Older service: colleagues must be named. */
  needsColleagues: boolean;
}

const isTrue = (value: unknown) => String(value) === 'true';

function olderTypes({ data }: Reply): LeaveTypes {
  const policies = Object.values((data ?? {}) as Record<string, Policy>);
  const types = policies.flatMap(({ PolicyDetails }) => Object.values(PolicyDetails?.LeaveTypeDetails ?? {}));
  return {
    types: types.map((type) => ({
      id: type.LeaveTypeId,
      title: plainText(type.LeaveTypeTitle ?? ''),
      version: '',
      isShort: isTrue(type.shortLeaveFlag),
      isCompensatory: isTrue(type.compensatoryFlag),
      most: Number(type.shortLeavePerAttempt) || undefined,
      allotted: Number(type.totalShortLeaveDuration) || undefined,
    })),
    policyId: policies.length === 1 ? (policies[0]?.PolicyUid ?? 0) : 0,
    needsColleagues: policies.some(({ PolicyDetails }) =>
      isTrue(PolicyDetails?.leavesConsideration?.alternateResponsibleAllowed),
    ),
  };
}

const newerTypes = ({ data }: Reply): LeaveTypes => ({
  types: Object.values((data ?? {}) as Record<string, NewerType>).map((type) => ({
    id: type.leaveTypeId,
    title: [plainText(type.leaveTypeTitle ?? ''), type.versionNumber].filter(Boolean).join(' | '),
    version: type.versionNumber ?? '',
    isShort: type.leaveTypeUnit === 'MINUTES',
    isCompensatory: type.paidUnpaidType === 'COMPENSATORY',
  })),
  policyId: 0,
  needsColleagues: false,
});

const typeWords = {
  offline,
  failed: toast('Something went wrong while getting leave type. Please try again after some time.', 'long'),
};

/** The types of leave that one may take in these days. */
export const getLeaveTypes = (
  { instituteId, userId }: Account,
  service: LeaveService,
  { from, to }: Pick<Period, 'from' | 'to'>,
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
        { words: typeWords, onReturn: false },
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
        { words: typeWords, onReturn: false },
      );

/** What the institute's rules say of a leave of this type in these days. */
export interface Restriction {
  refusal?: string;
  days: Id;
  paid: Id;
  unpaid: Id;
  consumed: Id;
  allotted: Id;
  most?: number;
  needsFile: boolean;
  needsColleagues: boolean;
  compensatoryDays: Id;
  approverIds: unknown;
  carriedForward?: Id;
  allocated?: Id;
  patternStart: unknown;
  onlyWithinPeriod: unknown;
  /** Days at which one was at work can't be taken. */
  notAfterPunch: boolean;
}

export const getRestriction = (
  { userId }: Account,
  service: LeaveService,
  { from, to, dayType, days }: Period,
  type: Pick<LeaveType, 'id' | 'version' | 'isShort'>,
  minutes: number,
) =>
  toLoad(
    callLeave,
    typesScript,
    'validateLeaveTypeRestrictions',
    {
      institute_id_array: service.institutes,
      employeeId: userId,
      leaveDaysCount: days,
      leave_start_date: from,
      leave_end_date: to,
      leave_type_id: type.id,
      isShortLeave: type.isShort,
      shortLeaveDuration: minutes,
      version_number: type.version,
      leaveFullDayHalfDay: dayType,
    },
    (reply): Restriction => ({
      refusal: reply.status === 'failed' ? reply.message || 'This leave is not possible.' : undefined,
      days: reply.leaveDaysCount ?? days,
      paid: reply.paidLeave ?? '',
      unpaid: reply.unpaidLeave ?? '',
      consumed: reply.shortLeaveConsumedDuration ?? 0,
      allotted: reply.AllocatedTime ?? 0,
      most: Number(reply.maxTimePerRequest) || undefined,
      needsFile: isTrue(reply.isAttachmentMandatory),
      needsColleagues: isTrue(reply.alternativeResponsible),
      compensatoryDays: reply.allowedCompensatoryDays ?? 0,
      approverIds: reply.approverIdArray ?? [],
      carriedForward: reply.carryForwardLeavesCount,
      allocated: reply.allocatedLeaveCount,
      patternStart: reply.patternStartDate ?? '',
      onlyWithinPeriod: reply.extraWorkingWithinPeriodicityOnly ?? '',
      notAfterPunch: String(reply.leaveWhenAttendanceAvailable) === 'false',
    }),
    { words: { offline, failed: toast('Error...') }, onReturn: false },
  );

/** How the days split into paid and unpaid ones. */
export const getPaidDays = ({ instituteId, userId }: Account, { from, to, days }: Period, typeId: Id) =>
  toLoad(
    callLeave,
    detailsScript,
    'leave_getEmployeePaidUnpaidCount',
    {
      iid: instituteId,
      employeeId: userId,
      leaveDaysCount: days,
      fromDate: from,
      toDate: to,
      leaveTypeId: typeId,
    },
    ({ data }) => ({ paid: (data?.PaidLeavesTag ?? '') as Id, unpaid: (data?.UnpaidLeavesTag ?? '') as Id }),
    { onReturn: false },
  );

/** The lessons that one would teach in these days. */
export const getPeriodSessions = ({ instituteId, userId }: Account, { from, to, dayType }: Days) =>
  toLoad(
    callLeave,
    detailsScript,
    'getFacultySessions',
    {
      institute_id: instituteId,
      faculty_id: userId,
      leave_start_date: from,
      leave_end_date: to,
      halfDayFullDay: dayType,
    },
    ({ data }): PeriodSession[] => Object.values(data ?? {}),
    {
      words: {
        offline,
        failed: toast(
          'Something went wrong while getting session details. Please try again after some time.',
          'long',
        ),
      },
    },
  );

/** At which parts of these days the machine at the door has seen one; nothing without a policy for it. */
export const getPunchedDays = ({ instituteId, userId }: Account, { from, to }: Pick<Period, 'from' | 'to'>) =>
  toLoad(
    callLeave,
    employeeScript,
    'leaveApplicationValidationAccordingToAttendancePolicy',
    { institute_id: instituteId, faculty_id: userId, from_date: from, to_date: to },
    ({ isAttendancePolicyAssigned: hasPolicy, data }): PunchedDay[] =>
      isTrue(hasPolicy) ? Object.values(data ?? {}) : [],
  );

/** Whichever half of an entry reads as a day is the day. */
const dayIn = ([key, value]: [string, unknown]) =>
  [String(value), key].find((text) => /^\d{4}-\d\d?-\d\d?|^\d\d?[- ]\w+[- ]\d{4}/.test(text)) ?? key;

/** Days worked beyond duty, for which a compensatory leave can be taken. */
export const getExtraDays = (
  { instituteId, userId }: Account,
  service: LeaveService,
  { from, to, dayType }: Period,
  typeId: Id,
  policyId: Id,
  restriction?: Restriction,
) =>
  toLoad(
    callLeave,
    detailsScript,
    'leaveEmployeeGetExtraWorkingDays',
    {
      institute_id: instituteId,
      iidArray: service.institutes,
      employee_id: userId,
      from_date: from,
      to_date: to,
      leave_type_id: typeId,
      leaveDayTypeSelected: dayType,
      assigned_policy_id: policyId,
      allowed_compensatory_days: restriction?.compensatoryDays ?? 0,
      ...(restriction && {
        patternStartDate: restriction.patternStart,
        extraWorkingWithinPeriodicityOnly: restriction.onlyWithinPeriod,
      }),
      isNewLeaveType: service.isNewer,
    },
    ({ data }): Option<string>[] =>
      Object.entries(data ?? {}).map((entry) => ({ value: dayIn(entry), label: dayIn(entry) })),
    { onReturn: false },
  );

const colleagueWords = {
  offline,
  failed: toast(
    'Something went wrong while getting employee list. Please try again after some time.',
    'long',
  ),
};

/** Who could stand in. The older service gives all of them at once. */
export const getColleagues = (account: Account, service: LeaveService, search: string) => ({
  ...(service.isNewer ? getStaffOfInstitutes(service.institutes, search) : getEmployees(account)),
  shown: ({ value, label }: Option<Id>) =>
    String(value) !== String(account.userId) && label.toLowerCase().includes(search.toLowerCase()),
  words: colleagueWords,
});

/** A leave as it is sent. */
export interface LeaveToSend extends Period {
  typeId: Id;
  version: Id;
  reason: string;
  minutes: number;
  start: string;
  extraDay: string;
  paid: Id;
  unpaid: Id;
  approverIds: unknown;
  file?: PickedFile;
}

const common = ({ instituteId, userId }: Account, { isNewer }: LeaveService, leave: LeaveToSend) => {
  const isShort = leave.dayType === 'shortleave';
  const counted = !(isShort && isNewer);
  return {
    institute_id: instituteId,
    faculty_id: userId,
    from_date: leave.from,
    to_date: leave.to,
    leave_reason: leave.reason.trim(),
    leave_type_id: leave.typeId,
    leave_day_type: leave.dayType,
    leave_day_count: counted ? leave.days : 0,
    paidleavesCount: counted ? leave.paid : 0,
    unpaidleavesCount: counted ? leave.unpaid : 0,
    short_leave_duration: isShort ? leave.minutes : '',
    short_leave_start_time: isShort ? leave.start : '',
  };
};

const withFile = (file?: PickedFile) => ({ isFile: !!file, data: file ? [file] : [] });

export const applyForLeave = (account: Account, service: LeaveService, leave: LeaveToSend) => {
  const payload = {
    ...common(account, service, leave),
    attachment: '',
    extension: '',
    compensatory_date: leave.extraDay,
  };
  return service.isNewer
    ? CommonServerAPI.makeApiCall(
        employeeScript,
        'requestLeaveWithNewLeaveType',
        {
          ...payload,
          policyViolationReson: '',
          versionNo: leave.version,
          approverIdArray: leave.approverIds,
        },
        withFile(leave.file),
        false,
      )
    : CommonServerAPI.makeApiCall(leavesScript, 'requestLeave', payload, withFile(leave.file), false);
};

export const changeLeave = (
  account: Account,
  service: LeaveService,
  id: Id,
  leave: LeaveToSend,
  storedFile: string,
) => {
  const payload = {
    ...common(account, service, leave),
    unique_id: id,
    attachment: storedFile,
    extension: '',
  };
  return service.isNewer
    ? callLeave(employeeScript, 'updateRequestedLeaveWithNewLeaveType', {
        ...payload,
        removeAttachment: [],
        versionNo: leave.version,
        approverIdArray: leave.approverIds,
      })
    : callLeave(leavesScript, 'updateRequestedLeave', payload);
};

export const changeLeaveFile = (
  { instituteId, userId }: Account,
  id: Id,
  removed: string[],
  file?: PickedFile,
) =>
  CommonServerAPI.makeApiCall(
    leavesScript,
    'updateRequestedLeaveAttachment',
    { institute_id: instituteId, faculty_id: userId, unique_id: id, removeAttachment: removed },
    withFile(file),
    false,
  );

const alternate = ({ instituteId, userId }: Account, leaveId: Id, colleagueId: string) => ({
  institute_id: instituteId,
  requested_by: userId,
  requested_to: colleagueId,
  leave_unique_id: leaveId,
});

export const askColleague = (account: Account, leaveId: Id, colleagueId: string) =>
  callLeave(alternateScript, 'leaveAddAlternateResponsibleRequest', alternate(account, leaveId, colleagueId));

export const withdrawFromColleague = (account: Account, leaveId: Id, colleagueId: string) =>
  callLeave(
    alternateScript,
    'leaveDeleteAlternateResponsibleRequest',
    alternate(account, leaveId, colleagueId),
  );
