import { postApiWithoutEncrypt, type Reply, toList, toLoad } from '@/api';
import { listIn } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { records, texts } from '../records';
import { askLms, courseWords, lmsCall } from '../requests';
import type { SubjectOption, SyllabusPlace } from '../syllabus/requests';

/** Those who came by themselves, from the institute or from elsewhere, and those to whom the course was assigned. */
export type Enrolled = 'institute' | 'global' | 'assigned';

const readLearner = ([id, record]: [string, Reply]) => ({
  id,
  ...texts(record, 'FirstName', 'LastName', 'role', 'rollNo', 'groupName', 'streamName'),
  ...texts(record, 'assignedOn', 'assignedByName', 'courseProgress', 'courseCertificate'),
  /** HTML, like `organizationName`, which stands in its place for those from elsewhere. */
  ...texts(record, 'instituteName', 'organizationName'),
  /** Of those from elsewhere. */
  ...texts(record, 'name', 'designation'),
});

export type CourseLearnerEntry = ReturnType<typeof readLearner>;

export const learnersAction = 'lms_getCourseLearnersList';
const pageSize = 25;

export const getLearners = (account: Account, courseId: string, enrolled: Enrolled) =>
  toList(
    lmsCall(account),
    '',
    learnersAction,
    (page) => ({
      institute_id: account.instituteId,
      course_id: courseId,
      enrollment_type: enrolled === 'assigned' ? 'assigned' : 'self-enrolled',
      offset: page * pageSize,
      limit: pageSize,
      ...(enrolled !== 'assigned' && { enrollment_scope: enrolled }),
    }),
    {
      rows: ({ data }) => records(data).map(readLearner),
      keyOf: ({ id }) => id,
      pageSize,
      words: courseWords,
    },
  );

/** The students who take a subject. */
export const getStudents = (
  { kind, instituteId }: Account,
  { yearId, departmentId, groupId }: SyllabusPlace,
  subject?: SubjectOption,
) =>
  toLoad(
    postApiWithoutEncrypt[kind],
    'api-app/instructor/subject.php',
    'getStudentListOfSubject',
    {
      acayr: yearId,
      sid: departmentId,
      gid: groupId,
      iid: instituteId,
      subjectid: subject?.value,
      subType: subject?.type,
      subChoice: subject?.choice,
      batchid: '0',
    },
    ({ studentList }): Option<Id>[] =>
      listIn<Reply>(studentList).map(({ id, name }) => ({ value: id ?? '', label: name ?? '' })),
    {
      // Where there are none, the portal doesn't say that it has succeeded.
      accept: () => true,
      words: courseWords,
      when: subject !== undefined,
    },
  );

/** To whom a course is given: people of one kind, and where they were found. */
export interface Assignment {
  role: 'learner' | 'instructor';
  place: SyllabusPlace;
  people: Id[];
}

export const assignCourse = (account: Account, courseId: string, { role, place, people }: Assignment) =>
  askLms(account, 'lms_assignCourse', {
    institute_id: account.instituteId,
    course_id: courseId,
    email_id: '',
    assigned_by: account.userId,
    enroll_type: 'assigned',
    user_ids: people,
    user_role: role,
    stream_id: place.departmentId || '0',
    group_id: place.groupId || '0',
    aca_yr: place.yearId,
  });
