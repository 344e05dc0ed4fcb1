import { fileAddress, formatDate, plainText, textIn } from '@/basics';
import { endingOf, type ShownFile } from '@/components';
import type { Id } from '@/storage';

/** A notice as the portal lists it. */
export interface NoticeItem {
  noticeId: Id;
  title?: string;
  /** HTML, or what somebody typed. */
  description?: string;
  categoryId?: Id;
  categoryName?: string;
  noticeDate?: string;
  formattedNoticeDate?: string;
  addedBy?: string;
  /** File names joined by commas. */
  attachment?: string;
  /** A file's address is this, followed at once by its name. */
  attachmentPath?: string;
  PublicLink?: string;
  bookmarkStatus?: string;
  readStatus?: string;
  readDate?: string;
  readTime?: string;
  status?: string;
  assigneeCount?: Id;
  departmentIdArray?: Id[];
  academicYear?: string;
  academicYearId?: Id;
  displayOnWebsite?: unknown;
}

/** Others wait for that: readers don't see them yet. */
export const isApproved = ({ status }: Pick<NoticeItem, 'status'>) => status === 'Approved';
export const isRead = ({ readStatus }: NoticeItem) => readStatus === 'true';
export const isBookmarked = ({ bookmarkStatus }: NoticeItem) => bookmarkStatus === 'true';

export const titleOf = ({ title }: Pick<NoticeItem, 'title'>) => plainText(title ?? '');
/** As much as a card has room for. */
export const titleOnCard = (notice: NoticeItem) => titleOf(notice).slice(0, 40);
export const wordsOnCard = ({ description }: NoticeItem) => plainText(description ?? '').slice(0, 100);

/** "Viewed on 05 Mar, 2024 | 14:05 PM" */
export const readLine = ({ readDate, readTime }: NoticeItem) =>
  `Viewed on ${formatDate(readDate, 'DD MMM, YYYY')} | ${formatDate(readTime, 'HH:mm A')}`;

/** An empty name stands for a missing file. */
export const filesOf = ({ attachment, attachmentPath }: NoticeItem): ShownFile[] =>
  textIn(attachment)
    .split(',')
    .map((name) => ({ name, uri: fileAddress(attachmentPath, name) }));

export const isPdf = ({ name }: ShownFile) => endingOf(name) === 'pdf';
