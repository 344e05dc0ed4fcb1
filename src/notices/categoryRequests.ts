import { firstRows, makeApiCall, type Reply } from '@/api';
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

/** The categories with a title like it, by their ids. */
const idsNow = async ({ instituteId }: Account, title: string) =>
  (await firstRows(categoryPages(makeApiCall.faculty, instituteId, title, ''))).map(
    ({ uniqueId }) => uniqueId,
  );

/** After a lost answer: the category if it was added after all, told by its id from those before. */
export const findAdded = (account: Account) => ({
  before: ({ title }: NewCategory) => idsNow(account, title),
  async arrived({ title }: NewCategory, before: Id[]): Promise<Reply | undefined> {
    const added = (await idsNow(account, title)).find((id) => !before.includes(id));
    return added === undefined ? undefined : { UID: added, message: 'The category has been added.' };
  },
});
