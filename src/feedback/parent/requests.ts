import { type ApiCallResult, CommonServerParentAPI } from '@/api';
import { academicYear, type Id, type Stored } from '@/storage';

/** For whom a parent answers: the ids of the chosen child's institute, and the year. */
export interface ParentUser {
  parentId?: Id;
  acaYear?: Id;
  InstituteId?: Id;
}

export function parentUser(stored: Stored): ParentUser {
  const parent = stored.ParentDeatils?.parentData;
  return { parentId: parent?.parentId, acaYear: academicYear(stored), InstituteId: parent?.iid };
}

export const listAction = 'getParentAssignedFeedbackList';

/** The portal can accept a request and still say in `status` that it failed. */
export async function apiCallToGetParentFeedbackList(payload: object): Promise<ApiCallResult> {
  const result = await CommonServerParentAPI.makeApiCall(
    'api-app/feedback/feedback.php',
    listAction,
    payload,
  );
  return { ...result, success: result.success && result.APIResult.status !== 'fail' };
}
