import { makeApiCall } from '@/api';
import type { Account, Id } from '@/storage';
import { categoryScript } from './requests';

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
  'GetNoticeBoardCategoryList',
  'getUserAssignedCategoryList',
  'getUserAssignedCategoryStreamList',
];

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
