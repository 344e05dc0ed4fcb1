import { makeApiCall, postApiCall, type Reply, toList, toLoad } from '@/api';
import { listIn, personName, sameId } from '@/basics';
import type { Option } from '@/components';
import { getEmployees } from '@/institute';
import type { Account, Id } from '@/storage';
import { call, listWords, script } from '../requests';

export interface StaffOption extends Option<Id> {
  /** Goes along with whoever is chosen. */
  role: string;
}

/** Staff with the role under which they join a committee. */
export const getStaff = (account: Account, search: string, department: Id) => {
  const list = getEmployees(account, { search, department, limit: 25 });
  return {
    ...list,
    name: 'staff for a committee',
    rows: (reply: Reply): StaffOption[] => {
      const records = listIn<{ FacultyId?: Id; Role?: string }>(reply.data);
      const roleOf = (id: Id) => records.find(({ FacultyId }) => sameId(FacultyId, id))?.Role ?? '';
      return list.rows(reply).map((option) => ({ ...option, role: roleOf(option.value) }));
    },
    keyOf: ({ value }: StaffOption) => String(value),
  };
};

export const getStudents = ({ instituteId }: Account, department: Id, year: Id, group: Id) =>
  toLoad(
    postApiCall.faculty,
    'faculty/mentoring/AjaxOperation.php',
    'FetchStudentList',
    {
      selectedDisplayType: '',
      SelectedStream: department,
      AcademicYearForGroup: year,
      groupId: group,
      institute_id: instituteId,
    },
    ({ studentList }): Option<Id>[] =>
      listIn<{ id: Id; firstName?: string; lastName?: string; rollno?: Id }>(studentList).map(
        ({ id, firstName, lastName, rollno }) => ({
          value: id,
          label: personName(firstName, lastName),
          note: rollno === undefined ? undefined : `Roll No. ${rollno}`,
        }),
      ),
    { when: department !== '' && year !== '' && group !== '', onReturn: false, words: listWords },
  );

export interface ExternalMember {
  uniqueId: Id;
  FirstName?: string;
  LastName?: string;
  Email?: string;
  Contact?: Id;
  gender?: string;
  designation?: string;
  about?: string;
  dob?: string;
  photo?: string;
  serverPath?: string;
  attachment_file_name_array?: string[];
}

export const externalsAction = 'getExternalMembers';

/** People from outside the institute. */
export const getExternals = ({ instituteId }: Account) =>
  toList<ExternalMember>(
    call,
    script,
    externalsAction,
    (page) => ({ institute_id: instituteId, limit: 25, offset: page * 25, filter_search: '' }),
    {
      rows: ({ data }) => listIn(data),
      keyOf: ({ uniqueId }) => String(uniqueId),
      pageSize: 25,
      words: listWords,
    },
  );

export const deleteExternal = ({ instituteId }: Account, id: Id) =>
  makeApiCall.faculty(script, 'deleteExternalMembers', { institute_id: instituteId, unique_id: id });
