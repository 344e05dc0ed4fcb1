import { type Call, makeApiCall, noConnection } from '@/api';
import { toast } from '@/basics';
import { type Account, assignedInstitutes, type Id, store } from '@/storage';

export const script = 'api-app/mentoring/mentoring.php';

/** A mentor's requests tell who asks and with which device. */
const callAs =
  (usualRole: string): Call =>
  (path, action, payload) => {
    const { facultyData: record } = store.now();
    return makeApiCall.faculty(path, action, {
      ...payload,
      InputUserId: record?.facultyUniqueId,
      InputUserRole: record?.userRole || usualRole,
      deviceId: record?.deviceId ?? '',
      apiMethod: action,
    });
  };

export const asMentor = callAs('instructor');
/** The dashboard's own. */
export const asTeacher = callAs('teaching');

/** Where the mentor works; until that is known, the own institute. */
export function institutesOf({ instituteId }: Account): Id[] {
  const known = assignedInstitutes(store.now());
  return known.length > 0 ? known : [instituteId];
}

export const mentorWords = {
  offline: noConnection.wrongToast,
  failed: toast('Something went wrong, please try again after some time.'),
};
