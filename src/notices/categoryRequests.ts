/*
 * Sends a new category and can find out later whether it arrived. useNewCategory joins the two
 * halves in one action, so a lost answer need not lead to a second category.
 */
import { firstRows, foundNew, makeApiCall } from '@/api';
import { saysWhatWasSent } from '@/basics';
import type { Account, Id } from '@/storage';
import { categoryPages, categoryScript } from './requests';

export interface NewCategory {
  title: string;
  series: string;
  description: string;
  status: string;
  /** Where its author may post in it. */
  departments: Id[];
}

/** What shows the categories. */
export const categoryChanges = [
  'GetNoticeBoardCategoryList',
  'getUserAssignedCategoryList',
  'getUserAssignedCategoryStreamList',
];

/**
 * Departments are split off so that they go out only as sidAccessArray, and only for posting;
 * spreading false adds nothing.
 */
export const addNoticeBoardCategory = (
  { userId, instituteId, yearId = '' }: Account,
  { departments, ...category }: NewCategory,
  forPosting: boolean,
) =>
  makeApiCall.faculty(categoryScript, 'AddNoticeBoardCategory', {
    iid: instituteId,
    ...category,
    ...(forPosting && { sidAccessArray: departments }),
    addedby: userId,
    academicYear: yearId,
  });

/** After a lost answer: the category if it was added after all. */
export const findAdded = ({ instituteId }: Account) =>
  foundNew({
    rows: ({ title }: NewCategory) => firstRows(categoryPages(makeApiCall.faculty, instituteId, title, '')),
    idOf: ({ uniqueId }) => uniqueId,
    // The title decides, not the series or description: a search for "Hostel" may also bring up
    // "Hostel kitchen", which wasn't sent.
    isSent: (one, { title }: NewCategory) => saysWhatWasSent([one.title, title]),
  });
