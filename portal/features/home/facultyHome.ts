/*
 * Lists the streams assigned to one member of the faculty, keyed by stream id and joined with the
 * short name of the institute that owns them.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { byId } from '#portal/lists';

export const facultyHome: Handlers = {
  'api-app/employeeManagement/employeemanagement.php': {
    getFacultyAssignedStreamList: own('faculty_id', ({ payload, world }) => {
      // An unknown member or one without streams ends in an empty `data` object, not in a refusal.
      const ids = byId(world.faculty, payload.faculty_id)?.streamIds ?? [];
      const mine = world.streams.filter(({ id }) => ids.includes(id));
      return ok({
        data: Object.fromEntries(
          mine.map(({ id, instituteId, name, programme }) => [
            id,
            {
              Id: id,
              iid: instituteId,
              Name: name,
              instituteShortName: world.institute(instituteId)?.shortName,
              plStreamName: programme,
            },
          ]),
        ),
      });
    }),
  },
};
