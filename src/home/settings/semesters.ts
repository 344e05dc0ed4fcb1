import { CommonServerLearnerAPI, CommonServerParentAPI, makeApiCall, type Reply } from '@/api';
import { type AccountKind, academicYear, type Id, type Stored, store } from '@/storage';

/** A semester of a stream, as the portal lists it. */
export interface Semester {
  streamid: Id;
  streamname: string;
  gid: Id;
  grpname: string;
  /** "default" on the one in which the learner is this year. */
  default_group?: string;
}

/** Learners choose for themselves, parents for their child. */
export type ChoosingKind = Exclude<AccountKind, 'faculty'>;

/** Whose semesters are asked for, and of which year. */
export const semesterQuestion = (stored: Stored) => {
  const { studentData: learner, ParentDeatils: parent } = stored;
  return {
    iid: learner?.instituteId ?? parent?.parentData.iid,
    userId: learner?.studentId ?? parent?.parentData.studentId,
    userRole: 'learner',
    AcademicYear: String(academicYear(stored)),
  };
};

type Question = ReturnType<typeof semesterQuestion>;

export const getSemesters = (kind: ChoosingKind, question: Question) =>
  makeApiCall[kind]('api-app/learner/generic_api.php', 'GetLearnerGroupBatchDetails', question);

export const readSemesters = ({ groupDetailsArray }: Reply): Semester[] => Object.values(groupDetailsArray);

const clients = { learner: CommonServerLearnerAPI, parent: CommonServerParentAPI };

export const updateDefault = (kind: ChoosingKind, { userId, AcademicYear }: Question, semester: Semester) =>
  clients[kind].postApiWithoutEncrypt(
    'api-app/learner/StudentStreamAndGroupSetting.php',
    'UpdateStreamAndGroupAsDefaultForStudent',
    // The portal spells "stramId" so.
    { stramId: semester.streamid, groupId: semester.gid, acaYr: AcademicYear, studentId: userId },
  );

const keysOf = (semester?: Semester) => ({
  stream_name: semester?.streamname ?? 'not assigned',
  group_name: semester?.grpname ?? 'not assigned',
  stream__id: String(semester?.streamid ?? ''),
  group__id: String(semester?.gid ?? ''),
});

/** Keeps a semester that was picked just now; the portal is still to be told. */
export const keepPicked = (semester: Semester) => store.setAll(keysOf(semester));

/**
 * Keeps the default that the portal holds, unless another year or child has been chosen since the question.
 * Answers whether that was news to the device.
 */
export async function keepDefault(question: Question, semester?: Semester): Promise<boolean> {
  const before = store.now();
  if (JSON.stringify(question) !== JSON.stringify(semesterQuestion(before))) return false;
  const keys = keysOf(semester);
  await store.change(({ studentData: record }) => ({
    ...keys,
    ...(record && { studentData: { ...record, streamId: semester?.streamid, groupId: semester?.gid } }),
  }));
  return Object.entries(keys).some(([key, value]) => before[key as keyof typeof keys] !== value);
}
