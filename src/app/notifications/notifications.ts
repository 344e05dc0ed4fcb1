import { makeApiCall, type Reply } from '@/api';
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
export const listAction = 'webNotificationGetNotification';

/** The portal names the account kinds apart in its list and in its count. */
const listRoles: Record<AccountKind, string> = { faculty: 'teaching', learner: 'learner', parent: 'parent' };
const countRoles: Record<AccountKind, string> = {
  faculty: 'instructor',
  learner: 'learner',
  parent: 'parent',
};

const ask = ({ kind, userId, instituteId }: Account, userRole: string, offset: number, limit: number) =>
  makeApiCall[kind](path, listAction, { iid: instituteId, userId, userRole, offset, limit });

export const getNotifications = (account: Account, offset: number, limit: number) =>
  ask(account, listRoles[account.kind], offset, limit);

export const getUnreadCount = (account: Account) => ask(account, countRoles[account.kind], 0, 100);

export const unreadCount = (reply: Reply) => Number.parseInt(reply.unReadMessageCount, 10) || 0;

export const markRead = ({ kind, userId, instituteId }: Account, uniqueId: WebNotification['uniqueId']) =>
  makeApiCall[kind](path, 'webNotificationUpdateNotification', { iid: instituteId, userId, uniqueId });

export const isRead = ({ isRead }: WebNotification) => String(isRead) === 'true';
