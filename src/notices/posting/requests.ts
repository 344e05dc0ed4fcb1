import {
  CommonServerAPI,
  firstRows,
  foundNew,
  makeApiCall,
  type Reply,
  toList,
  toLoad,
  type Watched,
} from '@/api';
import { formatDate, listIn, plainText, saysWhatWasSent } from '@/basics';
import { type Option, type ShownFile, toHtml } from '@/components';
import type { Year } from '@/institute';
import type { PickedFile } from '@/platform/files';
import { type Account, filled, type Id, store } from '@/storage';
import { filterToSend, type NoticeFilter, noFilter } from '../filter';
import type { NoticeItem } from '../notice';
import { errorToast } from '../readers';
import {
  categoryScript,
  listRules,
  type NoticeCategory,
  noticeScript,
  pageSize,
  recordsById,
} from '../requests';
import { offline, ourWords } from '../words';
import type { RoleWiseAssignees } from './assignees';

/** The notices that the member of staff has posted. */
export const getOwnNotices = (account: Account, filter: NoticeFilter) =>
  toList<NoticeItem>(
    makeApiCall.faculty,
    noticeScript,
    'getNoticeList',
    (page) => ({
      institute_id: account.instituteId,
      user_id: account.userId,
      page_index: page + 1,
      limit: pageSize,
      ...filterToSend(account, filter),
      filter_added_by: '',
      filter_posted_by_id_array: [account.userId],
    }),
    { ...listRules, words: { offline, failed: errorToast } },
  );

export const deleteNotice = ({ instituteId }: Account, noticeId: Id) =>
  makeApiCall.faculty(noticeScript, 'deleteNotice', {
    institute_id: instituteId,
    notice_id_array: [noticeId],
  });

const nameOf = ({ stream_name, streamName }: { stream_name?: string; streamName?: string }) =>
  plainText(stream_name ?? streamName ?? '');

const assignedCategories = 'getUserAssignedCategoryList';

/** The categories in which the member of staff may post, and whether new ones may be added. */
export const getAssignedCategories = ({ userId, instituteId }: Account) =>
  toLoad(
    makeApiCall.faculty,
    categoryScript,
    assignedCategories,
    { institute_id: instituteId, employee_id: userId, filterCategoryName: '' },
    (reply) => ({
      categories: recordsById<NoticeCategory>(reply),
      mayAdd: reply.access_provided?.manage_notice_category?.isAccessGranted === 'true',
    }),
    { words: { offline } },
  );

/** The departments for which the member of staff may post in a category. */
export const getCategoryDepartments = ({ userId, instituteId }: Account, categoryId: Id) =>
  toLoad(
    makeApiCall.faculty,
    categoryScript,
    'getUserAssignedCategoryStreamList',
    { institute_id: instituteId, employee_id: userId, category_id: categoryId },
    (reply): Option<Id>[] =>
      recordsById<{ streamName?: string }>(reply).map((record) => ({
        value: record.uniqueId,
        label: nameOf(record),
      })),
    { words: { offline } },
  );

/** What a notice says and carries, without whom it is for. */
export interface NoticeDetails {
  title: string;
  /** As the portal holds it, with its looks. */
  storedDescription?: string;
  /** In plain lines. */
  description: string;
  category?: NoticeCategory;
  /** "YYYY-MM-DD" */
  date: string;
  academicYear?: Year;
  department: Id[];
  /** Those that the portal holds, and those picked now. */
  files: ShownFile[];
  /** As the portal said it, until it is changed. */
  websiteLink: unknown;
  notifyOnApp: boolean;
}

/** Files on their way, with whom to tell how far they are. */
export interface Upload extends Watched {
  files: PickedFile[];
}

const withFiles = (action: string, payload: object, { files, ...upload }: Upload) =>
  CommonServerAPI.makeApiCall(
    noticeScript,
    action,
    payload,
    { isFile: files.length > 0, data: files, ...upload },
    false,
  );

export const postNotice = (
  { userId, instituteId }: Account,
  details: NoticeDetails,
  /** "YYYY-MM-DD HH:mm:ss" */
  date: string,
  upload: Upload,
) =>
  withFiles(
    'postNotice',
    {
      institute_id: instituteId,
      title: details.title,
      description: toHtml(details.description, details.storedDescription),
      category_id: details.category?.uniqueId,
      categorySeries: details.category?.categorySeries,
      department_array: details.department,
      date,
      aca_yr: details.academicYear?.value,
      display_on_website: details.websiteLink === true,
      posted_by: userId,
      assigneeAcademicYear: details.academicYear && {
        uniqueId: details.academicYear.value,
        year_text: details.academicYear.label,
      },
      sendNotification: String(details.notifyOnApp),
    },
    upload,
  );

