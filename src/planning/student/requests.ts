import {
  CommonServerLearnerAPI,
  CommonServerParentAPI,
  makeApiCall,
  Problem,
  type Reply,
  send,
  snackbarWords,
  toLoad,
} from '@/api';
import { encodeToBase64, snackbar } from '@/basics';
import { filled, type Id } from '@/storage';
import { sessionsInOrder } from '../shared/sessionsInOrder';
import { readSyllabus } from './details/syllabus';
import type { Learner } from './learner';
import type { LearnerSession } from './sessions';
import {
  batchIdOf,
  defaultSemester,
  type LearnerSubject,
  type SemesterGroup,
  type SemesterSubjects,
  semesterIdOf,
  semestersOf,
  subjectsOf,
} from './subjects/subjects';
import { viewers } from './viewers';

const words = snackbarWords;
const clients = { learner: CommonServerLearnerAPI, parent: CommonServerParentAPI };

/** The older planning scripts, which take plain fields or plain JSON. They know a learner by the token alone. */
const callOlder =
  ({ viewer }: Learner, body: 'fields' | 'json' = 'fields') =>
  (path: string, action: string, payload?: object) =>
    send({
      account: viewer,
      path,
      action,
      payload,
      body,
      identity: viewer === 'parent',
      endsSession: true,
      quiet: true,
    });

export const getSessionsOfDay = ({ viewer, id, instituteId }: Learner, day: string) =>
  toLoad(
    makeApiCall[viewer],
    'api-app/academicPlanning/session.php',
    'getLearnerAssignedDateWiseSessionDetails',
    { institute_id: instituteId, studentid: id, fromDate: day, toDate: day },
    sessionsInOrder<LearnerSession>,
    { words },
  );

type Rules = Record<string, { session_learner_display_access?: { status?: string } } | undefined>;

/** By semester. */
export const getPlanningRules = (learner: Learner, streamId?: Id) =>
  toLoad(
    callOlder(learner, 'json'),
    'api-app/instructor/academicPlaning.php',
    'getPlanningConfigurationRules',
    { iid: learner.instituteId, acayr: learner.yearId, sid: streamId, facultyId: learner.id },
    ({ data }): Rules => data ?? {},
    { words },
  );

export const getSyllabusOfSession = (learner: Learner, session?: LearnerSession) =>
  toLoad(
    callOlder(learner),
    'api-app/instructor/subject.php',
    'getSubjectSyllabus',
    {
      sid: session?.sessionSid,
      acayr: learner.yearId,
      gid: session?.groupId,
      subjectid: session?.subjectId,
      batch_id: session?.batchId,
    },
    readSyllabus,
  );

export const getSyllabus = (learner: Learner, subject: LearnerSubject) =>
  toLoad(
    clients[learner.viewer].postApiWithoutEncrypt,
    'api-app/learner/subject_api.php',
    'getSubjectSyllabus',
    {
      acayr: learner.yearId,
      sid: subject.streamid,
      gid: semesterIdOf(subject),
      subjectid: subject.subjectid,
    },
    readSyllabus,
  );

/** Records that the learner attends the online class behind the link. */
export const markStudentAttendance = (learner: Learner, session: LearnerSession, link: string) =>
  callOlder(learner)('api-app/learner/academicplanning.php', 'MarkStudentAttendance', {
    sessionId: session.sessionId,
    institute_id: learner.instituteId,
    studentId: learner.id,
    url: encodeToBase64(link),
    facultyid: session.facultyId,
  });

export const getSemesters = ({ viewer, id, yearId, instituteId }: Learner) =>
  toLoad(
    clients[viewer].postApiCall,
    'api-app/learner/generic_api.php',
    'getLearnerAcayrStreamGroupList',
    { studentid: Number.parseInt(String(id), 10), acayr: yearId, iid: instituteId },
    (reply) => (Number(reply.assigned_streams_count) > 0 ? semestersOf(reply) : []),
  );

function readDefault(reply: Reply): SemesterGroup {
  const found = defaultSemester(semestersOf(reply));
  if (!found || !filled(found.streamid) || !filled(found.groupid)) {
    throw new Problem('refused', { message: viewers.parent.noSemester });
  }
  return found;
}

