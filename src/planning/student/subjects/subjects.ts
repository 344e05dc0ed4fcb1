import type { Reply } from '@/api';
import { isOneOf, listIn, sameId } from '@/basics';
import type { LearnerSemester } from '@/institute';
import { filled, type Id } from '@/storage';
import { withTexts } from '../../shared/withTexts';

/** A semester with its place in the strip. */
export interface SemesterChoice {
  item: LearnerSemester;
  index: number;
}

export interface LearnerSubject {
  subjectid: Id;
  subject_name: string;
  course_code?: string;
  /** "Theory" or "Practical" */
  subject_type: string;
  /** "regular" or "elective" */
  subject_choice: string;
  streamid: Id;
  groupid: Id;
  subjectGroupId?: Id;
  batchId?: Id;
  uniqueBatchId?: Id;
  TotalSession?: Id;
  presentSession?: Id;
  absentSession?: Id;
  notUpdatedSession?: Id;
}

/** A semester's subjects, as a screen about all of them is opened. */
export interface SemesterSubjects {
  streamId: Id;
  groupId: Id;
  subjectList: LearnerSubject[];
}

/** The semester for which the portal keeps the subject. */
export const semesterIdOf = (subject: LearnerSubject): Id =>
  filled(subject.subjectGroupId) ? subject.subjectGroupId : subject.groupid;

/** The learner's batch in the subject; none when the whole semester is taught together. */
export const batchIdOf = (subject: LearnerSubject): Id | undefined =>
  isOneOf(subject.subject_type, 'practical') && isOneOf(subject.subject_choice, 'regular')
    ? subject.uniqueBatchId
    : subject.batchId;

const blank = { subject_name: '', subject_type: '', subject_choice: '' };

/** Out of an answer by stream and semester. */
export const allSubjects = (reply: Reply): LearnerSubject[] =>
  listIn(reply.data)
    .flatMap((semesters) => listIn(semesters))
    .flatMap((subjects) => listIn<LearnerSubject>(subjects))
    .map((subject) => withTexts(subject, blank));

export const subjectsOf = (reply: Reply, semester?: LearnerSemester) =>
  allSubjects(reply).filter((subject) => sameId(subject.groupid, semester?.groupid));
