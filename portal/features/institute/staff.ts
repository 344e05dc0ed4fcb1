/*
 * Lists and searches employees for several portal screens, each with its own field names and
 * paging. Every handler starts from employees(world), narrows it, and counts the matches, where it
 * gives a count, before cutting out a page. holds does the text search and record the short form
 * that three of the answers share.
 */
import { type Handlers, ok, only, open } from '#portal/handlers';
import { type Employee, employees } from '#portal/institute/staff';
import { byId, listed, pageOf, sameId } from '#portal/lists';

/**
 * Joins the texts with a space, so a search can run across them: "ta ra" finds Anita Rao, but "rao
 * anita" does not. A missing or blank search matches everybody.
 */
const holds = (search: unknown, ...texts: string[]) =>
  texts
    .join(' ')
    .toLowerCase()
    .includes(
      String(search ?? '')
        .trim()
        .toLowerCase(),
    );

const record = ({ id, textId, firstName, lastName }: Employee) => ({
  faculty_id: id,
  faculty_user_id: textId,
  faculty_fname: firstName,
  faculty_lname: lastName,
});

/** Everybody who works at an institute, as each of the portal's lists names them. */
export const staff: Handlers = {
  'api-app/instructor/facultyRegistration.php': {
    getFacultyList: ({ payload, world }) => {
      // A selectedStream of 0, empty or not a number means all streams, and an empty role means
      // all staff types.
      const found = employees(world).filter(
        ({ firstName, lastName, instituteId, streamId, staffType }) =>
          sameId(instituteId, payload.iid) &&
          holds(payload.search, firstName, lastName) &&
          (!payload.role || staffType === payload.role) &&
          (!Number(payload.selectedStream) || sameId(streamId, payload.selectedStream)),
      );
      return ok({
        data: pageOf(found, payload.page_index, payload.limit).map(record),
        totalRecords: String(found.length),
        message: found.length > 0 ? '' : 'Nobody has such a name.',
      });
    },
    getMultipleInstituteRegisteredFacultyList: only('faculty', ({ payload, world }) => {
      // Searches all institutes, and the textId as well as the names, which getFacultyList does
      // not.
      const found = employees(world).filter((one) =>
        holds(payload.search, one.firstName, one.lastName, one.textId),
      );
      const shown = pageOf(found, payload.page_index, payload.limit);
      return ok({ data: Object.fromEntries(shown.map((one) => [one.id, record(one)])) });
    }),
  },
  'api-app/employee/employee.php': {
    getEmployeeDetails: only('faculty', ({ payload, world }) => {
      // Without a page all are given.
      const { search, department, offset = 0, limit = 1000 } = payload;
      // As with selectedStream above, a department of 0 or none means no restriction.
      const found = employees(world).filter(
        (one) =>
          sameId(one.instituteId, payload.institute_id) &&
          (!Number(department) || sameId(one.streamId, department)) &&
          holds(search, one.firstName, one.lastName, one.textId),
      );
      // The offset counts people, not pages: offset 20 with limit 10 gives the 21st to the 30th.
      // The order goes out separately as sequenceIdArray, because an object puts number-like keys
      // in ascending order whatever order they were added in.
      const { data, sortedIdArray } = listed(
        found.slice(offset, offset + limit).map((one) => ({
          FacultyId: one.id,
          FirstName: one.firstName,
          LastName: one.lastName,
          faculty_dp: one.picture && world.photoUrl(one.picture),
          usertextid: one.textId,
          designation: one.designation,
          defaultStream: byId(world.streams, one.streamId)?.name ?? '',
        })),
        'FacultyId',
      );
      return ok({ data, sequenceIdArray: sortedIdArray, totalCount: found.length });
    }),
  },
  'api-app/generic_api.php': {
    GetInstituteTeachingNonTeachingList: open(({ payload, world }) =>
      ok({
        data: employees(world)
          .filter(({ instituteId }) => sameId(instituteId, payload.iid))
          .map(record),
      }),
    ),
  },
};
