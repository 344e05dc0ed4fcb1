import { CommonServerAPI, commonWords, queryClient, queryKeyOf, type Request, send, toLoad } from '@/api';
import { idsIn } from '@/basics';
import type { Option } from '@/components';
import { getDepartments } from '@/institute';
import type { Account, Id } from '@/storage';
import { callPlanning } from '../shared/callPlanning';
import { sessionsInOrder } from '../shared/sessionsInOrder';
import { readSyllabus } from '../shared/syllabus';
import { type AssignedCourse, assignedCourses } from './model/courses';
import {
  courseSession,
  type KnownSession,
  type PlanningSession,
  type SessionRecord,
  sessionRecord,
  type TimetableRecord,
  timetableSession,
} from './model/sessions';

/** The older planning scripts, which take plain JSON or plain fields. */
export const callOlder =
  (body: Request['body']) =>
  (path: string, action: string, payload: object = {}) =>
    send({ account: 'faculty', path, action, payload, body, endsSession: true, quiet: true });

const academicPlaning = 'api-app/instructor/academicPlaning.php';

/** The lists of a day and of a course. */
export const shownLists = ['getTimeTable', 'planningGetSubjectSessionList'];
/** The loads that list sessions: what changes one names them. */
export const sessionLists = [...shownLists, 'getSubjectSessionList'];

/** The rules of a stream, by semester: always the present ones, so they are never kept. */
export const callRules = ({ userId, instituteId, yearId }: Account, { streamId }: AssignedCourse) =>
  callOlder('json')(academicPlaning, 'getPlanningConfigurationRules', {
    iid: instituteId,
    acayr: yearId,
    sid: streamId,
    facultyId: userId,
  });

export const cancelSession = (
  { userId, instituteId, yearId }: Account,
  { sessionId, course }: PlanningSession,
) =>
  callOlder('json')(academicPlaning, 'cancelAcademicPlanningSession', {
    sessionid_array: [sessionId],
    status: 'cancel',
    iid: instituteId,
    facultyId: userId,
    acayr: yearId,
    groupid: course.semesterId,
  });

export const deleteSession = ({ sessionId }: PlanningSession) =>
  callOlder('json')(academicPlaning, 'deleteAcademicPlanningSession', {
    sessionid_array: [sessionId],
    mark_session_inactive: 'true',
  });

export const linkSessionToZoom = (
  { userId, instituteId, yearId }: Account,
  { sessionId, course }: PlanningSession,
) =>
  callOlder('base64')(academicPlaning, 'LinkSessionToZoom', {
    faculty_id: Number(userId),
    iid: instituteId,
    sid: course.streamId,
    acyid: yearId,
    sessionIdArray: [sessionId],
  });

/** A teacher's sessions of one day, in whatever streams. */
export const getTimeTable = ({ userId, instituteId, yearId }: Account, day: string) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/academicPlanning/V1/mycalendar/mycalendar.php',
    'getTimeTable',
    {
      acayr: yearId,
      iid: instituteId,
      sid: '',
      gid: '',
      subIdStr: '',
      facId: userId,
      day: '',
      type: 'faculty',
      location: '',
      from: day,
      till: day,
    },
    (reply) =>
      sessionsInOrder<TimetableRecord>(reply)
        .filter(({ proposedDate }) => proposedDate === day)
        .map(timetableSession),
  );

/** The courses that the teacher has in the working year, in all streams. */
export const getPlanningFacultyAssignedCourses = ({ userId, instituteId, yearId }: Account) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/academicPlanning/V1/course/courseDashboard.php',
    'getPlanningFacultyAssignedCourses',
    { iid: instituteId, acayr: yearId, instructor_id: userId },
    assignedCourses,
  );

export const getSubjectSyllabus = ({ yearId }: Account, course: AssignedCourse) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/academicPlanning/V1/coursedashboard/syllabus/syllabus.php',
    'getSubjectSyllabus',
    {
      subjectid: course.subjectId,
      acayr: yearId,
      sid: course.streamId,
      gid: course.semesterId,
      batch_id: course.batchId,
      filterStatus: 'active',
    },
    readSyllabus,
  );

/** All sessions of a course, of whichever teacher. */
export const getSessionsOfCourse = ({ instituteId, yearId }: Account, course: AssignedCourse) =>
  toLoad(
    callOlder('base64'),
    'api-app/academicPlanning/session.php',
    'planningGetSubjectSessionList',
    {
      institute_id: instituteId,
      aca_yr: yearId,
      sid: course.streamId,
      group_id: course.semesterId,
      subject_id: course.subjectId,
      batch_id: course.batchId,
    },
    ({ data, sortedSessions }): PlanningSession[] =>
      idsIn(sortedSessions)
        .filter((id) => data?.[id])
        .map((id) => courseSession(course, [id, data[id]])),
  );

/** So long the record of a session may take before a save: all others of its course come with it. */
export const recordLimit = 40_000;

/** What the portal holds about a session at this moment; nothing when it isn't there any more. */
export const getSessionRecord = ({ instituteId, yearId }: Account, known: KnownSession) => {
  const { course, sessionId } = known;
  return toLoad(
    callPlanning,
    'api-app/academicPlanning/V1/coursedashboard/sessions/sessions.php',
    'getSubjectSessionList',
    {
      gid: course.semesterId,
      acayr: yearId,
      sid: course.streamId,
      subid: course.subjectId,
      iid: instituteId,
      batchid: course.batchId,
      subChoice: course.subjectChoice,
      activeStatus: 'active',
    },
    (reply) => sessionRecord(course, sessionId, reply, known),
    // All sessions of the course come with it, and each is kept by itself.
    { input: String(sessionId) },
  );
};

/** Opened again, the session shows what has just been saved, also while it is being read anew. */
export const showSaved = (account: Account, record: SessionRecord) =>
  queryClient.setQueryData(queryKeyOf(account, getSessionRecord(account, record)), { value: record });

export const optionsOf = (ids: Id[], labelOf: (id: string) => string | undefined): Option<string>[] =>
  ids.map(String).map((value) => ({ value, label: labelOf(value) ?? '' }));

/** The departments in which the teacher works, of one of the institute's larger ones or of all. */
export const getStreamList = (account: Account, department: Id = '') => ({
  ...getDepartments(
    account,
    {
      facultyId: account.userId,
      departmentForFilter: department,
      delete_status: 'active',
      sidArray: [],
    },
    callPlanning,
  ),
  words: commonWords,
});
