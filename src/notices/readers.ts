import { sameId, toast } from '@/basics';
import { type Account, type AccountKind, type Id, type Stored, store } from '@/storage';

/** What differs between those who read notices. */
export interface Reader {
  listAction: 'getNoticeList' | 'getNoticeListOnDashBoard';
  /** As whom the portal is asked for the list. */
  role: (stored: Stored) => string;
  /** How a day of the filter is written. */
  writeDay: (day: string) => string;
  emptyText: string;
  /** Notices that wait for their approval stay out of sight. */
  onlyApproved?: boolean;
  /** Posting notices and giving others the right to. */
  canManage?: boolean;
  /** The filter offers a choice of those who post. */
  byPoster?: boolean;
  /** The category that a tap in the row of categories leads to. */
  nextCategory: (now: Id, tapped: Id) => Id;
  listFailed: string;
  /** Says why the categories couldn't be had. */
  saysCategoryProblem?: boolean;
  opens: 'viewnotice' | 'NoticeDetails';
  /** The page of a notice says when it was read. */
  readLine?: boolean;
  asksForRating?: boolean;
}

const onOrOff = (now: Id, tapped: Id) => (sameId(now, tapped) ? '' : tapped);
const asWritten = (day: string) => day;
const noneAssigned = 'No notice yet assigned. Please contact administrator for more details.';
const listFailed = 'Something went wrong while getting the notice list. Please try again later.';

export const readers: Record<AccountKind, Reader> = {
  learner: {
    listAction: 'getNoticeList',
    role: ({ accountType }) => accountType ?? 'student',
    writeDay: asWritten,
    emptyText: noneAssigned,
    onlyApproved: true,
    byPoster: true,
    nextCategory: onOrOff,
    listFailed,
    opens: 'viewnotice',
    asksForRating: true,
  },
  faculty: {
    listAction: 'getNoticeListOnDashBoard',
    role: ({ facultyData }) =>
      facultyData?.facultyRoleType === 'instructor' ? 'teaching' : (facultyData?.facultyRoleType ?? ''),
    writeDay: asWritten,
    emptyText: noneAssigned,
    canManage: true,
    byPoster: true,
    nextCategory: onOrOff,
    listFailed,
    opens: 'viewnotice',
    asksForRating: true,
  },
  parent: {
    listAction: 'getNoticeList',
    role: () => 'student',
    // The day as it was chosen: local midnight would name the one before.
    writeDay: (day) => day && `${day}T00:00:00.000Z`,
    emptyText: 'There are no Notices Posted.',
    // From one category to another the way leads through all of them.
    nextCategory: (now, tapped) => (now ? '' : tapped),
    listFailed: 'Something went wrong, while getting notice list again. please try again after some time.',
    saysCategoryProblem: true,
    opens: 'NoticeDetails',
    readLine: true,
  },
};

/** Who reads: a parent reads as the chosen child. */
export const readerId = ({ learnerId, userId }: Account): Id => learnerId || userId;

export const roleOf = ({ kind }: Account) => readers[kind].role(store.now());

export const errorToast = (_message: string | undefined, { error }: { error?: unknown }) =>
  error ? toast(String(error), 'long') : undefined;
