/*
 * Answers the portal's requests about notices: listing, reading, bookmarking, posting, changing,
 * assigning and reporting. Requests about a single notice mostly pass through ofReader or
 * ofPoster, which find the notice and check the account's tie to it before the handler proper
 * runs. Lists take a preselection of notices to listOf, which filters with isWanted, cuts out a
 * page and turns each notice into its reply form with shown. The handlers change the notices and
 * their list in place, so whatever one request stores is what the next one reads.
 */
import {
  type Asked,
  failed,
  type Handler,
  type Handlers,
  ok,
  only,
  own,
  type Payload,
  refused,
} from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { day, dayAndTime, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import { allCategories, mayPostIn } from './noticeCategories';
import {
  allNotices,
  assign,
  folderOf,
  isFor,
  keepNoticeFile,
  type Notice,
  newNotice,
  type Role,
} from './noticeData';
import { noticeRights } from './noticeSettings';

/**
 * Builds the reply form of a notice for one reader, whose id decides the read and bookmark fields.
 * Flags go out as the texts "true" and "false", and a poster, category or year that can't be found
 * becomes an empty text instead of an error.
 */
function shown(notice: Notice, reader: unknown, world: World) {
  const poster = byId(world.faculty, notice.postedBy);
  // Readings are stored under text ids, so a numeric reader id must be converted before the
  // lookup.
  const read = notice.readBy.get(String(reader));
  return {
    noticeId: notice.id,
    title: notice.title,
    description: notice.description,
    categoryId: notice.categoryId,
    categoryName: byId(allCategories(world), notice.categoryId)?.title ?? '',
    noticeDate: dayAndTime(notice.postedOn),
    formattedNoticeDate: readableDay(notice.postedOn),
    addedBy: poster ? fullName(poster) : '',
    attachment: notice.files.join(','),
    attachmentPath: world.url(folderOf(notice)),
    PublicLink: world.url(`notice/${notice.id}`),
    bookmarkStatus: String(notice.bookmarkedBy.has(String(reader))),
    readStatus: String(read !== undefined),
    readDate: read ? day(read) : '',
    readTime: read ? time(read).slice(0, 5) : '',
    status: notice.approved ? 'Approved' : 'Pending',
    assigneeCount: notice.assignments.length,
    departmentIdArray: notice.streamIds,
    academicYear: byId(world.years, notice.yearId)?.label ?? '',
    academicYearId: notice.yearId,
    displayOnWebsite: String(notice.onWebsite),
  };
}

/**
 * How many days before today each period begins. A week starts at day -6, which makes seven days
 * with today; a period not named here falls back to 0 and acts like "today".
 */
const lengths: Record<string, number> = { today: 0, week: 6, month: 30 };

function isWanted(notice: Notice, payload: Payload, reader: string, world: World) {
  const { filter_title = '', filter_category, filter_day_type, filter_posted_by_id_array = [] } = payload;
  // A parent's dates come with a time.
  const [from, to] = [payload.filter_from_date, payload.filter_to_date].map((date) =>
    String(date ?? '').slice(0, 10),
  );
  // The bounds are compared with the day as text, and both are inclusive. Because the time was cut
  // off above, a notice posted late on the last day still matches; a missing date sets no bound.
  const posted = day(notice.postedOn);
  return (
    notice.title.toLowerCase().includes(String(filter_title).toLowerCase()) &&
    (!filter_category || sameId(notice.categoryId, filter_category)) &&
    (!from || posted >= from) &&
    (!to || posted <= to) &&
    (!filter_day_type || notice.postedOn >= world.inDays(-(lengths[filter_day_type] ?? 0))) &&
    (!payload.filter_unread || !notice.readBy.has(reader)) &&
    (!payload.filter_bookmark || notice.bookmarkedBy.has(reader)) &&
    (filter_posted_by_id_array.length === 0 ||
      filter_posted_by_id_array.some((id: unknown) => sameId(id, notice.postedBy)))
  );
}

/**
 * The caller decides which notices the reader may see; here they are narrowed to the institute and
 * the filters of the request.
 */
function listOf({ payload, world }: Asked, notices: Notice[]) {
  const reader = String(payload.user_id);
  const found = notices
    .filter(({ instituteId }) => sameId(instituteId, payload.institute_id))
    .filter((notice) => isWanted(notice, payload, reader, world));
  const { data, sortedIdArray } = listed(
    pageOf(found, payload.page_index, payload.limit).map((notice) => shown(notice, reader, world)),
    'noticeId',
  );
  // Both counts are taken from the filtered notices before paging. With 23 matches and a limit of
  // 10, totalCount is 23 on each page, and the unread count covers all 23 too.
  return ok({
    data,
    sequenceIdArray: sortedIdArray,
    totalCount: found.length,
    totalUnreadCount: found.filter(({ readBy }) => !readBy.has(reader)).length,
  });
}

/** For the reader whose id the payload names: the notice is assigned to them, or they have posted it. */
const ofReader = (answer: (notice: Notice, asked: Asked) => ReturnType<Handler>): Handler =>
  own(
    'user_id',
    (asked) => {
      const { payload, world } = asked;
      const notice = byId(allNotices(world), payload.notice_id);
      // An unknown notice and one that is neither assigned to nor posted by this person get the
      // same refusal.
      const mine = notice && (isFor(notice, payload.user_id) || sameId(notice.postedBy, payload.user_id));
      return mine ? answer(notice, asked) : refused('This notice is not there any more.');
    },
    'parents',
  );

/** For the member of staff who has posted the notice. */
const ofPoster = (
  answer: (notice: Notice, asked: Asked) => ReturnType<Handler>,
  id: (payload: Payload) => unknown = ({ notice_id, noticeId }) => notice_id ?? noticeId,
): Handler =>
  only('faculty', (asked) => {
    // The id comes from the function passed in, because requests name it differently: notice_id or
    // noticeId by default, unique_id for updateNotice.
    const notice = byId(allNotices(asked.world), id(asked.payload));
    return notice && sameId(notice.postedBy, asked.account.id)
      ? answer(notice, asked)
      : refused('This notice is not yours.');
  });

const roles: Role[] = ['student', 'teaching', 'nonteaching'];

function analytics(notice: Notice, world: World) {
  // Counts the assignments of a role whose person has read the notice, within a period if one is
  // given. The start belongs to the period and the end doesn't, so a reading exactly on the border
  // of two days is counted in the later one only.
  const readers = (role: Role, from?: Date, to?: Date) =>
    notice.assignments.filter((assignment) => {
      const read = assignment.role === role ? notice.readBy.get(assignment.personId) : undefined;
      return read && (!from || read >= from) && (!to || read < to);
    }).length;
  // The indexes 0 to 9 become -9 to 0, so the graph runs from nine days ago up to today. The parts
  // of each day are turned round for its label.
  const days = Array.from({ length: 10 }, (_, at) => at - 9).map((at): [string, object] => [
    day(world.inDays(at)).split('-').reverse().join('-'),
    Object.fromEntries(roles.map((role) => [role, readers(role, world.inDays(at), world.inDays(at + 1))])),
  ]);
  const assigned = (role: Role) => notice.assignments.filter((one) => one.role === role).length;
  // The views come from readBy, which also holds readings by the poster and by assignees removed
  // since. They can therefore exceed the sum of the viewed numbers by role, which count present
  // assignees. The bar chart spells "nonTeaching" with a capital, the graph doesn't.
  return ok({
    totalAssigneeCount: notice.assignments.length,
    totalViewsCount: notice.readBy.size,
    totalBookmarkCount: notice.bookmarkedBy.size,
    userRoleWiseGraphData: Object.fromEntries(days),
    barChartData: Object.fromEntries(
      roles.map((role) => [
        role === 'nonteaching' ? 'nonTeaching' : role,
        { assigned: assigned(role), viewed: readers(role) },
      ]),
    ),
  });
}

/**
 * Pairs each assignment with its reading, if there is one. With view_read_history set only readers
 * remain, and totalCount then counts just them. The uniqueId of a row is the assignment id that
 * removeNoticeAssignee expects back.
 */
function assigneeList(notice: Notice, { payload }: Asked) {
  const found = notice.assignments
    .map((assignment) => ({ ...assignment, read: notice.readBy.get(assignment.personId) }))
    .filter(({ read }) => !payload.view_read_history || read);
  const rows = pageOf(found, payload.page_index, payload.limit).map(({ id, read, ...person }) => ({
    uniqueId: id,
    userFirstName: person.firstName,
    userLastName: person.lastName,
    userRole: person.role,
    readDate: read ? readableDay(read) : '',
    userTime: read ? time(read).slice(0, 5) : '',
  }));
  return ok({ data: listed(rows, 'uniqueId').data, totalCount: found.length });
}

/**
 * Stores the files in the notice's folder and appends their names. The notice must have its id by
 * then, because the folder is named after it.
 */
const keepFiles = (world: World, notice: Notice, files: Asked['files']) => {
  for (const file of files) {
    keepNoticeFile(world, notice, file);
    notice.files.push(file.name);
  }
};

export const notices: Handlers = {
  'api-app/notice/notice.php': {
    getNoticeList: own(
      'user_id',
      (asked) => {
        const { payload, account, world } = asked;
        // Staff who filter by poster start from all notices, whether assigned to them or not, and
        // isWanted then keeps those of the named posters. Everybody else starts from the notices
        // assigned to them.
        const posted = account.kind === 'faculty' && payload.filter_posted_by_id_array?.length > 0;
        return listOf(
          asked,
          allNotices(world).filter((notice) => posted || isFor(notice, payload.user_id)),
        );
      },
      'parents',
    ),
    getNoticeListOnDashBoard: own('user_id', (asked) =>
      listOf(
        asked,
        allNotices(asked.world).filter((notice) => isFor(notice, asked.payload.user_id)),
      ),
    ),
    getIndividualNoticeDetails: ofReader((notice, { payload, world }) =>
      ok({ data: { [notice.id]: shown(notice, payload.user_id, world) } }),
    ),
    updateNoticeReadStatus: ofReader((notice, { payload, world }) => {
      const reader = String(payload.user_id);
      // The first reading counts. Opening the notice again leaves its time alone, so the daily
      // numbers in analytics don't shift.
      if (!notice.readBy.has(reader)) notice.readBy.set(reader, world.now());
      return ok({ status: 'success', message: 'Notice marked as read.' });
    }),
    bookmarkNotice: ofReader((notice, { payload }) => {
      const reader = String(payload.user_id);
      // The request states the wanted result and doesn't toggle, so repeating it changes nothing.
      // The text "true" sets the bookmark and any other value removes it.
      if (payload.bookmark === 'true') notice.bookmarkedBy.add(reader);
      else notice.bookmarkedBy.delete(reader);
      const message = payload.bookmark === 'true' ? 'Notice bookmarked.' : 'Bookmark removed.';
      return ok({ status: 'success', message });
    }),
    postNotice: only('faculty', ({ payload, account, files, world }) => {
      if (!account.grants.includes('manage_notice')) return refused('You may not post notices.');
      const streamIds = payload.department_array.map(String);
      // The departments are checked together with the category, before anything is stored.
      if (!mayPostIn(world, account.id, payload.category_id, streamIds))
        return refused('You may not post in this category for these departments.');
      const list = allNotices(world);
      // The id is one above the highest in the list and at least 731: with 731 as the highest the
      // next is 732. The date is read at the offset +05:30, so ten o'clock is stored as 04:30 UTC.
      // Nobody is assigned yet; addNoticeRoleWiseAssignee does that afterwards with the returned
      // id.
      const notice = newNotice({
        id: String(Math.max(730, ...list.map(({ id }) => Number(id))) + 1),
        instituteId: String(payload.institute_id),
        title: payload.title,
        description: payload.description,
        categoryId: String(payload.category_id),
        postedOn: new Date(`${payload.date.replace(' ', 'T')}+05:30`),
        postedBy: account.id,
        yearId: String(payload.aca_yr),
        streamIds,
        onWebsite: payload.display_on_website,
        approved: !noticeRights(world).noticesWait,
      });
      keepFiles(world, notice, files);
      // Put in front because the list runs from the newest to the oldest and listOf doesn't sort.
      list.unshift(notice);
      return ok({ noticeId: notice.id, message: 'The notice has been posted.' });
    }),
    updateNotice: ofPoster(
      (notice, { payload, files, world }) => {
        // Changes the notice in place, so its id, poster, approval, assignments, readings and
        // position in the list stay as they were. Here display_on_website is compared as text,
        // which accepts both true and "true".
        Object.assign(notice, {
          title: payload.title,
          description: payload.description,
          categoryId: String(payload.category_id),
          postedOn: new Date(`${payload.noticeDateTime.replace(' ', 'T')}+05:30`),
          streamIds: payload.department_array.map(String),
          yearId: String(payload.aca_yr),
          onWebsite: String(payload.display_on_website) === 'true',
          files: notice.files.filter((name) => !payload.removeAttachmentArray.includes(name)),
        });
        // Comes after the removal above: if a file is taken out and another of the same name is
        // sent along, the new name stays in the list.
        keepFiles(world, notice, files);
        return ok({ message: 'The notice has been updated.' });
      },
      ({ unique_id }) => unique_id,
    ),
    deleteNotice: only('faculty', ({ payload, account, world }) => {
      const list = allNotices(world);
      const gone = list.filter(({ id }) => payload.notice_id_array.map(String).includes(id));
      // All or nothing: one notice by somebody else stops the whole deletion. Ids that match no
      // notice are passed over as long as at least one does match.
      if (gone.length === 0 || gone.some(({ postedBy }) => postedBy !== account.id))
        return failed('This notice is not yours.');
      // Splices the shared list itself, as a filtered copy would leave the stored one unchanged.
      // The loop runs over gone, a separate array, and so skips nothing.
      for (const notice of gone) list.splice(list.indexOf(notice), 1);
      return ok({ status: 'success', message: 'The notice has been deleted.' });
    }),
    addNoticeRoleWiseAssignee: ofPoster((notice, { payload, world }) => {
      // assign returns nothing, so the growth of the list tells whether anybody new was added.
      // Choosing only people who are there already leads to the failure below.
      const before = notice.assignments.length;
      assign(world, notice, payload.assigneeObject, payload.assigneeAcademicYear || payload.aca_yr);
      return notice.assignments.length > before
        ? ok({ status: 'success', message: 'The assignees have been added.' })
        : failed('Nobody new is among the chosen assignees.');
    }),
    removeNoticeAssignee: ofPoster((notice, { payload }) => {
      // These are assignment ids, not person ids. Readings and bookmarks stay in the notice when
      // an assignee goes.
      const gone = payload.assignee_id_array.map(String);
      notice.assignments = notice.assignments.filter(({ id }) => !gone.includes(id));
      return ok({ status: 'success', message: 'The assignees have been removed.' });
    }),
    getNoticeAssigneeList: only('faculty', (asked) => {
      const notice = byId(allNotices(asked.world), asked.payload.notice_id);
      return notice ? assigneeList(notice, asked as Asked) : refused('This notice is not there any more.');
    }),
    getNoticeAnalytics: ofPoster((notice, { world }) => analytics(notice, world)),
    GetNoticeNotificationHistory: ofPoster((notice, { payload }) => {
      // The rows are numbered before paging, so the third message has the id 3 on whatever page it
      // appears.
      const rows = notice.messages.map(({ sentOn }, at) => ({
        id: String(at + 1),
        notificationDateTime: `${readableDay(sentOn)}, ${time(sentOn).slice(0, 5)}`,
      }));
      return ok({
        status: 'success',
        data: listed(pageOf(rows, payload.pageIndex, payload.limit), 'id').data,
      });
    }),
    sendNoticeAppNotification: ofPoster((notice, { world }) => {
      // Only assignees who haven't read the notice yet are notified. If all have read it, the
      // message is still recorded, with an empty list of receivers.
      const to = notice.assignments
        .map(({ personId }) => personId)
        .filter((personId) => !notice.readBy.has(personId));
      notice.messages.push({ sentOn: world.now(), to });
      return ok({ status: 'success', message: 'The assignees have been notified.' });
    }),
  },
};
