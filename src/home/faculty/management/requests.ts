import { type ApiCallResult, CommonServerAPI, orderedRecords, type Reply, useLoad, type Words } from '@/api';
import { type Option, snackbar } from '@/components';
import { writeDay } from '@/components/dateTexts';
import { type Id, useStored } from '@/storage';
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

const ask = (action: string, payload: object) =>
  CommonServerAPI.makeApiCall('/api-app/management/management.php', action, payload);

const words = (offline: string, failed: string): Words => ({
  offline: snackbar(offline, 'long'),
  failed: snackbar(failed, 'long'),
});

const checkConnection = 'Please check your internet connection and try again.';

/** The day as the device has it. */
export const today = () => writeDay(new Date());

/** A refusal is an answer too: the grant is not held. */
async function apiCallToGetManagementAccessDetails(payload: object): Promise<ApiCallResult> {
  const result = await ask('GetManagementAccessDetails', payload);
  const refused = result.APIResult?.success === 'false' && !result.expired && !result.ended;
  return { ...result, success: result.success || refused };
}

export function useManagementAccess() {
  const { facultyData } = useStored();
  return useLoad({
    name: 'GetManagementAccessDetails',
    ask: () =>
      apiCallToGetManagementAccessDetails({
        iid: facultyData?.instituteId,
        facultyId: facultyData?.facultyUniqueId,
      }),
    read: ({ access_provided }) => access_provided?.management_dashboard_admin?.isAccessGranted === 'true',
    words: words('Network Error.', 'Something went wrong, please refresh & try again.'),
    onReturn: false,
  });
}

const instituteOptions = ({ data }: Reply): Option<Id>[] =>
  Object.values<{ iid: Id; institute_name: string }>(data ?? {}).map(({ iid, institute_name }) => ({
    value: iid,
    label: institute_name,
  }));

export function useInstitutes() {
  const { facultyData } = useStored();
  return useLoad({
    name: 'GetInstructorAssignedInstituteList',
    ask: () => ask('GetInstructorAssignedInstituteList', { facultyId: Number(facultyData?.facultyUniqueId) }),
    read: (reply) => ({ ids: Object.keys(reply.data ?? {}), options: instituteOptions(reply) }),
    words: { failed: snackbar('Failed to get institute data.', 'long') },
    onReturn: false,
  });
}

/** Attendance and collections of the day, in the year of the settings. */
export function useQuickFigures() {
  const { facultyData, acaYear = null } = useStored();
  return useLoad({
    name: 'getInstituteWiseAttendanceCollectionCount',
    input: acaYear,
    ask: () =>
      ask('getInstituteWiseAttendanceCollectionCount', {
        facultyId: facultyData?.facultyUniqueId,
        date: new Date().toISOString(),
        academicYear: acaYear,
      }),
    read: ({ data }) => data ?? {},
    onReturn: false,
  });
}

type Analysis = 'StudentAnalysis' | 'FacultyAnalysis' | 'LeaveAnalysis' | 'FeesAnalysis' | 'Inventory';

/** The figures of one tab. */
export function useAnalysis<T>(tab: Analysis, scope: Scope, read: (reply: Reply) => T) {
  const action = `getManagementDashboard${tab}Data`;
  return useLoad({
    name: action,
    input: scope,
    ask: () => {
      const days = tab === 'LeaveAnalysis' ? { filterFromDate: today(), filterToDate: today() } : {};
      return ask(action, { iidArray: scope.iidArray, aca_yr: scope.yearId, ...days });
    },
    read,
    words: words(
      'Please check your internet connection and try again ...',
      'Failed to retrieve data, please try again later...',
    ),
    onReturn: false,
  });
}

/** Always of the member's own institute. */
export function usePlacement({ yearId }: Scope) {
  const iid = useStored().facultyData?.instituteId;
  return useLoad({
    name: 'tnp_getStudentCountForDashboard',
    input: yearId,
    ask: () =>
      CommonServerAPI.makeApiCall(
        '/api-app/tnp/trainingAndPlacement.php',
        'tnp_getStudentCountForDashboard',
        { institute_id: iid, aca_yr: yearId },
      ),
    read: ({ data }) => Object.values(data ?? {}),
    words: words('Network Error.', 'Failed to get data.'),
    onReturn: false,
  });
}

export function useFeeCollection({ iidArray, yearId }: Scope, when: boolean) {
  return useLoad({
    name: 'getInstituteWiseFeeCollection',
    input: { iidArray, yearId },
    ask: () => ask('getInstituteWiseFeeCollection', { iidArray, academicYearId: yearId }),
    read: ({ data }) => recordsWith<InstituteFeeCollection>(data, 'totalApplicableFeesFromStudents'),
    words: words(checkConnection, 'Failed to retrieve fees collection data.'),
    when,
    onReturn: false,
  });
}

export function useKeyPersonLeave({ iidArray }: Scope, when: boolean) {
  return useLoad({
    name: 'getKeyPersonLeaveDetail',
    input: iidArray,
    ask: () => ask('getKeyPersonLeaveDetail', { iidArr: iidArray, StartDate: today(), EndDate: '' }),
    read: (reply) => orderedRecords<KeyPersonLeave>(reply),
    words: words('Error: No Internet.', 'Failed to get Personal leave details.'),
    when,
    onReturn: false,
  });
}

/** The first and the last day of a month of this year. */
export function monthDays(month: number, year = new Date().getFullYear()) {
  return {
    StartDate: writeDay(new Date(year, month - 1, 1)),
    EndDate: writeDay(new Date(year, month, 0)),
  };
}

export function useLeaveDefaulters({ iidArray }: Scope, month: number, when: boolean) {
  return useLoad({
    name: 'getMonthlyDefaultersEmployeeList',
    input: { iidArray, month },
    ask: () => ask('getMonthlyDefaultersEmployeeList', { iidArray, ...monthDays(month) }),
    read: (reply) => orderedRecords<LeaveDefaulter>(reply, 'shortedIdArray'),
    words: words('Error: No Internet.', 'Failed to get defaulter employee leave details.'),
    when,
    onReturn: false,
  });
}
