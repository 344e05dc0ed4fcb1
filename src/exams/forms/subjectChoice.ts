import { idsIn } from '@/basics';
import type { Id } from '@/storage';
import type { ExamFormItem } from './examForms';
import type { AssessmentType, ExamFormDetails, ExamSubject } from './requests';

/** The chosen subjects as the portal takes them. */
export interface SubjectChoice {
  /** In the order in which they were chosen. */
  subjectIds: Id[];
  /** The assessment types by subject. */
  subjectData: Record<Id, string[]>;
  /** The exam type by subject. */
  subjectExamData: Record<Id, string>;
}

/** What the portal has told about a form. */
export type KnownForm = ExamFormDetails & { types: AssessmentType[] };

export const noChoice: SubjectChoice = { subjectIds: [], subjectData: {}, subjectExamData: {} };

/** By which one choice is told from another. */
export const subjectsIn = ({ subjectData }: SubjectChoice) => Object.keys(subjectData).sort();

/** What the portal holds of the learner's choice, if any was sent. */
export const sentChoice = (saved: Record<Id, string[]>): SubjectChoice | undefined =>
  Object.keys(saved).length > 0
    ? { ...noChoice, subjectIds: Object.keys(saved), subjectData: saved }
    : undefined;

const mostOf = ({ subjectMaxLimit }: ExamFormItem) => Number(subjectMaxLimit) || Number.POSITIVE_INFINITY;
const isAutomatic = ({ subjectAutoSelect }: ExamFormItem) => subjectAutoSelect === '1';

/** The assessment types that come with a subject; a list that names none names all. */
export const typesOf = ({ applicableAssessmentType }: ExamSubject, { types, assessmentTypes }: KnownForm) => {
  const applicable = idsIn(applicableAssessmentType);
  const holds = (list: string[], id: string) => list.length === 0 || list.includes(id);
  return types.map(({ id }) => id).filter((id) => holds(assessmentTypes, id) && holds(applicable, id));
};

const withSubject = (choice: SubjectChoice, subject: ExamSubject, known: KnownForm): SubjectChoice => ({
  subjectIds: [...choice.subjectIds, subject.subjectid],
  subjectData: { ...choice.subjectData, [subject.subjectid]: typesOf(subject, known) },
  subjectExamData: { ...choice.subjectExamData, [subject.subjectid]: subject.examType },
});

/** What is chosen when the form opens: what was sent, or else the subjects that the form takes by itself. */
export function firstChoice(form: ExamFormItem, known: KnownForm): SubjectChoice {
  const { subjects, saved } = known;
  const isSent = ['Submitted', 'Payment Completed'].includes(form.feeStatus ?? '');
  if (isSent && Object.keys(saved).length > 0) {
    const subjectData = { ...saved };
    for (const subject of subjects) {
      const types = saved[subject.subjectid];
      if (types) subjectData[subject.subjectid] = [...new Set([...types, ...typesOf(subject, known)])];
    }
    return { ...noChoice, subjectData };
  }
  if (!isAutomatic(form)) return noChoice;
  return subjects
    .slice(0, mostOf(form))
    .reduce((choice, subject) => withSubject(choice, subject, known), noChoice);
}

export function toggled(choice: SubjectChoice, subject: ExamSubject, known: KnownForm): SubjectChoice {
  const { subjectid } = subject;
  if (!choice.subjectIds.includes(subjectid)) return withSubject(choice, subject, known);
  const { [subjectid]: _, ...subjectData } = choice.subjectData;
  return { ...choice, subjectData, subjectIds: choice.subjectIds.filter((id) => id !== subjectid) };
}

/** Whether the subject at this place, counted from 0, can't be chosen or given up now. */
export function isFixed(form: ExamFormItem, choice: SubjectChoice, { subjectid }: ExamSubject, at: number) {
  const most = mostOf(form);
  const locked = form.lockSubjectSelection === 'yes' || form.feeStatus !== '';
  if (locked) return isAutomatic(form) && (most === Number.POSITIVE_INFINITY || at >= most);
  return choice.subjectIds.length >= most && !choice.subjectIds.includes(subjectid);
}

/** Why the choice can't be sent yet. */
export function problemOf({ subjectMinLimit }: ExamFormItem, { subjectIds }: SubjectChoice) {
  if (subjectIds.length === 0) return 'Select assessment types to submit the exam form.';
  if (subjectIds.length < Number(subjectMinLimit || 0)) return `Select atleast ${subjectMinLimit} subjects.`;
  return undefined;
}
