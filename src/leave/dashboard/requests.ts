import { noConnection, type Reply, toLoad } from '@/api';
import { commonFunction, plainText, toast } from '@/basics';
import type { Account, Id } from '@/storage';
import { callLeave } from '../service';

export interface TypeSummary {
  leaveTypeId: Id;
  leaveTypeTitle: string;
  leaveColor?: string;
  assignedLeaves?: Id;
  approvedLeaveCount?: Id;
  carryForwardedLeaves?: Id;
  consumedLeaves?: Id;
  balanceLeaves?: Id;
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

function readDayRecord(day: DayRecord): WeekDay {
  const { regularization = '' } = day;
  const punches = { in: regularization.slice(0, 7).trim(), out: regularization.slice(9).trim() };
  return { ...day, ...punches, ...commonFunction.calculateWorkingHours(punches.in, punches.out) };
}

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
      types: Object.values((typeWiseLeaveCount ?? {}) as Record<string, TypeSummary>).map((type) => ({
        ...type,
        leaveTypeTitle: plainText(type.leaveTypeTitle ?? ''),
      })),
      week: Object.values((attendanceData?.data ?? {}) as Record<string, DayRecord>).map(readDayRecord),
    }),
    {
      when: institutes !== undefined,
      words: { offline: noConnection.retryToast, failed: toast('Something is Wrong please try again.') },
    },
  );
