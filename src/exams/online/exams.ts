import { formatDate, readMoment, readTime } from '@/basics';
import type { Id } from '@/storage';

/** An online exam of a subject, as the portal lists it. */
export interface OnlineExamItem {
  examId: Id;
  examName: string;
  examSyllabus?: string;
  subjectFaculties?: unknown;
  /** "1" once the learner has completed it. */
  completionStatus?: Id;
  viewStudentMarksAllowed?: string;
  viewStudentPerformanceAllowed?: string;
  obtainedScore?: Id;
  examMarks: Id;
  /** In minutes. */
  duration: Id;
  /** The key of `negativeMarking`. */
  negativeMarking: string;
  examStartDate?: string;
  startTime?: string;
  endTime?: string;
  /** "HH:mm:ss" */
  startTimeUnFormatted?: string;
  studentExamStartTime?: string;
  displayQuestionNumber: Id;
  strictMode?: string;
  allowStartExam?: boolean;
  accessErrorMessage?: string;
  mobileAccess?: Id;
}

export const isCompleted = ({ completionStatus }: OnlineExamItem) => String(completionStatus) === '1';
export const isStrict = ({ strictMode }: OnlineExamItem) => strictMode === 'on';

const never = '0000-00-00 00:00:00';
export const hasStarted = ({ studentExamStartTime = never }: OnlineExamItem) =>
  studentExamStartTime !== never && studentExamStartTime !== '';

const dayLength = 24 * 60;

/** Whole minutes since a strict exam began for everybody today; negative before. */
export function elapsedMinutes({ startTimeUnFormatted, duration }: OnlineExamItem, now: Date) {
  const { hours, minutes, seconds } = readTime(startTimeUnFormatted) ?? { hours: 0, minutes: 0, seconds: 0 };
  const start = new Date(now).setHours(hours, minutes, seconds, 0);
  const elapsed = Math.trunc((now.getTime() - start) / 60_000);
  // One that began late yesterday goes on after midnight.
  return elapsed < 0 && elapsed + dayLength < Number(duration) ? elapsed + dayLength : elapsed;
}

/** The minutes that a learner gets who starts now. */
export const examTime = (exam: OnlineExamItem, now: Date) =>
  Number(exam.duration) - (isStrict(exam) && !hasStarted(exam) ? elapsedMinutes(exam, now) : 0);

const askFaculty = "Please contact respective subject's faculty, incase of any queries.";

/** Why the exam can't be started here and now; nothing when it can. */
export function barredText(exam: OnlineExamItem, now: Date): string | undefined {
  if (!exam.allowStartExam) return exam.accessErrorMessage ?? '';
  if (String(exam.mobileAccess) === '1') return 'This exam cannot be accessed from the Mobile application.';
  if (!isStrict(exam)) return undefined;
  if (hasStarted(exam)) {
    const start = formatDate(readMoment(exam.studentExamStartTime), 'MMMM D, YYYY h:mm A');
    return `You've already started the exam at ${start}. ${askFaculty}`;
  }
  return elapsedMinutes(exam, now) >= Number(exam.duration)
    ? `Exam is no longer accessible. ${askFaculty}`
    : undefined;
}

/** Whether the time is up for everybody: a strict exam ends for all at once, others can't be opened any more. */
export function isOver(exam: OnlineExamItem, now: Date) {
  const { examStartDate, startTimeUnFormatted, endTime, duration, allowStartExam } = exam;
  const momentAt = (time?: string) =>
    (readTime(time) && readMoment(`${examStartDate} ${time}`))?.getTime() ?? Number.NaN;
  if (isStrict(exam)) return now.getTime() >= momentAt(startTimeUnFormatted) + Number(duration) * 60_000;
  return !allowStartExam && now.getTime() >= momentAt(endTime);
}
