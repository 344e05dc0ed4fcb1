import type { Reply } from '@/api';
import {
  dateText,
  formatDate,
  idsIn,
  isOneOf,
  isYes,
  listIn,
  readDay,
  sameId,
  textIn,
  textsIn,
  timeText,
} from '@/basics';
import type { Id } from '@/storage';
import { attendanceIn } from '../../shared/attendance';
import { type ClassLink, onlineClass, recordings } from '../../shared/classLinks';
import type { Progress } from '../../shared/progress';
import type { Remark } from './attendance';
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
type Fields = Record<string, unknown>;

const clock = (value: unknown) => formatDate(value, 'HH:mm') || textIn(value).slice(0, 5);

/** Until a session is held the portal may give midnight for both times. */
const timeHeld = (value: unknown) => (textIn(value).startsWith('00:00:00') ? '' : clock(value));

const progress = ({ completionStatus, cancelstatus }: Fields) => ({
  completionStatus: isOneOf(completionStatus, 'complete', 'completed')
    ? 'completed'
    : textIn(completionStatus),
  cancelstatus: textIn(cancelstatus).toLowerCase(),
});

export type TimetableRecord = Fields & { sessionId?: Id };

/** Out of the timetable, which names the course of each session. */
export const timetableSession = (record: TimetableRecord): PlanningSession => {
  const text = textsIn(record);
  return {
    ...progress(record),
    sessionId: record.sessionId ?? '',
    course: {
      streamId: text.sid ?? '',
      streamName: text.streamName ?? '',
      semesterId: text.groupid ?? '',
      semesterName: text.groupName ?? '',
      subjectId: text.subjectid ?? '',
      subjectName: text.subjectName ?? '',
      subjectType: text.subjectType ?? '',
      subjectChoice: text.subjectChoiceBySource || (text.subjectChoice ?? ''),
      batchId: text.batchid ?? 0,
      batchName: text.batchName ?? '',
    },
    date: text.proposedDate ?? '',
    start: clock(record.starttime),
    end: clock(record.endtime),
    sessionType: text.sessiontype ?? '',
    ownerId: text.facultyid ?? '',
    ownerName: text.facultyName ?? '',
    attendance: attendanceIn(record.absentStudentId),
    topics: text.RevTutorialProposedTopicId,
    meetingLink: isOneOf(record.MeetingType, 'gmeet', 'zoom') ? text.MeetingLink : undefined,
    teachingMethods: idsIn(record.linked_teaching_methods).join(','),
  };
};

/** Out of the list of one course; the key of the record is the session's id. */
export const courseSession = (course: AssignedCourse, [sessionId, record]: [Id, Fields]): PlanningSession => {
  const text = textsIn(record);
  return {
    ...progress(record),
    sessionId,
    course,
    date: text.ProposedDateRaw ?? '',
    start: clock(record.ProposedStartTime),
    end: clock(record.ProposedEndTime || record.ProposedEndTimeRaw),
    sessionType: text.SessionType ?? '',
    ownerId: text.OwnerId ?? '',
    ownerName: text.Owner ?? '',
    attendance: attendanceIn(record.attendance),
    topics: text.ProposedTopic,
    teachingMethods: idsIn(record.linked_teaching_methods).join(','),
  };
};

function remarksOf(value: unknown): SessionRecord['remarks'] {
  let stored = value;
  try {
    if (typeof value === 'string') stored = JSON.parse(value);
  } catch {
    return undefined;
  }
  if (typeof stored !== 'object' || stored === null) return undefined;
  const remarks = Object.entries(stored as Record<string, Fields>).map(([id, one]) => [
    id,
    { isLate: isYes(one?.isLate), isExcused: isYes(one?.isExcused), remark: textIn(one?.remark) },
  ]);
  return Object.fromEntries(remarks);
}

/** By member the fields that tell it. Of a session not held yet the planned times count, so those held aren't among them. */
const toldBy = {
  date: ['ProposedDateRaw'],
  start: ['ProposedStartTime'],
  end: ['ProposedEndTime', 'ProposedEndTimeRaw'],
  sessionType: ['SessionType'],
  teachingMethods: ['linked_teaching_methods'],
  selectedStudents: ['selected_students'],
  onlineClass: ['customvclinkjson', 'custom_vc_link_json'],
  recordings: ['recordinglinkjson'],
  taughtSyllabus: ['completionLinkedSyllabusData'],
  proposedSyllabus: ['revision_tutorial_session_proposed_syllabus'],
  comment: ['comment'],
  contentBeyondSyllabus: ['contentBeyondSyllabus'],
  studyMaterialLinks: ['studyMaterialLinks'],
  attachment: ['attachment'],
  displayToStudent: ['displayAttachmentToStudent'],
} satisfies { [Member in keyof SessionRecord]?: string[] };

/** A session as far as it is known. */
export type KnownSession = PlanningSession & Partial<SessionRecord>;

/** What a record doesn't tell isn't none: each save writes over all of it, so it stays as it is known. */
function untold(record: Fields, known: Partial<SessionRecord>): Partial<SessionRecord> {
  const members = Object.entries(toldBy)
    .filter(([, fields]) => fields.every((field) => record[field] === undefined))
    .map(([member]) => [member, known[member as keyof SessionRecord]] as const);
  return Object.fromEntries(members.filter(([, value]) => value !== undefined));
}

/** The fresh record of one session, out of the answer that holds all of its course; nothing when it isn't there. */
export function sessionRecord(
  course: AssignedCourse,
  sessionId: Id,
  { sessions }: Reply,
  known: Partial<SessionRecord> = {},
): SessionRecord | undefined {
  const [, record] =
    Object.entries<Reply>(sessions ?? {}).find(([key, one]) =>
      sameId(one?.SessionId ?? one?.sessionId ?? key, sessionId),
    ) ?? [];
  if (!record) return undefined;
  const session = courseSession(course, [sessionId, record]);
  const { inprogress, completed } = record.completionLinkedSyllabusData ?? {};
  const held = textIn(record.completion_date);
  return {
    ...session,
    selectedStudents: idsIn(record.selected_students).join(',') || 'all',
    completion: {
      date: readDay(held) ? held : session.date,
      start: timeHeld(record.CompletionStartTime) || session.start,
      end: timeHeld(record.CompletionEndTime) || session.end,
    },
    remarks: remarksOf(record.attendanceRemark),
    onlineClass: onlineClass({ customvclinkjson: record.customvclinkjson || record.custom_vc_link_json }),
    recordings: recordings(record),
    taughtSyllabus: { inprogress: idsIn(inprogress), completed: idsIn(completed) },
    proposedSyllabus: record.revision_tutorial_session_proposed_syllabus ?? '',
    comment: textIn(record.comment),
    contentBeyondSyllabus: textIn(record.contentBeyondSyllabus),
    studyMaterialLinks: record.studyMaterialLinks ?? [],
    attachment: listIn(record.attachment).map(textIn).filter(Boolean),
    attachmentPath: textIn(record.attachmentPath),
    displayToStudent: Number(record.displayAttachmentToStudent) === 1,
    ...untold(record, known),
  };
}
