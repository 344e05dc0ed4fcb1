import { CommonServerAPI, checkConnectivity, type Reply, toLoad } from '@/api';
import { academicYear, type Id, type Stored } from '@/storage';

export interface Semester {
  SemesterId: Id;
  SemesterName: string;
  TotalSemesterStudent: Id;
}

export const getStudentSemesterDetailsFromAPI = (stored: Stored, streamId?: Id) =>
  toLoad(
    CommonServerAPI.postApiCall,
    'app/faculty/InstituteSemesterBatchList.php',
    '',
    { faculty_id: stored.facultyData?.Username, stream_id: streamId, aca_year: academicYear(stored) },
    (reply): Semester[] => reply.InstituteGropus,
    // The script takes no action that could name what is kept.
    {
      name: 'InstituteSemesterBatchList',
      // It says nothing about success.
      accept: ({ InstituteGropus }) => Array.isArray(InstituteGropus),
      words: checkConnectivity,
      when: streamId !== undefined,
    },
  );

export interface Student {
  studentId: Id;
  studentFirstName: string;
  fatherName?: string;
  studentLastName: string;
  /** The text "null" when there is none. */
  rollNumber: string;
}

export const pageSize = 10;

const noFilters = {
  filter_first_name: '',
  filter_last_name: '',
  filter_gender: '',
  filter_roll_no: '',
  filter_serial_no: '',
  filter_seat_no: '',
  filter_batch: '',
};

export const studentQuestion = (stored: Stored, groupId: Id, streamId?: Id) => ({
  institute_id: stored.facultyData?.instituteId,
  sid: streamId ?? stored.facultyStreamDetails?.streamId,
  aca_yr: academicYear(stored),
  group_id: groupId,
  faculty_id: stored.facultyData?.facultyUniqueId,
});

/** Pages are counted from 1. */
export const getTheStudentListFromAPI = (question: ReturnType<typeof studentQuestion>, page: number) =>
  CommonServerAPI.makeApiCall(
    '/api-app/admission/groupDetails.php',
    'studentDetailsGetStudentsAssignedToGroup',
    { ...question, page_index: page, limit: pageSize, ...noFilters },
  );

export const studentsOf = (reply: Reply): Student[] => Object.values(reply.data ?? {});
