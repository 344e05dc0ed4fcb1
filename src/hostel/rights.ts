import { commonWords, makeApiCall, toLoad, useLoad } from '@/api';
import { isYes, listIn, show, showToastMessage } from '@/basics';
import { type Account, useAccount } from '@/storage';

/** What staff may be allowed to open. */
export type Area = 'Gate Pass Request' | 'Occupant Attendance';

interface Rights {
  isAdmin: boolean;
  areas: string[];
  operations: Record<string, string[]>;
}

const getRights = ({ kind, instituteId, userId }: Account) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/hostelManagement/hostelGrantAccess.php',
    'getHostelUserAccess',
    { institute_id: String(instituteId), facultyId: userId },
    ({ isAdmin, data }): Rights => {
      // Only the first grant counts.
      const [grant] = listIn<{
        access_screens?: string[];
        access_screens_operations?: Record<string, string[]>;
      }>(data);
      return {
        isAdmin: isYes(isAdmin),
        areas: Object.values(grant?.access_screens ?? []),
        operations: grant?.access_screens_operations ?? {},
      };
    },
    // Whoever may do nothing can be refused an answer.
    { when: kind === 'faculty', accept: () => true },
  );

/** What the member of staff may do in the hostel; who may do nothing has still a room to ask for. */
export function useHostelRights() {
  const { value, loading, failed, refresh } = useLoad(getRights(useAccount()));
  const isGranted = (area: Area) => !!value && (value.isAdmin || value.areas.includes(area));
  return {
    loading,
    /** They couldn't be read, which says nothing about what is allowed. */
    retry: failed && !value ? () => void refresh() : undefined,
    isGranted,
    /** Asked at the press of a button: says so where it isn't allowed. */
    can(area: Area, operation: 'add' | 'edit') {
      if (!value) {
        show(commonWords.failed);
        void refresh();
        return false;
      }
      const allowed = value.isAdmin || Object.values(value.operations[area] ?? []).includes(operation);
      if (!allowed)
        showToastMessage(
          'fail',
          'Access Restricted',
          `You do not have permission to perform the ${operation} operation. Please contact the hostel administrator.`,
        );
      return allowed;
    },
  };
}
