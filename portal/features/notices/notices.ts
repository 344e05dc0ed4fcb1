import { type Handlers, ok, own } from '#portal/handlers';
import { fullName, type Kind } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { dayAndTime, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

export interface Notice {
  id: string;
  instituteId: string;
  title: string;
  description: string;
  postedOn: Date;
  postedBy: string;
  /** Parents read what is meant for their children. */
  readers: Exclude<Kind, 'parent'>[];
  /** Ids of those who have read it. */
  readBy: Set<string>;
}

/** The newest first. */
export const allNotices = part<Notice[]>((world) => {
  const notice = (
    id: string,
    days: number,
    title: string,
    description: string,
    readers: Notice['readers'],
  ) => ({
    id,
    instituteId: '21',
    title,
    description: `<p>${description}</p>`,
    postedOn: world.inDays(days, '09:15'),
    postedBy: '312',
    readers,
    readBy: new Set<string>(),
  });
  return [
    notice('731', 0, 'Timetable of the internal tests', 'The tests run from Monday to Thursday, at ten.', [
      'student',
      'faculty',
    ]),
    notice('728', -2, 'Library open until nine', 'During the tests the reading hall stays open until nine.', [
      'student',
    ]),
    notice('725', -4, 'Meeting of the department', 'All teaching staff meet on Friday in room 12.', [
      'faculty',
    ]),
    notice('719', -11, 'Scholarship forms', 'Hand in your forms at the office by the end of the month.', [
      'student',
    ]),
  ];
});

const shown = (notice: Notice, reader: unknown, world: World) => {
  const poster = byId(world.faculty, notice.postedBy);
  return {
    noticeId: notice.id,
    title: notice.title,
    description: notice.description,
    noticeDate: dayAndTime(notice.postedOn),
    formattedNoticeDate: readableDay(notice.postedOn),
    addedBy: poster ? fullName(poster) : '',
    readStatus: String(notice.readBy.has(String(reader))),
    status: 'Approved',
  };
};

export const notices: Handlers = {
  'api-app/notice/notice.php': {
    getNoticeList: own(
      'user_id',
      ({ payload, account, world }) => {
        const kind = account.kind === 'faculty' ? 'faculty' : 'student';
        const found = allNotices(world).filter(
          ({ instituteId, readers }) => sameId(instituteId, payload.institute_id) && readers.includes(kind),
        );
        const page = pageOf(found, payload.page_index, payload.limit);
        const { data, sortedIdArray } = listed(
          page.map((notice) => shown(notice, payload.user_id, world)),
          'noticeId',
        );
        return ok({ data, sequenceIdArray: sortedIdArray, totalCount: found.length });
      },
      'parents',
    ),
  },
};
