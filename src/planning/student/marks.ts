import { idsIn } from '@/basics';
import type { Id } from '@/storage';
import type { Mark } from '../shared/progress';
import type { LearnerSession } from './sessions';

type Look = Omit<Mark, 'word'>;

const present: Look = { tone: 'green', icon: 'check-circle' };
const notMarked: Look = { tone: 'amber', icon: 'clock' };

const attendanceLooks = new Map<string, Look>([
  ['present', present],
  ['absent', { tone: 'quiet', icon: 'times-circle' }],
]);

const attendanceMark = (status = ''): Mark | undefined =>
  status ? { word: status, ...(attendanceLooks.get(status.toLowerCase()) ?? notMarked) } : undefined;

const classLooks = new Map<string, Look>([
  ['absent', { tone: 'red', icon: 'times-circle' }],
  ['not yet updated', notMarked],
]);

/** The list of a child's classes has colours of its own. */
export const classMark = (status = ''): Mark | undefined =>
  status ? { word: status, ...(classLooks.get(status.toLowerCase()) ?? present) } : undefined;

const restrictedMark: Mark = { word: 'Attendance Restricted', tone: 'amber', icon: 'lock' };

/** The attendance that a list of absent learners tells: an empty one says that everybody was there. */
export function attendanceAmong(absentStudents: string | undefined, learnerId: Id) {
  if (absentStudents === undefined || absentStudents === 'NONE') return undefined;
  return idsIn(absentStudents).includes(String(learnerId)) ? 'Absent' : 'Present';
}

/** Beside an attendance that a leave of the learner explains. */
export function leaveMark({ onLeave }: LearnerSession, attendance = ''): Mark | undefined {
  const known = /^(present|absent)$/i.test(attendance);
  if (!onLeave || !known) return undefined;
  return { word: `Leave (${attendance.charAt(0).toUpperCase()})`, tone: 'amber', icon: 'user-slash' };
}

/** A lecture's attendance with the leave behind it; nothing while it isn't known whether it may be shown. */
export function attendanceMarks(session: LearnerSession, displayed?: boolean): (Mark | undefined)[] {
  if (displayed === undefined) return [];
  if (!displayed) return [restrictedMark];
  return [attendanceMark(session.attendance), leaveMark(session, session.attendance)];
}
