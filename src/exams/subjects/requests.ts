import {
  type ApiCallResult,
  type Call,
  CommonServerParentAPI,
  commonWords,
  noConnection,
  type Reply,
  send,
  snackbarWords,
} from '@/api';
import { listIn, sameId } from '@/basics';
import { getLearnerSemesters, getLearnerSemestersOfYear, type LearnerSemester } from '@/institute';
import type { Account, Id } from '@/storage';

export interface Subject {
  subjectid: Id;
  subject_name: string;
  subject_type: string;
  subject_choice: string;
  streamid: Id;
  groupid: Id;
  /** The portal writes the learner's batch in several ways. */
  batch_name?: string;
  batchName?: string;
}

/** Scripts that know nobody: the payload says for which learner it is. */
const callPlain: Call = (path, action, payload) =>
  send({ account: 'none', path, action, payload, body: 'fields' });

export const learnerWords = { offline: noConnection.retryToast, failed: commonWords.failed };

export const getSemesters = (account: Account) =>
  account.kind === 'parent'
    ? { ...getLearnerSemestersOfYear(account), words: snackbarWords }
    : { ...getLearnerSemesters(account, callPlain), words: learnerWords };

export const readSubjects = ({ data }: Reply, { streamid, groupid }: LearnerSemester) =>
  listIn<Subject>(data?.[streamid]?.[groupid]);

interface BatchRecord {
  subjectid?: Id;
  batchname: string;
  sid?: Id;
  groupid?: Id;
}

/** The learner's batch of a practical: the subject's own, or else the one of the semester. */
function batchOf(subject: Subject, { data }: Reply): string {
  const part = data?.[subject.subject_choice === 'elective' ? 'elective_practical' : 'regular_practical'];
  const batches = listIn<BatchRecord>(part?.data);
  const found =
    batches.findLast(({ subjectid }) => sameId(subjectid, subject.subjectid)) ??
    batches.findLast(({ sid, groupid }) => sameId(sid, subject.streamid) && sameId(groupid, subject.groupid));
  return found?.batchname ?? subject.batchName ?? '';
}

/** The subjects of a semester. A learner's come without their batches, which another script knows. */
export async function findSubjects(account: Account, semester: LearnerSemester): Promise<ApiCallResult> {
  const { kind, learnerId, yearId } = account;
  const call = kind === 'parent' ? CommonServerParentAPI.postApiCall : callPlain;
  const found = await call('api-app/learner/subject_api.php', 'getLearnerAssignedSubjectList', {
    learnerid: learnerId,
    acayr: yearId,
    sidArray: JSON.stringify([semester.streamid]),
    groupIdArray: JSON.stringify([semester.groupid]),
  });
  const subjects = readSubjects(found.APIResult, semester);
  if (kind === 'parent' || !found.success || subjects.length === 0) return found;
  const batches = await callPlain('api-app/learner/generic_api.php', 'getLearnersAssignedBatches', {
    studentid: learnerId,
    acayr: yearId,
  });
  const labelled = subjects.map((subject) => ({
    ...subject,
    batchName: batchOf(subject, batches.APIResult),
  }));
  return { ...batches, APIResult: { data: { [semester.streamid]: { [semester.groupid]: labelled } } } };
}
