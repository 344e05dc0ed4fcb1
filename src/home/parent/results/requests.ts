import { CommonServerParentAPI, makeApiCall, type Reply, snackbarWords, toLoad } from '@/api';
import type { Account, Id } from '@/storage';

/** A semester of the child in the chosen year. */
export interface Semester {
  streamid: Id;
  groupid: Id;
  groupname: string;
  streamname: string;
  /** "default" on the one in which the child is now. */
  default_group?: string;
}

export interface Subject {
  subjectid: Id;
  subject_name: string;
  subject_type: string;
  subject_choice: string;
  batch_name?: string;
  streamid: Id;
  groupid: Id;
}

export interface Exam {
  examname: string;
  /** As the portal sends them: not always numbers. */
  assignedMarks: Id;
  totalmarks: Id;
}

const readSemesters = ({ data }: Reply): Semester[] =>
  Object.values<{ streamname: string; groups: Semester[] }>(data ?? {}).flatMap(
    ({ streamname, groups = [] }) => groups.map((group) => ({ ...group, streamname })),
  );

export const getSemesters = ({ learnerId, yearId, instituteId }: Account) =>
  toLoad(
    makeApiCall.parent,
    'api-app/learner/StudentStreamAndGroupSetting.php',
    'getLearnerYearStreamGroupList',
    { studentId: learnerId, yearId, iid: instituteId },
    readSemesters,
    { words: snackbarWords },
  );

export const getSubjects = ({ learnerId, yearId }: Account, { streamid, groupid }: Semester) =>
  CommonServerParentAPI.postApiCall('api-app/learner/subject_api.php', 'getLearnerAssignedSubjectList', {
    learnerid: learnerId,
    acayr: yearId,
    sidArray: JSON.stringify([streamid]),
    groupIdArray: JSON.stringify([groupid]),
  });

export const readSubjects = ({ data }: Reply, { streamid, groupid }: Semester): Subject[] =>
  data?.[streamid]?.[groupid] ?? [];

export const getExams = ({ learnerId, yearId }: Account, { streamid, groupid, subjectid }: Subject) =>
  toLoad(
    makeApiCall.parent,
    'api-app/resultAnalysis/resultAnalysis.php',
    'getResultAnalysisStudentAssignedExamDetails',
    { sid: streamid, acayear: yearId, groupid, subject_id: subjectid, studentId: learnerId },
    ({ data }): Exam[] => Object.values(data ?? {}),
    { words: snackbarWords },
  );
