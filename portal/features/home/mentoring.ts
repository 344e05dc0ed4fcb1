/*
 * Follows a learner's `mentorId` to the faculty record and answers with the mentor's name and
 * picture; when no mentor is found, `data` is an empty array instead of an object.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId } from '#portal/lists';

export const mentoring: Handlers = {
  'api-app/mentoring/mentoring.php': {
    GetAssignedMentorDetails: own(
      'mentee_id',
      ({ payload, world }) => {
        const mentor = byId(world.faculty, byId(world.learners, payload.mentee_id)?.mentorId);
        return ok({
          data: mentor ? { mentorName: fullName(mentor), displayPic: world.photoUrl(mentor.picture) } : [],
        });
      },
      'parents',
    ),
  },
};
