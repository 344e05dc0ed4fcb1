import type { Reply } from '@/api';
import type { LearnerSemester } from '@/institute';
import { filled, type Id } from '@/storage';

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

const is = (value: string | undefined, wanted: string) => value?.toLowerCase() === wanted;

/** The semester for which the portal keeps the subject. */
export const semesterIdOf = (subject: LearnerSubject): Id =>
  filled(subject.subjectGroupId) ? subject.subjectGroupId : subject.groupid;

/** The learner's batch in the subject; none when the whole semester is taught together. */
export const batchIdOf = (subject: LearnerSubject): Id | undefined =>
  is(subject.subject_type, 'practical') && is(subject.subject_choice, 'regular')
    ? subject.uniqueBatchId
    : subject.batchId;

/** The subjects of one semester, out of an answer by stream and semester. */
export function subjectsOf(reply: Reply, semester?: LearnerSemester): LearnerSubject[] {
  const streams = Object.values<Record<string, LearnerSubject[]>>(reply.data ?? {});
  return streams
    .flatMap((groups) => Object.values(groups).flat())
    .filter((subject) => String(subject.groupid) === String(semester?.groupid));
}
