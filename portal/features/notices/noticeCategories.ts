/*
 * Manages the categories of notices and who may post in them. Categories and access rows are two
 * stored lists joined by category id; each access row allows one person to post in one category
 * for one department. Handlers that change either list sit behind the manager wrapper, while
 * reading is mostly open to the faculty. Adding and assigning both go through give, which keeps
 * the rows free of duplicates.
 */
import { failed, type Handlers, ok, only, type Payload } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { employees } from '#portal/institute/staff';
import { byId, listed, sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import { part, type World } from '#portal/world';
import { allNotices } from './noticeData';

/**
 * The id links a category to its notices and access rows, so it must not change once given.
 */
export interface Category {
  id: string;
  title: string;
  series: string;
  description: string;
  status: 'Active' | 'Inactive';
  addedOn: Date;
}

/**
 * Each row becomes a category; the blank defaults make sure that every field is a string. The
 * sixth, Lost and Found, is the inactive one. The dates run from 90 days ago for the first to 85
 * for the last.
 */
export const allCategories = part<Category[]>((world) =>
  [
    ['3', 'Examinations', 'EXM', 'Timetables, seating and results of all tests and examinations'],
    ['7', 'Library', 'LIB', 'Opening hours and new books'],
    ['12', 'Meetings', 'MTG', 'Meetings of staff and committees'],
    ['15', 'Scholarships', 'SCH', 'Forms and last days'],
    ['18', 'Sports', 'SPT', ''],
    ['21', 'Lost and Found', 'LNF', 'Things that were found on the campus'],
  ].map(([id = '', title = '', series = '', description = ''], at) => ({
    id,
    title,
    series,
    description,
    status: at === 5 ? 'Inactive' : 'Active',
    addedOn: world.inDays(-90 + at),
  })),
);

/**
 * One right to post. Somebody who serves two departments in a category has two rows, as 312 has
 * for category 3.
 */
interface Access {
  id: string;
  staffId: string;
  categoryId: string;
  streamId: string;
}

/** Who may post in which category for which department. */
export const categoryAccess = part<Access[]>(() =>
  [
    ['312', '3', '51'],
    ['312', '3', '61'],
    ['312', '7', '51'],
    ['340', '7', '51'],
    ['320', '12', '51'],
  ].map(([staffId = '', categoryId = '', streamId = ''], at) => ({
    id: String(at + 1),
    staffId,
    categoryId,
    streamId,
  })),
);

function give(world: World, staffId: unknown, categoryId: unknown, streamIds: unknown[]) {
  const list = categoryAccess(world);
  for (const streamId of streamIds.map(String)) {
    // Looks at the stored list again for each department, so one that is named twice in the same
    // call is still added once.
    if (mayPostIn(world, staffId, categoryId, [streamId])) continue;
    // Counts on from the highest id, not from the length: after row 2 of the five is removed, the
    // length would lead to 5, which is taken, while this gives 6. The 0 covers an empty list,
    // where the first id becomes 1.
    const id = String(Math.max(0, ...list.map((access) => Number(access.id))) + 1);
    list.push({ id, staffId: String(staffId), categoryId: String(categoryId), streamId });
  }
}

/**
 * Every department needs a row of its own: 312 may post in category 3 for 51 and 61 together, but
 * in category 7 only for 51. An empty list of departments gives true, so a caller that needs at
 * least one must check for it.
 */
export const mayPostIn = (world: World, staffId: unknown, categoryId: unknown, streamIds: string[]) =>
  streamIds.every((streamId) =>
    categoryAccess(world).some(
      (access) =>
        sameId(access.staffId, staffId) &&
        sameId(access.categoryId, categoryId) &&
        sameId(access.streamId, streamId),
    ),
  );

/**
 * A missing or blank search matches every name. Capitals, and spaces around the search, make no
 * difference.
 */
const holds = (name: string, search: unknown) =>
  name.toLowerCase().includes(
    String(search ?? '')
      .trim()
      .toLowerCase(),
  );

/**
 * The notices are counted at each call, so the number needs no upkeep when notices come or go.
 * addedOn is taken out of the rest to be sent as readable text.
 */
const categoryRecord = (world: World, { id, addedOn, ...category }: Category) => ({
  id,
  ...category,
  addedOn: readableDay(addedOn),
  noticecount: allNotices(world).filter(({ categoryId }) => categoryId === id).length,
});

function userRecord(world: World, staffId: string) {
  const person = byId(employees(world), staffId);
  const mine = categoryAccess(world).filter((access) => access.staffId === staffId);
  // The Set gathers the rows of one category into one record: 312 has three rows and gets two
  // records, with both departments of category 3 joined by a comma. PostedNotices counts this
  // person's notices in the category, whatever their department.
  const categories = [...new Set(mine.map(({ categoryId }) => categoryId))].map((categoryId) => ({
    id: categoryId,
    categoryName: byId(allCategories(world), categoryId)?.title ?? '',
    department: mine
      .filter((access) => access.categoryId === categoryId)
      .map(({ streamId }) => byId(world.streams, streamId)?.name)
      .join(','),
    PostedNotices: allNotices(world).filter(
      (notice) => notice.postedBy === staffId && notice.categoryId === categoryId,
    ).length,
  }));
  return {
    facultyId: staffId,
    facultyName: person ? fullName(person) : '',
    categoryObject: listed(categories, 'id').data,
  };
}

/** For those who manage the categories. */
const manager = (answer: Parameters<typeof only<'faculty'>>[1]) =>
  only('faculty', (asked) =>
    asked.account.grants.includes('manage_notice_category')
      ? answer(asked)
      : failed('You may not manage the categories.'),
  );

/**
 * The extras come last, so a key among them named status or message would replace the one given
 * here.
 */
const done = (message: string, more = {}) => ok({ status: 'success', message, ...more });

/**
 * Both values must be numbers: the sum would join strings, and '10' with '10' would end at 1010.
 */
const slice = <T>(list: T[], { offset, limit }: Payload) => list.slice(offset, offset + limit);

export const noticeCategories: Handlers = {
  'api-app/notice/category.php': {
    GetNoticeBoardCategoryList: ({ payload, world }) => {
      // Only the institute with the id 21 has categories; for any other the list is empty.
      const found = allCategories(world).filter(
        ({ title, status }) =>
          sameId(payload.iid, '21') &&
          holds(title, payload.filterCategoryName) &&
          (!payload.filterStatus || status === payload.filterStatus),
      );
      // The page is cut before the records are built, so notices are counted just for the
      // categories shown. category_count still covers all that matched.
      const { data, sortedIdArray } = listed(
        slice(found, payload).map((category) => categoryRecord(world, category)),
        'id',
      );
      return ok({ data, sequenceIdArray: sortedIdArray, category_count: found.length });
    },
    getUserAssignedCategoryList: only('faculty', ({ account, world }) => {
      // A row for any department is enough for a category to appear. Which departments those are
      // is answered by the next handler.
      const found = allCategories(world).filter(({ id }) =>
        categoryAccess(world).some((access) => access.staffId === account.id && access.categoryId === id),
      );
      const manages = account.grants.includes('manage_notice_category');
      return ok({
        data: listed(
          found.map(({ id, title, series }) => ({ id, categoryName: title, categorySeries: series })),
          'id',
        ).data,
        assignedCategoryCount: found.length,
        access_provided: { manage_notice_category: { isAccessGranted: String(manages) } },
      });
    }),
    getUserAssignedCategoryStreamList: only('faculty', ({ payload, account, world }) => {
      // Departments are tested one by one, because mayPostIn would ask for all of them at once if
      // they came in one list.
      const found = world.streams.filter(({ id }) => mayPostIn(world, account.id, payload.category_id, [id]));
      return ok({ data: Object.fromEntries(found.map(({ id, name }) => [id, { streamName: name }])) });
    }),
    AddNoticeBoardCategory: manager(({ payload, account, world }) => {
      const list = allCategories(world);
      // Compares without regard to capitals and to spaces around the new title, so ' library '
      // counts as the existing Library.
      if (list.some(({ title }) => title.toLowerCase() === payload.title.trim().toLowerCase()))
        return failed('There is such a category already.');
      const id = String(Math.max(0, ...list.map((category) => Number(category.id))) + 1);
      const { title, series, description, status } = payload;
      list.push({ id, title, series, description, status, addedOn: world.now() });
      // Whoever adds a category may post in it for the departments chosen in the form. Without a
      // choice nobody has access yet, and it has to be assigned later.
      give(world, account.id, id, payload.sidAccessArray ?? []);
      return done('The category has been added.', { UID: id });
    }),
    getIndividualNoticeCategoryDetails: only('faculty', ({ payload, world }) => {
      const category = byId(allCategories(world), payload.categoryId);
      return category
        ? ok({ data: { [category.id]: categoryRecord(world, category) } })
        : failed('This category is not there any more.');
    }),
    getIndividualNoticeCategoryAccessDetails: only('faculty', ({ payload, world }) => {
      // These are access rows and not people: somebody with two departments appears twice, each
      // time under the id of the row.
      const found = categoryAccess(world).filter(({ categoryId }) => sameId(categoryId, payload.categoryId));
      const records = found.map(({ id, staffId, streamId }) => {
        const person = byId(employees(world), staffId);
        return {
          id,
          faculty_id: staffId,
          facultyName: person ? fullName(person) : '',
          sid: streamId,
          streamName: byId(world.streams, streamId)?.name ?? '',
        };
      });
      return ok({ data: listed(records, 'id').data });
    }),
    UpdateNoticeBoardCategory: manager(({ payload, world }) => {
      const category = byId(allCategories(world), payload.uid);
      if (!category) return failed('This category is not there any more.');
      const { title, description, status } = payload;
      // Changes the stored object in place and leaves id, series and date as they were. All three
      // fields are written, so the form must send them all, even those that stay the same.
      Object.assign(category, { title, description, status });
      return done('The category has been updated.');
    }),
    DeleteNoticeBoardCategory: manager(({ payload, world }) => {
      const list = allCategories(world);
      const [id] = payload.categoryIdArray.map(String);
      // Notices point to their category by id, so a category that still has some must stay or they
      // would point to nothing.
      if (allNotices(world).some(({ categoryId }) => categoryId === id))
        return failed('The category still holds notices.');
      // Empties and refills the same array, because a new one would not reach the store. The
      // filtered rows are worked out before splice removes anything. An id that isn't there
      // changes nothing and still reports success.
      list.splice(0, list.length, ...list.filter((category) => category.id !== id));
      return done('The category has been deleted.');
    }),
    assignAccessCategory: manager(({ payload, world }) => {
      // The object maps each person to a list of departments. For category 7, { "340": ["51",
      // "61"] } adds one row, since 340 has 51 already.
      for (const [staffId, streamIds] of Object.entries<unknown[]>(payload.userIdSIDObject))
        give(world, staffId, payload.categoryId, streamIds);
      return done('The access has been granted.');
    }),
    // Without a category it takes everything away.
    removeUserCategoryAccess: manager(({ payload, world }) => {
      const list = categoryAccess(world);
      // A row goes when it meets all the conditions that were given. For 312 and category 3
      // without a department, the rows for 51 and 61 go and the one for category 7 stays.
      const goes = ({ staffId, categoryId, streamId }: Access) =>
        payload.user_id_array.some((id: unknown) => sameId(id, staffId)) &&
        (!payload.category_id || sameId(categoryId, payload.category_id)) &&
        (!payload.sid || sameId(streamId, payload.sid));
      list.splice(0, list.length, ...list.filter((access) => !goes(access)));
      return done('The access has been removed.');
    }),
    getUserManagementlist: manager(({ payload, world }) => {
      // Lists people with at least one access row, in the order of their first row; who loses the
      // last one disappears. Names come with the records, so the search has to follow them, and
      // totalCount is taken before the page is cut.
      const ids = [...new Set(categoryAccess(world).map(({ staffId }) => staffId))];
      const found = ids
        .map((id) => userRecord(world, id))
        .filter(({ facultyName }) => holds(facultyName, payload.filter_name));
      return ok({ data: listed(slice(found, payload), 'facultyId').data, totalCount: found.length });
    }),
  },
};
