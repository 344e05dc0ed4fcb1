/*
 * Describes two forms for the shared checks on working beside other people: changing a category
 * and adding one. The entries say how to open the page, what to type and where the portal keeps
 * the records.
 */
import { allCategories } from '#portal/features/notices/noticeCategories';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { press, type } from '@/testing/press';

const categories = ({ world }: Portal) => allCategories(world);
const manager = ({ switches }: Portal) => switches.grant('faculty', 'manage_notice_category');

keepsWhatOthersSave([
  {
    name: 'a category of notices',
    as: 'faculty',
    at: 'viewcategory',
    // Grants the right as a side effect before giving the page its parameters.
    params: (portal) => {
      manager(portal);
      return { category: { uniqueId: '7', title: 'Library' } };
    },
    save: 'Save',
    record: (portal) => byId(categories(portal), '7') as object,
    change: async () => {
      await press('Change the category');
      await press('Edit', 'menuitem');
      await type('Category Name', 'Books');
    },
    mine: { title: 'Books' },
    others: { status: 'Inactive' },
    same: { title: 'The Library' },
  },
]);

addsOnce([
  {
    name: 'a new category of notices',
    as: 'faculty',
    at: 'addNewCategory',
    params: manager as never,
    save: 'Add Category',
    action: 'AddNoticeBoardCategory',
    fill: async () => {
      await type('Category Name', 'Hostel');
      await type('Category Series', 'HST');
      await type('Category Description', 'Rooms and meals');
    },
    correct: () => type('Category Description', 'Rooms'),
    records: categories,
    // Its title begins with the "Hostel" typed above, so a comparison by part of the title would
    // take this record for the category just sent.
    another: (portal) => {
      const [known] = categories(portal);
      if (known) categories(portal).push({ ...known, id: '91', title: 'Hostel kitchen' });
    },
    isFinal: true,
  },
]);
