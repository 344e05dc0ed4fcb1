/*
 * Gathers what a parent sees: the institute's name and logo, the linked children, their current
 * semesters, and the counts on the dashboard. A parent's record holds only links to learners,
 * which `childrenOf` resolves for both lists of children. The counts go by the `studentId` in the
 * payload and combine notices, teaching sessions and events.
 */
import { allEvents } from '#portal/features/events/eventData';
import { allNotices, isFor } from '#portal/features/notices/noticeData';
import { type Handlers, ok, only, own, refused } from '#portal/handlers';
import type { Parent } from '#portal/institute/people';
import { semesterOf } from '#portal/institute/signIn';
import { sessionsOf } from '#portal/institute/teachingSessions';
import { byId, sameId } from '#portal/lists';
import { base64, day } from '#portal/text';
import type { World } from '#portal/world';

/** The lectures that a learner has today. */
function sessionsToday(world: World, learnerId: unknown) {
  // An unknown learner has no sessions, so the dashboard count becomes 0. Both sides of the date
  // comparison are day texts, which lets `===` work where two Date objects would never be equal.
  const learner = byId(world.learners, learnerId);
  const today = day(world.now());
  return learner ? sessionsOf(world, learner).filter(({ date }) => date === today) : [];
}

/**
 * Resolves each link to its learner and adds the `parentId` of that link. The spread makes a new
 * object, so the id is not written onto the learner record in the world.
 */
const childrenOf = (world: World, parent: Parent) =>
  parent.children.flatMap(({ learnerId, parentId }) => {
    const learner = byId(world.learners, learnerId);
    // Returning an empty array lets `flatMap` drop a link whose learner does not exist.
    return learner ? [{ ...learner, parentId }] : [];
  });

/** What a parent's home and profile show. */
export const parentAccount: Handlers = {
  'api-app/library/instructor.php': {
    getInstituteDetailsByIID: ({ payload, world }) => {
      const institute = world.institute(payload.iid);
      if (!institute) return refused('This institute does not exist.');
      return ok({
        data: { InstituteName: institute.name, Logo: world.logoUrl(institute.logo), city: institute.city },
      });
    },
  },
  'api-app/parent/parentdetails.php': {
    getParentKidsProfile: only('parent', ({ account, world }) => {
      const children = childrenOf(world, account).map((child) => ({
        studentId: child.id,
        parentId: child.parentId,
        InstituteId: child.instituteId,
        userId: child.textId,
        firstName: child.firstName,
        lastName: child.lastName,
        dob: child.dateOfBirth,
        mobile_number: child.mobileNumber,
        student_email: child.email,
        profile: world.photoUrl(child.picture),
      }));
      // Keyed by student id, so a learner linked twice would appear once, with the later link's
      // `parentId`.
      return ok({ data: Object.fromEntries(children.map((child) => [child.studentId, child])) });
    }),
  },
  'api-app/parent/mobileApp.php': {
    getStudentDetailsBasedOnParentId: only('parent', ({ payload, account, world }) => {
      // A parent may have children at several institutes; this list keeps those at the one in the
      // payload.
      const children = childrenOf(world, account).filter(({ instituteId }) =>
        sameId(instituteId, payload.iid),
      );
      const shown = children.map((child) => {
        // The semester is taken from the current year of the child's own institute. Where no group
        // or stream is found, their fields stay undefined and the child is still listed.
        const { group, stream } = semesterOf(world, child, world.currentYear(child.instituteId)?.id);
        return {
          studentId: child.id,
          sid: stream?.id,
          groupId: group?.id,
          groupName: group?.name,
          streamName: stream?.name,
          studentFirstName: child.firstName,
          studentLastName: child.lastName,
          studentEmail: base64(child.email),
        };
      });
      return ok({ data: Object.fromEntries(shown.map((child) => [child.studentId, child])) });
    }),
    getParentAppDashboardCount: own(
      'studentId',
      ({ payload, world }) => {
        // Shared by the notice and event counts, so both cover the same institute; the session
        // count depends on the learner alone.
        const here = ({ instituteId }: { instituteId: string }) => sameId(instituteId, payload.iid);
        const child = String(payload.studentId);
        // Notices are counted as unread by the child, not by the parent who asks.
        return ok({
          unreadNoticeCount: allNotices(world).filter(
            (notice) => here(notice) && isFor(notice, child) && !notice.readBy.has(child),
          ).length,
          sessionCount: sessionsToday(world, child).length,
          eventCount: allEvents(world).filter((event) => here(event) && event.start >= world.inDays(0))
            .length,
        });
      },
      'parents',
    ),
  },
};
