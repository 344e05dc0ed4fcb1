import {
  CommonServerLearnerAPI,
  noConnection,
  postApiCall,
  postApiWithoutEncrypt,
  type Reply,
  readNow,
  toList,
  toLoad,
  type Watched,
  type Words,
} from '@/api';
import { listIn, toast } from '@/basics';
import { endingOf, type Option } from '@/components';
import type { LearnerSemester } from '@/institute';
import type { PickedFile } from '@/platform/files';
import type { Account, Id } from '@/storage';
import { type AssignmentItem, byLearner } from '../assignment';
import { readPaper } from '../paper';

const path = 'api-app/learner/assignments.php';
const pageSize = 10;
const offline = noConnection.toast;

const said = (fallback: string): Words => ({
  offline,
  failed: (message) => toast(message ?? fallback, 'long'),
});

export interface AssignmentFilter {
  subjectId: Id;
  /** "YYYY-MM-DD", or empty. */
  fromDate: string;
  toDate: string;
}

export const listAction = 'getAssignmentAssignedToStudent';

export const getAssignments = (
  { userId, yearId = '' }: Account,
  type: 'Pending' | 'Completed',
  filter: AssignmentFilter,
) =>
  toList<AssignmentItem>(
    postApiWithoutEncrypt.learner,
    path,
    listAction,
    (page) => ({
      stuId: userId,
      acayr: yearId,
      pageIndex: page + 1,
      limitPerPage: pageSize,
      ...filter,
      type,
    }),
    {
      rows: ({ data }) => listIn(data),
      keyOf: ({ subAssignmentId }) => String(subAssignmentId),
      pageSize,
      words: said('Fetching assignment, please wait...'),
    },
  );

export const getPaper = (item: AssignmentItem) =>
  toLoad(
    postApiCall.learner,
    'api-app/instructor/assignments.php',
    'getSubassignmentQuestionList',
    { sid: item.sid, questionDataNeeded: 1, subassignmentId: item.subAssignmentId },
    // With a paper that is answered by a file, the portal may send those of other sets.
    (reply) =>
      readPaper(reply, item.subAssignmentPattern === 'exam-upload' ? item.subAssignmentId : undefined),
    // A paper doesn't change under the learner who is answering it.
    {
      onReturn: false,
      accept: ({ data }) => data !== undefined,
      words: said('Failed to fetch assignments.'),
    },
  );

interface Work {
  studentId?: Id;
  performance?: unknown;
}

/** What the learner has handed in: the text of the answers. */
export const getPerformance = ({ userId, streamId }: Account, item: AssignmentItem) =>
  toLoad(
    postApiCall.learner,
    'api-app/instructor/assignments.php',
    'getAssignmentPerformance',
    { paid: item.parentAssignmentId, sid: streamId ?? '' },
    ({ data }) =>
      (byLearner<Work>(data?.[item.subAssignmentId])[String(userId)]?.performance ?? '') as unknown,
    // Where nothing was handed in yet, the portal may well refuse to show it.
    { onReturn: false, accept: () => true, words: { offline } },
  );

export const isStored = async (account: Account, item: AssignmentItem) =>
  Boolean(await readNow(getPerformance(account, item)));

export const uploadAssignment = (
  { userId }: Account,
  item: AssignmentItem,
  file: PickedFile,
  watched: Watched,
) =>
  CommonServerLearnerAPI.postApiWithoutEncrypt(
    path,
    'uploadAssignmentAttachment',
    {
      data: JSON.stringify({
        sub_assignment_id: item.subAssignmentId,
        parent_assignment_id: item.parentAssignmentId,
        learner_id: userId,
        sid: item.sid,
        file_extension: endingOf(file.name),
      }),
    },
    { isFile: true, name: 'file', data: [file], ...watched },
  );

export const removeAssignment = ({ userId }: Account, item: AssignmentItem) =>
  postApiWithoutEncrypt.learner(path, 'removeStudentAttachment', {
    paid: item.parentAssignmentId,
    said: item.subAssignmentId,
    stuId: userId,
    sid: item.sid,
  });

interface Submission {
  marks: string;
  performance: string;
  evaluation: string;
}

export const submitAssignment = ({ userId }: Account, item: AssignmentItem, submission: Submission) =>
  postApiWithoutEncrypt.learner(path, 'submitQueBasedAssignment', {
    paid: item.parentAssignmentId,
    said: item.subAssignmentId,
    stuId: userId,
    ...submission,
  });

interface SubjectRecord {
  subjectid: Id;
  subject_name: string;
  course_code?: string;
}

/** One option for each subject, also for one that comes in two semesters. */
function subjectOptions({ data }: Reply): Option<string>[] {
  const all = listIn(data).flatMap((groups) => listIn(groups).flatMap((some) => listIn<SubjectRecord>(some)));
  const known = new Map(all.map((subject) => [String(subject.subjectid), subject]));
  return [...known].map(([value, { subject_name, course_code }]) => ({
    value,
    label: subject_name,
    note: course_code ? `Code : ${course_code}` : undefined,
  }));
}

export const getSubjectOptions = ({ userId, yearId, streamId }: Account, semesters: LearnerSemester[] = []) =>
  toLoad(
    postApiWithoutEncrypt.learner,
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectList',
    {
      learnerid: userId,
      acayr: yearId,
      sidArray: JSON.stringify([streamId]),
      groupIdArray: JSON.stringify(semesters.map(({ groupid }) => groupid)),
    },
    subjectOptions,
    { onReturn: false },
  );
