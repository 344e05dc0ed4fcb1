/*
 * Builds the portal calls for reading and changing notice categories and for granting or
 * withdrawing the right to post in them. Reading functions wrap the call together with the code
 * that turns the reply into typed rows, while changing functions return the bare call for a screen
 * to run as an action. Action names are exported as constants so that a screen can name what its
 * change affects, as ViewUserDetails does with usersAction and holdersAction. Every request
 * carries the account's institute.
 */
import { makeApiCall, toList, toLoad } from '@/api';
import { listIn, plainText } from '@/basics';
import type { Account, Id } from '@/storage';
import { categoryPages, categoryScript, type NoticeCategory, pageSize, recordsById } from '../requests';
import { offline, ourWords } from '../words';

/** The categories in use and those that aren't. */
export const getCategories = ({ instituteId }: Account, search: string) =>
  categoryPages(makeApiCall.faculty, instituteId, search, '');

export const categoryAction = 'getIndividualNoticeCategoryDetails';

/**
 * The reply is a set of records of which the first is taken. The accept test asks for at least one
 * record, which is what makes the cast to NoticeCategory hold; an empty reply counts as a failure.
 */
export const getCategory = ({ instituteId }: Account, categoryId: Id) =>
  toLoad(
    makeApiCall.faculty,
    categoryScript,
    categoryAction,
    { iid: instituteId, categoryId },
    (reply) => recordsById<NoticeCategory>(reply)[0] as NoticeCategory,
    { accept: (reply) => reply.success === 'true' && recordsById(reply).length > 0, words: ourWords('page') },
  );

/** One person who may post in a category for one department. */
export interface AccessHolder {
  id: string;
  /**
   * Undefined if the portal used none of the known field names. Both this and streamId are needed
   * to take away a single access.
   */
  staffId?: Id;
  staffName: string;
  streamId?: Id;
  streamName: string;
}

export const holdersAction = 'getIndividualNoticeCategoryAccessDetails';

interface AccessRecord {
  [name: string]: unknown;
}

/** The first of several names under which the portal may give a value. */
const firstOf = <T>(record: AccessRecord, ...names: string[]) =>
  names.map((name) => record[name]).find(Boolean) as T | undefined;

/**
 * Empty strings and zeros are passed over when looking for a value, so facultyName "" with
 * faculty_name "A. Rao" gives "A. Rao". First and last name are joined only if all four full-name
 * fields fail.
 */
export const getAccessHolders = ({ instituteId }: Account, categoryId: Id) =>
  toLoad(
    makeApiCall.faculty,
    categoryScript,
    holdersAction,
    { iid: instituteId, categoryId },
    (reply): AccessHolder[] =>
      recordsById<AccessRecord>(reply).map((record) => ({
        id: record.uniqueId,
        staffId: firstOf<Id>(record, 'faculty_id', 'facultyId', 'user_id', 'employee_id'),
        staffName: plainText(
          firstOf<string>(record, 'facultyName', 'faculty_name', 'userName', 'name') ??
            `${record.faculty_fname ?? ''} ${record.faculty_lname ?? ''}`,
        ),
        streamId: firstOf<Id>(record, 'sid', 'streamId', 'stream_id'),
        streamName: plainText(firstOf<string>(record, 'streamName', 'stream_name', 'department') ?? ''),
      })),
    { words: ourWords('page') },
  );

/**
 * All three are sent even if one changes, so start from the current values or the others are
 * overwritten. The series isn't among them and can't be changed this way.
 */
export interface CategoryChange {
  title: string;
  description: string;
  status: string;
}

/**
 * Here uid carries the category's id; the person making the change goes into last_updated_by.
 */
export const updateCategory = ({ instituteId, userId }: Account, id: Id, change: CategoryChange) =>
  makeApiCall.faculty(categoryScript, 'UpdateNoticeBoardCategory', {
    iid: instituteId,
    uid: id,
    ...change,
    last_updated_by: userId,
  });

export const deleteCategory = ({ instituteId }: Account, id: Id) =>
  makeApiCall.faculty(categoryScript, 'DeleteNoticeBoardCategory', {
    iid: instituteId,
    categoryIdArray: [id],
  });

/** Takes one department away from one person; a request that lacks one of the three would take more. */
export const removeAccess = (
  { instituteId }: Account,
  categoryId: Id,
  { staffId, streamId }: AccessHolder,
  addedOn = '',
) =>
  makeApiCall.faculty(categoryScript, 'removeUserCategoryAccess', {
    iid: instituteId,
    institute_id: instituteId,
    user_id_array: [staffId],
    category_id: categoryId,
    sid: streamId,
    access_type: 'postNoticeAccess',
    added_by: addedOn,
  });

/** Takes a person's access to every category away. */
export const removeAllAccess = ({ instituteId }: Account, staffId: Id) =>
  makeApiCall.faculty(categoryScript, 'removeUserCategoryAccess', {
    iid: instituteId,
    user_id_array: [staffId],
  });

/**
 * One call can serve several people with different departments: { "321": ["61"], "323": ["51"] }
 * gives each of the two people one department.
 */
export const assignAccess = (
  { instituteId, userId }: Account,
  categoryId: Id,
  /** Departments by the id of the person. */
  departments: Record<string, Id[]>,
) =>
  makeApiCall.faculty(categoryScript, 'assignAccessCategory', {
    iid: instituteId,
    categoryId,
    userIdSIDObject: departments,
    added_by: userId,
  });

/** One person who may post, and where. */
export interface UserCategoryAccess {
  facultyId: Id;
  facultyName?: string;
  categoryObject?: Record<string, { categoryName?: string; department?: string; PostedNotices?: number }>;
}

export const usersAction = 'getUserManagementlist';

export const getUsers = ({ instituteId }: Account, search: string) =>
  toList<UserCategoryAccess>(
    makeApiCall.faculty,
    categoryScript,
    usersAction,
    (page) => ({ iid: instituteId, offset: page * pageSize, limit: pageSize, filter_name: search }),
    {
      // Empty entries are dropped first, because keyOf takes facultyId out of each row and would
      // throw on null.
      rows: ({ data }) => listIn<UserCategoryAccess>(data).filter(Boolean),
      keyOf: ({ facultyId }) => String(facultyId),
      total: ({ totalCount }) => Number(totalCount),
      pageSize,
      refusedIfEmpty: true,
      words: { offline },
    },
  );

/**
 * Adds up the notices over all categories of one person. A missing or unreadable count adds 0, so
 * counts of 2, "3" and undefined give 5.
 */
export const postedBy = ({ categoryObject }: UserCategoryAccess) =>
  Object.values(categoryObject ?? {}).reduce(
    (sum, { PostedNotices }) => sum + (Number(PostedNotices) || 0),
    0,
  );
