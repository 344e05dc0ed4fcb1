import { readMoment, writeDay } from '@/basics';
import type { Id } from '@/storage';
import type { PlanningSession } from './sessions';

type RuleName =
  | 'add_all_session_access'
  | 'add_session_access'
  | 'add_tutorial_access'
  | 'add_revision_access'
  | 'session_updation_after_hours_access'
  | 'session_mark_as_complete_access'
  | 'multiple_faculties_edit_session'
  | 'restrict_session_cancellation'
  | 'completion_topic_mandatory'
  | 'block_attendance_fees_due'
  | 'session_allow_overlapping_access'
  | 'session_learner_display_access';

/** What the institute opens or blocks in one semester. */
export type PlanningConfigurationRules = Partial<
  Record<RuleName, { status?: string; groupid?: Id; custom_value?: string | number }>
>;

/** With what the screens open that change a session. */
export interface SessionEditParams {
  /** As the screen before knew it; what is saved starts from the session's fresh record. */
  item: PlanningSession;
  /** The rules of its semester, where it has any. */
  configurationRule?: PlanningConfigurationRules;
  /** The attendance was just saved by the session's code. */
  hideButtons?: boolean;
}

export const isBlocked = (rules: PlanningConfigurationRules | undefined, name: RuleName) =>
  rules?.[name]?.status === 'block';

/** Where a session is changed from: the screens judge by the same rules, but not in the same way. */
export type Place = 'dayPlan' | 'courseLectures' | 'courseSessionList';

/** 2.5 hours are 2 hours and 30 minutes. */
function convertDecimalHoursToHM(text: string): [hours: number, minutes: number] {
  const value = Number.parseFloat(text);
  if (Number.isNaN(value)) return [0, 0];
  const hours = Math.floor(value);
  return [hours, Math.round((value - hours) * 60)];
}

const customValue = (rules: PlanningConfigurationRules) =>
  String(rules.session_updation_after_hours_access?.custom_value ?? '').trim();

/**
 * "18:30" is a time on the session's day, "2.5" so many hours after the hour in which it ends, at half past.
 * Without a value it is the beginning of the day.
 */
export function updateDeadline({ date, end }: PlanningSession, value: string): Date | undefined {
  const deadline = readMoment(`${date} ${end}`);
  const [hours = 0, minutes = Number.NaN] = (Number(value) === 0 ? '00:00' : value).split(':').map(Number);
  if (minutes >= 0) deadline?.setHours(hours >= 0 ? hours : deadline.getHours(), minutes, 0, 0);
  else {
    const later = hours >= 0 ? Math.trunc(hours) : 0;
    deadline?.setHours(deadline.getHours() + later, convertDecimalHoursToHM(value)[1], 0, 0);
  }
  return deadline;
}

/** So many hours after the end, with the whole of that second; a time of the day sets no limit here. */
function hoursAfterEnd({ date, end }: PlanningSession, value: string): Date | undefined {
  const moment = readMoment(`${date} ${end}`);
  const hours = Number(value);
  return moment && !Number.isNaN(hours) ? new Date(moment.getTime() + hours * 3_600_000 + 999) : undefined;
}

const blockedForGroup =
  'Editing not allowed for this session as Block session update access rule is applied to this group.';

const places = {
  dayPlan: {
    refusesFuture: true,
    refusesCancelled: true,
    blocked: 'Editing blocked: session access restricted for this group.',
    completed:
      'Editing not allowed for this session mark as complete update access rule is applied to this group.',
    deadline: updateDeadline,
    /** Whether a completed session is judged by the hours after it, where that rule blocks. */
    completedHasDeadline: true,
  },
  courseLectures: {
    refusesFuture: true,
    refusesCancelled: false,
    blocked: blockedForGroup,
    completed: blockedForGroup,
    deadline: updateDeadline,
    completedHasDeadline: true,
  },
  courseSessionList: {
    refusesFuture: false,
    refusesCancelled: false,
    blocked: blockedForGroup,
    completed: blockedForGroup,
    deadline: hoursAfterEnd,
    completedHasDeadline: false,
  },
};

export interface Moment {
  /** The trusted time. */
  now: Date;
  /** What the device's own clock says. */
  device?: Date;
}

