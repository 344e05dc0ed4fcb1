import { makeApiCall, noConnection, orderedRecords, type Reply, toList, toLoad } from '@/api';
import { isYes, plainText, snackbar } from '@/basics';
import type { Account, AccountKind } from '@/storage';

export interface WebNotification {
  uniqueId: string | number;
  userName?: string;
  notificationText: string;
  moduleName: string;
  moduleId: number | string;
  /** "YYYY-MM-DD HH:mm:ss" */
  addedOn: string;
  addedOnDateTime: string;
  isRead: string | boolean;
}

const path = 'api-app/webNotification/webNotification.php';
const listAction = 'webNotificationGetNotification';

/** The portal names the account kinds apart in its list and in its count. */
const listRoles: Record<AccountKind, string> = { faculty: 'teaching', learner: 'learner', parent: 'parent' };
const countRoles: Record<AccountKind, string> = {
  faculty: 'instructor',
  learner: 'learner',
  parent: 'parent',
};

const pageSize = 10;
const offline = noConnection.retrySnackbar;

const question = ({ userId, instituteId }: Account, userRole: string, offset: number, limit: number) => ({
  iid: instituteId,
  userId,
  userRole,
  offset,
  limit,
});

const rowsIn = (reply: Reply) =>
  orderedRecords<WebNotification>(reply).map((row) => ({
    ...row,
    notificationText: plainText(row.notificationText),
  }));

export const getNotifications = (account: Account) =>
  toList<WebNotification>(
    makeApiCall[account.kind],
    path,
    listAction,
    (page) => question(account, listRoles[account.kind], page * pageSize, pageSize),
    {
      rows: rowsIn,
      total: (reply) => Number(reply.totalCount),
      keyOf: (row) => String(row.uniqueId),
      pageSize,
      onReturn: false,
      words: {
        offline,
        failed: snackbar(
          'Something went wrong while getting notification data, Please try again later',
          'long',
        ),
      },
    },
  );

/** The first ten, for a home. */
export const getLatestNotifications = (account: Account) =>
  toLoad(
    makeApiCall[account.kind],
    path,
    listAction,
    question(account, listRoles[account.kind], 0, pageSize),
    rowsIn,
  );

export const getUnreadCount = (account: Account) =>
  toLoad(
    makeApiCall[account.kind],
    path,
    listAction,
    question(account, countRoles[account.kind], 0, 100),
    ({ unReadMessageCount }) => Number.parseInt(unReadMessageCount, 10) || 0,
    { name: 'unreadNotifications', input: undefined },
  );

export const markRead = ({ kind, userId, instituteId }: Account, uniqueId: WebNotification['uniqueId']) =>
  makeApiCall[kind](path, 'webNotificationUpdateNotification', { iid: instituteId, userId, uniqueId });

export const isRead = ({ isRead }: WebNotification) => isYes(isRead);
