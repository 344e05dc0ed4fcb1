import { acceptStatus, makeApiCall, toLoad } from '@/api';
import { snackbar } from '@/basics';
import type { Account, Id } from '@/storage';
import type { NoticeItem } from '../notice';
import { readerId } from '../readers';
import { noticeScript, recordsById } from '../requests';
import { offline, ourWords } from '../words';

const ofReader = (account: Account, noticeId: Id) => ({
  institute_id: account.instituteId,
  notice_id: noticeId,
  user_id: readerId(account),
});

export const getNotice = (account: Account, noticeId: Id) =>
  toLoad(
    makeApiCall[account.kind],
    noticeScript,
    'getIndividualNoticeDetails',
    ofReader(account, noticeId),
    (reply) => recordsById<NoticeItem>(reply)[0] as NoticeItem,
    { accept: (reply) => reply.success === 'true' && recordsById(reply).length > 0, words: { offline } },
  );

export const updateNoticeReadStatus = (account: Account, noticeId: Id) =>
  makeApiCall[account.kind](noticeScript, 'updateNoticeReadStatus', ofReader(account, noticeId));

export interface NoticeReader {
  uniqueId: string;
  userFirstName?: string;
  userLastName?: string;
  userRole?: string;
  readDate?: string;
  userTime?: string;
}

/** The latest readers of a notice, and how many there are in all. */
export const getReadHistory = ({ instituteId }: Account, noticeId: Id) =>
  toLoad(
    makeApiCall.faculty,
    noticeScript,
    'getNoticeAssigneeList',
    {
      institute_id: instituteId,
      notice_id: noticeId,
      page_index: 1,
      limit: 10,
      filter_role: '',
      filter_date: '',
      filter_department: '',
      filter_group: '',
      filter_academic_year: '',
      view_read_history: true,
    },
    (reply) => ({ total: Number(reply.totalCount) || 0, readers: recordsById<NoticeReader>(reply) }),
    { words: { offline } },
  );

export interface DayOfViews {
  student?: number;
  teaching?: number;
  nonteaching?: number;
}

export interface RoleViews {
  assigned?: number;
  viewed?: number;
}

export const getNoticeAnalytics = ({ instituteId }: Account, noticeId: Id) =>
  toLoad(
    makeApiCall.faculty,
    noticeScript,
    'getNoticeAnalytics',
    { institute_id: instituteId, notice_id: noticeId, viewedDay: 10 },
    (reply) => ({
      assignees: Number(reply.totalAssigneeCount) || 0,
      views: Number(reply.totalViewsCount) || 0,
      bookmarks: Number(reply.totalBookmarkCount) || 0,
      /** By the day, "DD-MM-YYYY". */
      days: Object.entries<DayOfViews>(reply.userRoleWiseGraphData ?? {}),
      roles: Object.entries<RoleViews>(reply.barChartData ?? {}),
    }),
    { words: { offline, failed: (message) => snackbar(message ?? '', 'long') } },
  );

export const historyAction = 'GetNoticeNotificationHistory';

/** When the assignees were told of the notice. */
export const getNotificationHistory = ({ instituteId }: Account, noticeId: Id) =>
  toLoad(
    makeApiCall.faculty,
    noticeScript,
    historyAction,
    { iid: instituteId, noticeId, pageIndex: 1, limit: 10 },
    (reply) => recordsById<{ notificationDateTime?: string }>(reply),
    {
      accept: acceptStatus,
      words: {
        offline,
        failed: (message) =>
          snackbar(
            message ??
              'Something went wrong, while getting notice notification history. please try again after some time.',
            'long',
          ),
      },
    },
  );

export const notifyAgain = ({ instituteId, userId }: Account, noticeId: Id) =>
  makeApiCall.faculty(noticeScript, 'sendNoticeAppNotification', {
    iid: instituteId,
    noticeId,
    noticeSentBy: userId,
  });

export const notifyWords = {
  ...ourWords('short'),
  failed: (message?: string) =>
    snackbar(message ?? 'Something went wrong. please try again after some time.', 'long'),
};
