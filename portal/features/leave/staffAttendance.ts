/*
 * Serves the attendance pages of the staff: the month, the corrections with their approval, and
 * the dashboard. A day is put together from the leave book and from punchOf, whose times show in
 * the month only after a sync has marked that person and month. A correction starts as Applied,
 * can be edited or deleted by its owner while it stays so, and replaces the punches once it is
 * approved. Handlers change the records of leaveBook directly, so the next request sees the
 * result.
 */
import { type Asked, failed, type Handlers, ok, only, own, type Reply, refused } from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { employees } from '#portal/institute/staff';
import { byId, listed } from '#portal/lists';
import { clockTime, day, dayAndTime, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import {
  type Correction,
  correctionTypes,
  dueApprover,
  employeeName,
  kept,
  leaveBook,
  leaveTypes,
  punchOf,
  typeOf,
  usedOf,
  within,
} from './leaveData';

const staff = (answer: (asked: Asked<Faculty>) => Reply) => only('faculty', answer);

/**
 * Minutes since midnight, with seconds dropped: 09:05:00 gives 545.
 */
const minutesOf = (text: string) => {
  const [hours = 0, minutes = 0] = text.split(':').map(Number);
  return hours * 60 + minutes;
};

/**
 * Starts from noon, so that the result stays well away from midnight, where a shift of a few hours
 * would change the date.
 */
const dayAfter = (date: string) => day(new Date(Date.parse(`${date}T12:00:00+05:30`) + 86_400_000));

/**
 * Expects the out time to be no earlier than the in time, on the same day. From 09:05 to 17:10 it
 * is 1030 less 545, so 485 minutes or 8:05.
 */
const workedText = (inTime: string, outTime: string) => {
  const worked = minutesOf(outTime) - minutesOf(inTime);
  return `${Math.floor(worked / 60)}:${String(worked % 60).padStart(2, '0')}`;
};

/** One day as the office counts it; punches show once they have been fetched. */
function dayOf(world: World, userId: string, date: string) {
  const { leaves, corrections, synced } = leaveBook(world);
  const at = new Date(`${date}T12:00:00+05:30`);
  const isSunday = at.getDay() === 0;
  // The first leave in the book that covers the date, both ends included. One that is still
  // undecided shows too, with its status beside it.
  const leave = leaves.find(
    (one) =>
      one.userId === userId &&
      one.from <= date &&
      one.to >= date &&
      !['Rejected', 'Cancelled'].includes(one.status),
  );
  const correction = corrections.find((one) => one.userId === userId && one.date === date);
  const isPast = date <= day(world.now());
  // The key has to match what the punch log handler adds: the person's id, a space, then year and
  // padded month, such as "311 2027-02".
  const punch = isPast && synced.has(`${userId} ${date.slice(0, 7)}`) ? punchOf(userId, date) : undefined;
  // An approved correction wins over the punches and needs no sync; an open one appears only in
  // the regularization fields. Late means after 09:30, which is 570 minutes: for 311 a punch at
  // 09:30 on the 19th is in time, and one at 09:31 on the 20th is late.
  const times =
    correction?.status === 'Approved' ? { in: correction.inTime, out: correction.outTime } : punch;
  return {
    workingDay: isSunday ? 'off' : 'working',
    holidayDetails: date.endsWith('-01-26') ? 'Republic Day' : '',
    leave: leave ? (typeOf(leave)?.title.toLowerCase() ?? '') : '',
    leaveStatus: leave?.status ?? '',
    leaveDayType: leave?.dayType ?? '',
    short_leave_duration: leave?.minutes ?? '',
    regularizationType: correction ? '1' : '',
    regularizationApproved: correction
      ? `${clockTime(correction.inTime)} to ${clockTime(correction.outTime)}`
      : '',
    regularizationStatus: correction?.status ?? '',
    extraWorking: '',
    isLateMark: times && minutesOf(times.in) > 570 ? 'Late coming' : '',
    inTime: times?.in ?? '',
    outTime: times?.out ?? '',
    employeeWorkingDuration: times ? workedText(times.in, times.out) : '',
  };
}

const month = staff(({ payload, account, world }) => {
  const { year, month } = payload;
  // Day 0 of the following month is the last day of this one. The month in the request counts from
  // 1 and Date counts from 0, so 2 already points at March and gives the length of February.
  const length = new Date(Number(year), Number(month), 0).getDate();
  // Without the padding the dates would neither compare rightly as text nor match the key of a
  // synced month.
  const two = (value: unknown) => String(value).padStart(2, '0');
  return ok({
    data: {
      [account.id]: {
        MonthlyAttendance: Array.from({ length }, (_, at) =>
          dayOf(world, account.id, `${year}-${two(month)}-${two(at + 1)}`),
        ),
        totalDaysOfMonth: length,
      },
    },
  });
});

/**
 * The approver is named in AssignedApproverDetails from the start, but in ApprovedByJson only once
 * there is a decision.
 */
const correctionRecord = (world: World, correction: Correction) => ({
  Uniqueid: correction.id,
  status: correction.status,
  regularizationTypeTitle: correctionTypes.find(({ UniqueId }) => UniqueId === correction.typeId)?.title,
  regularization_type_id: correction.typeId,
  regularizationDate: correction.date,
  addedOn: dayAndTime(correction.addedOn),
  userInTime: correction.inTime,
  userOutTime: correction.outTime,
  reason: correction.reason,
  attachment: correction.file,
  attachmentUploadedPath: correction.file && world.url(correction.file),
  ApprovedByJson:
    correction.status === 'Applied'
      ? []
      : [
          {
            approver_id: correction.approverId,
            approverName: employeeName(world, correction.approverId),
            approvedStatus: correction.status,
          },
        ],
  AssignedApproverDetails: { 0: employeeName(world, correction.approverId) },
  employeeName: employeeName(world, correction.userId),
});

/**
 * Makes both the member's own list and the approver's list: whose picks the records, and order is
 * the name under which the reply carries the sorted ids.
 */
const corrections = (whose: (correction: Correction, userId: string) => boolean, order: string) =>
  staff(({ payload, account, world }) => {
    const found = leaveBook(world)
      .corrections.filter((one) => whose(one, account.id))
      .filter(({ date }) => within(date, payload.filterFromDate, payload.filterToDate))
      .filter(({ status }) => !payload.filterStatus || status === payload.filterStatus)
      .filter(({ userId }) =>
        employeeName(world, userId)
          .toLowerCase()
          .includes(String(payload.searchName ?? '').toLowerCase()),
      )
      .sort((one, other) => other.date.localeCompare(one.date));
    // Cut after filtering and sorting, so Total counts all matches and not just this page. Offset
    // and limit are both needed: a missing one turns into NaN, which slice takes as 0, and the
    // page is empty.
    const page = found.slice(Number(payload.offset), Number(payload.offset) + Number(payload.limit));
    const { data, sortedIdArray } = listed(
      page.map((one) => correctionRecord(world, one)),
      'Uniqueid',
    );
    return ok({ data, [order]: sortedIdArray, Total: found.length });
  });

/**
 * Looks up the correction named in the given field and passes it on only if it belongs to the
 * asker. The field may hold one id or a list, of which the first counts. An unknown id is refused
 * in the same way as somebody else's.
 */
const ofMember =
  (field: string, answer: (asked: Asked<Faculty>, correction: Correction) => Reply) =>
  (asked: Asked<Faculty>): Reply => {
    const wanted = [asked.payload[field]].flat()[0];
    const found = byId(leaveBook(asked.world).corrections, wanted);
    return found?.userId === asked.account.id
      ? answer(asked, found)
      : refused('This regularization is not yours.');
  };

const isOpen = ({ status }: Correction) => status === 'Applied';

/** Attendance of the staff: the machine at the door, corrected days, and the figures of the dashboard. */
export const staffAttendance: Handlers = {
  'api-app/leaveManagement/leaves.php': {
    getEmployeeAttendance: month,
    getRaisedRegularization: corrections(({ userId }, id) => userId === id, 'sequenceIdArray'),
    getTeamRegularization: corrections(({ approverId }, id) => approverId === id, 'sortedIdArray'),
    regularizationApproveReject: staff(({ payload, account, world }) => {
      // The id comes as a key of requestStatus, and just the first key is used.
      const [id] = Object.keys(payload.requestStatus ?? {});
      const found = byId(leaveBook(world).corrections, id);
      // An unknown id fails on the first comparison, so isOpen gets a correction in every case.
      if (found?.approverId !== account.id || !isOpen(found))
        return failed('There is nothing to decide here.');
      // From here on the correction isn't open any more, so a second decision is turned down and
      // its owner can't edit or delete it.
      found.status = String(payload.action);
      found.comment = String(payload.approverComment);
      return ok({ status: 'success', message: `Request ${found.status} successfully.` });
    }),
    leave_myTeamLeaveAndRegularizationCount: staff(({ account, world }) => {
      const { leaves, corrections: all } = leaveBook(world);
      return ok({
        totalPendingLeaveCount: leaves.filter(
          (leave) => dueApprover(leave) === account.id && !['Rejected', 'Cancelled'].includes(leave.status),
        ).length,
        totalPendingRegularizationCount: all.filter((one) => one.approverId === account.id && isOpen(one))
          .length,
      });
    }),
    leave_myTeamEmployeeList: staff(({ world }) =>
      ok({
        data: Object.fromEntries(
          ['320', '321'].map((id) => [id, { facultyId: id, employeeName: employeeName(world, id) }]),
        ),
      }),
    ),
  },
  'api-app/leaveManagement/employeeAttendance.php': { getEmployeeAttendanceWithNewLeaveType: month },
  'api-app/leaveManagement/biometricConfiguration.php': {
    getBiometricTimeOfficeConfiguration: staff(({ account }) =>
      ok({ data: { 1: { name: 'Main gate' } }, biometricId: `B${account.id}` }),
    ),
  },
  'api-app/leaveManagement/biometric-punchlog.php': {
    leaveManagementUpdateAutoAttendanceTimeOffice: own('employeeId', ({ payload, account, world }) => {
      const [year, number = ''] = String(payload.startDate).split('-');
      const last = new Date(Number(year), Number(number), 0).getDate();
      // The end must be written in the same manner as the start: 2027-02-01 goes with 2027-02-28,
      // and 2027-2-1 with 2027-2-28. Both lead to the same key, because the month is padded when
      // it is stored.
      if (payload.endDate !== `${year}-${number}-${last}`) return refused('This is not a whole month.');
      leaveBook(world).synced.add(`${account.id} ${year}-${number.padStart(2, '0')}`);
      return ok();
    }),
  },
  'api-app/leaveManagement/leaveDetails.php': {
    getRegularizationTypeDetails: staff(() => ok({ data: listed(correctionTypes, 'UniqueId').data })),
    addUserRegularization: staff(({ payload, files, account, world }) => {
      const { corrections: all } = leaveBook(world);
      const userId = String(payload.facultyId);
      if (!byId(employees(world), userId)) return failed('This employee is not known.');
      if (!payload.regularizationReason) return failed('A reason is missing.');
      const { regularizationFromDate: from, regularizationToDate: to } = payload;
      // Kept before the loop, so that one stored file serves the records of all the days.
      const file = kept(world, files);
      // One record for each day, both ends included; without an end it is the single day. The
      // highest id is looked up again on each round, so with only the first records in the book
      // three days get 8811, 8812 and 8813.
      for (let date = String(from); date <= String(to || from); date = dayAfter(date))
        all.push({
          id: String(Math.max(8810, ...all.map(({ id }) => Number(id))) + 1),
          userId,
          typeId: String(payload.regularizationType),
          date,
          inTime: `${payload.inTime}:00`,
          outTime: `${payload.outTime}:00`,
          reason: String(payload.regularizationReason),
          file,
          addedOn: world.now(),
          status: 'Applied',
          approverId: userId === account.id ? '312' : account.id,
          comment: '',
        });
      return ok({ status: 'success', message: 'Regularization added successfully.' });
    }),
    updateUserRegularization: staff(
      ofMember('uniqueId', ({ payload }, correction) => {
        // Times and dates that have been decided on must not change afterwards, as an approved
        // correction feeds the attendance.
        if (!isOpen(correction)) return failed('It has been decided already.');
        Object.assign(correction, {
          date: payload.regularizationDate,
          inTime: payload.inTime,
          outTime: payload.outTime,
          typeId: String(payload.regularizationType),
          reason: payload.regularizationReason,
          // What isn't named any more is gone.
          file: payload.attachment.includes(correction.file) ? correction.file : '',
        });
        return ok({ status: 'success', message: 'Regularization updated successfully.' });
      }),
    ),
    updateUserRegularizationAttachment: staff(
      ofMember('unique_id', ({ payload, files, world }, correction) => {
        // A new file takes the place of the old one. If the old one is only to be removed, there
        // are no files, and kept returns the empty text that clears it.
        if (files.length > 0 || payload.removeAttachment.includes(correction.file))
          correction.file = kept(world, files);
        return ok({ status: 'success', attachment_array: correction.file ? [correction.file] : [] });
      }),
    ),
    deleteUserRegularization: staff(
      ofMember('uniqueIds', ({ world }, correction) => {
        if (!isOpen(correction)) return failed('It has been decided already.');
        const { corrections: all } = leaveBook(world);
        // indexOf compares by identity, so this needs the very object out of the book and not a
        // copy. Splicing keeps the array that the book holds.
        all.splice(all.indexOf(correction), 1);
        return ok({ status: 'success' });
      }),
    ),
  },
  'api-app/leaveManagement/dashboard.php': {
    getEmployeeDashboardDetailsWithNewLeaveType: staff(({ account, world }) => {
      // Days from today back to Monday: 0 on a Monday, -2 on a Wednesday and -6 on a Sunday, which
      // so belongs to the week that is ending.
      const monday = ((world.now().getDay() + 6) % 7) * -1;
      return ok({
        leaveCount: {},
        isLeavePolicyAssign: true,
        isAttendancePolicyAssigned: true,
        typeWiseLeaveCount: Object.fromEntries(
          leaveTypes
            .filter(({ unit }) => unit === 'DAYS')
            .map((type) => {
              // Only approved leave and its like is taken off the allotment. 311 has used 9 days
              // of casual leave, which leaves 3 of 12.
              const used = usedOf(world, account.id, type.id);
              return [
                type.id,
                {
                  leaveTypeId: type.id,
                  leaveTypeTitle: type.title,
                  leaveColor: type.color,
                  assignedLeaves: type.allotted,
                  approvedLeaveCount: used,
                  carryForwardedLeaves: 0,
                  consumedLeaves: used,
                  balanceLeaves: type.allotted - used,
                },
              ];
            }),
        ),
        attendanceData: {
          data: Array.from({ length: 6 }, (_, at) => {
            const date = world.inDays(monday + at, '12:00');
            // The date stands at noon, so today's punches appear from noon on. Unlike in the
            // month, no sync is needed here.
            const punch = date <= world.now() ? punchOf(account.id, day(date)) : undefined;
            const [number, name] = readableDay(date).split(' ');
            // Brings the times to one width of seven characters: a text like 9:05 AM would become
            // 09:05AM.
            const clock = (text: string) => clockTime(text).replace(' ', '').padStart(7, '0');
            return {
              month: name,
              date: number,
              holiday: '',
              leave: '',
              regularization: punch ? `${clock(punch.in)}  ${clock(punch.out)}` : '',
            };
          }),
        },
      });
    }),
  },
};
