import { type Edited, mergedList } from '@/basics';
import { pickedOf, type ShownFile } from '@/components';
import type { Errors } from '@/navigation';
import type { ClassLink } from '../../shared/classLinks';
import { attendanceMissing, completionFault } from '../attendance/saveSession';
import { isBlocked, type PlanningConfigurationRules } from '../model/sessionRules';
import type { SessionRecord } from '../model/sessions';
import { mergedStudents, mergedTaught, unedited } from './edited';

/** A session as its form holds it: days are "YYYY-MM-DD", times "HH:mm". */
export interface SessionForm {
  taughtSyllabus: Edited<SessionRecord['taughtSyllabus']>;
  /** Ids. */
  teachingMethods: Edited<string[]>;
  comment: string;
  contentBeyondSyllabus: string;
  date: string;
  start: string;
  end: string;
  /** Ids, or "all". */
  selectedStudents: Edited<string>;
  completionDate: string;
  completionStart: string;
  completionEnd: string;
  onlineClass: ClassLink;
  recordings: Edited<ClassLink[]>;
  /** Stored ones, and those picked now. */
  files: Edited<ShownFile[]>;
  studyMaterialLinks: Edited<unknown[]>;
  displayToStudent: boolean;
  /** The class was marked here, so that saving takes its attendance too. */
  marked: boolean;
}

export const noLink: ClassLink = { link: '', details: [] };

/** A file as it lies at the portal. */
export const storedFile = ({ attachmentPath }: SessionRecord, name: string): ShownFile => ({
  name,
  uri: `${attachmentPath}/${name}`,
});

/** The lists of a session as their fields show them. */
export const listsOf = (session: SessionRecord) => ({
  teachingMethods: session.teachingMethods.split(',').filter(Boolean),
  recordings: session.recordings,
  files: session.attachment.map((name) => storedFile(session, name)),
  studyMaterialLinks: Array.isArray(session.studyMaterialLinks) ? session.studyMaterialLinks : [],
});

export const formOf = (session: SessionRecord, lists = listsOf(session)): SessionForm => ({
  taughtSyllabus: unedited(session.taughtSyllabus),
  teachingMethods: unedited(lists.teachingMethods),
  comment: session.comment,
  contentBeyondSyllabus: session.contentBeyondSyllabus,
  date: session.date,
  start: session.start,
  end: session.end,
  selectedStudents: unedited(session.selectedStudents),
  completionDate: session.completion.date,
  completionStart: session.completion.start,
  completionEnd: session.completion.end,
  onlineClass: session.onlineClass ?? noLink,
  recordings: unedited(lists.recordings),
  files: unedited(lists.files),
  studyMaterialLinks: unedited(lists.studyMaterialLinks),
  displayToStudent: session.displayToStudent,
  marked: false,
});

/** What was typed, over what the portal holds by now: the rest of that stays as it is. */
export function withTyped(fresh: SessionRecord, typed: Partial<SessionForm>): SessionRecord {
  const lists = listsOf(fresh);
  const form = { ...formOf(fresh), ...typed };
  const files = mergedList(lists.files, form.files);
  const picked: ShownFile[] = pickedOf(files);
  return {
    ...fresh,
    taughtSyllabus: mergedTaught(fresh.taughtSyllabus, form.taughtSyllabus),
    teachingMethods: mergedList(lists.teachingMethods, form.teachingMethods).join(','),
    comment: form.comment,
    contentBeyondSyllabus: form.contentBeyondSyllabus,
    date: form.date,
    start: form.start,
    end: form.end,
    selectedStudents: mergedStudents(fresh.selectedStudents, form.selectedStudents),
    completion: { date: form.completionDate, start: form.completionStart, end: form.completionEnd },
    onlineClass: form.onlineClass,
    recordings: mergedList(lists.recordings, form.recordings),
    attachment: files.filter((file) => !picked.includes(file)).map(({ name }) => name),
    studyMaterialLinks: typed.studyMaterialLinks
      ? mergedList(lists.studyMaterialLinks, typed.studyMaterialLinks)
      : fresh.studyMaterialLinks,
    displayToStudent: form.displayToStudent,
  };
}

/** What keeps a session from being saved; the first of them is told. */
export function errorsOf(
  form: SessionForm,
  { attendance }: SessionRecord,
  rules?: PlanningConfigurationRules,
): Errors<SessionForm> {
  const { inprogress, completed } = form.taughtSyllabus.to;
  const lacksTopic =
    isBlocked(rules, 'completion_topic_mandatory') && inprogress.length + completed.length === 0;
  return {
    marked: attendance === undefined && !form.marked ? attendanceMissing : undefined,
    taughtSyllabus: lacksTopic
      ? 'As per the rule, updating the completion topic is mandatory when updating the session.'
      : undefined,
    end: form.end < form.start ? 'End time cannot be before Start time.' : undefined,
    completionEnd: completionFault({
      date: form.completionDate,
      start: form.completionStart,
      end: form.completionEnd,
    }),
    selectedStudents: form.selectedStudents.to
      ? undefined
      : 'Selected students cannot be empty, please select atleast one student.',
  };
}
