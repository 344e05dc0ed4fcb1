import { makeApiCall, toList } from '@/api';
import { personName } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';

interface StaffRecord {
  faculty_id: Id;
  faculty_fname?: string;
  faculty_lname?: string;
}

export const getStaff = ({ instituteId }: Account, search: string) =>
  toList<Option<Id>>(
    makeApiCall.faculty,
    'api-app/instructor/facultyRegistration.php',
    'getFacultyList',
    (page) => ({ iid: instituteId, type: 'all', page_index: page + 1, limit: 20, search }),
    {
      rows: ({ data }) =>
        Object.values<StaffRecord>(data ?? {}).map(({ faculty_id, faculty_fname, faculty_lname }) => ({
          value: faculty_id,
          label: personName(faculty_fname, faculty_lname),
        })),
      keyOf: ({ value }) => String(value),
      total: ({ totalRecords }) => Number(totalRecords),
      pageSize: 20,
    },
  );
