import { toLoad } from '@/api';
import { toast } from '@/basics';
import { type Account, store } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';
import type { AssignedCourse } from '../model/courses';
import { studentsOf } from '../model/students';
import { callOlder } from '../requests';
import type { payloadOf } from './newSession';

const path = 'api-app/instructor/finalScore.php';

/** The students of a course, for choosing some of them. */
export function getStudentList({ instituteId, yearId }: Account, course: AssignedCourse) {
  const common = { acayr: yearId, sid: course.streamId, groupid: course.semesterId, iid: instituteId };
  const elective = course.subjectChoice.toLowerCase() === 'elective';
  return toLoad(
    callOlder('fields'),
    path,
    elective ? 'getElectiveSubjectStudentList' : 'getStudentList',
    elective
      ? { ...common, batchid: course.batchId, subid: course.subjectId }
      : { ...common, batchId: course.batchId },
    ({ studentList }) => studentsOf(studentList),
    { words: { failed: toast('Something went wrong') } },
  );
}

export const createSession = (
  { userId, instituteId, yearId }: Account,
  course: AssignedCourse,
  payload: ReturnType<typeof payloadOf>,
) =>
  callPlanning(
    'api-app/academicPlanning/V1/managesessions/managesessions.php',
    'addFacultyCreatedAcademicSessionMakeAPI',
    {
      iid: instituteId,
      acayr: yearId,
      sid: course.streamId,
      facultyId: userId,
      subjectId: course.subjectId,
      groupId: course.semesterId,
      batchId: course.batchId,
      ...payload,
    },
  );

/** Keeps the full list of the teacher's courses on the device, as the portal writes it. It is fetched once. */
export async function getCompleteListOfCourses({ userId, instituteId, yearId }: Account) {
  if (store.now().courseListComplete) return;
  const payload = { iid: instituteId, acayr: yearId, instructor_id: userId };
  const { success, APIResult } = await callOlder('json')(
    'api-app/instructor/subject.php',
    'getInstructorAssignedCoursesOfAllStreams',
    payload,
  );
  if (success) await store.set('courseListComplete', APIResult);
}
