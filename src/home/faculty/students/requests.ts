import { CommonServerAPI, noConnection, toList } from '@/api';
import { listIn, toast } from '@/basics';
import type { Account, Id } from '@/storage';

export interface Student {
  studentId: Id;
  studentFirstName: string;
  fatherName?: string;
  studentLastName: string;
  /** The text "null" when there is none. */
  rollNumber: string;
}

const pageSize = 10;

const noFilters = {
  filter_first_name: '',
  filter_last_name: '',
  filter_gender: '',
  filter_roll_no: '',
  filter_serial_no: '',
  filter_seat_no: '',
  filter_batch: '',
};

export const getTheStudentListFromAPI = (account: Account, groupId: Id, streamId = account.streamId) =>
  toList<Student>(
    CommonServerAPI.makeApiCall,
    '/api-app/admission/groupDetails.php',
    'studentDetailsGetStudentsAssignedToGroup',
    (page) => ({
      institute_id: account.instituteId,
      sid: streamId,
      aca_yr: account.yearId,
      group_id: groupId,
      faculty_id: account.userId,
      page_index: page + 1,
      limit: pageSize,
      ...noFilters,
    }),
    {
      rows: ({ data }) => listIn(data),
      keyOf: ({ studentId }) => String(studentId),
      total: ({ totalCount }) => Number(totalCount),
      pageSize,
      words: { offline: noConnection.retryToast, failed: toast('Something went wrong, please try again') },
    },
  );
