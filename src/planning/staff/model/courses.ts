import type { Reply } from '@/api';
import { textIn } from '@/basics';
import type { Id } from '@/storage';

/** A course as a teacher teaches it: a subject of a semester, to everybody or to one batch. */
export interface AssignedCourse {
  streamId: Id;
  streamName: string;
  semesterId: Id;
  semesterName: string;
  subjectId: Id;
  subjectName: string;
  /** "Theory" or "Practical" */
  subjectType: string;
  /** "regular" or "elective", in any letter case. */
  subjectChoice: string;
  /** 0 and no name where it isn't taught in batches. */
  batchId: Id;
  batchName: string;
  courseCode?: string;
}

interface SubjectRecord {
  subjectName: string;
  subjectType: string;
  subjectChoice: string;
  /** Counts before `subjectChoice` where it says something. */
  subjectChoiceBySource?: string;
  courseCode?: string;
}

type ById<T> = Record<string, T>;

interface StreamRecord {
  streamName: string;
  groups: ById<{
    groupname: string;
    theory?: ById<SubjectRecord>;
    practical?: ById<{ batchName: string; subjects: ById<SubjectRecord> }>;
  }>;
}

/** The courses of all streams and semesters, theory before practical; a practical once for each batch. */
export function assignedCourses(reply: Reply): AssignedCourse[] {
  const streams = Object.entries((reply.data ?? {}) as ById<StreamRecord>);
  return streams.flatMap(([streamId, { streamName, groups }]) =>
    Object.entries(groups ?? {}).flatMap(([semesterId, { groupname, theory, practical }]) => {
      const taught = (subjects: ById<SubjectRecord> = {}, batchId: Id = 0, batchName = '') =>
        Object.entries(subjects).map(([subjectId, subject]) => ({
          streamId,
          streamName: textIn(streamName),
          semesterId,
          semesterName: textIn(groupname),
          subjectId,
          subjectName: textIn(subject.subjectName),
          subjectType: textIn(subject.subjectType),
          subjectChoice: textIn(subject.subjectChoiceBySource) || textIn(subject.subjectChoice),
          batchId,
          batchName: textIn(batchName),
          courseCode: textIn(subject.courseCode),
        }));
      const batches = Object.entries(practical ?? {});
      return [
        ...taught(theory),
        ...batches.flatMap(([batchId, { batchName, subjects }]) => taught(subjects, batchId, batchName)),
      ];
    }),
  );
}

export const isPractical = ({ batchId }: AssignedCourse) => batchId !== 0;

/** By a part of its code or name. */
export function coursesFound(courses: AssignedCourse[], text: string): AssignedCourse[] {
  const wanted = text.trim().toLowerCase();
  return courses.filter(({ courseCode = '', subjectName = '' }) =>
    [courseCode, subjectName].some((name) => name.toLowerCase().includes(wanted)),
  );
}
