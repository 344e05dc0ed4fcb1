import { toLoad } from '@/api';
import { isYes, listIn } from '@/basics';
import type { Option } from '@/components';
import type { Account } from '@/storage';
import type { AssignedCourse } from '../model/courses';
import { studentsOf } from '../model/students';
import { callOlder } from '../requests';

type Method = Record<string, unknown>;

/** Institutes name them in fields of their own. */
const nameOf = (method: Method) =>
  Object.entries(method).find(([field, value]) => /name|title|method/i.test(field) && value)?.[1];

/** The ways of teaching that the institute distinguishes. */
export const getInstituteTeachingMethods = ({ instituteId }: Account) =>
  toLoad(
    callOlder('fields'),
    'api-app/instructor/academicPlaning.php',
    'getInstituteTeachingMethods',
    { iid: instituteId },
    ({ data }): Option<string>[] =>
      listIn<Method>(data).map((method) => ({
        value: String(method.uniqueId),
        label: String(nameOf(method) ?? method.uniqueId),
      })),
  );

export const getStudentListOfSubject = ({ instituteId, yearId }: Account, course: AssignedCourse) =>
  toLoad(
    callOlder('fields'),
    'api-app/instructor/subject.php',
    'getStudentListOfSubject',
    {
      sid: course.streamId,
      gid: course.semesterId,
      acayr: yearId,
      subjectid: course.subjectId,
      subType: course.subjectType,
      subChoice: course.subjectChoice,
      batchId: course.batchId,
      iid: instituteId,
    },
    ({ studentList }) => studentsOf(studentList),
    { accept: ({ success }) => isYes(success) },
  );
