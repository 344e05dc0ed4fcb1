/*
 * Enrols people in a course, keeps its registration form and lists its learners. Assigning first
 * checks who asks, then drops ids that are already enrolled or belong to nobody, and enrols the
 * rest. The list reads the course's enrolments, filters them by type and scope, cuts out one page
 * and writes it in one of two shapes, for ordinary learners or for guests.
 */
import { type Asked, type Handlers, notAllowed, ok, refused } from '#portal/handlers';
import { studentById } from '#portal/institute/roll';
import { byId, sameId } from '#portal/lists';
import { dayAndTime } from '#portal/text';
import type { World } from '#portal/world';
import { authors, courseOf } from './courseAccess';
import { type Course, type Enrolment, enrol, enrolmentOf, learningStatus } from './courseData';
import { instituteHtml, mapOf, nameOfPerson, personOf } from './courseRecords';

const progressTexts = {
  completed: 'Completed',
  'in-progress': 'In progress',
  'not-yet-started': 'Not yet started',
};

/** Students on the roll may be enrolled without using the application themselves. */
const learnerOf = (world: World, id: string) => personOf(world, id) ?? studentById(world, id)?.student;

/**
 * Describes a learner to the course's authors, unlike the function of the same name in
 * courseRecords, which describes a course to its learner. `account` is undefined for a student
 * known just from the roll; the role then falls back to `learner` and the institute to that of the
 * course. Group and stream come from the first group id.
 */
function learnerRecord(world: World, course: Course, enrolment: Enrolment) {
  const { userId, assignedBy, addedOn } = enrolment;
  const person = learnerOf(world, userId);
  const account = personOf(world, userId);
  const { groupIds = [] } = studentById(world, userId) ?? {};
  const group = byId(world.groups, groupIds[0]);
  const status = learningStatus(course, enrolment);
  return {
    FirstName: person?.firstName,
    LastName: person?.lastName,
    role: account?.kind === 'faculty' ? 'instructor' : 'learner',
    instituteName: instituteHtml(world, account?.instituteId ?? course.instituteId),
    rollNo: person && 'rollNumber' in person ? person.rollNumber : '',
    groupName: group?.name ?? '',
    streamName: byId(world.streams, group?.streamId)?.name ?? '',
    assignedOn: dayAndTime(addedOn),
    assignedByName: nameOfPerson(world, assignedBy),
    courseProgress: progressTexts[status],
    courseCertificate: status === 'completed' ? 'Issued' : 'Not issued',
  };
}

/** Learners of other institutes are known by what they wrote into the form. */
const guestRecord = (world: World, course: Course, enrolment: Enrolment) => {
  // Guests get their role and institute under other keys, so both are taken out before the rest is
  // spread.
  const { role, instituteName, ...more } = learnerRecord(world, course, enrolment);
  return {
    ...more,
    name: nameOfPerson(world, enrolment.userId),
    designation: role,
    organizationName: instituteName,
  };
};

function assign({ payload, account, world }: Asked, course: Course) {
  const isSelf = payload.enroll_type === 'self-enrolled';
  // Made strings first, because the check below compares them with `account.id` by `===`, which a
  // number would fail.
  const ids: string[] = payload.user_ids.map(String);
  // One foreign id refuses the whole request, before anybody has been enrolled.
  if (isSelf && !ids.every((id) => id === account.id)) return notAllowed();
  // Assigning others takes a faculty account that names itself in `assigned_by`.
  const isOwnDoing = account.kind === 'faculty' && sameId(payload.assigned_by, account.id);
  if (!isSelf && !isOwnDoing) return notAllowed();
  // Skipped ids raise no error: of three ids with one already enrolled, two are enrolled and the
  // count is 2.
  const fresh = ids.filter((id) => !enrolmentOf(course, id) && learnerOf(world, id));
  for (const id of fresh)
    enrol(world, course, id, {
      type: payload.enroll_type,
      assignedBy: isSelf ? '' : account.id,
      form: payload.custom_registration_form_json ?? '',
    });
  return ok({
    courseAlreadyAssigned: fresh.length > 0 ? 'no' : 'yes',
    courseAssignedToCount: fresh.length,
    message: fresh.length > 0 ? 'The course has been assigned.' : 'The course was assigned before.',
  });
}

/** Who studies a course, and the form that they fill in first. */
export const enrolments: Handlers = {
  'api-app/lms/lms.php': {
    lms_getCustomizedRegistrationFormDetails: (asked) => ok({ customFormJson: courseOf(asked)?.form ?? '' }),
    lms_updateCustomizedRegistrationFormJson: authors(({ payload, course }) => {
      course.form = payload.customForm_json;
      return ok({ status: 'success', message: 'The registration form has been saved.' });
    }),
    lms_assignCourse: (asked) => {
      const course = courseOf(asked);
      return course ? assign(asked, course) : refused('There is no such course.');
    },
    lms_getCourseLearnersList: authors(({ payload, course, world }) => {
      // A guest has an account at another institute. Without an account there is no institute to
      // compare, so the student counts as the course's own.
      const isGuest = ({ userId }: Enrolment) => {
        const instituteId = personOf(world, userId)?.instituteId;
        return instituteId !== undefined && !sameId(instituteId, course.instituteId);
      };
      // Without a scope both kinds are listed, and as this is then false, they are written in the
      // ordinary shape.
      const global = payload.enrollment_scope === 'global';
      const found = course.enrolments.filter(
        (enrolment) =>
          enrolment.type === payload.enrollment_type &&
          (!payload.enrollment_scope || isGuest(enrolment) === global),
      );
      const write = global ? guestRecord : learnerRecord;
      // The page is cut after filtering, so the offset counts matches: offset 20 with limit 10
      // gives the 21st to the 30th. Both have to be numbers, as `+` would join texts.
      return ok({
        data: mapOf(found.slice(payload.offset, payload.offset + payload.limit), (enrolment) =>
          write(world, course, enrolment),
        ),
      });
    }),
  },
};
