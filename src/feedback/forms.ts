import { dateText, monthOf, ordinal, readMoment, textIn, timeText, wordIn } from '@/basics';
import type { Id } from '@/storage';

/** A feedback form that the institution assigned to the signed-in user. */
export interface AssignedFeedbackForm {
  feedbackId: Id;
  title: string;
  instruction?: string;
  /** What a learner's form is about: its kind, and a text such as "Operating Systems | Semester 5". */
  feedbackType?: string;
  feedbackTypeData?: unknown;
  streamName?: string;
  groupName?: string;
  readableStartDate?: string;
  readableEndDate?: string;
  /** "YYYY-MM-DD HH:mm:ss", by the device's clock. */
  rawStartDate?: string;
  rawEndDate?: string;
  /** "submit" once it has been answered. */
  submissionStatus?: string;
}

/** The portal's counts for its diagram. */
export type GraphData = Record<string, string | number | null | undefined>;

export const isSubmitted = ({ submissionStatus }: AssignedFeedbackForm) =>
  wordIn(submissionStatus) === 'submit';

const never = Number.POSITIVE_INFINITY;

/** A form without a time of opening is open; one without an end stays so. */
export const opensAt = ({ rawStartDate }: AssignedFeedbackForm) => readMoment(rawStartDate)?.getTime() ?? 0;
export const expiresAt = ({ rawEndDate }: AssignedFeedbackForm) => readMoment(rawEndDate)?.getTime() ?? never;

const clock = (moment?: string) => timeText(textIn(moment).split(' ')[1]);

/** "31 Jan 2027 - 9:05 AM" */
const validity = (day?: string, moment?: string) =>
  [day || dateText(textIn(moment).split(' ')[0]), clock(moment)].filter(Boolean).join(' - ');

export const validFrom = (form: AssignedFeedbackForm) => validity(form.readableStartDate, form.rawStartDate);
export const validTo = (form: AssignedFeedbackForm) => validity(form.readableEndDate, form.rawEndDate);

/** "Course - Operating Systems" */
export function aboutOf({ feedbackType = '', feedbackTypeData }: AssignedFeedbackForm) {
  const isCourse = wordIn(feedbackType) === 'course' && typeof feedbackTypeData === 'string';
  const course = isCourse && feedbackTypeData.split('|')[0]?.trim();
  return course ? `${feedbackType} - ${course}` : feedbackType;
}

export function notYetOpenText({ rawStartDate }: AssignedFeedbackForm) {
  const start = readMoment(rawStartDate);
  const day =
    start &&
    `${monthOf(rawStartDate)} ${ordinal(start.getDate())} ${start.getFullYear()}, ${clock(rawStartDate)}`;
  return `Feedback submission is not yet available. Please check back at ${day ?? ''}.`;
}
