import { makeApiCall, orderedRecords, postApiWithoutEncrypt, type Reply, toList, toLoad } from '@/api';
import { listIn, personName } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';

/** The portal has two lists of the same people, which name everything differently. */
interface StaffRecord {
  faculty_id?: Id;
  FacultyId?: Id;
  faculty_fname?: string;
  FirstName?: string;
  faculty_lname?: string;
  LastName?: string;
  faculty_user_id?: string;
  usertextid?: string;
  faculty_dp?: string;
  designation?: string;
  defaultStream?: string;
}

const idOf = (one: StaffRecord | null) => one?.faculty_id ?? one?.FacultyId;

/** Persons to choose from, with their ids as the portal gave them: they are sent back like that. */
const staffIn = (reply: Reply): Option<Id>[] =>
  (reply.sequenceIdArray
    ? orderedRecords<StaffRecord>(reply, 'sequenceIdArray', idOf)
    : listIn<StaffRecord | null>(reply.data)
  ).flatMap((one) => {
    const id = idOf(one);
    if (!one || id === undefined) return [];
    const textId = one.faculty_user_id ?? one.usertextid;
    return {
      value: id,
      label: personName(one.faculty_fname ?? one.FirstName, one.faculty_lname ?? one.LastName),
      note: [textId, one.designation, one.defaultStream].filter(Boolean).join(' | ') || undefined,
      photo: one.faculty_dp,
    };
  });

interface StaffWanted {
  search: string;
  limit?: number;
  /** Where the portal takes no other page than the first: the search narrows it. */
  firstOnly?: boolean;
}

const keyOf = ({ value }: Option<Id>) => String(value);

/** Staff in any state and role, of all departments. */
export const anyStaff = { status: '', role: '', selectedStream: 0 as Id, selectedDepartment: 0 as Id };

/** The institute's staff in pages; `fields` narrow them. */
export const getStaff = (
  { kind, instituteId }: Account,
  { search, limit = 20, firstOnly }: StaffWanted,
  fields: Partial<typeof anyStaff> = anyStaff,
) =>
  toList<Option<Id>>(
    makeApiCall[kind],
    'api-app/instructor/facultyRegistration.php',
    'getFacultyList',
    (page) => ({ iid: instituteId, type: 'all', page_index: page + 1, limit, search, ...fields }),
    {
      rows: staffIn,
      keyOf,
      total: ({ totalRecords }) => (firstOnly ? 0 : Number(totalRecords)),
      pageSize: limit,
    },
  );

/** The same people with photo and designation. Without `wanted` all come at once. */
export const getEmployees = ({ instituteId }: Account, wanted?: StaffWanted & { department?: Id }) =>
  toList<Option<Id>>(
    makeApiCall.faculty,
    'api-app/employee/employee.php',
    'getEmployeeDetails',
    (page) => {
      if (!wanted) return { institute_id: instituteId };
      const { search, department = '', limit = 20 } = wanted;
      return { institute_id: instituteId, search, department, offset: page * limit, limit };
    },
    {
      rows: staffIn,
      keyOf,
      total: ({ totalCount }) => (wanted && !wanted.firstOnly ? Number(totalCount) : 0),
      pageSize: wanted?.limit ?? 20,
    },
  );

/** The first ten of several institutes whose names hold the text. */
export const getStaffOfInstitutes = (iidArray: Id[], search: string) =>
  toList<Option<Id>>(
    makeApiCall.faculty,
    'api-app/instructor/facultyRegistration.php',
    'getMultipleInstituteRegisteredFacultyList',
    () => ({ iidArray, status: '', role: '', type: 'all', page_index: 1, limit: 10, search }),
    { rows: staffIn, keyOf, total: () => 0, pageSize: 10 },
  );

/** Everybody who works at the institute, at once. */
export const getAllStaff = ({ kind, instituteId }: Account) =>
  toLoad(
    postApiWithoutEncrypt[kind],
    'api-app/generic_api.php',
    'GetInstituteTeachingNonTeachingList',
    { iid: instituteId },
    staffIn,
  );
