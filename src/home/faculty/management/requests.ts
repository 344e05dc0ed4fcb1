import { CommonServerAPI, orderedRecords, type Reply, type ToLoad, toLoad, type Words } from '@/api';
import { listIn, snackbar, writeDay } from '@/basics';
import type { Option } from '@/components';
import type { FacultyRecord, Id } from '@/storage';
import {
  type InstituteFeeCollection,
  type KeyPersonLeave,
  type LeaveDefaulter,
  recordsWith,
} from './records';

/** What the figures are asked for. */
export interface Scope {
  iidArray: Id[];
  /** Null lets the portal take its current year. */
  yearId: Id | null;
}

const words = (offline: string, failed: string): Words => ({
  offline: snackbar(offline, 'long'),
  failed: snackbar(failed, 'long'),
});

/** The dashboard asks when it opens or is refreshed, not each time it comes back into view. */
const load = <T>(
  action: string,
  payload: object | (() => object),
  read: (reply: Reply) => T,
  more: Partial<ToLoad<T>> = {},
) =>
  toLoad(CommonServerAPI.makeApiCall, '/api-app/management/management.php', action, payload, read, {
    onReturn: false,
    ...more,
  });

/** The day as the device has it. */
const today = () => writeDay(new Date());

export const getManagementAccessDetails = (member?: FacultyRecord) =>
  load(
    'GetManagementAccessDetails',
    { iid: member?.instituteId, facultyId: member?.facultyUniqueId },
    ({ access_provided }) => access_provided?.management_dashboard_admin?.isAccessGranted === 'true',
    {
      // A refusal is an answer too: the grant is not held.
      accept: ({ success }) => success === 'true' || success === 'false',
      words: words('Network Error.', 'Something went wrong, please refresh & try again.'),
    },
  );

export interface Institutes {
  ids: string[];
  options: Option<Id>[];
}

const instituteOptions = ({ data }: Reply): Option<Id>[] =>
  listIn<{ iid: Id; institute_name: string }>(data).map(({ iid, institute_name }) => ({
    value: iid,
    label: institute_name,
  }));

export const getInstitutes = (member?: FacultyRecord) =>
  load(
    'GetInstructorAssignedInstituteList',
    { facultyId: Number(member?.facultyUniqueId) },
    (reply): Institutes => ({ ids: Object.keys(reply.data ?? {}), options: instituteOptions(reply) }),
    { words: { failed: snackbar('Failed to get institute data.', 'long') } },
  );

/** Attendance and collections of the day, in the year of the settings. */
export const getQuickFigures = (member?: FacultyRecord, acaYear: Id | null = null) =>
  load(
    'getInstituteWiseAttendanceCollectionCount',
    () => ({ facultyId: member?.facultyUniqueId, date: new Date().toISOString(), academicYear: acaYear }),
    ({ data }) => data ?? {},
    { input: acaYear },
  );

type Analysis = 'StudentAnalysis' | 'FacultyAnalysis' | 'LeaveAnalysis' | 'FeesAnalysis' | 'Inventory';

/** The figures of one tab. */
export function getAnalysis<T>(tab: Analysis, { iidArray, yearId }: Scope, read: (reply: Reply) => T) {
  const days = tab === 'LeaveAnalysis' ? { filterFromDate: today(), filterToDate: today() } : {};
  return load(`getManagementDashboard${tab}Data`, { iidArray, aca_yr: yearId, ...days }, read, {
    words: words(
      'Please check your internet connection and try again ...',
      'Failed to retrieve data, please try again later...',
    ),
  });
}

/** Always of the member's own institute. */
export const getPlacement = (member: FacultyRecord | undefined, { yearId }: Scope) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    '/api-app/tnp/trainingAndPlacement.php',
    'tnp_getStudentCountForDashboard',
    { institute_id: member?.instituteId, aca_yr: yearId },
    ({ data }) => listIn(data),
    { words: words('Network Error.', 'Failed to get data.'), onReturn: false },
  );

export const getFeeCollection = ({ iidArray, yearId }: Scope) =>
  load(
    'getInstituteWiseFeeCollection',
    { iidArray, academicYearId: yearId },
    ({ data }) => recordsWith<InstituteFeeCollection>(data, 'totalApplicableFeesFromStudents'),
    {
      words: words(
        'Please check your internet connection and try again.',
        'Failed to retrieve fees collection data.',
      ),
    },
  );

export const getKeyPersonLeave = ({ iidArray }: Scope) =>
  load(
    'getKeyPersonLeaveDetail',
    { iidArr: iidArray, StartDate: today(), EndDate: '' },
    (reply) => orderedRecords<KeyPersonLeave>(reply),
    { words: words('Error: No Internet.', 'Failed to get Personal leave details.') },
  );

/** The first and the last day of a month of this year. */
export function monthDays(month: number, year = new Date().getFullYear()) {
  return {
    StartDate: writeDay(new Date(year, month - 1, 1)),
    EndDate: writeDay(new Date(year, month, 0)),
  };
}

export const getLeaveDefaulters = ({ iidArray }: Scope, month: number) =>
  load(
    'getMonthlyDefaultersEmployeeList',
    { iidArray, ...monthDays(month) },
    (reply) => orderedRecords<LeaveDefaulter>(reply, 'shortedIdArray'),
    { words: words('Error: No Internet.', 'Failed to get defaulter employee leave details.') },
  );
