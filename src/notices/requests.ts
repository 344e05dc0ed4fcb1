import {
  type Call,
  changeRows,
  makeApiCall,
  orderedEntries,
  orderedRecords,
  type Reply,
  recordsWithId,
  toList,
  toLoad,
} from '@/api';
import { plainText, sameId, snackbar } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { filterToSend, type NoticeFilter } from './filter';
import { isApproved, type NoticeItem } from './notice';
import { errorToast, readerId, readers, roleOf } from './readers';
import { offline } from './words';

export const noticeScript = 'api-app/notice/notice.php';
export const categoryScript = 'api-app/notice/category.php';
export const pageSize = 20;

/** The names under which lists of notices are kept. */
export const noticeLists = ['getNoticeList', 'getNoticeListOnDashBoard'];

const count = (value: unknown) => Number(value) || 0;

/** What all lists of notices have in common. */
export const listRules = {
  rows: (reply: Reply) => orderedRecords<NoticeItem>(reply, 'sequenceIdArray'),
  keyOf: ({ noticeId }: NoticeItem) => String(noticeId),
  total: ({ totalCount }: Reply) => Number(totalCount),
  pageSize,
};

/** The notices that the account may read; parents read those of the chosen child. */
export const getNotices = (account: Account, filter: NoticeFilter) => {
  const { listAction, onlyApproved, listFailed } = readers[account.kind];
  return toList<NoticeItem, number>(
    makeApiCall[account.kind],
    noticeScript,
    listAction,
    (page) => ({
      institute_id: account.instituteId,
      user_id: readerId(account),
      page_index: page + 1,
      limit: pageSize,
      ...filterToSend(account, filter),
      user_role: roleOf(account),
    }),
    {
      ...listRules,
      shown: onlyApproved ? isApproved : undefined,
      beside: ({ totalUnreadCount }) => count(totalUnreadCount),
      words: { offline, failed: snackbar(listFailed, 'long') },
    },
  );
};

/** Shows at once in all lists what has just changed about a notice. */
export const noteChange = (id: Id, change: Partial<NoticeItem>) =>
  changeRows<NoticeItem>(noticeLists, ({ noticeId }) => sameId(noticeId, id), change);

export const bookmarkNotice = (account: Account, id: Id, bookmark: boolean) =>
  makeApiCall[account.kind](noticeScript, 'bookmarkNotice', {
    institute_id: account.instituteId,
    notice_id: id,
    user_id: readerId(account),
    bookmark: String(bookmark),
  });

export interface NoticeCategory {
  uniqueId: Id;
  title?: string;
  categoryName?: string;
  categorySeries?: string;
  description?: string;
  status?: string;
  noticecount?: Id;
  addedOn?: string;
}

/** The records of an answer by their ids: whole numbers first and rising. */
export const recordsById = <T extends object>({ data }: Reply) =>
  recordsWithId<T, 'uniqueId'>({ data }, 'uniqueId');

/** The first categories, for the row above a list. */
export const getCategoryChips = ({ kind, instituteId }: Account, status: '' | 'Active' = '') =>
  toLoad(
    makeApiCall[kind],
    categoryScript,
    'GetNoticeBoardCategoryList',
    { iid: instituteId, offset: 0, limit: 5, filterCategoryName: '', filterStatus: status },
    (reply): Option<Id>[] =>
      count(reply.category_count) > 0
        ? recordsById<NoticeCategory>(reply).map(({ uniqueId, title }) => ({
            value: uniqueId,
            label: plainText(title ?? '') || 'Title',
          }))
        : [],
    {
      words: readers[kind].saysCategoryProblem || status ? { failed: errorToast } : {},
    },
  );

export const categoryPages = (call: Call, instituteId: Id, search: string, status: '' | 'Active') =>
  toList<NoticeCategory>(
    call,
    categoryScript,
    'GetNoticeBoardCategoryList',
    (page) => ({
      iid: instituteId,
      offset: page * pageSize,
      limit: pageSize,
      filterCategoryName: search,
      filterStatus: status,
    }),
    {
      rows: (reply) =>
        orderedEntries<NoticeCategory>(reply, 'sequenceIdArray').map(([uniqueId, category]) => ({
          ...category,
          uniqueId,
        })),
      keyOf: ({ uniqueId }) => String(uniqueId),
      total: ({ category_count }) => Number(category_count),
      pageSize,
      refusedIfEmpty: true,
      words: { offline },
    },
  );

/** The categories in use, to choose one. */
export const getActiveCategories = ({ kind, instituteId }: Account, search: string) =>
  categoryPages(makeApiCall[kind], instituteId, search, 'Active');
