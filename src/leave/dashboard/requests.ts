/*
 * Asks for the dashboard and brings its answer into two lists, the leave types and the days of the
 * week. The types arrive as an object under keys, the days as a list whose punches have to be cut
 * out of one text. The hours worked are calculated here from those punches.
 */
import { noConnection, type Reply, toLoad } from '@/api';
import { commonFunction, listIn, plainText, textIn, textsIn, toast } from '@/basics';
import type { Account, Id } from '@/storage';
import type { Sent } from '../records';
import { callLeave } from '../service';

/** All in texts. */
export interface TypeSummary {
  /**
   * The type's own id, or the key it was sent under where that is empty. The page uses it as list
   * key and as filter value, so it has to be unique.
   */
  leaveTypeId: string;
  leaveTypeTitle: string;
  leaveColor?: string;
  assignedLeaves?: string;
  approvedLeaveCount?: string;
  carryForwardedLeaves?: string;
  consumedLeaves?: string;
  balanceLeaves?: string;
}

interface DayRecord {
  month?: string;
  date?: string;
  holiday?: string;
  leave?: string;
  /** Both punches in one text. */
  regularization?: string;
}

export interface WeekDay extends DayRecord {
  in: string;
  out: string;
  hours: number;
  minutes: number;
}

function readDayRecord(sent: Sent): WeekDay {
  const day: DayRecord = textsIn(sent);
  const { regularization = '' } = day;
  // The first seven characters are the in time, two are skipped, and the rest is the out time:
  // "09:00AM  05:30PM" gives "09:00AM" and "05:30PM". An empty text gives two empty times.
  const punches = { in: regularization.slice(0, 7).trim(), out: regularization.slice(9).trim() };
  return { ...day, ...punches, ...commonFunction.calculateWorkingHours(punches.in, punches.out) };
}

/**
 * Waits until the linked institutes are known. The account's own institute fills the list only so
 * that a payload can be built before that.
 */
export const getDashboard = ({ instituteId, userId }: Account, institutes: Id[] | undefined) =>
  toLoad(
    callLeave,
    'api-app/leaveManagement/dashboard.php',
    'getEmployeeDashboardDetailsWithNewLeaveType',
    {
      institute_id: instituteId,
      employee_id: userId,
      leave_year_id: '',
      institute_id_array: institutes ?? [String(instituteId)],
    },
    ({ typeWiseLeaveCount, attendanceData }: Reply) => ({
      types: Object.entries<Sent>(typeWiseLeaveCount || {}).map(
        ([key, type]): TypeSummary => ({
          ...textsIn(type),
          leaveTypeId: textIn(type.leaveTypeId) || key,
          leaveTypeTitle: plainText(type.leaveTypeTitle),
        }),
      ),
      week: listIn<Sent>(attendanceData?.data).map(readDayRecord),
    }),
    {
      when: institutes !== undefined,
      words: { offline: noConnection.retryToast, failed: toast('Something is Wrong please try again.') },
    },
  );
