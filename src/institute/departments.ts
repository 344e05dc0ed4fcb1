import {
  type Call,
  makeApiCall,
  orderedRecords,
  postApiCall,
  postApiWithoutEncrypt,
  type Reply,
  toLoad,
} from '@/api';
import { listIfSent, listIn, plainText } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';

/** The portal calls it a stream. */
export interface Department extends Option<string> {
  /** Only where they were asked for. */
  semesters: Option<string>[];
}

interface DepartmentRecord {
  stream_name?: string;
  streamName?: string;
  groups?: Record<string, { groupId?: Id; groupName?: string } | null>;
}

/** What has no name shows its id. */
const option = (id: Id, name?: string): Option<string> => ({
  value: String(id),
  label: plainText(name ?? '') || String(id),
});

const readDepartments = ({ data }: Reply): Department[] =>
  Object.entries<DepartmentRecord | null>(data ?? {}).map(([id, record]) => ({
    ...option(id, record?.stream_name ?? record?.streamName),
    semesters: Object.entries(record?.groups ?? {}).map(([key, group]) =>
      option(group?.groupId ?? key, group?.groupName),
    ),
  }));

/** The departments of an institute; `fields` say which ones, and by default all. */
export const getDepartments = (
  { kind, instituteId }: Pick<Account, 'kind' | 'instituteId'>,
  fields: object = { sidArray: [] },
  call: Call = makeApiCall[kind],
) =>
  toLoad(
    call,
    'api-app/admission/streamManagement.php',
    'GetInstituteStreamsObject',
    { iid: instituteId, ...fields },
    readDepartments,
    { onReturn: false },
  );

/** Some departments, or all, with the semesters that they have in a year. */
export const getDepartmentsWithSemesters = ({ kind, instituteId }: Account, yearId: Id, ids: Id[] = []) =>
  toLoad(
    makeApiCall[kind],
    'api-app/admission/groupDetails.php',
    'GetStreamWiseGroupDetails',
    { iid: instituteId, yearId, sidArray: ids },
    readDepartments,
    { onReturn: false },
  );

export interface SemesterWithStudents extends Option<string> {
  students?: Id;
}

/** The semesters of a department in the working year of a member of its staff, and how many study in each. */
export const getSemestersWithStudents = ({ signInId, yearId }: Account, departmentId?: Id) =>
  toLoad(
    postApiCall.faculty,
    'app/faculty/InstituteSemesterBatchList.php',
    '',
    { faculty_id: signInId, stream_id: departmentId, aca_year: yearId },
    ({ InstituteGropus }): SemesterWithStudents[] =>
      listIn<{ SemesterId: Id; SemesterName?: string; TotalSemesterStudent?: Id }>(InstituteGropus).map(
        ({ SemesterId, SemesterName, TotalSemesterStudent }) => ({
          ...option(SemesterId, SemesterName),
          students: TotalSemesterStudent,
        }),
      ),
    {
      // The script takes no action that could name what is kept, and says nothing about success.
      name: 'InstituteSemesterBatchList',
      accept: ({ InstituteGropus }) => listIfSent(InstituteGropus) !== undefined,
      when: departmentId !== undefined,
    },
  );

export interface SemesterQuestion {
  departmentId: Id;
  yearId?: Id;
}

/** The semesters of one department in a year, of the older service. */
export const getSemesters = (
  { kind }: Pick<Account, 'kind'>,
  { departmentId, yearId = '' }: SemesterQuestion,
  call: Call = postApiWithoutEncrypt[kind],
) =>
  toLoad(
    call,
    'api-app/generic_api.php',
    'getStreamGroupList',
    { sid: departmentId, acayr: yearId },
    ({ streamGroupList }) =>
      listIn<{ id: Id; title?: string }>(streamGroupList).map(({ id, title }) => option(id, title)),
    { onReturn: false, when: departmentId !== '' && yearId !== '' },
  );

/** The same of the newer one, which leaves out those that are closed. */
export const getActiveSemesters = (
  { kind }: Pick<Account, 'kind'>,
  { departmentId, yearId = '' }: SemesterQuestion,
) =>
  toLoad(
    makeApiCall[kind],
    'api-app/admission/groupDetails.php',
    'group_getActiveGroupWithEvenOddDisplayType',
    { acayr: yearId, sid: departmentId, ...(kind === 'faculty' && { displayType: '' }) },
    (reply) => orderedRecords<{ id: Id; title?: string }>(reply).map(({ id, title }) => option(id, title)),
    { onReturn: false, when: departmentId !== '' },
  );
