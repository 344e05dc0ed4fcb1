import type { Reply } from '@/api';
import { dateText, formatDate, timeText } from '@/basics';
import { filled, type Id } from '@/storage';
import { type ClassLink, onlineClass, recordings } from '../../shared/classLinks';
import type { Progress } from '../../shared/progress';
import { attendanceIn, type Remark } from './attendance';
import type { AssignedCourse } from './courses';

/** A lecture, tutorial or revision as its teachers see it, whichever of the portal's lists it comes from. */
export interface PlanningSession extends Progress {
  sessionId: Id;
  course: AssignedCourse;
  /** "YYYY-MM-DD" */
  date: string;
  /** "HH:mm"; empty when no time is set. */
  start: string;
  end: string;
  /** "regular", "tutorial" or "revision" */
  sessionType: string;
  /** Who planned it. */
  ownerId: Id;
  ownerName: string;
  /** "NONE" until it is taken, then the ids of the absent students; empty when nobody was absent. */
  attendance?: string;
  /** The planned topics as one text. */
  topics?: string;
  /** Where it is held online. */
  meetingLink?: string;
  /** Ids, joined by commas. */
  teachingMethods: string;
}

/** "9:00 AM to 10:00 AM" */
export const timesOf = ({ start, end }: Pick<PlanningSession, 'start' | 'end'>) =>
  [start, end]
    .filter(Boolean)
    .map((time) => timeText(time) ?? time)
    .join(' to ');

export const whenOf = (session: Pick<PlanningSession, 'date' | 'start' | 'end'>) =>
  [dateText(session.date), timesOf(session)].filter(Boolean).join(', ');

/** "Networks, 5 Mar 2024, 9:00 AM to 10:00 AM" */
export const sessionName = (session: PlanningSession) => `${session.course.subjectName}, ${whenOf(session)}`;

/** A session with all that was recorded about it, as the portal holds it at this moment. */
export interface SessionRecord extends PlanningSession {
  /** Ids of the students it is for, or "all". */
  selectedStudents: string;
  /** When it was really held; the planned times until something else is said. */
  completion: { date: string; start: string; end: string };
  /** By student; none before any were stored. */
  remarks?: Record<string, Remark>;
  onlineClass?: ClassLink;
  recordings: ClassLink[];
  /** Ids of topics and sub-topics. */
  taughtSyllabus: { inprogress: string[]; completed: string[] };
  /** Sent back as it came, like `studyMaterialLinks`. */
  proposedSyllabus: unknown;
  comment: string;
  contentBeyondSyllabus: string;
  studyMaterialLinks: unknown;
  attachment: string[];
  attachmentPath: string;
  displayToStudent: boolean;
}

/** A record of the portal: what it holds differs by list, and anything may be missing. */
type Fields = Record<string, string | undefined>;

const clock = (text = '') => formatDate(text, 'HH:mm') || text.slice(0, 5);

/** Until a session is held the portal may give midnight for both times. */
const timeHeld = (text = '') => (text.startsWith('00:00:00') ? '' : clock(text));

const progress = ({ completionStatus = '', cancelstatus }: Fields) => ({
  completionStatus: completionStatus === 'complete' ? 'completed' : completionStatus,
  cancelstatus,
});

export type TimetableRecord = Fields;

/** Out of the timetable, which names the course of each session. */
export const timetableSession = (record: Fields): PlanningSession => ({
  ...progress(record),
  sessionId: record.sessionId ?? '',
  course: {
    streamId: record.sid ?? '',
    streamName: record.streamName ?? '',
    semesterId: record.groupid ?? '',
    semesterName: record.groupName ?? '',
    subjectId: record.subjectid ?? '',
    subjectName: record.subjectName ?? '',
    subjectType: record.subjectType ?? '',
    subjectChoice: record.subjectChoiceBySource || (record.subjectChoice ?? ''),
    batchId: record.batchid ?? 0,
    batchName: record.batchName ?? '',
  },
  date: record.proposedDate ?? '',
  start: clock(record.starttime),
  end: clock(record.endtime),
  sessionType: record.sessiontype ?? '',
  ownerId: record.facultyid ?? '',
  ownerName: record.facultyName ?? '',
  attendance: attendanceIn(record.absentStudentId),
  topics: record.RevTutorialProposedTopicId,
  meetingLink: /^(gmeet|zoom)$/.test(record.MeetingType ?? '') ? record.MeetingLink : undefined,
  teachingMethods: record.linked_teaching_methods ?? '',
});

/** Out of the list of one course; the key of the record is the session's id. */
export const courseSession = (
  course: AssignedCourse,
  [sessionId, record]: [Id, Fields],
): PlanningSession => ({
  ...progress(record),
  sessionId,
  course,
  date: record.ProposedDateRaw ?? '',
  start: clock(record.ProposedStartTime),
  end: clock(record.ProposedEndTime || record.ProposedEndTimeRaw),
  sessionType: record.SessionType ?? '',
  ownerId: record.OwnerId ?? '',
  ownerName: record.Owner ?? '',
  attendance: attendanceIn(record.attendance),
  topics: record.ProposedTopic,
  teachingMethods: record.linked_teaching_methods ?? '',
});

/** The portal writes a list with gaps as a record. What isn't read here would be wiped by the next save. */
const listOf = (value: unknown): string[] =>
  typeof value === 'object' && value ? Object.values(value).map(String) : [];

function remarksOf(value: unknown): SessionRecord['remarks'] {
  if (!value || value === 'null' || value === 'undefined') return undefined;
  if (typeof value !== 'string') return value as SessionRecord['remarks'];
  try {
    return JSON.parse(value) ?? undefined;
  } catch {
    return undefined;
  }
}

/** The fresh record of one session, out of the answer that holds all of its course; nothing when it isn't there. */
export function sessionRecord(
  course: AssignedCourse,
  sessionId: Id,
  { sessions }: Reply,
): SessionRecord | undefined {
  const record = sessions?.[sessionId];
  if (!record) return undefined;
  const session = courseSession(course, [sessionId, record]);
  const { inprogress, completed } = record.completionLinkedSyllabusData ?? {};
  return {
    ...session,
    selectedStudents: record.selected_students?.trim() || 'all',
    completion: {
      date: filled(record.completion_date) ? record.completion_date : session.date,
      start: timeHeld(record.CompletionStartTime) || session.start,
      end: timeHeld(record.CompletionEndTime) || session.end,
    },
    remarks: remarksOf(record.attendanceRemark),
    onlineClass: onlineClass({ customvclinkjson: record.customvclinkjson || record.custom_vc_link_json }),
    recordings: recordings(record),
    taughtSyllabus: { inprogress: listOf(inprogress), completed: listOf(completed) },
    proposedSyllabus: record.revision_tutorial_session_proposed_syllabus ?? '',
    comment: record.comment ?? '',
    contentBeyondSyllabus: record.contentBeyondSyllabus ?? '',
    studyMaterialLinks: record.studyMaterialLinks ?? [],
    attachment: listOf(record.attachment),
    attachmentPath: record.attachmentPath ?? '',
    displayToStudent: Number(record.displayAttachmentToStudent) === 1,
  };
}
