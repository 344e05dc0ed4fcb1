import { formatDate, idsIn, listIn, textIn, writeDay } from '@/basics';
import { recordIn, type Tone } from '@/components';
import type { Id } from '@/storage';

export interface JoiningLink {
  requiredjson?: { title?: string; value?: string }[];
  /** The address of the online meeting. */
  link?: string;
}

/** A mentoring meeting. The portal tells a mentor and a mentee different things about it. */
export interface Meeting {
  unique_id: Id;
  agenda?: string;
  /** As it is read; mentees get it with the time. */
  date?: string;
  /** "YYYY-MM-DD" */
  editdate?: string;
  mentor_id?: Id;
  mentor_name?: string;

  completionStatus?: string;
  /** "2/5": who was there, and all who are called. */
  attendance?: string;

  answeredQuestion?: Id;
  totalQuestion?: Id;
  absentStudentIds?: Id[] | Record<string, Id>;
  totalStudent?: Id;

  time?: string;
  duration?: string;
  remark?: string;
  /** A record, which may come as JSON. */
  joining_link?: JoiningLink | string;
}

type Linked = Pick<Meeting, 'joining_link'>;

/** The address of the online meeting. */
export const linkOf = ({ joining_link }: Linked) => textIn(recordIn(joining_link).link);

/** What else is told about it. */
export const detailsOf = ({ joining_link }: Linked) =>
  listIn<{ title?: string; value?: string }>(recordIn(joining_link).requiredjson);

export interface MeetingState {
  word: 'Completed' | 'Today' | 'Pending' | 'Upcoming';
  tone: Tone;
}

/** How far a meeting is, by the device's own date. */
export function stateOf(
  { completionStatus, editdate }: Pick<Meeting, 'completionStatus' | 'editdate'>,
  today = writeDay(new Date()),
): MeetingState {
  const day = formatDate(editdate, 'YYYY-MM-DD');
  if (textIn(completionStatus).toLowerCase() === 'completed') return { word: 'Completed', tone: 'green' };
  if (day === today) return { word: 'Today', tone: 'blue' };
  if (day && day < today) return { word: 'Pending', tone: 'amber' };
  return { word: 'Upcoming', tone: 'quiet' };
}

export const hasAnsweredAll = ({ answeredQuestion = 0, totalQuestion = 0 }: Meeting) =>
  Number(answeredQuestion) === Number(totalQuestion);

/** Whether a mentee was there; nothing while nobody is called. */
export function wasThere({ totalStudent, absentStudentIds }: Meeting, menteeId: Id) {
  if (!(Number(totalStudent) > 0)) return undefined;
  return !idsIn(absentStudentIds).includes(String(menteeId));
}

/** The latest day first, and on a day in the order of their ids. */
export const byDay = (meetings: readonly Meeting[]) =>
  [...meetings].sort(
    (one, other) =>
      textIn(other.editdate).localeCompare(textIn(one.editdate)) ||
      Number(one.unique_id) - Number(other.unique_id),
  );
