/*
 * Finds out which of two notice rights a member of staff holds, and sends a request for one that
 * is lacking. The same call serves the loading through getRights and a press in StaffActions that
 * comes too early, and both pass the reply through readRights, so they decide by the same rules.
 */
import { makeApiCall, type Reply, type ToLoad } from '@/api';
import { sameId, snackbar } from '@/basics';
import type { Account } from '@/storage';
import { offline } from '../words';

export type Right = 'manage_notice' | 'manage_notice_category';

interface Holder {
  name?: string;
  UID?: unknown;
}

/** What staff may do at the notice board, and whom they can ask for it. */
export function readRights({ access_provided: provided }: Reply, { userId }: Account) {
  // Any missing level of the reply gives an empty list, so the person counts as not on it and
  // there is nobody to name.
  const holders = (right: Right): Holder[] => Object.values(provided?.[right]?.accessGrantedTo ?? {});
  // A holder without a name stays in the list as an empty string.
  const names = (right: Right) => holders(right).map(({ name = '' }) => name);
  return {
    // Held by those who are on its list; the other right is said outright.
    manage_notice: {
      held: holders('manage_notice').some(({ UID }) => sameId(UID, userId)),
      admins: names('manage_notice'),
    },
    manage_notice_category: {
      held: provided?.manage_notice_category?.isAccessGranted === 'true',
      admins: names('manage_notice_category'),
    },
  };
}

export const askForRights = ({ userId, instituteId, streamId }: Account) =>
  makeApiCall.faculty('api-app/instructor/noticeboard.php', 'GetNoticeBoardAccessDetails', {
    institute_id: instituteId,
    user_id: userId,
    stream_id: streamId,
  });

export const getRights = (account: Account): ToLoad<ReturnType<typeof readRights>> => ({
  name: 'GetNoticeBoardAccessDetails',
  input: account.streamId,
  ask: () => askForRights(account),
  read: (reply) => readRights(reply, account),
});

/**
 * Typed by Right, so a new right can't be added without its wording; the request sends both the
 * right itself and this text.
 */
const requestedFor: Record<Right, string> = {
  manage_notice: 'Notice Management',
  manage_notice_category: 'Category Management',
};

export const sendAccessRequest = ({ userId, instituteId }: Account, right: Right) =>
  makeApiCall.faculty('api-app/accessRequest/accessRequest.php', 'sendAccessRequestMail', {
    institute_id: instituteId,
    user_id: userId,
    moduleName: 'Notice Board',
    module_ID: 42,
    request_string: right,
    request_for: requestedFor[right],
  });

export const requestWords = {
  offline,
  // The portal's own message comes first; the fixed text is used only if there is none.
  failed: (message?: string) => snackbar(message ?? 'Unknown error occurred', 'long'),
};