/** After a lost answer: the notice if it was posted after all. */
export const findPosted = (account: Account) =>
  foundNew({
    rows: ({ details }: { details: NoticeDetails }) =>
      firstRows(getOwnNotices(account, { ...noFilter, filter_title: details.title })),
    idOf: ({ noticeId }) => noticeId,
    isSent: (notice, { details }) =>
      saysWhatWasSent(
        [notice.title, details.title],
        [notice.noticeDate && formatDate(notice.noticeDate, 'YYYY-MM-DD'), details.date],
      ),
  });

export const updateNotice = (
  { userId, instituteId }: Account,
  { noticeId, noticeDate }: Pick<NoticeItem, 'noticeId' | 'noticeDate'>,
  details: NoticeDetails,
  /** Names of stored files. */
  removed: string[],
  upload: Upload,
) =>
  withFiles(
    'updateNotice',
    {
      institute_id: instituteId,
      unique_id: noticeId,
      title: details.title,
      description: toHtml(details.description, details.storedDescription),
      category_id: details.category?.uniqueId,
      lastCategory_id: details.category?.uniqueId,
      categorySeries: '',
      instituteDeptIdArray: [],
      // Another day keeps the time of day.
      noticeDateTime: `${details.date} ${formatDate(noticeDate, 'HH:mm:ss')}`,
      department_array: details.department,
      aca_yr: details.academicYear?.value,
      display_on_website: details.websiteLink,
      posted_by: userId,
      sendNotification: details.notifyOnApp,
      removeAttachmentArray: removed,
    },
    upload,
  );

interface Assigned {
  noticeId: Id;
  /** The year of the notice; the working year unless given. */
  yearId?: Id;
  assignees: RoleWiseAssignees;
  /** The year whose semesters were chosen. */
  assigneeYearId: Id;
}

export const addNoticeRoleWiseAssignee = (
  { userId, instituteId }: Account,
  { noticeId, yearId, assignees, assigneeYearId }: Assigned,
) => {
  const own = store.now().facultyData?.acaYearId;
  return makeApiCall.faculty(noticeScript, 'addNoticeRoleWiseAssignee', {
    institute_id: instituteId,
    addedBy: userId,
    aca_yr: yearId ?? (filled(own) ? own : assigneeYearId),
    notice_id: noticeId,
    assigneeAcademicYear: assigneeYearId,
    assigneeObject: assignees,
  });
};

export const assigneeList = 'getNoticeAssigneeList';

interface AssigneeRecord {
  uniqueId: Id;
  userFirstName?: string;
  userLastName?: string;
}

export const getAssignees = ({ instituteId }: Account, noticeId: Id) =>
  toList<Option<Id>>(
    makeApiCall.faculty,
    noticeScript,
    assigneeList,
    (page) => ({
      institute_id: instituteId,
      notice_id: noticeId,
      page_index: page + 1,
      limit: pageSize,
      filter_role: '',
      filter_department: '',
      filter_group: '',
    }),
    {
      rows: (reply) =>
        listIn<AssigneeRecord>(reply.data).map((record) => ({
          value: record.uniqueId,
          label: plainText(`${record.userFirstName ?? ''} ${record.userLastName ?? ''}`),
        })),
      keyOf: ({ value }) => String(value),
      total: ({ totalCount }) => Number(totalCount),
      pageSize,
      words: ourWords('list'),
    },
  );

/** After a lost answer: whether a notice that nobody got before has its assignees after all. */
export async function findAssigned(account: Account, noticeId: Id): Promise<Reply | undefined> {
  const assignees = await firstRows(getAssignees(account, noticeId));
  return assignees.length > 0 ? { message: 'The assignees have been added.' } : undefined;
}

export const removeNoticeAssignee = ({ instituteId }: Account, noticeId: Id, ids: Id[]) =>
  makeApiCall.faculty(noticeScript, 'removeNoticeAssignee', {
    institute_id: instituteId,
    notice_id: noticeId,
    assignee_id_array: ids,
  });
