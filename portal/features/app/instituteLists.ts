/*
 * Looks up staff, departments and subjects by the ids in the payload and renames their fields for
 * the reply. It changes nothing, and a filter without matches gives an empty list or object
 * instead of a refusal.
 */
import { type Handlers, ok, open } from '#portal/handlers';
import { curriculum } from '#portal/institute/courses';
import { employees } from '#portal/institute/staff';
import { sameId } from '#portal/lists';

/** What the filters of many areas offer: staff, departments and subjects. */
export const instituteLists: Handlers = {
  'api-app/generic_api.php': {
    GetInstituteTeachingNonTeachingList: open(({ payload, world }) =>
      ok({
        data: employees(world)
          .filter(({ instituteId }) => sameId(instituteId, payload.iid))
          .map(({ id, firstName, lastName }) => ({
            faculty_id: id,
            faculty_fname: firstName,
            faculty_lname: lastName,
          })),
      }),
    ),
    getInstituteStreamList: open(({ payload, world }) =>
      ok({
        streamData: world.streams
          .filter(({ instituteId }) => sameId(instituteId, payload.iid))
          .map(({ id, name }) => ({ sid: id, name })),
      }),
    ),
  },
  'api-app/academicPlanning/subject.php': {
    // The reply is an object keyed by subject id, not a list.
    getSubjectDetailsList: ({ payload, world }) => {
      // Strings are needed because includes compares strictly: the number 503 would not match the
      // group "503". The payload must hold an array here.
      const groupIds: string[] = payload.groupIdArray.map(String);
      const found = curriculum(world).subjects.filter(
        ({ groupId, yearId }) => groupIds.includes(groupId) && sameId(yearId, payload.academic_Year),
      );
      return ok({ data: Object.fromEntries(found.map(({ id, name }) => [id, { courseText: name }])) });
    },
  },
};
