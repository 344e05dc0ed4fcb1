/*
 * Loads what a learner can choose from when narrowing the courses: instructors by name, and the
 * steps from department through group and subject to topics. Each reply is turned into pairs of
 * value and label, whatever the portal calls those fields. The steps build on each other through
 * SyllabusPlace, and a later one is held back by its "when" until the id it depends on is there.
 */
import { makeApiCall, postApiWithoutEncrypt, type Reply, toList, toLoad } from '@/api';
import { personName, toast } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { byNumber, texts } from '../records';
import { studyWords } from './requests';

/**
 * Only the message for a failure differs from studyWords; the others are shared.
 */
const plainWords = { ...studyWords, failed: toast('Error occurred please try again later.') };
/**
 * Fixed to the learner's caller, while the other requests here choose theirs by the kind of
 * account.
 */
const postPlain = postApiWithoutEncrypt.learner;

/** The first ten whose names match. */
export const getInstructors = ({ kind, instituteId }: Account, search: string) =>
  toList<Option<Id>>(
    makeApiCall[kind],
    'api-app/instructor/facultyRegistration.php',
    'getFacultyList',
    () => ({
      iid: instituteId,
      type: 'all',
      status: '',
      role: '',
      selectedStream: '',
      selectedDepartment: '',
      search,
      page_index: 1,
      limit: 10,
    }),
    {
      name: 'instructors of courses',
      // Object.values takes a list as well as records keyed by id, and a reply without data gives
      // no options.
      rows: ({ data }) =>
        Object.values<Reply>(data ?? {}).map(({ faculty_id, faculty_fname, faculty_lname }) => ({
          value: faculty_id,
          label: personName(faculty_fname, faculty_lname),
        })),
      keyOf: ({ value }) => String(value),
      // Equal to the page size, so the first page is also the last. The request names page 1
      // whatever is asked, and a second page would repeat the same ten.
      total: () => 10,
      pageSize: 10,
      words: studyWords,
    },
  );

/** Where a syllabus is taught; each is chosen among those of the one before. */
export interface SyllabusPlace {
  /**
   * Sent as acayr by getGroups and getTopics, but as academic_Year by getSubjects.
   */
  yearId: string;
  departmentId: string;
  groupId: string;
  subjectId: string;
}

/**
 * The field names differ by list: departments use sid and name, groups id and title. A missing
 * list gives no options.
 */
const optionsOf = (list: Reply[] | undefined, id: string, name: string): Option<string>[] =>
  (list ?? []).map((record) => ({
    value: texts(record, id)[id] ?? '',
    label: texts(record, name)[name] ?? '',
  }));

/**
 * Depends on the institute alone, so it needs no "when" and can load before a year is chosen.
 */
export const getDepartments = ({ instituteId }: Account) =>
  toLoad(
    postPlain,
    'api-app/generic_api.php',
    'getInstituteStreamList',
    { iid: instituteId },
    ({ streamData }) => optionsOf(streamData, 'sid', 'name'),
    { words: plainWords },
  );

export const getGroups = ({ yearId, departmentId }: SyllabusPlace) =>
  toLoad(
    postPlain,
    'api-app/generic_api.php',
    'getStreamGroupList',
    { sid: departmentId, acayr: yearId },
    ({ streamGroupList }) => optionsOf(streamGroupList, 'id', 'title'),
    { words: plainWords, when: !!yearId && !!departmentId },
  );

/**
 * Only the group is checked, since one can be picked only after year and department. That holds as
 * long as the later ids are emptied when an earlier one changes.
 */
export const getSubjects = ({ kind, instituteId }: Account, place: SyllabusPlace) =>
  toLoad(
    makeApiCall[kind],
    'api-app/academicPlanning/subject.php',
    'getSubjectDetailsList',
    {
      iid: instituteId,
      sid: place.departmentId,
      academic_Year: place.yearId,
      groupIdArray: [place.groupId],
      groupNameRequired: 'true',
      facultyNameRequired: 'true',
      facultyId: '',
      AssignedFacultyIdRequired: 'true',
    },
    ({ data }) =>
      byNumber(data).map(([value, record]) => ({ value, label: texts(record, 'courseText').courseText })),
    { words: studyWords, when: !!place.groupId },
  );

/**
 * Takes a pair of id and record as byNumber gives it, and so serves topics and the topics under
 * them alike.
 */
const readTopic = ([id, record]: [string, Reply]) => ({ id, label: texts(record, 'topic').topic });

/** The topics of a subject, each with those under it. */
export const getTopics = ({ departmentId, groupId, yearId, subjectId }: SyllabusPlace) =>
  toLoad(
    postPlain,
    'api-app/instructor/subject.php',
    'getSubjectSyllabus',
    { sid: departmentId, gid: groupId, acayr: yearId, subjectid: subjectId },
    ({ data }) =>
      byNumber(data).map((topic) => ({
        ...readTopic(topic),
        subTopics: byNumber(topic[1].subTopicData).map(readTopic),
      })),
    { name: 'topics of courses', words: plainWords, when: !!subjectId },
  );
