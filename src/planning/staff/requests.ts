import { CommonServerAPI, type Request, send, toLoad } from '@/api';
import type { Id } from '@/storage';
import { callPlanning } from '../shared/callPlanning';
import { sessionsInOrder } from '../shared/sessionsInOrder';
import { type AssignedCourse, assignedCourses } from './courses';
import {
  courseSession,
  type PlanningSession,
  sessionRecord,
  type TimetableRecord,
  timetableSession,
} from './sessions';
import type { Teacher } from './teacher';

/** The older planning scripts, which take plain JSON or plain fields. */
export const callOlder =
  (body: Request['body']) =>
  (path: string, action: string, payload: object = {}) =>
    send({ account: 'faculty', path, action, payload, body, endsSession: true, quiet: true });

/** A teacher's sessions of one day, in whatever streams. */
export const getTimeTable = ({ id, instituteId, yearId }: Teacher, day: string) =>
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
      facId: id,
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
export const getPlanningFacultyAssignedCourses = ({ id, instituteId, yearId }: Teacher) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/academicPlanning/V1/course/courseDashboard.php',
    'getPlanningFacultyAssignedCourses',
    { iid: instituteId, acayr: yearId, instructor_id: id },
    assignedCourses,
  );

/** All sessions of a course, of whichever teacher. */
export const getSessionsOfCourse = ({ instituteId, yearId }: Teacher, course: AssignedCourse) =>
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
      (sortedSessions ?? [])
        .filter((id: Id) => data?.[id])
        .map((id: Id) => courseSession(course, [id, data[id]])),
  );

/** What the portal holds about a session at this moment; nothing when it isn't there any more. */
export const getSessionRecord = ({ instituteId, yearId }: Teacher, { course, sessionId }: PlanningSession) =>
  toLoad(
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
    (reply) => sessionRecord(course, sessionId, reply),
  );
