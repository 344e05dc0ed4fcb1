/*
 * Loads the choices that lead to a syllabus, one after the other: departments, groups, subjects,
 * then the topics of a subject. What was chosen so far travels along as a `SyllabusPlace`, and its
 * ids become the parameters of the next request. Subjects and topics carry a `when` that stays
 * false until the id they hang on is filled in. Replies are turned into options with a value and a
 * label, except topics, which become a tree of two levels.
 */
import { makeApiCall, postApiWithoutEncrypt, type Reply, toLoad } from '@/api';
import { listIn } from '@/basics';
import type { Option } from '@/components';
import { getSemesters } from '@/institute';
import type { Account } from '@/storage';
import { records, texts } from '../records';
import { updateWords as words } from '../requests';

/** Where a syllabus is taught; each is chosen among those of the one before. */
export interface SyllabusPlace {
  /**
   * An empty string means not chosen yet, here and in the ids below. The `when` conditions test
   * for exactly that, so a placeholder such as '0' would count as a choice.
   */
  yearId: string;
  departmentId: string;
  groupId: string;
  subjectId: string;
}

/** Before anything was chosen, in the year in which the user works. */
export const startPlace = ({ yearId }: Account): SyllabusPlace => ({
  yearId: String(yearId ?? ''),
  departmentId: '',
  groupId: '',
  subjectId: '',
});

/** Whose departments are offered, and by which list of subjects the portal knows them. */
export interface SyllabusLists {
  departments: 'institute' | 'own';
  /**
   * 'taught' leads `getSubjects` to the theory and practical lists of one group, any other value
   * to the list of academic planning.
   */
  subjects: 'planned' | 'taught';
}

/**
 * The names of the fields are passed in: with 'sid' and 'name', a record { sid: '12', name:
 * 'Physics' } becomes { value: '12', label: 'Physics' }.
 */
const optionsOf = (list: unknown, id: string, name: string): Option<string>[] =>
  listIn<Reply>(list).map((record) => ({
    value: texts(record, id)[id] ?? '',
    label: texts(record, name)[name] ?? '',
  }));

export const getDepartments = ({ kind, instituteId }: Account) =>
  toLoad(
    postApiWithoutEncrypt[kind],
    'api-app/generic_api.php',
    'getInstituteStreamList',
    { iid: instituteId },
    ({ streamData }) => optionsOf(streamData, 'sid', 'name'),
    { words },
  );

/**
 * `words` comes after the spread, so it replaces any that `getSemesters` brings along.
 */
export const getGroups = (account: Account, place: SyllabusPlace) => ({
  ...getSemesters(account, place),
  words,
});

/** A subject, with what the portal wants to be told of it beside its id. */
export interface SubjectOption extends Option<string> {
  /**
   * 'Theory' or 'Practical' for a taught subject; empty, like `choice`, for a planned one.
   */
  type: string;
  choice: string;
}

/**
 * Takes the type first, so that the result can be handed straight to `map`. An id that is empty
 * falls back to the key of the record, as `||` is used and not `??`.
 */
const subjectOf =
  (type: string) =>
  ([key, record]: [string, Reply]): SubjectOption => ({
    value: texts(record, 'id').id || key,
    label: texts(record, 'name').name,
    type,
    choice: texts(record, 'subjectChoice').subjectChoice,
  });

/**
 * The reply is keyed by group, so the id sent in `gidArray` is also the one read from it. Theory
 * comes before practical, and a group without an entry is read as undefined, not as an error.
 */
const getTaughtSubjects = ({ kind }: Account, { yearId, departmentId, groupId }: SyllabusPlace) =>
  toLoad(
    postApiWithoutEncrypt[kind],
    'api-app/instructor/subject.php',
    'getSubjectList',
    { sid: departmentId, gidArray: JSON.stringify([groupId]), acayr: yearId },
    (reply) => [
      ...records(reply[groupId]?.theoryData).map(subjectOf('Theory')),
      ...records(reply[groupId]?.practicalData).map(subjectOf('Practical')),
    ],
    { words, when: !!groupId },
  );

/**
 * The key of a record is the subject's id here, and the group goes out as a real array, where
 * `getTaughtSubjects` sends JSON text.
 */
const getPlannedSubjects = ({ kind, instituteId }: Account, place: SyllabusPlace) =>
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
      records(data).map(
        ([value, record]): SubjectOption => ({
          value,
          label: texts(record, 'courseText').courseText,
          type: '',
          choice: '',
        }),
      ),
    { words, when: !!place.groupId },
  );

export const getSubjects = (account: Account, place: SyllabusPlace, subjects: SyllabusLists['subjects']) =>
  (subjects === 'taught' ? getTaughtSubjects : getPlannedSubjects)(account, place);

/**
 * Serves both levels, since topics and subtopics are pairs of an id and a record with a `topic`.
 */
const readTopic = ([id, record]: [string, Reply]) => ({ id, label: texts(record, 'topic').topic });

/** The topics of a subject, each with those under it. */
export const getTopics = ({ kind }: Account, { departmentId, groupId, yearId, subjectId }: SyllabusPlace) =>
  toLoad(
    postApiWithoutEncrypt[kind],
    'api-app/instructor/subject.php',
    'getSubjectSyllabus',
    { sid: departmentId, gid: groupId, acayr: yearId, subjectid: subjectId },
    ({ data }) =>
      records(data).map((topic) => ({
        ...readTopic(topic),
        subTopics: records(topic[1].subTopicData).map(readTopic),
      })),
    { words, when: !!subjectId },
  );
