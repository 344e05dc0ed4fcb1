import { CommonServerLearnerAPI, CommonServerParentAPI, makeApiCall, send } from '@/api';
import { encodeToBase64 } from '@/components/base64';
import type { Id } from '@/storage';
import type { Learner } from './learner';
import type { PlanningSession } from './sessions';
import {
  batchIdOf,
  type LearnerSubject,
  type SemesterGroup,
  type SemesterSubjects,
  semesterIdOf,
} from './subjects/subjects';

const clients = { learner: CommonServerLearnerAPI, parent: CommonServerParentAPI };

const postFields = ({ viewer }: Learner, path: string, action: string, fields: object) =>
  clients[viewer].postApiWithoutEncrypt(path, action, fields);

/** The older planning scripts, which take plain fields or plain JSON. They know a learner by the token alone. */
const postToPlanning = (
  { viewer }: Learner,
  path: string,
  action: string,
  payload: object,
  body: 'fields' | 'json' = 'fields',
) =>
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
  makeApiCall[viewer]('api-app/academicPlanning/session.php', 'getLearnerAssignedDateWiseSessionDetails', {
    institute_id: instituteId,
    studentid: id,
    fromDate: day,
    toDate: day,
  });

export const getPlanningRules = (learner: Learner, streamId: Id) =>
  postToPlanning(
    learner,
    'api-app/instructor/academicPlaning.php',
    'getPlanningConfigurationRules',
    { iid: learner.instituteId, acayr: learner.yearId, sid: streamId, facultyId: learner.id },
    'json',
  );

export const getSyllabusOfSession = (learner: Learner, session: PlanningSession) =>
  postToPlanning(learner, 'api-app/instructor/subject.php', 'getSubjectSyllabus', {
    sid: session.sessionSid,
    acayr: learner.yearId,
    gid: session.groupId,
    subjectid: session.subjectId,
    batch_id: session.batchId,
  });

export const getSyllabus = (learner: Learner, subject: LearnerSubject) =>
  postFields(learner, 'api-app/learner/subject_api.php', 'getSubjectSyllabus', {
    acayr: learner.yearId,
    sid: subject.streamid,
    gid: semesterIdOf(subject),
    subjectid: subject.subjectid,
  });

/** Records that the learner attends the online class behind the link. */
export const markStudentAttendance = (learner: Learner, session: PlanningSession, link: string) =>
  postToPlanning(learner, 'api-app/learner/academicplanning.php', 'MarkStudentAttendance', {
    sessionId: session.sessionId,
    institute_id: learner.instituteId,
    studentId: learner.id,
    url: encodeToBase64(link),
    facultyid: session.facultyId,
  });

export const getSemesters = ({ viewer, id, yearId, instituteId }: Learner) =>
  clients[viewer].postApiCall('api-app/learner/generic_api.php', 'getLearnerAcayrStreamGroupList', {
    studentid: Number.parseInt(String(id), 10),
    acayr: yearId,
    iid: instituteId,
  });

/** The semesters again, as a parent's day of lectures asks for them. */
export const getChildSemesters = ({ viewer, id, yearId, instituteId }: Learner) =>
  makeApiCall[viewer]('api-app/learner/StudentStreamAndGroupSetting.php', 'getLearnerYearStreamGroupList', {
    studentId: id,
    yearId,
    iid: instituteId,
  });

export const getModuleAccess = ({ viewer, instituteId }: Learner) =>
  makeApiCall[viewer]('api-app/accessRequest/accessRequest.php', 'getManagementModuleWiseAccessList', {
    iid: instituteId,
    moduleNameArray: ['academic_planning'],
  });

const ofSemester = (learner: Learner, { streamid, groupid }: SemesterGroup) => ({
  learnerid: learner.id,
  acayr: learner.yearId,
  sidArray: JSON.stringify([streamid]),
  groupIdArray: JSON.stringify([groupid]),
});

export const getSubjects = (learner: Learner, semester: SemesterGroup) =>
  postFields(
    learner,
    'api-app/learner/subject_api.php',
    'getLearnerAssignedSubjectList',
    ofSemester(learner, semester),
  );

export const getSubjectsWithAttendance = (learner: Learner, semester: SemesterGroup) =>
  postFields(learner, 'api-app/learner/subject_api.php', 'getLearnerAssignedSubjectListWithAttendance', {
    iid: learner.instituteId,
    ...ofSemester(learner, semester),
  });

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

export const getSessionsOfSubject = (learner: Learner, subject: LearnerSubject) =>
  postToPlanning(learner, 'api-app/learner/subject_api.php', 'getLearnerAssignedSubjectSessionList', {
    iid: learner.instituteId,
    studentId: learner.id,
    acayr: learner.yearId,
    sid: subject.streamid,
    groupid: semesterIdOf(subject),
    subjectid: subject.subjectid,
    batchid: batchIdOf(subject) ?? 0,
  });

export const getAverageAttendance = (
  { viewer, id, instituteId, yearId }: Learner,
  { streamId, groupId, subjectList }: SemesterSubjects,
) =>
  makeApiCall[viewer]('api-app/learner/subject_api.php', 'planning_GetStudentSubjectwiseAttendance', {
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
  });
