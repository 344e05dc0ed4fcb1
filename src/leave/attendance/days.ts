import type { IconName, Tone } from '@/components';

/** One day of the month as the portal gives it; an empty text is nothing. */
export interface AttendanceDay {
  /** "YYYY-MM-DD" */
  date: string;
  workingDay?: string;
  holidayDetails?: string;
  leave?: string;
  leaveStatus?: string;
  leaveDayType?: string;
  short_leave_duration?: string | number;
  regularizationType?: string;
  regularizationApproved?: string;
  regularizationStatus?: string;
  extraWorking?: string;
  isLateMark?: string;
  inTime?: string;
  outTime?: string;
  /** Hours and minutes, "8:30". */
  employeeWorkingDuration?: string;
}

const partOfDay = ({ leaveDayType = '', short_leave_duration: minutes }: AttendanceDay) => {
  if (['shortleave', 'Short Leave.'].includes(leaveDayType)) return `${minutes ?? 0} minutes`;
  return { 'halfday-1': 'First Half', 'halfday-2': 'Second Half' }[leaveDayType] ?? 'Full Day';
};

/** What kind of day it was, in words. */
export function describeDay(day: AttendanceDay) {
  const isOff = day.workingDay?.toLowerCase() === 'off';
  const isHoliday = !!day.holidayDetails;
  const isLeave = !!day.leave;
  const isRegularized = !!day.regularizationType;
  const isExtra = day.extraWorking === 'Extra working';
  const isOrdinary = !isOff && !isHoliday && !isLeave;

  const kind = isOff ? 'Day Off' : isHoliday ? 'Holiday' : '';
  const work =
    isOrdinary || (isExtra && !isRegularized)
      ? 'Working Day'
      : isLeave
        ? `${day.leave?.charAt(0).toUpperCase()}${day.leave?.slice(1)}`
        : '';
  const isLate = isOrdinary && !day.leaveDayType && day.isLateMark?.toLowerCase() === 'late coming';
  const lines = [
    isRegularized && day.regularizationApproved,
    isHoliday && day.holidayDetails,
    (isOff || isHoliday) && isExtra && 'Extra working day',
    isLeave && !isOff && partOfDay(day),
    isLate && day.isLateMark,
  ].filter((line): line is string => !!line);

  const tone: Tone = isOff || isHoliday ? 'red' : isLeave ? 'amber' : 'green';
  const icon: IconName = isOff || isHoliday ? 'umbrella-beach' : isLeave ? 'sign-out-alt' : 'briefcase';
  return {
    title: [kind, work].filter(Boolean).join(', '),
    lines,
    tone,
    icon,
    /** Of the leave or the correction that lies on it. */
    status: isRegularized && isOrdinary ? day.regularizationStatus : isLeave ? day.leaveStatus : undefined,
  };
}

/** "8:30" counts, "0:00" and nothing don't. */
export function hoursText({ employeeWorkingDuration = '' }: AttendanceDay) {
  const [hours = 0, minutes = 0] = employeeWorkingDuration.split(/[: ]/).map((part) => Number(part) || 0);
  return hours * 60 + minutes === 0 ? '00 Hrs.' : `${employeeWorkingDuration} Hrs.`;
}
