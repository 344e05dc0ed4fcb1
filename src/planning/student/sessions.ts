import { idsIn, isOneOf, isYes, listIn, readMoment, textIn } from '@/basics';
import type { Id } from '@/storage';
import { attendanceIn } from '../shared/attendance';
import { type ClassLink, type LinkRecords, onlineClass, recordings } from '../shared/classLinks';
import { isCanceled, type Progress } from '../shared/progress';

/** A lecture, tutorial or revision as learners and their parents see it. */
export interface LearnerSession extends Progress {
  sessionId: Id;
  /** "YYYY-MM-DD" */
  date: string;
  /** "HH:mm:ss" */
  start: string;
  end: string;
  /** "regular", "tutorial" or "revision" */
  sessionType: string;
  teacherId?: Id;
  teacherName?: string;
  streamId?: Id;
  semesterId?: Id;
  semesterName?: string;
  batchId?: Id;
  batchName?: string;
  subjectId?: Id;
  /** Without the code that may follow it. */
  subjectName: string;
  subjectType?: string;
  subjectChoice?: string;
  /** The learner's own: "Present", "Absent" or that it isn't known yet. */
  attendance: string;
  /** "NONE" until the attendance is taken, then the absent learners' ids; empty when nobody was absent. */
  absentIds?: string;
  /** A leave of the learner lies on it. */
  onLeave: boolean;
  /** Its semester lets learners see their attendance. */
  showsAttendance: boolean;
  topicsInProgress: Id[];
  topicsCompleted: Id[];
  onlineClass?: ClassLink;
  recordings: ClassLink[];
  files: string[];
  /** The address under which the files lie. */
  filesPath: string;
}

/** How the portal lists it; anything may be missing. */
export interface LearnerSessionRecord extends Progress, LinkRecords {
  sessionId: Id;
  facultyId?: Id;
  faculty_name?: string;
  proposed_date?: string;
  start_time?: string;
  end_time?: string;
  session_type?: string;
  attendanceStatus?: string;
  absent_students?: unknown;
  isLeaveAdded?: boolean | string;
  session_learner_display_access?: string;
  subjectId?: Id;
  subjectName?: string;
  subjecttype?: string;
  subjectchoice?: string;
  /** The stream; which of the two names it has differs by list. */
  sessionSid?: Id;
  sid?: Id;
  groupId?: Id;
  groupName?: string;
  batchId?: Id;
  batchName?: string;
  inprogressTopicIdArray?: unknown;
  completedTopicIdArray?: unknown;
  attachment?: unknown;
  attachmentPath?: string;
}

export const learnerSession = (record: LearnerSessionRecord): LearnerSession => ({
  sessionId: record.sessionId,
  completionStatus: record.completionStatus,
  cancelstatus: record.cancelstatus,
  date: textIn(record.proposed_date),
  start: textIn(record.start_time),
  end: textIn(record.end_time),
  sessionType: textIn(record.session_type).toLowerCase(),
  teacherId: record.facultyId,
  teacherName: record.faculty_name,
  streamId: record.sessionSid ?? record.sid,
  semesterId: record.groupId,
  semesterName: record.groupName,
  batchId: record.batchId,
  batchName: record.batchName,
  subjectId: record.subjectId,
  subjectName: textIn(record.subjectName).split(' (')[0] ?? '',
  subjectType: record.subjecttype,
  subjectChoice: record.subjectchoice,
  attendance: textIn(record.attendanceStatus),
  absentIds: attendanceIn(record.absent_students),
  onLeave: isYes(record.isLeaveAdded),
  showsAttendance: isOneOf(record.session_learner_display_access, 'open'),
  topicsInProgress: idsIn(record.inprogressTopicIdArray),
  topicsCompleted: idsIn(record.completedTopicIdArray),
  onlineClass: onlineClass(record),
  recordings: recordings(record),
  files: listIn(record.attachment).map(textIn).filter(Boolean),
  filesPath: textIn(record.attachmentPath),
});

const momentsOf = ({ date, start, end }: LearnerSession) => ({
  start: readMoment(`${date} ${start}`),
  end: readMoment(`${date} ${end}`),
});

/** Whether a session still lies ahead or goes on ("future"), or has ended; nothing when its times aren't known. */
export function dateTimeCompare(session: LearnerSession, now: Date) {
  if (!session.date || !session.start || !session.end) return undefined;
  const { end } = momentsOf(session);
  return end && end < now ? 'past' : 'future';
}

/** Whether a session is running now, on its own day; a class may run over by so many minutes. */
export function isRunning(session: LearnerSession, now: Date, over = 0): boolean {
  const { start, end } = momentsOf(session);
  if (!start || !end || isCanceled(session)) return false;
  return start <= now && now.getTime() < end.getTime() + over * 60_000;
}
