import type { ShownFile } from '@/components';
import type { Errors } from '@/navigation';
import type { ClassLink } from '../../shared/classLinks';
import { completionFault } from '../attendance/saveSession';
import { isBlocked, type PlanningConfigurationRules } from '../model/sessionRules';
import type { SessionRecord } from '../model/sessions';

/** A session as its form holds it: days are "YYYY-MM-DD", times "HH:mm". */
export interface SessionForm {
  taughtSyllabus: SessionRecord['taughtSyllabus'];
  /** Ids. */
  teachingMethods: string[];
  comment: string;
  contentBeyondSyllabus: string;
  date: string;
  start: string;
  end: string;
  /** Ids, or "all". */
  selectedStudents: string;
  completionDate: string;
  completionStart: string;
  completionEnd: string;
  onlineClass: ClassLink;
  recordings: ClassLink[];
  /** Stored ones, and those picked now. */
  files: ShownFile[];
  studyMaterialLinks: unknown;
  displayToStudent: boolean;
  /** The class was marked here, so that saving takes its attendance too. */
  marked: boolean;
}

export const noLink: ClassLink = { link: '', details: [] };

export const formOf = (session: SessionRecord): SessionForm => ({
  taughtSyllabus: session.taughtSyllabus,
  teachingMethods: session.teachingMethods.split(',').filter(Boolean),
  comment: session.comment,
  contentBeyondSyllabus: session.contentBeyondSyllabus,
  date: session.date,
  start: session.start,
  end: session.end,
  selectedStudents: session.selectedStudents,
  completionDate: session.completion.date,
  completionStart: session.completion.start,
  completionEnd: session.completion.end,
  onlineClass: session.onlineClass ?? noLink,
  recordings: session.recordings,
  files: session.attachment.map((name) => ({ name, uri: `${session.attachmentPath}/${name}` })),
  studyMaterialLinks: session.studyMaterialLinks,
  displayToStudent: session.displayToStudent,
  marked: false,
});

/** What was typed, over what the portal holds by now: the rest of that stays as it is. */
export function withTyped(
  fresh: SessionRecord,
  typed: Partial<SessionForm>,
  isStored: (file: ShownFile) => boolean,
): SessionRecord {
  const { completionDate, completionStart, completionEnd, teachingMethods, files, marked, ...plain } = typed;
  return {
    ...fresh,
    ...plain,
    completion: {
      date: completionDate ?? fresh.completion.date,
      start: completionStart ?? fresh.completion.start,
      end: completionEnd ?? fresh.completion.end,
    },
    teachingMethods: teachingMethods?.join(',') ?? fresh.teachingMethods,
    attachment: files?.filter(isStored).map(({ name }) => name) ?? fresh.attachment,
  };
}

/** What keeps a session from being saved; the first of them is told. */
export function errorsOf(form: SessionForm, rules?: PlanningConfigurationRules): Errors<SessionForm> {
  const { inprogress, completed } = form.taughtSyllabus;
  const lacksTopic =
    isBlocked(rules, 'completion_topic_mandatory') && inprogress.length + completed.length === 0;
  return {
    taughtSyllabus: lacksTopic
      ? 'As per the rule, updating the completion topic is mandatory when updating the session.'
      : undefined,
    end: form.end < form.start ? 'End time cannot be before Start time.' : undefined,
    completionEnd: completionFault({
      date: form.completionDate,
      start: form.completionStart,
      end: form.completionEnd,
    }),
    selectedStudents: form.selectedStudents
      ? undefined
      : 'Selected students cannot be empty, please select atleast one student.',
  };
}
