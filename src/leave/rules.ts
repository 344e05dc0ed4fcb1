import { isOneOf, isYes, readDay, readTime } from '@/basics';
import type { Id } from '@/storage';
import type { Colleague, DayType } from './records';

const dayLength = 86_400_000;

/** Both days count, and a half day is half of each. */
export function daysOf(from: string, to: string, dayType: DayType | ''): number {
  const [first, last] = [readDay(from), readDay(to)];
  if (!first || !last || last < first) return 0;
  const days = Math.round((last.getTime() - first.getTime()) / dayLength) + 1;
  return dayType === 'halfday-1' || dayType === 'halfday-2' ? days / 2 : days;
}

/** Nothing while one of them is missing; never negative. */
export function minutesBetween(start: string, end: string): number | undefined {
  const [from, to] = [readTime(start), readTime(end)];
  if (!from || !to) return undefined;
  return Math.max(0, (to.hours - from.hours) * 60 + to.minutes - from.minutes);
}

/** What is left of the minutes for short leaves. */
export const minutesLeft = (allotted: unknown, consumed: unknown, asked: number) =>
  Math.max(0, (Number(allotted) || 0) - (Number(consumed) || 0) - asked);

/** Which part of which days. */
export interface Days {
  from: string;
  to: string;
  dayType: DayType;
}

/** A type of leave, whichever service names it. */
export interface LeaveType {
  /** Tells it from other versions, which share its id. */
  key: string;
  id: Id;
  title: string;
  version: Id;
  isShort: boolean;
  isCompensatory: boolean;
  /** The most minutes of one short leave; unknown is no limit. */
  most?: number;
  allotted?: number;
}

export interface LeaveForm {
  from: string;
  to: string;
  dayType: DayType | '';
  /** The key of the type. */
  type: string;
  reason: string;
  /** "HH:mm" */
  start: string;
  end: string;
  /** The day worked beyond duty for which a compensatory leave is taken. */
  extraDay: string;
  colleagues: Colleague[];
}

/** What the leave service asks of this very leave. */
export interface Demands {
  /** Nothing where the chosen one isn't offered in these days. */
  type?: LeaveType;
  needsFile: boolean;
  needsColleagues: boolean;
  hasFile: boolean;
  /** The most minutes, where the service has named them since. */
  most?: number;
  /** Those that can be taken for a compensatory leave in these days. */
  extraDays?: readonly string[];
}

type Problems = Partial<Record<keyof LeaveForm | 'files', string>>;

export const periodProblem = ({ from, to }: Pick<LeaveForm, 'from' | 'to'>) =>
  from && to && daysOf(from, to, '') === 0 ? 'From date should be smaller than to date.' : undefined;

/** What is wrong with the form, in the order in which it is told. */
export function problemsOf(form: LeaveForm, demands: Demands): Problems | undefined {
  const { type } = demands;
  const minutes = minutesBetween(form.start, form.end) ?? 0;
  const most = demands.most || type?.most;
  const found: Problems = {
    from: !form.from ? 'Please select leave from date.' : periodProblem(form),
    to: form.to ? undefined : 'Please select leave to date.',
    dayType: type?.isShort || form.dayType ? undefined : 'Leave day cannot be empty.',
    type: type ? undefined : 'Please select leave type',
  };
  if (type?.isShort) {
    if (!form.start) found.start = 'Please select start time.';
    else if (minutes <= 0) found.end = "Duration time shouldn't br empty!";
    else if (most && minutes > most) found.end = `Duration cannot be greater than ${most} mins.`;
  }
  // One that was chosen for other days may not be offered for these.
  if (type?.isCompensatory && !demands.extraDays?.includes(form.extraDay))
    found.extraDay = 'Please select extra working days.';
  if (!form.reason) found.reason = 'Leave reason cannot be empty.';
  if (demands.needsColleagues && form.colleagues.length === 0)
    found.colleagues = 'Please select alternate responsible.';
  if (demands.needsFile && !demands.hasFile)
    found.files = 'Attachment is mandatory for continued processing.';
  return Object.values(found).some(Boolean) ? found : undefined;
}

/** One part of a day in which the machine at the door has seen the member. */
export interface PunchedDay {
  isFull?: unknown;
  isFirstHalf?: unknown;
  isSecondHalf?: unknown;
}

/** Whether somebody was at work on the very part of a day for which leave is asked. */
export const isPunched = (days: readonly PunchedDay[], dayType: DayType | '') =>
  dayType !== 'shortleave' &&
  days.some(
    ({ isFull, isFirstHalf, isSecondHalf }) =>
      isYes(isFull) ||
      (isYes(isFirstHalf) && dayType !== 'halfday-2') ||
      (isYes(isSecondHalf) && dayType !== 'halfday-1'),
  );

export interface PeriodSession {
  transferredTo?: string;
  transferStatus?: string;
  streamName?: string;
  groupName?: string;
  subjectName?: string;
  sessionDate?: string;
  sessionStartTime?: string;
  sessionEndTime?: string;
}

/** Lessons that nobody has taken over yet. */
export const openSessions = (sessions: readonly PeriodSession[]) =>
  sessions.filter(
    ({ transferredTo, transferStatus }) => !transferredTo || !isOneOf(transferStatus, 'accepted'),
  );
