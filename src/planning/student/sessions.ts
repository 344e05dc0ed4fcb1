import { readMoment } from '@/basics';
import type { Id } from '@/storage';
import { isCanceled } from '../shared/progress';

/** A lecture, tutorial or revision as the portal lists it for a learner. */
export interface LearnerSession {
  sessionId: Id;
  facultyId?: Id;
  faculty_name?: string;
  /** "YYYY-MM-DD" */
  proposed_date: string;
  /** "HH:mm:ss" */
  start_time: string;
  end_time: string;
  /** "regular", "tutorial" or "revision" */
  session_type: string;
  attendanceStatus?: string;
  /** "NONE" until the attendance is taken, then the absent learners' ids; empty when nobody was absent. */
  absent_students?: string;
  isLeaveAdded?: boolean | string;
  session_learner_display_access?: string;
  completionStatus?: string;
  cancelstatus?: string;
  subjectId?: Id;
  subjectName?: string;
  subjecttype?: string;
  subjectchoice?: string;
  sessionSid?: Id;
  sid?: Id;
  groupId?: Id;
  groupName?: string;
  batchId?: Id;
  batchName?: string;
  inprogressTopicIdArray?: Id[];
  completedTopicIdArray?: Id[];
  /** A record, or the JSON text of one. */
  customvclinkjson?: unknown;
  recordinglinkjson?: unknown;
  zoomMeeting?: { data?: { join_url?: string } };
  attachment?: string[];
  attachmentPath?: string;
}

/** The name without the code that may follow it. */
export const subjectTitle = (session?: LearnerSession) => session?.subjectName?.split(' (')[0] ?? '';

/** Whether a session still lies ahead or goes on ("future"), or has ended; nothing when its times aren't known. */
export function dateTimeCompare({ proposed_date, start_time, end_time }: LearnerSession, now: Date) {
  if (!proposed_date || !start_time || !end_time) return undefined;
  const end = readMoment(`${proposed_date} ${end_time}`);
  return end && end < now ? 'past' : 'future';
}

const momentsOf = ({ proposed_date, start_time, end_time }: LearnerSession) => ({
  start: readMoment(`${proposed_date} ${start_time}`),
  end: readMoment(`${proposed_date} ${end_time}`),
});

/** Whether a session is running now, on its own day; a class may run over by so many minutes. */
export function isRunning(session: LearnerSession, now: Date, over = 0): boolean {
  const { start, end } = momentsOf(session);
  if (!start || !end || isCanceled(session)) return false;
  return start <= now && now.getTime() < end.getTime() + over * 60_000;
}
