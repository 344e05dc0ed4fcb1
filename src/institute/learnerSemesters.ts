import { type Call, makeApiCall, postApiCall, type Reply, toLoad } from '@/api';
import { listIn } from '@/basics';
import { type Account, filled, type Id } from '@/storage';

/** A semester in which a learner takes subjects, as other requests send it back. */
export interface LearnerSemester {
  streamid: Id;
  streamname?: string;
  groupid: Id;
  groupname: string;
  /** "default" on the one in which the learner is now. */
  default_group?: string;
}

interface StreamRecord {
  streamname?: string;
  /** Some records write the id with a capital letter. */
  groups?: (LearnerSemester & { Groupid?: Id })[];
}

const readSemesters = ({ data }: Reply): LearnerSemester[] =>
  listIn<StreamRecord | null>(data).flatMap((stream) =>
    Object.values(stream?.groups ?? {}).map(({ Groupid, ...group }) => ({
      streamname: stream?.streamname,
      ...group,
      groupid: group.groupid ?? Groupid,
    })),
  );

/** The semesters of a learner, or of a parent's child, in the working year. */
export const getLearnerSemesters = (
  { kind, learnerId, yearId, instituteId }: Account,
  call: Call = postApiCall[kind],
) =>
  toLoad(
    call,
    'api-app/learner/generic_api.php',
    'getLearnerAcayrStreamGroupList',
    { studentid: learnerId, acayr: yearId, iid: instituteId },
    readSemesters,
  );

/** The same of the newer service. */
export const getLearnerSemestersOfYear = ({ kind, learnerId, yearId, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/learner/StudentStreamAndGroupSetting.php',
    'getLearnerYearStreamGroupList',
    { studentId: learnerId, yearId, iid: instituteId },
    readSemesters,
  );

export const defaultSemester = (semesters: LearnerSemester[]) =>
  semesters.find(
    ({ default_group, streamid, groupid }) =>
      default_group === 'default' && filled(streamid) && filled(groupid),
  );
