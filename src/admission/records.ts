import { isOneOf } from '@/basics';
import type { AskedGrid, AskedKind } from '@/components';
import type { PickedFile } from '@/platform/files';
import type { Id } from '@/storage';

/** A form that the institute has assigned to the learner. */
export interface AssignedForm {
  id: number;
  Uid?: Id;
  firstComponentName?: string;
  /** "Submit", "Not Yet Started", or anything else for one that is saved. */
  responseStatus?: string;
  status?: string;
  formAssignedId?: Id;
}

export const isSubmitted = ({ responseStatus }: AssignedForm) => isOneOf(responseStatus, 'Submit');
export const isStarted = ({ responseStatus }: AssignedForm) =>
  !isOneOf(responseStatus, '', 'Not Yet Started');

/** Lists of the institute that a question may offer. */
export type InstituteList = 'admissionType' | 'category' | 'paymentCategory' | 'religion' | 'year';

/** Questions of several fields. */
export type RecordKind = 'address' | 'bank' | 'place';

export interface FormOption {
  id: string;
  label: string;
  /** As the portal stores it. */
  stored: unknown;
}

export interface FormQuestion {
  id: string;
  /** Names its answer. */
  key: string;
  type: string;
  kind: AskedKind | RecordKind | InstituteList;
  label: string;
  required: boolean;
  editable: boolean;
  /** Which of the learner's details fills it. */
  detail: string;
  options: FormOption[];
  /** The questions that its options bring in, by the options' ids. */
  brings: Record<string, string>;
  grid?: AskedGrid;
}

export interface FormPage {
  title: string;
  questions: Record<string, FormQuestion>;
  /** The ids of its questions in their order; what an answer brings in isn't among them. */
  sequence: string[];
  /** A page on which courses are chosen. */
  courses?: {
    /** Names its answer. */
    key: string;
    id: Id;
    /** The ids of the templates to choose from. */
    templates: string[];
  };
}

/** A file with the name under which the portal keeps it. */
export interface Upload extends PickedFile {
  sentAs: string;
}

export interface ApplicationForm {
  editable: boolean;
  pages: FormPage[];
  /** As the portal has them, by the keys of the questions. */
  answers: Record<string, unknown>;
  /** What the portal knows of the learner. */
  details: Record<string, unknown>;
  /** Where the learner's files lie. */
  filesAt: string;
  /** Those of the files that were sent from here. */
  uploads: Upload[];
  templateId: string;
  /** The keys of what was saved empty from here: what the portal knows isn't filled in once more. */
  emptied: string[];
  /** There are answers that can't be read here: they go when the form is saved. */
  hidesAnswers: boolean;
  /** Unpaid fees bar the submission. */
  barsDues: boolean;
  dueYears?: Id;
}

export interface Course {
  /** Names it in its template: a course may be offered in several sections. */
  key: string;
  /** What the portal keeps: empty for what only brings in others, nothing when it didn't come. */
  id?: string;
  name: string;
  /** What may be chosen once it is ticked. */
  below?: CourseSection;
}

export interface CourseSection {
  id: string;
  name: string;
  /** How many may be chosen. */
  least: number;
  most?: number;
  courses: Course[];
}
