import { allNotices } from '#portal/features/notices/noticeData';
import { byId } from '#portal/lists';
import { keepsWhatOthersSave } from '@/testing/besideOthers';
import { type } from '@/testing/press';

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
