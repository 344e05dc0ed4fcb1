/*
 * Serves the lists from which a sender picks many recipients at once: departments with their
 * groups, and the employees of an institute. Both handlers only read the world; they narrow by
 * institute first and then by the choices in the payload, where a blank choice means no limit.
 */
import { type Handlers, ok, only } from '#portal/handlers';
import { employees } from '#portal/institute/staff';
import { pageOf, sameId } from '#portal/lists';

/** Departments with their semesters, and the people who work in them, as those choose who reach many. */
export const directory: Handlers = {
  'api-app/admission/groupDetails.php': {
    GetStreamWiseGroupDetails: only('faculty', ({ payload, world }) => {
      // Turned into strings to match the ids of the streams. An empty list stands for all
      // departments of the institute.
      const wanted = payload.sidArray.map(String);
      const streams = world.streams.filter(
        ({ id, instituteId }) =>
          sameId(instituteId, payload.iid) && (wanted.length === 0 || wanted.includes(id)),
      );
      // A department without groups gets an empty object and still appears in the answer.
      const groupsOf = (streamId: string) =>
        Object.fromEntries(
          world.groups
            .filter((group) => group.streamId === streamId)
            .map(({ id, name }) => [id, { groupId: id, groupName: name }]),
        );
      return ok({
        data: Object.fromEntries(
          streams.map(({ id, name }) => [id, { stream_name: name, groups: groupsOf(id) }]),
        ),
      });
    }),
  },
  'api-app/instructor/facultyRegistration.php': {
    getFacultyList: ({ payload, world }) => {
      const search = String(payload.search).trim().toLowerCase();
      // The name is searched as first name, space, last name, so a search may run across both. A
      // selectedStream that is blank, 0 or not a number sets no limit, because Number gives 0 or
      // NaN for it.
      const found = employees(world).filter(
        ({ firstName, lastName, instituteId, streamId, staffType }) =>
          sameId(instituteId, payload.iid) &&
          `${firstName} ${lastName}`.toLowerCase().includes(search) &&
          (!payload.role || staffType === payload.role) &&
          (!Number(payload.selectedStream) || sameId(streamId, payload.selectedStream)),
      );
      // totalRecords is sent as a string and counts everybody found, not just those on this page.
      // The message is filled only when nobody was found.
      return ok({
        data: pageOf(found, payload.page_index, payload.limit).map(({ id, firstName, lastName }) => ({
          faculty_id: id,
          faculty_fname: firstName,
          faculty_lname: lastName,
        })),
        totalRecords: String(found.length),
        message: found.length > 0 ? '' : 'Nobody has such a name.',
      });
    },
  },
};