/** The default one of the semesters, as a parent's day of lectures asks for it. */
export const getDefaultSemester = ({ viewer, id, yearId, instituteId }: Learner) =>
  toLoad(
    makeApiCall[viewer],
    'api-app/learner/StudentStreamAndGroupSetting.php',
    'getLearnerYearStreamGroupList',
    { studentId: id, yearId, iid: instituteId },
    readDefault,
    {
      name: 'defaultSemester',
      words: { ...words, failed: (message) => (message ? snackbar(message, 'long') : words.failed) },
    },
  );

const off = ['', '0', 'false'];

/** Whether the institute shows attendance in the list of subjects. */
export const getModuleAccess = ({ viewer, instituteId }: Learner) =>
  toLoad(
    makeApiCall[viewer],
    'api-app/accessRequest/accessRequest.php',
    'getManagementModuleWiseAccessList',
    { iid: instituteId, moduleNameArray: ['academic_planning'] },
    // Despite its name the switch hides the attendance when it is on.
    ({ data }) => off.includes(String(data?.academic_planning?.display_student_attendance ?? '')),
    { words },
  );

const ofSemester = (learner: Learner, semester?: SemesterGroup) => ({
  learnerid: learner.id,
  acayr: learner.yearId,
  sidArray: JSON.stringify([semester?.streamid]),
  groupIdArray: JSON.stringify([semester?.groupid]),
});

export const getSubjects = (learner: Learner, semester?: SemesterGroup) =>
  toLoad(
    clients[learner.viewer].postApiWithoutEncrypt,
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectList',
    ofSemester(learner, semester),
    (reply) => subjectsOf(reply, semester),
    { when: semester !== undefined },
  );

export const getSubjectsWithAttendance = (learner: Learner, semester?: SemesterGroup) =>
  toLoad(
    clients[learner.viewer].postApiWithoutEncrypt,
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectListWithAttendance',
    { iid: learner.instituteId, ...ofSemester(learner, semester) },
    (reply) => subjectsOf(reply, semester),
    { when: semester !== undefined },
  );

interface Resync {
  sid: Id;
  groupId: Id;
  /** The learner's batch in each subject. */
  subjectWiseBatchIdObject: Record<string, Id | undefined>;
}

export const askForResync = ({ viewer, id, instituteId, yearId }: Learner, resync: Resync) =>
  makeApiCall[viewer](
    'api-app/learner/resyncStudentAttendance.php',
    'AcademicPlanning_resyncStudentAttendance',
    { iid: instituteId, acaYear: yearId, studentId: id, ...resync, removeExtAtt: 'false' },
  );

export const getSessionsOfSubject = (learner: Learner, subject?: LearnerSubject) =>
  toLoad(
    callOlder(learner),
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectSessionList',
    {
      iid: learner.instituteId,
      studentId: learner.id,
      acayr: learner.yearId,
      sid: subject?.streamid,
      groupid: subject && semesterIdOf(subject),
      subjectid: subject?.subjectid,
      batchid: (subject && batchIdOf(subject)) ?? 0,
    },
    sessionsInOrder<LearnerSession>,
    { when: subject !== undefined },
  );

interface SubjectAttendance {
  presentSessionsCount: Id;
  totalsessions: Id;
  percentage: Id;
}

export const getAverageAttendance = (
  { viewer, id, instituteId, yearId }: Learner,
  { streamId, groupId, subjectList }: SemesterSubjects,
) =>
  toLoad(
    makeApiCall[viewer],
    'api-app/learner/subject_api.php',
    'planning_GetStudentSubjectwiseAttendance',
    {
      iid: instituteId,
      fromDate: '',
      toDate: '',
      filterType: '',
      acayr: yearId,
      studentId: id,
      groupid: groupId,
      sid: streamId,
      subjectData: JSON.stringify(
        subjectList.map(({ subjectid, subject_type, uniqueBatchId }) => ({
          subject_id: subjectid,
          subjectType: subject_type,
          batchId: uniqueBatchId,
        })),
      ),
    },
    ({ averageAttendance, data }) => ({
      average: averageAttendance as Id,
      bySubject: (data ?? {}) as Record<string, SubjectAttendance | undefined>,
    }),
    { words },
  );
