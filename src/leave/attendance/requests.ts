/*
 * Builds the calls behind the attendance page: the days of a month, the biometric id and the sync
 * of the punches. getAttendance picks one of two actions by the kind of service and reads both
 * answers in the same way. The id from getBiometricId is what syncLogs needs, so that load has to
 * come first.
 */
import { noConnection, type Reply, toLoad } from '@/api';
import { listIn, textsIn, toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { idIn, type Sent } from '../records';
import { failedToLoad } from '../requests';
import { callLeave, type LeaveService, leavesScript } from '../service';
import type { AttendanceDay } from './days';

/**
 * Makes 3 into "03", as the "YYYY-MM-DD" of a day's date needs it.
 */
const two = (value: number) => String(value).padStart(2, '0');

/**
 * Both actions getAttendance may use, so that a sync can name the attendance as changed whichever
 * service is in use.
 */
export const attendanceActions = ['getEmployeeAttendance', 'getEmployeeAttendanceWithNewLeaveType'];

/** A month's days; nothing at all where no policy is assigned. */
export const getAttendance = (
  { instituteId, userId }: Account,
  service: LeaveService,
  year: number,
  month: number,
) => {
  const payload = { institute_id: instituteId, employee_id: userId, year, month };
  const read = ({ data }: Reply): AttendanceDay[] | null => {
    const [record] = listIn<Sent>(data);
    // Null tells a missing record from a record without days: the page words the two differently.
    if (!record) return null;
    // A day's date comes from its place in the list: the fifth entry for March 2024 becomes
    // "2024-03-05". This holds only while the list begins with the first of the month and skips no
    // day. The date is written after the sent texts, so it replaces any date among them.
    return listIn<Sent>(record.MonthlyAttendance).map((day, at) => ({
      ...textsIn(day),
      date: `${year}-${two(month)}-${two(at + 1)}`,
    }));
  };
  const more = { words: { offline: noConnection.retryToast, failed: failedToLoad } };
  return service.isNewer
    ? toLoad(
        callLeave,
        'api-app/leaveManagement/employeeAttendance.php',
        'getEmployeeAttendanceWithNewLeaveType',
        { ...payload, iidArray: service.institutes },
        read,
        more,
      )
    : toLoad(callLeave, leavesScript, 'getEmployeeAttendance', payload, read, more);
};

/** The id under which the machine at the door knows one; nothing where there is none. */
export const getBiometricId = ({ instituteId, userId }: Account) =>
  toLoad(
    callLeave,
    'api-app/leaveManagement/biometricConfiguration.php',
    'getBiometricTimeOfficeConfiguration',
    { iid: instituteId, facultyId: userId },
    ({ data, biometricId }): Id | null => (listIn(data).length > 0 ? idIn(biometricId) : null),
    { onReturn: false },
  );

/**
 * Covers the whole month. The month counts from 1 but Date counts from 0, so day 0 of the "same"
 * number is the last day of the month meant: for 2024 and 2 it is 29, and the span runs from
 * "2024-2-1" to "2024-2-29". The biometric id goes along as employee and the account's own id as
 * employeeId, and the two must not be swapped.
 */
export const syncLogs = ({ instituteId, userId }: Account, biometricId: Id, year: number, month: number) =>
  callLeave(
    'api-app/leaveManagement/biometric-punchlog.php',
    'leaveManagementUpdateAutoAttendanceTimeOffice',
    {
      iid: instituteId,
      employee: biometricId,
      startDate: `${year}-${month}-1`,
      endDate: `${year}-${month}-${new Date(year, month, 0).getDate()}`,
      employeeId: userId,
    },
  );

export const syncWords = {
  offline: noConnection.retryToast,
  failed: toast('Something went wrong while syncing attendance, Please try again later.', 'long'),
};
