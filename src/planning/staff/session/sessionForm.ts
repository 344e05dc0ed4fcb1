import { fileAddress, idsIn, isSameData, listIn } from '@/basics';
import { pickedOf, type ShownFile } from '@/components';
import type { Errors } from '@/navigation';
import type { ClassLink } from '../../shared/classLinks';
import { attendanceMissing, completionFault } from '../attendance/saveSession';
import { isBlocked, type PlanningConfigurationRules } from '../model/sessionRules';
import type { SessionRecord } from '../model/sessions';
import { type Taught, taughtIn, taughtLists } from './progress';

/** A session as its form holds it: days are "YYYY-MM-DD", times "HH:mm". */
export interface SessionForm {
  taughtSyllabus: Taught;
  /** Ids. */
  teachingMethods: string[];
  comment: string;
  contentBeyondSyllabus: string;
  date: string;
  start: string;
  end: string;
  /** Ids, or "all" alone. */
  selectedStudents: string[];
  completionDate: string;
  completionStart: string;
  completionEnd: string;
  onlineClass: ClassLink;
  recordings: ClassLink[];
  /** Stored ones, and those picked now. */
  files: ShownFile[];
  studyMaterialLinks: unknown[];
  displayToStudent: boolean;
  /** The class was marked here, so that saving takes its attendance too. */
  marked: boolean;
}

export const noLink: ClassLink = { link: '', details: [] };

/** A file as it lies at the portal. */
export const storedFile = ({ attachmentPath }: SessionRecord, name: string): ShownFile => ({
  name,
  uri: fileAddress(attachmentPath, name),
});

export const formOf = (session: SessionRecord): SessionForm => ({
  taughtSyllabus: taughtIn(session.taughtSyllabus),
  teachingMethods: idsIn(session.teachingMethods),
  comment: session.comment,
  contentBeyondSyllabus: session.contentBeyondSyllabus,
  date: session.date,
  start: session.start,
  end: session.end,
  selectedStudents: idsIn(session.selectedStudents),
  completionDate: session.completion.date,
  completionStart: session.completion.start,
  completionEnd: session.completion.end,
  onlineClass: session.onlineClass ?? noLink,
  recordings: session.recordings,
  files: session.attachment.map((name) => storedFile(session, name)),
  studyMaterialLinks: listIn(session.studyMaterialLinks),
  displayToStudent: session.displayToStudent,
  marked: false,
});

/** As sessions hold it; who is added beside "all" is one of them. */
export const studentsText = (ids: string[]) => (ids.includes('all') ? 'all' : ids.join(','));

/** A session with what its form holds. */
export function withForm(fresh: SessionRecord, form: SessionForm): SessionRecord {
  const picked: ShownFile[] = pickedOf(form.files);
  return {
    ...fresh,
    taughtSyllabus: taughtLists(form.taughtSyllabus),
    teachingMethods: form.teachingMethods.join(','),
    comment: form.comment,
    contentBeyondSyllabus: form.contentBeyondSyllabus,
    date: form.date,
    start: form.start,
    end: form.end,
    selectedStudents: studentsText(form.selectedStudents),
    completion: { date: form.completionDate, start: form.completionStart, end: form.completionEnd },
    onlineClass: form.onlineClass,
    recordings: form.recordings,
    attachment: form.files.filter((file) => !picked.includes(file)).map(({ name }) => name),
    // Untouched they go back as they came.
    studyMaterialLinks: isSameData(form.studyMaterialLinks, listIn(fresh.studyMaterialLinks))
      ? fresh.studyMaterialLinks
      : form.studyMaterialLinks,
    displayToStudent: form.displayToStudent,
  };
}

/** What keeps a session from being saved; the first of them is told. */
export function errorsOf(
  form: SessionForm,
  { attendance }: SessionRecord,
  rules?: PlanningConfigurationRules,
): Errors<SessionForm> {
  const lacksTopic =
    isBlocked(rules, 'completion_topic_mandatory') && Object.keys(form.taughtSyllabus).length === 0;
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
    selectedStudents:
      form.selectedStudents.length > 0
        ? undefined
        : 'Selected students cannot be empty, please select atleast one student.',
  };
}
