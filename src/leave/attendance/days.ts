/*
 * Turns one raw attendance record into what a card shows: a title, some lines, a tone, an icon and
 * perhaps a status. describeDay first reduces the texts to yes-or-no facts and builds everything
 * from those, asking partOfDay how much of the day a leave takes. hoursText stands apart and words
 * only the time worked.
 */
import { capitalised, isOneOf } from '@/basics';
import type { IconName, Tone } from '@/components';
import { halves } from '../records';

/** One day of the month as the portal gives it, all in texts; an empty one is nothing. */
export interface AttendanceDay {
  /** "YYYY-MM-DD" */
  date: string;
  workingDay?: string;
  holidayDetails?: string;
  leave?: string;
  leaveStatus?: string;
  leaveDayType?: string;
  short_leave_duration?: string;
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

/**
 * A short leave is told in minutes, "0 minutes" where none were sent. Anything else is looked up
 * in halves by its lowercase name, and an empty or unknown one counts as a full day.
 */
const partOfDay = ({ leaveDayType = '', short_leave_duration: minutes }: AttendanceDay) => {
  if (isOneOf(leaveDayType, 'shortleave', 'Short Leave.')) return `${minutes || 0} minutes`;
  return halves[leaveDayType.toLowerCase() as keyof typeof halves] ?? 'Full Day';
};

/** What kind of day it was, in words. */
export function describeDay(day: AttendanceDay) {
  const isOff = isOneOf(day.workingDay, 'off');
  const isHoliday = !!day.holidayDetails;
  const isLeave = !!day.leave;
  const isRegularized = !!day.regularizationType;
  const isExtra = isOneOf(day.extraWorking, 'Extra working');
  const isOrdinary = !isOff && !isHoliday && !isLeave;

  const kind = isOff ? 'Day Off' : isHoliday ? 'Holiday' : '';
  // An extra working day without a regularization is a working day even when it is off, a holiday
  // or a leave: a day off then reads "Day Off, Working Day". With a regularization it reads "Day
  // Off" alone, and a leave keeps its own name.
  const work =
    isOrdinary || (isExtra && !isRegularized) ? 'Working Day' : isLeave ? capitalised(day.leave) : '';
  // A late mark is left out on days off, holidays and leaves, and also where only a leave day type
  // was sent.
  const isLate = isOrdinary && !day.leaveDayType && isOneOf(day.isLateMark, 'late coming');
  const lines = [
    isRegularized && day.regularizationApproved,
    isHoliday && day.holidayDetails,
    (isOff || isHoliday) && isExtra && 'Extra working day',
    isLeave && !isOff && partOfDay(day),
    isLate && day.isLateMark,
  ].filter((line): line is string => !!line);

  // A day of leave that was corrected shows what became of the correction.
  const status = isRegularized ? day.regularizationStatus : day.leaveStatus;
  // A day off or a holiday outranks a leave that falls on it, here and for the icon.
  const tone: Tone = isOff || isHoliday ? 'red' : isLeave ? 'amber' : 'green';
  const icon: IconName = isOff || isHoliday ? 'umbrella-beach' : isLeave ? 'sign-out-alt' : 'briefcase';
  // A status is given only for a leave or for an otherwise ordinary day with a regularization. On
  // a day off or a holiday without leave it stays undefined, and the card shows none.
  return {
    title: [kind, work].filter(Boolean).join(', '),
    lines,
    tone,
    icon,
    status: isLeave || (isRegularized && isOrdinary) ? status : undefined,
  };
}

/** "8:30" counts, "0:00" and nothing don't. */
export function hoursText({ employeeWorkingDuration = '' }: AttendanceDay) {
  // "8:30" gives 8 and 30, together 510 minutes, so the text is shown as it came. Parts that
  // aren't numbers count as 0. Left as NaN they would never equal 0, and an unreadable text would
  // be shown as hours.
  const [hours = 0, minutes = 0] = employeeWorkingDuration.split(/[: ]/).map((part) => Number(part) || 0);
  return hours * 60 + minutes === 0 ? '00 Hrs.' : `${employeeWorkingDuration} Hrs.`;
}
