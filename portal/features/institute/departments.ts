/*
 * Answers which departments, streams and groups an institute has, in the differing shapes the
 * portal's calls expect. The handlers only read: they filter the world's lists by the ids in the
 * payload and rename the fields. someOf and titlesOf hold the two steps that several of them
 * share, choosing by a list of ids and finding the groups of a stream.
 */
import { type Handlers, ok, only, open } from '#portal/handlers';
import { departments as largerOnes } from '#portal/institute/institutes';
import { byId, listed, sameId } from '#portal/lists';
import type { World } from '#portal/world';

/**
 * A missing or empty list means no restriction, not an empty result.
 */
const someOf = (wanted: unknown[] = [], id: string) =>
  wanted.length === 0 || wanted.some((one) => sameId(one, id));

/**
 * Calls the name title, which some answers send as it is and GetStreamWiseGroupDetails renames to
 * groupName.
 */
const titlesOf = (world: World, streamId: unknown) =>
  world.groups
    .filter((group) => sameId(group.streamId, streamId))
    .map(({ id, name }) => ({ id, title: name }));

/** Departments, which the portal calls streams, and their semesters, which it calls groups. */
export const departments: Handlers = {
  'api-app/settings/instituteDepartments.php': {
    GetInstituteDepartment: ({ payload }) => {
      const found = largerOnes.filter(({ instituteId }) => sameId(instituteId, payload.iid));
      // Only data is passed on, without the sortedIdArray that listed gives as well.
      const { data } = listed(
        found.map(({ id, name }) => ({ unique_id: id, department_name: name })),
        'unique_id',
      );
      return ok({ data });
    },
  },
  'api-app/admission/streamManagement.php': {
    // A member's own ones, or all or some of the institute's.
    GetInstituteStreamsObject: ({ payload, world }) => {
      const { iid, facultyId, departmentForFilter: department, sidArray } = payload;
      const mine = byId(world.faculty, facultyId)?.streamIds ?? [];
      const ofDepartment = byId(largerOnes, department)?.streamIds ?? [];
      // All conditions must hold together. For a member with streams 3 and 4 and a sidArray of 4
      // and 5, only 4 is left. An unknown member or department has no streams and so gives an
      // empty answer, while one left out does not restrict.
      const found = world.streams.filter(
        ({ id, instituteId }) =>
          sameId(instituteId, iid) &&
          (!facultyId || mine.includes(id)) &&
          (!department || ofDepartment.includes(id)) &&
          someOf(sidArray, id),
      );
      return ok({ data: Object.fromEntries(found.map(({ id, name }) => [id, { stream_name: name }])) });
    },
  },
  'api-app/admission/groupDetails.php': {
    GetGroupList: only('faculty', ({ payload, world }) => {
      // Goes by stream alone, so without a sidArray the groups of every institute are given.
      const found = world.groups.filter(({ streamId }) => someOf(payload.sidArray, streamId));
      return ok({ data: Object.fromEntries(found.map(({ id, name }) => [id, { groupName: name }])) });
    }),
    GetStreamWiseGroupDetails: only('faculty', ({ payload, world }) => {
      const found = world.streams.filter(
        ({ id, instituteId }) => sameId(instituteId, payload.iid) && someOf(payload.sidArray, id),
      );
      // A stream without groups stays in the answer with an empty object.
      const groupsOf = (streamId: string) =>
        Object.fromEntries(
          titlesOf(world, streamId).map(({ id, title }) => [id, { groupId: id, groupName: title }]),
        );
      return ok({
        data: Object.fromEntries(
          found.map(({ id, name }) => [id, { stream_name: name, groups: groupsOf(id) }]),
        ),
      });
    }),
    group_getActiveGroupWithEvenOddDisplayType: ({ payload, world }) =>
      ok(listed(titlesOf(world, payload.sid), 'id')),
  },
  'api-app/generic_api.php': {
    getInstituteStreamList: open(({ payload, world }) =>
      ok({
        streamData: world.streams
          .filter(({ instituteId }) => sameId(instituteId, payload.iid))
          .map(({ id, name }) => ({ sid: id, name })),
      }),
    ),
    getStreamGroupList: open(({ payload, world }) => ok({ streamGroupList: titlesOf(world, payload.sid) })),
  },
};
