import { makeApiCall, noConnection, together, toLoad, useLoad } from '@/api';
import { idsIn, listIn } from '@/basics';
import { type Account, type Id, useAccount } from '@/storage';

/** An institution uses one of two leave services, and may change from one to the other. */
export interface LeaveService {
  isNewer: boolean;
  /** Lessons of the days must be taken over before leave is asked for. */
  mustTransfer: boolean;
  /** Approvers also see what they have asked for themselves. */
  selfApproval: boolean;
  /** Where the member works: the newer service is told all of them. */
  institutes: Id[];
}

const folder = 'api-app/leaveManagement/';
export const leavesScript = `${folder}leaves.php`;
export const detailsScript = `${folder}leaveDetails.php`;
export const employeeScript = `${folder}employeeLeave.php`;
export const typesScript = `${folder}leaveType.php`;
export const alternateScript = `${folder}leaveAlternateResponsible.php`;

export const callLeave = makeApiCall.faculty;

const words = { offline: noConnection.retryToast };

const getInstitutes = ({ userId }: Account) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/management/management.php',
    'GetInstructorAssignedInstituteIdArray',
    { facultyId: userId },
    ({ data }): Id[] => (typeof data === 'object' ? listIn<Id>(data) : idsIn(data)),
    { words, onReturn: false },
  );

/** Any text counts as a yes, "false" too. */
const getSettings = ({ instituteId }: Account) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/accessRequest/accessRequest.php',
    'getManagementModuleWiseAccessList',
    { iid: instituteId, moduleNameArray: ['leave_management'] },
    ({ data }) => ({
      isNewer: !!data?.leave_management?.['Use new leave type'],
      mustTransfer: !!data?.leave_management?.mandatory_session_transfer,
      selfApproval: !!data?.leave_management?.leave_approver_setting,
    }),
    { words, onReturn: false },
  );

/**
 * Which service is in use and how; nothing is asked of either before that is known. A page that is opened from a list
 * takes it `asKnown` there.
 */
export function useLeaveService({ asKnown }: { asKnown?: boolean } = {}) {
  const account = useAccount();
  const load = together({
    institutes: useLoad({ ...getInstitutes(account), asKnown }),
    settings: useLoad({ ...getSettings(account), asKnown }),
  });
  const value: LeaveService | undefined = load.value && {
    ...load.value.settings,
    institutes: load.value.institutes,
  };
  return { ...load, value };
}

/** Stands in while nothing is asked yet. */
export const unknownService: LeaveService = {
  isNewer: false,
  mustTransfer: false,
  selfApproval: false,
  institutes: [],
};

/** How each service is told of which institutes a request is. */
export const atInstitutes = ({ instituteId }: Account, service: LeaveService) =>
  service.isNewer ? { institute_id_array: service.institutes } : { institute_id: instituteId };
