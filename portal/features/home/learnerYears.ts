/*
 * Lists the groups a learner has in one academic year and lets the default among them be changed.
 * Both handlers find the year inside the learner's own record, and the update writes
 * `defaultGroupId` there, which the list then reads to mark one group as default.
 */
import { type Handlers, ok, own, refused } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';

/** A learner's semesters in each academic year. */
export const learnerYears: Handlers = {
  'api-app/learner/generic_api.php': {
    GetLearnerGroupBatchDetails: own(
      'userId',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.userId);
        const year = learner?.years.find(({ yearId }) => sameId(yearId, payload.AcademicYear));
        // Without a matching learner or year the test is undefined for each group, so the list
        // comes out empty.
        const groups = world.groups.filter(({ id }) => year?.groupIds.includes(id));
        return ok({
          groupDetailsArray: groups.map((group) => ({
            gid: group.id,
            streamid: group.streamId,
            streamname: byId(world.streams, group.streamId)?.name,
            grpname: group.name,
            default_group: group.id === year?.defaultGroupId ? 'default' : '',
          })),
        });
      },
      'parents',
      'staff',
    ),
  },
  'api-app/learner/StudentStreamAndGroupSetting.php': {
    UpdateStreamAndGroupAsDefaultForStudent: own(
      'studentId',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.studentId);
        const year = learner?.years.find(({ yearId }) => sameId(yearId, payload.acaYr));
        // A missing learner, a missing year and a group outside that year all end in this refusal,
        // so the assignment below has a year to write to.
        if (!year?.groupIds.includes(String(payload.groupId)))
          return refused('This semester is not one of yours in the chosen year.');
        year.defaultGroupId = String(payload.groupId);
        return ok();
      },
      'parents',
    ),
  },
};
