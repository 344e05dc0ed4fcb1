import { categoryAccess } from '#portal/features/notices/noticeCategories';
import { allNotices } from '#portal/features/notices/noticeData';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { choose, pickDay, press, type } from '@/testing/press';

keepsWhatOthersSave([
  {
    name: 'a notice',
    as: 'faculty',
    at: 'editBasicDetails',
    params: ({ world, switches }) => {
      switches.grant('faculty', 'manage_notice');
      const notice = byId(allNotices(world), '731');
      if (notice) notice.postedBy = '311';
      return { notice: { noticeId: '731' } };
    },
    save: 'Update',
    record: ({ world }) => byId(allNotices(world), '731') as object,
    change: () => type('Title', 'Timetable'),
    mine: { title: 'Timetable' },
    others: { description: 'In room 12.' },
    same: { title: 'Timetable, corrected' },
  },
]);

addsOnce([
  {
    name: 'a new notice',
    as: 'faculty',
    at: 'addNewNotice',
    params: (({ world, switches }: Portal) => {
      switches.grant('faculty', 'manage_notice');
      categoryAccess(world).push({ id: '90', staffId: '311', categoryId: '3', streamId: '51' });
    }) as never,
    save: 'Next',
    action: 'postNotice',
    fill: async () => {
      await type('Title', 'Drawing test');
      await type('Description', 'Bring a pencil.');
      await choose(/^Category/, 'Examinations');
      await press(/^Department/);
      await press('Computer Engineering', 'checkbox');
      await press('Done');
      await pickDay('Date', '2027-03-05');
      await choose(/^Academic Year/, '2026-27');
    },
    correct: () => type('Description', 'Bring two pencils.'),
    records: ({ world }) => allNotices(world),
    another: ({ world }) => {
      const known = byId(allNotices(world), '731');
      if (known)
        allNotices(world).push({ ...known, id: '791', title: 'Drawing test, part two', postedBy: '311' });
    },
    isKept: true,
  },
]);