/** Why a session can't be changed whatever the rules say; nothing when they decide. */
export function refusedAtOnce(session: PlanningSession, place: Place, { now }: Moment): string | undefined {
  const { refusesFuture, refusesCancelled } = places[place];
  if (refusesFuture && session.date > writeDay(now)) return 'Future session cannot be updated.';
  if (refusesCancelled && session.cancelstatus === 'cancel')
    return 'The canceled session cannot be edited. Kindly un-cancel the session and try again.';
  return undefined;
}

const isOwner = ({ ownerId }: PlanningSession, teacherId: Id) => Number(ownerId) === Number(teacherId);

/** Why the rules of its semester keep a teacher from changing a session; nothing when they allow it. */
export function editRefusal(
  session: PlanningSession,
  rules: PlanningConfigurationRules | undefined,
  { place, teacherId, now, device = new Date() }: Moment & { place: Place; teacherId: Id },
): string | undefined {
  if (!rules)
    return session.date > writeDay(device) ? 'Cannot update session before the Session date.' : undefined;
  const { blocked, completed, deadline, completedHasDeadline } = places[place];
  if (isBlocked(rules, 'add_all_session_access')) return blocked;

  const hasDeadline = isBlocked(rules, 'session_updation_after_hours_access');
  if (session.completionStatus === 'completed' && !(hasDeadline && completedHasDeadline)) {
    if (isBlocked(rules, 'session_mark_as_complete_access')) return completed;
  } else if (hasDeadline) {
    const last = deadline(session, customValue(rules));
    if (last && last < (place === 'courseSessionList' ? device : now)) return blockedForGroup;
  }

  if (isBlocked(rules, 'multiple_faculties_edit_session') && !isOwner(session, teacherId))
    return `Editing is blocked, as this session is created by ${session.ownerName}`;
  return undefined;
}

/** Why a session can't be cancelled. Only the day plan and the course's lectures know the semester's rule. */
export function cancelRefusal(
  session: PlanningSession,
  rules: PlanningConfigurationRules | undefined,
  { place, teacherId }: { place: Place; teacherId: Id },
): string | undefined {
  if (place === 'dayPlan' && session.cancelstatus === 'cancel') return 'Session is already cancelled.';
  if (place !== 'dayPlan' && !isOwner(session, teacherId))
    return `Cancel not allowed as this session is created by ${session.ownerName}`;
  if (place !== 'courseSessionList' && isBlocked(rules, 'restrict_session_cancellation'))
    return 'Session cancellation is restricted for this group.';
  return undefined;
}

export function deleteRefusal(session: PlanningSession, teacherId: Id): string | undefined {
  if (session.completionStatus === 'completed')
    return 'Please navigate to the web portal as you are unable to delete the Completed Session.';
  if (!isOwner(session, teacherId))
    return `Delete not allowed as this session is created by ${session.ownerName}`;
  return undefined;
}

/** The day plan holds only the teacher's own sessions, also those taken over from a colleague. */
export const linkRefusal = (
  session: PlanningSession,
  { place, teacherId }: { place: Place; teacherId: Id },
): string | undefined =>
  place === 'dayPlan' || isOwner(session, teacherId)
    ? undefined
    : `Zoom integration not allowed as this session is created by ${session.ownerName}`;

export type SessionKind = 'Session' | 'Tutorial' | 'Revision';

const kindRules = {
  Session: 'add_session_access',
  Tutorial: 'add_tutorial_access',
  Revision: 'add_revision_access',
} as const;

/** Where a session is added from. */
export type AddingPlace = 'courseSelection' | 'courseLectures' | 'courseSessionList';

/** Why the rules of a course's semester keep a teacher from adding to it; a semester without rules allows all. */
export function createRefusal(
  kind: SessionKind,
  rules: PlanningConfigurationRules | undefined,
  place: AddingPlace,
): string | undefined {
  if (!rules) return undefined;
  const own = kindRules[kind];
  const name = kind.toLowerCase();
  if (place === 'courseSelection') {
    if (isBlocked(rules, 'add_all_session_access'))
      return "You don't have access to add session, revision or tutorial for selected course, please contact to admin";
    return isBlocked(rules, own)
      ? `You don't have access to add ${name} for selected course, please contact to admin`
      : undefined;
  }
  const needed: RuleName[] = [own, 'add_all_session_access'];
  if (place === 'courseSessionList') needed.push('add_session_access');
  return needed.every((rule) => rules[rule]?.status === 'open')
    ? undefined
    : `You don't have access to add ${name} please contact to admin`;
}
