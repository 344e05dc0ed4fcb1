import { CommonServerLearnerAPI, CommonServerParentAPI, makeApiCall, toLoad } from '@/api';
import { toast } from '@/basics';
import { type AccountKind, academicYear, type Id, type Stored } from '@/storage';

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

export type SemesterQuestion = ReturnType<typeof semesterQuestion>;

export const getSemesters = (kind: ChoosingKind, question: SemesterQuestion) =>
  toLoad(
    makeApiCall[kind],
    'api-app/learner/generic_api.php',
    'GetLearnerGroupBatchDetails',
    question,
    ({ groupDetailsArray }): Semester[] => Object.values(groupDetailsArray),
    {
      onReturn: false,
      words: {
        offline: toast('Please Check Your Internet Connection.'),
        failed: (_message, { success }) =>
          toast(
            success === undefined
              ? 'An error occurred. Please try again.'
              : 'Failed to update academic year, please try again.',
          ),
      },
    },
  );

const clients = { learner: CommonServerLearnerAPI, parent: CommonServerParentAPI };

export const updateDefault = (
  kind: ChoosingKind,
  { userId, AcademicYear }: SemesterQuestion,
  semester: Semester,
) =>
  clients[kind].postApiWithoutEncrypt(
    'api-app/learner/StudentStreamAndGroupSetting.php',
    'UpdateStreamAndGroupAsDefaultForStudent',
    // The portal spells "stramId" so.
    { stramId: semester.streamid, groupId: semester.gid, acaYr: AcademicYear, studentId: userId },
  );
