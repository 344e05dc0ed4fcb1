import { makeApiCall, type Reply, snackbarWords, toLoad } from '@/api';
import { listIn } from '@/basics';
import type { Account, Id } from '@/storage';
import type { Subject } from '../subjects/requests';

interface Exam {
  examname: string;
  /** As the portal sends them: not always numbers. */
  assignedMarks: Id;
  totalmarks: Id;
}

export const getExamMarks = (
  { kind, learnerId, yearId }: Account,
  { streamid, groupid, subjectid }: Subject,
) =>
  toLoad(
    makeApiCall[kind],
    'api-app/resultAnalysis/resultAnalysis.php',
    'getResultAnalysisStudentAssignedExamDetails',
    { sid: streamid, acayear: yearId, groupid, subject_id: subjectid, studentId: learnerId },
    ({ data }: Reply) => listIn<Exam>(data),
    { words: snackbarWords },
  );
