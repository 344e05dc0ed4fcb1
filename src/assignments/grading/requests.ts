import { callEncoded, makeApiCall, orderedRecords, type Reply, toList, toLoad, type Words } from '@/api';
import { listIn, sameId, snackbar, textIn, toast } from '@/basics';
import type { Option } from '@/components';
import { getSemesters } from '@/institute';
import type { Account, Id } from '@/storage';
import { byLearner } from '../assignment';
import { readPaper } from '../paper';

const path = 'api-app/instructor/assignments.php';
const offlineText = 'Something went wrong, please check your internet connectivity and try again.';
const failedText = 'Something went wrong, please try again.';
const words: Words = { offline: toast(offlineText), failed: toast(failedText) };
const pickerWords: Words = {
  offline: snackbar(offlineText),
  failed: snackbar('Something went wrong, please try again after some time.'),
};

export interface AssignmentSetItem {
  unique_id: Id;
  title?: string;
  pattern?: string;
  student_count?: Id;
}

/** An assignment of the teacher's with its sets. */
export interface FacultyAssignmentItem {
  unique_id: Id;
  title?: string;
  addedon?: string;
  group_name?: string;
  subject_code?: string;
  subject_name?: string;
  subject_type?: string;
  subject_choice?: string;
  batch_name?: string;
  valid_from?: string;
  valid_till?: string;
  starttime?: string;
  endtime?: string;
  marks?: Id;
  sid?: Id;
  groupid?: Id;
  iid?: Id;
  acayr?: Id;
  subjectid?: Id;
  batchid?: Id;
  'sub-assignment-data'?: { data?: Record<string, AssignmentSetItem>; totalRecords?: Id };
}

export interface GradingFilter {
  streamId: string;
  groupId: string;
  subjectId: string;
  batchId: string;
  searchTitle: string;
}

const pageSize = 10;

export const getAssignmentsToGrade = ({ userId, instituteId, yearId }: Account, filter: GradingFilter) =>
  toList<FacultyAssignmentItem>(
    makeApiCall.faculty,
    path,
    'assignment_getFacultyAssignmentList',
    (page) => ({
      iid: instituteId,
      sid: filter.streamId,
      groupId: filter.groupId,
      acayr: yearId,
      subjectId: filter.subjectId,
      batchId: filter.batchId,
      facultyId: userId,
      limitPerPage: pageSize,
      pageIndex: page + 1,
      uniqueId: '',
      searchTitle: filter.searchTitle,
    }),
    {
      rows: (reply) => orderedRecords(reply, 'sortedUniqueIds'),
      total: ({ totalRecords }) => Number(totalRecords),
      keyOf: ({ unique_id }) => String(unique_id),
      pageSize,
      words,
    },
  );

export const getSemestersToGrade = (account: Account, departmentId: string) => ({
  ...getSemesters(account, { departmentId, yearId: account.yearId }, callEncoded()),
  words: pickerWords,
});

interface SubjectRecord {
  id: Id;
  name: string;
  type?: string;
  batchdetails?: unknown;
}

interface BatchRecord {
  Ubid?: Id;
  BatchName?: string;
  electiveBatchName?: string;
  FacultyData?: unknown;
  faculty?: unknown;
}

/** A practical stands there once for each batch that the teacher has: "subject/batch". */
const subjectOptions = ({ id, name, type, batchdetails }: SubjectRecord, teacherId: Id): Option<string>[] => {
  if (textIn(type).toLowerCase() !== 'practical') return [{ value: `${id}/`, label: name }];
  return listIn<BatchRecord>(batchdetails)
    .filter(({ FacultyData, faculty }) =>
      listIn<{ uid: Id }>(FacultyData ?? faculty).some(({ uid }) => sameId(uid, teacherId)),
    )
    .map(({ Ubid = '', BatchName, electiveBatchName }) => ({
      value: `${id}/${Ubid}`,
      label: `${name} (Practical) Batch -${electiveBatchName ?? BatchName ?? ''}`,
    }));
};

export const getSubjects = ({ userId, yearId }: Account, streamId: string, groupId: string) =>
  toLoad(
    callEncoded(),
    'api-app/instructor/subject.php',
    'getSubjectList',
    { sid: streamId, gidArray: JSON.stringify([groupId]), acayr: yearId },
    (reply) => {
      const { theoryData, practicalData } = reply[groupId] ?? {};
      const subjects = [theoryData, practicalData].flatMap((some) => listIn<SubjectRecord>(some));
      return subjects.flatMap((subject) => subjectOptions(subject, userId));
    },
    { name: 'subjectsToGrade', words: pickerWords, when: groupId !== '', onReturn: false },
  );

/** One set of an assignment, as it is opened to be graded. */
export interface SetDetails {
  assignment: FacultyAssignmentItem;
  set: AssignmentSetItem;
}

/** What a learner has handed in, with the marks. */
export interface Performance {
  studentId: Id;
  unique_id: Id;
  marks?: Id;
  instructor_review?: string;
  evaluation?: string;
  /** The name of the uploaded file, or the text of the answers. */
  performance?: string;
  /** The folder of the file. */
  serverpath?: string;
}

/** By learner. */
export type Performances = Record<string, Performance | undefined>;

export const getPerformances = ({ assignment, set }: SetDetails) =>
  toLoad(
    callEncoded(),
    path,
    'getAssignmentPerformance',
    { sid: assignment.sid, paid: assignment.unique_id },
    ({ data }): Performances => byLearner<Performance>(data?.[set.unique_id]),
    // All sets come with it, and each is kept by itself.
    { words, onReturn: false, input: [assignment.unique_id, set.unique_id] },
  );

export interface Student {
  id: Id;
  firstName?: string;
  lastName?: string;
  rollno?: Id;
}

interface StudentRecord extends Student {
  learnerid?: Id;
  learnerfname?: string;
  learnerlname?: string;
}

const readStudent = ({ id, firstName, lastName, rollno, ...other }: StudentRecord): Student => ({
  id: id ?? other.learnerid,
  firstName: firstName ?? other.learnerfname,
  lastName: lastName ?? other.learnerlname,
  rollno,
});

export const getStudents = ({ assignment }: SetDetails) =>
  toLoad(
    callEncoded(),
    'api-app/instructor/subject.php',
    'getStudentListOfSubject',
    {
      sid: assignment.sid,
      gid: assignment.groupid,
      acayr: assignment.acayr,
      subjectid: assignment.subjectid,
      subType: assignment.subject_type,
      subChoice: assignment.subject_choice,
      batchId: assignment.batchid,
      iid: assignment.iid,
    },
    ({ studentList }: Reply): Student[] => listIn<StudentRecord>(studentList).map(readStudent),
    { words, onReturn: false },
  );

export const getPaperToGrade = ({ assignment, set }: SetDetails) =>
  toLoad(
    callEncoded(),
    path,
    'getSubassignmentQuestionList',
    { subassignmentId: set.unique_id, sid: assignment.sid, questionDataNeeded: 1 },
    readPaper,
    { accept: ({ data }) => data !== undefined, words, onReturn: false },
  );

export interface Grade {
  marks: string;
  comment: string;
  evaluation: string;
}

export const saveGrading = (
  { assignment, set }: SetDetails,
  { studentId, unique_id }: Performance,
  { evaluation, ...grade }: Grade,
) =>
  callEncoded('json')(path, 'gradeStudentForAssignment', [
    {
      parentAssignmentId: assignment.unique_id,
      subAssignmentId: set.unique_id,
      studentId,
      ...grade,
      uid: unique_id,
      ...(set.pattern !== 'upload' && { performance: '' }),
      evaluation,
    },
  ]);
