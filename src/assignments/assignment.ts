import { capitalised, formatDate, readMoment, readTime, textIn } from '@/basics';
import type { Tone } from '@/components';
import { filled, type Id } from '@/storage';

/** An assignment set as the portal gives it to a learner. */
export interface AssignmentItem {
  subAssignmentId: Id;
  /** The assignment that holds the set. */
  parentAssignmentId: Id;
  sid: Id;
  subAssignmentTitle?: string;
  subAssignmentPattern: string;
  subjectName?: string;
  subjectType?: string;
  subjectChoice?: string;
  /** "5th Mar,2024" */
  displayStartDate?: string;
  displayEndDate?: string;
  /** "10:00 am", on each of the days. */
  displayStartTime?: string;
  displayEndTime?: string;
  /** Empty while nothing is handed in. */
  performanceData?: unknown;
  /** Address of the learner's file. */
  learner_attachment_path?: string;
  marks?: Id;
  /** "-" while it isn't graded. */
  obtainedMarks?: Id;
  /** Empty while it isn't evaluated. */
  evaluation?: unknown;
}

const types: Record<string, string> = { upload: 'Type A', 'exam-upload': 'Type B', exam: 'Type C' };
export const typeOf = (pattern = '') => types[pattern] ?? 'Type C';

/** What was handed in, by learner: each record tells whose it is, or else its key does. */
export const byLearner = <Work extends { studentId?: Id }>(works: unknown): Record<string, Work> =>
  Object.fromEntries(
    Object.entries((works || {}) as Record<string, Work>).map(([key, work]) => [
      String(work.studentId ?? key),
      work,
    ]),
  );

const isEmpty = (value: unknown) =>
  typeof value === 'object' && value !== null ? Object.keys(value).length === 0 : !filled(value as Id);

export const isHandedIn = ({ performanceData }: AssignmentItem) => !isEmpty(performanceData);
export const isEvaluated = ({ evaluation }: AssignmentItem) => !isEmpty(evaluation);

export type WindowStatus = 'open' | 'NotStarted' | 'Expired';

/** Where now lies between the first and the last moment; one that can't be read bounds nothing. */
export function windowStatus(item: AssignmentItem, now: Date): WindowStatus {
  const start = readMoment(`${item.displayStartDate} ${item.displayStartTime}`);
  const end = readMoment(`${item.displayEndDate} ${item.displayEndTime}`);
  if (start && now < start) return 'NotStarted';
  return end && now > end ? 'Expired' : 'open';
}

/** Whether now lies in the hours of the day: from the opening minute up to, not including, the closing one. */
function isInHours({ displayStartTime, displayEndTime }: AssignmentItem, now: Date): boolean {
  const [start, end] = [readTime(displayStartTime), readTime(displayEndTime)];
  const minute = now.getHours() * 60 + now.getMinutes();
  return (
    start !== undefined &&
    end !== undefined &&
    minute >= start.hours * 60 + start.minutes &&
    minute < end.hours * 60 + end.minutes
  );
}

export const isOpen = (item: AssignmentItem, now: Date) =>
  windowStatus(item, now) === 'open' && isInHours(item, now);

/** Why a row can't be opened now; nothing when it can. */
export function closedText(item: AssignmentItem, now: Date): string | undefined {
  if (isHandedIn(item)) return undefined;
  const status = windowStatus(item, now);
  if (status !== 'open') return `Assignment is ${status === 'Expired' ? 'Expired' : 'not started yet'}.`;
  if (isInHours(item, now)) return undefined;
  return `Assignment will open in ${hoursOf(item)} .`;
}

export const statusMark = (item: AssignmentItem, now: Date): { word: string; tone: Tone } => {
  if (isHandedIn(item)) return { word: 'Completed', tone: 'green' };
  const marks: Record<WindowStatus, { word: string; tone: Tone }> = {
    open: { word: 'View', tone: 'blue' },
    NotStarted: { word: 'Not Started', tone: 'blue' },
    Expired: { word: 'Expired', tone: 'red' },
  };
  return marks[windowStatus(item, now)];
};

export function subjectLine({ subjectName = '', subjectType, subjectChoice }: AssignmentItem) {
  const kind = [capitalised(subjectType), capitalised(subjectChoice)].filter(Boolean).join('\u00a0| ');
  // Only what follows the bar may stand on a line of its own.
  return kind ? `${subjectName} (\u00a0${kind}\u00a0)` : subjectName;
}

export const titleLine = ({ subAssignmentTitle, subAssignmentPattern }: AssignmentItem) =>
  [subAssignmentTitle, typeOf(subAssignmentPattern)].filter(Boolean).join(' | ');

export const dayOf = (date?: string) => formatDate(date, 'DD/MM/YYYY');

const upper = (time: unknown) => textIn(time).toUpperCase();
export const hoursOf = ({ displayStartTime, displayEndTime }: AssignmentItem) =>
  `${upper(displayStartTime)} to ${upper(displayEndTime)}`;

/** "7 / 10" once it is graded, else the full marks. */
export function marksText({ obtainedMarks, marks }: AssignmentItem): string {
  // "10.00" is written as 10, and half a mark isn't lost.
  const plain = (value?: Id) => String(Number(value) || 0);
  const graded = filled(obtainedMarks) && !Number.isNaN(Number(obtainedMarks));
  return graded ? `${plain(obtainedMarks)} / ${plain(marks)}` : plain(marks);
}
