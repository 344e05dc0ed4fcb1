/*
 * Describes the calls for e-resources: the paged list, a short list for the dashboard and the
 * count of a viewing. Both lists share one action and one body and put their rows in order with
 * orderedRecords. Their "when" is false until the linked institutes are known, as the body would
 * carry an empty iidArray before that. Counting a viewing is a plain call that starts as soon as
 * the function is called.
 */
import { makeApiCall, noConnection, orderedRecords, toList, toLoad } from '@/api';
import type { LinkedInstitutes } from '@/institute';
import type { Account, Id } from '@/storage';

export interface EResource {
  uniqueId: Id;
  resourceTitle: string;
  resourceAuthor: string;
  /** "PDF", "Doc", "Audio", "Video" or "URL". */
  resourceType: string;
  /** Address of a picture, or empty. */
  resourceThumbnail?: string;
  totalViews?: Id;
  totalLinkedSyllabus?: Id;
  categoryTitles?: Record<string, string>;
  /**
   * EResourceView reads only the first entry.
   */
  attachmentDetails?: { attachmentName?: string }[];
  URL?: string;
}

export interface EResourceWish {
  search: string;
  /** Empty for all. */
  type: string;
}

/**
 * The body common to both lists; each adds its own pageIndex and limit. Only the search text and
 * the type vary with the wish, the other filters go out empty.
 */
const asked = (account: Account, linked: LinkedInstitutes | undefined, { search, type }: EResourceWish) => ({
  instituteId: account.instituteId,
  searchKeyword: search,
  filerTitle: '',
  filterAuthor: '',
  filterResourceType: type,
  filterResourceCategory: [],
  filterDepartment: [],
  filterAcademicYear: [],
  filterSubject: '',
  filterFromDate: '',
  filterToDate: '',
  filterSortBy: 'ASC',
  iidArray: linked?.ids ?? [],
});

const script = 'api-app/library/library.php';
const action = 'library_getEResources';

/**
 * The page counts from 0 here and from 1 in the request: page 2 asks for pageIndex 3, which at 10
 * a page means rows 21 to 30. The limit and pageSize are written separately and have to stay
 * equal.
 */
export const getEResources = (account: Account, linked: LinkedInstitutes | undefined, wish: EResourceWish) =>
  toList<EResource, number>(
    makeApiCall[account.kind],
    script,
    action,
    (page) => ({ ...asked(account, linked, wish), pageIndex: page + 1, limit: 10 }),
    {
      rows: (reply) => orderedRecords<EResource>(reply),
      keyOf: ({ uniqueId }) => String(uniqueId),
      total: ({ Total }) => Number(Total),
      beside: ({ Total }) => Number(Total),
      pageSize: 10,
      when: linked !== undefined,
      onReturn: false,
      words: { offline: noConnection.retryToast },
    },
  );

/** The first few, for the learner's dashboard. */
export const getRecentEResources = (account: Account, linked: LinkedInstitutes | undefined) =>
  toLoad(
    makeApiCall.learner,
    script,
    action,
    { ...asked(account, linked, { search: '', type: '' }), pageIndex: 1, limit: 7 },
    (reply) => orderedRecords<EResource>(reply),
    { when: linked !== undefined, onReturn: false },
  );

/** Counts one viewing. */
export const addView = (account: Account, eResourceId: Id) =>
  makeApiCall[account.kind](script, 'library_addEResourceView', {
    instituteId: account.instituteId,
    userId: account.userId,
    userRole: account.kind === 'faculty' ? 'teaching' : 'learner',
    eResourceId,
  });
