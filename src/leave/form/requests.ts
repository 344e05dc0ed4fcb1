/*
 * Holds the calls by which a leave is checked, sent and changed, turning form values into the
 * portal's field names. The `get...` functions build loads that are read elsewhere and turn loose
 * replies into typed values; the others start their request when called. Before a leave is sent,
 * `readyToSend` gathers what the checks gave into a `LeaveToSend`, and `common` lays out the part
 * that applying and changing share. `isNewer` on the service picks between two sets of endpoints.
 */
import { CommonServerAPI, noConnection, toLoad, type Watched } from '@/api';
import { isOneOf, isYes, listIn, sameId, textIn, textsIn, toast } from '@/basics';
import type { Option } from '@/components';
import { getEmployees, getStaffOfInstitutes } from '@/institute';
import type { PickedFile } from '@/platform/files';
import type { Account, Id } from '@/storage';
import { withFile } from '../attachment';
import { idIn, type Sent } from '../records';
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

/** What the institute's rules say of a leave of this type in these days. */
export interface Restriction {
  /**
   * Set only when the status of the reply is 'failed'. `readyToSend` turns it into an error for
   * the newer service and passes over it for the older one.
   */
  refusal?: string;
  /**
   * The portal's own count, which replaces the form's in a new application to the newer service.
   * If 3 days are asked about and the reply says '0', this is 0; an empty count gives 3.
   */
  days: number;
  paid: Id;
  unpaid: Id;
  consumed: Id;
  allotted: Id;
  /**
   * Undefined when the reply gives no number and also when it gives 0, so 0 never reaches the
   * form's rules as a limit.
   */
  most?: number;
  needsFile: boolean;
  needsColleagues: boolean;
  compensatoryDays: Id;
  /**
   * Handed back to the newer service as it came, hence unknown: nothing here looks inside it.
   */
  approverIds: unknown;
  carriedForward: string;
  allocated: string;
  patternStart: unknown;
  onlyWithinPeriod: unknown;
  /** Days at which one was at work can't be taken. */
  notAfterPunch: boolean;
}

/**
 * Asks with the day count of the form and with `minutes`, which `readyToSend` sets to 0 unless the
 * type is a short one. `notAfterPunch` becomes true only for false or 'false' in any letter case;
 * a missing field turns into the text 'undefined' and so forbids nothing.
 */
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
      refusal: isOneOf(reply.status, 'failed')
        ? textIn(reply.message) || 'This leave is not possible.'
        : undefined,
      // A leave on days that are free anyway counts none.
      days: Number(textIn(reply.leaveDaysCount) || days),
      paid: idIn(reply.paidLeave),
      unpaid: idIn(reply.unpaidLeave),
      consumed: idIn(reply.shortLeaveConsumedDuration),
      allotted: idIn(reply.AllocatedTime),
      most: Number(textIn(reply.maxTimePerRequest)) || undefined,
      needsFile: isYes(reply.isAttachmentMandatory),
      needsColleagues: isYes(reply.alternativeResponsible),
      compensatoryDays: reply.allowedCompensatoryDays ?? 0,
      approverIds: reply.approverIdArray ?? [],
      carriedForward: textIn(reply.carryForwardLeavesCount),
      allocated: textIn(reply.allocatedLeaveCount),
      patternStart: reply.patternStartDate ?? '',
      onlyWithinPeriod: reply.extraWorkingWithinPeriodicityOnly ?? '',
      notAfterPunch: String(reply.leaveWhenAttendanceAvailable).toLowerCase() === 'false',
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
    ({ data }) => ({ paid: idIn(data?.PaidLeavesTag), unpaid: idIn(data?.UnpaidLeavesTag) }),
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
    ({ data }): PeriodSession[] => listIn<Sent>(data).map(textsIn),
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
      isYes(hasPolicy) ? listIn<PunchedDay>(data) : [],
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
      Object.entries(data || {}).map((entry) => ({ value: dayIn(entry), label: dayIn(entry) })),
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
  // The newer service was given the search text already, so only oneself is left out here. For the
  // older one the text is matched against label and note together, ignoring case: 'phy' finds a
  // colleague whose note says 'Physics'.
  shown: ({ value, label, note = '' }: Option<Id>) =>
    !sameId(value, account.userId) &&
    (service.isNewer || `${label} ${note}`.toLowerCase().includes(search.toLowerCase())),
  words: colleagueWords,
});

/** A leave as it is sent. */
export interface LeaveToSend extends Period {
  typeId: Id;
  version: Id;
  reason: string;
  minutes: number;
  start: string;
  /**
   * Filled only for a compensatory type, and sent only by `applyForLeave`.
   */
  extraDay: string;
  paid: Id;
  unpaid: Id;
  approverIds: unknown;
  /**
   * Only an application carries it. For a leave that stands already, `changeFile` sends the file
   * through `changeLeaveFile`.
   */
  file?: PickedFile;
}

const common = ({ instituteId, userId }: Account, { isNewer }: LeaveService, leave: LeaveToSend) => {
  const isShort = leave.dayType === 'shortleave';
  // The newer service counts a short leave in minutes alone: one of 90 minutes goes out with a
  // duration of 90 and 0 for all three day counts. The older service gets the day counts beside
  // the duration. A leave that isn't short sends its counts, and empty texts for duration and
  // start.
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

/**
 * The picked file travels through `withFile`, not in the payload. Version and approvers go only to
 * the newer service.
 */
export const applyForLeave = (
  account: Account,
  service: LeaveService,
  leave: LeaveToSend,
  watched: Watched,
) => {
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
        withFile(leave.file, watched),
        false,
      )
    : CommonServerAPI.makeApiCall(
        leavesScript,
        'requestLeave',
        payload,
        withFile(leave.file, watched),
        false,
      );
};

/**
 * Sends the fields of a leave that stands, found by `id`. `storedFile` only names the attachment
 * it has, and `removeAttachment` stays empty, so no file is added or removed here; `leave.file` is
 * not read.
 */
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

/**
 * Removes and adds in a single call, whichever service is in use. `removed` holds the paths of
 * stored files and is empty when a file is only added; `file` is undefined when one is only
 * removed.
 */
export const changeLeaveFile = (
  { instituteId, userId }: Account,
  id: Id,
  removed: string[],
  file: PickedFile | undefined,
  watched: Watched,
) =>
  CommonServerAPI.makeApiCall(
    leavesScript,
    'updateRequestedLeaveAttachment',
    { institute_id: instituteId, faculty_id: userId, unique_id: id, removeAttachment: removed },
    withFile(file, watched),
    false,
  );

/**
 * Asking and withdrawing share these fields, so that both name the same request: who asks, who is
 * asked, and for which leave.
 */
const alternate = ({ instituteId, userId }: Account, leaveId: Id, colleagueId: string) => ({
  institute_id: instituteId,
  requested_by: userId,
  requested_to: colleagueId,
  leave_unique_id: leaveId,
});

/**
 * `askColleagues` runs this with `mayRepeat` and again for those it didn't hear of, so one
 * colleague may be asked more than once.
 */
export const askColleague = (account: Account, leaveId: Id, colleagueId: string) =>
  callLeave(alternateScript, 'leaveAddAlternateResponsibleRequest', alternate(account, leaveId, colleagueId));

export const withdrawFromColleague = (account: Account, leaveId: Id, colleagueId: string) =>
  callLeave(
    alternateScript,
    'leaveDeleteAlternateResponsibleRequest',
    alternate(account, leaveId, colleagueId),
  );
