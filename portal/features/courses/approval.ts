/*
 * Handles two kinds of consent for courses: the approval of units, and requests to write a course
 * together. Units change status in batches, which are checked with mayMove and then noted in each
 * unit's history. A collaboration request is stored in its course with three separate decisions,
 * by the sender's admin, the receiver and the receiver's admin; decide builds the handler for each
 * side, and requestsOf lists requests by the state of one side. Who approves whose courses is kept
 * in the approvers map, keyed by the instructor's id, which approves reads and changeApprovers
 * writes.
 */
import {
  type Asked,
  failed,
  type Handlers,
  notAllowed,
  ok,
  own,
  type Payload,
  refused,
} from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { employees } from '#portal/institute/staff';
import { byId, pageOf, sameId } from '#portal/lists';
import type { World } from '#portal/world';
import { admins, authors, courseOf } from './courseAccess';
import {
  allCourses,
  approvers,
  type Collaboration,
  type Course,
  isAuthor,
  isCollaborator,
  isLmsAdmin,
  newId,
  type Status,
  type Unit,
} from './courseData';
import {
  contentRecord,
  instituteHtml,
  mapOf,
  nameOfPerson,
  namesOf,
  personOf,
  timeText,
} from './courseRecords';

/**
 * The most requests a course may hold. Each entry in collaborations counts, also a declined one.
 */
const most = 5;

/**
 * Two kinds of people pass: the approver set for the course's creator, and an LMS admin of the
 * institute the course belongs to. The approver hangs on the creator and not on the course, so
 * changeApprovers shifts all courses of an instructor at once.
 */
const approves = (world: World, account: Asked['account'], course: Course) =>
  sameId(approvers(world).get(course.createdBy)?.approverId, account.id) ||
  (isLmsAdmin(account) && account.instituteId === course.instituteId);

const unitsWith = ({ units }: Course, status: Status) =>
  units.filter((unit) => unit.status === status).length;

/** Authors ask, approvers decide; nobody approves what isn't waiting. */
const mayMove = (unit: Unit, to: Status, isApprover: boolean) =>
  ['approved', 'requested-for-change'].includes(to)
    ? isApprover && unit.status === 'requested-for-approval'
    : unit.status !== 'requested-for-approval';

/**
 * The id alone must find the request, so the courses are searched in turn. The course comes along
 * because the rules given to decide may need it.
 */
const received = (world: World, { payload }: Pick<Asked, 'payload'>) => {
  for (const course of allCourses(world)) {
    const request = byId(course.collaborations, payload.collaboration_request_id);
    if (request) return { course, request };
  }
  return undefined;
};

/**
 * Each name is both the property of Collaboration that holds the decision and the start of the
 * keys in an answer, so renaming one changes what is sent.
 */
type Side = 'senderAdmin' | 'receiver' | 'receiverAdmin';

/** The requests whose decision on one side reads as asked. */
const requestsOf = (
  world: World,
  side: Side,
  status: string,
  isMine: (course: Course, request: Collaboration) => boolean,
) =>
  allCourses(world).flatMap((course) =>
    course.collaborations
      .filter((request) => request[side].status === status && isMine(course, request))
      .map((request) => ({ course, request })),
  );

/**
 * For 'receiverAdmin' the keys are receiverAdminStatus, receiverAdminComment and so on. Names are
 * left out for 'receiver': requestRecord spreads this after invitedRecord, and names taken from
 * by, which is unset until the receiver decides, would replace those found by receiverId.
 */
const decisionRecord = (world: World, side: Side, request: Collaboration) => {
  const { status, comment, at, by } = request[side];
  return {
    [`${side}Status`]: status,
    [`${side}Comment`]: comment,
    [`${side}Timestamp`]: timeText(at),
    ...(side !== 'receiver' && namesOf(world, side, by)),
  };
};

interface CourseRequest {
  course: Course;
  request: Collaboration;
}

const senderRecord = (world: World, { course, request }: CourseRequest) => ({
  courseTitle: course.title,
  ...namesOf(world, 'sender', course.createdBy),
  senderInstituteName: instituteHtml(world, course.instituteId),
  senderTimestamp: timeText(request.at),
});

const invitedRecord = (world: World, { receiverId, receiverAdmin }: Collaboration) => ({
  ...namesOf(world, 'receiver', receiverId),
  receiverInstituteName: instituteHtml(world, personOf(world, receiverId)?.instituteId),
  ...namesOf(world, 'receiverAdmin', receiverAdmin.by),
  receiverAdminTimestamp: timeText(receiverAdmin.at),
});

const requestRecord = (world: World, { course, request }: CourseRequest) => ({
  collaborationRequestId: request.id,
  courseId: course.id,
  ...senderRecord(world, { course, request }),
  senderComment: request.comment,
  ...invitedRecord(world, request),
  ...decisionRecord(world, 'senderAdmin', request),
  ...decisionRecord(world, 'receiver', request),
  ...decisionRecord(world, 'receiverAdmin', request),
});

/**
 * Makes the handler for one side's decision, with may saying who can take it. An unknown request
 * and a forbidden one get the same answer. The status is stored in lower case, so 'Approved'
 * becomes 'approved', the form that requestsOf compares with.
 */
const decide =
  (side: Side, may: (asked: Asked, course: Course, request: Collaboration) => boolean) => (asked: Asked) => {
    const { payload, account, world } = asked;
    const found = received(world, asked);
    if (!found || !may(asked, found.course, found.request)) return notAllowed();
    // The decision is replaced as a whole and not edited, because the three sides of a new request
    // start out sharing one object; writing into it would decide for all three. A later decision
    // overwrites the earlier one.
    found.request[side] = {
      status: String(payload.status).toLowerCase() as 'approved' | 'declined',
      comment: payload.comment,
      at: world.now(),
      by: account.id,
    };
    return ok({
      status: 'success',
      message: `The request has been ${String(payload.status).toLowerCase()}.`,
    });
  };

/**
 * Reads the institute from the receiver's own record at each call, so requests follow a person
 * whose institute changes. An unknown receiver gives undefined.
 */
const instituteOf = (world: World, { receiverId }: Collaboration) => personOf(world, receiverId)?.instituteId;

function verify(course: Course, { payload, account, world }: Asked<Faculty>) {
  // The typed address is trimmed and put in lower case, so it matches a stored one that is in
  // lower case. Without a match person is undefined, known is false and the answer holds 'false'
  // with empty ids.
  const person = world.faculty.find(({ email }) => email === payload.email_id.trim().toLowerCase());
  const known = course.collaborations.some(({ receiverId }) => receiverId === person?.id);
  return {
    CollaborationLimitExceeded: course.collaborations.length >= most ? 'yes' : 'no',
    isCourseCreator: person?.id === account.id ? 'yes' : 'no',
    alreadyCollaboratedInstructor: known ? 'yes' : 'no',
    data: {
      isVerified: String(person !== undefined),
      requestedFacultyId: person?.id ?? '',
      requestedFacultyInstituteId: person?.instituteId ?? '',
      courseDetails: {
        createdByName: nameOfPerson(world, course.createdBy),
        instituteName: instituteHtml(world, course.instituteId),
        courseTitle: course.title,
      },
      collaboratorDetails: mapOf(
        course.collaborations.filter(({ receiverId }) => isCollaborator(course, receiverId)),
        ({ receiverId }) => {
          const { firstName: firtsName, lastName, instituteId } = personOf(world, receiverId) ?? {};
          return { firtsName, lastName, instituteName: instituteHtml(world, instituteId) };
        },
      ),
    },
  };
}

const approverRecord = (world: World, instructorId: string) => {
  const entry = approvers(world).get(instructorId);
  return {
    instructorId: Number(instructorId),
    ...namesOf(world, 'instructor', instructorId),
    approverId: entry?.approverId,
    ...namesOf(world, 'approver', entry?.approverId),
    addedById: entry?.addedBy,
    ...namesOf(world, 'addedBy', entry?.addedBy),
    addedOn: timeText(entry?.addedOn),
    lastUpdatedById: entry?.updatedBy,
    ...namesOf(world, 'lastUpdatedBy', entry?.updatedBy),
    lastUpdatedOn: entry?.updatedOn ? timeText(entry.updatedOn) : '0000-00-00 00:00:00',
  };
};

function changeApprovers(world: World, { instructor_ids, approver_id, updated_by }: Payload) {
  const ids: string[] = instructor_ids.split(',');
  // An instructor can't be set as their own approver, and one such id stops the whole batch before
  // anything is written: '12,15' with approver 15 changes neither.
  if (ids.some((id) => sameId(id, approver_id)))
    return ok({ updatedInstructorIdsCount: 0, ApproverSameAsInstructor: 'yes' });
  for (const id of ids) {
    // A known instructor keeps id, addedBy and addedOn, while the approver and the updated values
    // are replaced. The ids serve as map keys just as split leaves them, so the list must have no
    // spaces for approves to find them.
    const known = approvers(world).get(id) ?? {
      id: newId(world),
      addedBy: String(updated_by),
      addedOn: world.now(),
    };
    approvers(world).set(id, {
      ...known,
      approverId: String(approver_id),
      updatedBy: String(updated_by),
      updatedOn: world.now(),
    });
  }
  return ok({ updatedInstructorIdsCount: ids.length, ApproverSameAsInstructor: 'no' });
}

/** Who checks courses, and who writes them together. */
export const approval: Handlers = {
  'api-app/lms/lms.php': {
    lms_getCoursesCount: own('faculty_id', ({ account }) => ok({ isAdmin: String(isLmsAdmin(account)) })),
    lms_updateCourseApprovalRequest: own('user_id', (asked) => {
      const { payload, account, world } = asked;
      const course = courseOf(asked);
      if (!course) return notAllowed();
      const isApprover = approves(world, account, course);
      if (!isApprover && !isAuthor(course, account.id)) return notAllowed();
      const ids = payload.unit_ids.split(',');
      const units = course.units.filter(({ id }) => ids.includes(id));
      // The batch is checked as a whole before a unit changes, so one unit that can't move holds
      // back the rest. Asking again for a unit that already waits is refused. Ids that aren't in
      // the course are passed over above, unless none is left.
      if (units.length === 0 || !units.every((unit) => mayMove(unit, payload.action, isApprover)))
        return failed('The status of these units can not be changed in this way.');
      for (const unit of units) {
        unit.status = payload.action;
        unit.history.push({
          action: payload.action,
          at: world.now(),
          userId: account.id,
          comment: payload.comment,
        });
      }
      return ok({ status: 'success', message: 'The status has been changed.' });
    }),
    lms_getCourseApprovalHistory: (asked) => {
      const history = byId(courseOf(asked)?.units ?? [], asked.payload.unit_id)?.history ?? [];
      return ok({
        data: history.map(({ action, at, userId, comment }) => ({
          action,
          actionTimestamp: timeText(at),
          ...namesOf(asked.world, 'user', userId),
          comment,
        })),
      });
    },
    lms_getCourseApprovalHistoryDetailsList: own('faculty_id', ({ payload, account, world }) => {
      // The asked status picks the courses, but the three counts are given whatever it was: a
      // course found for its 2 waiting units also shows its 4 approved ones.
      const found = allCourses(world).filter(
        (course) => approves(world, account, course) && unitsWith(course, payload.status) > 0,
      );
      return ok({
        data: mapOf(found, (course) => ({
          courseId: course.id,
          courseTitle: course.title,
          courseCreatedBy: nameOfPerson(world, course.createdBy),
          ApprovedUnitsCount: unitsWith(course, 'approved'),
          requestedForChangeUnitsCount: unitsWith(course, 'requested-for-change'),
          requestedForApprovalUnitsCount: unitsWith(course, 'requested-for-approval'),
        })),
      });
    }),
    lms_getCourseDetailsForAdminToPreview: own('user_id', (asked) => {
      const course = courseOf(asked);
      if (!course || !approves(asked.world, asked.account, course))
        return ok({ data: [], message: 'This course is not available.' });
      return ok({ data: contentRecord(asked.world, course) });
    }),
    lms_getInstructorApproverList: admins(({ payload, world }) => {
      // Setting a known key in a Map keeps its place, so a change of approver doesn't shift the
      // pages. The answer is keyed by the entry's own id, not the instructor's.
      const ids = [...approvers(world).keys()];
      const page = pageOf(ids, payload.page_index, payload.limitPerPage);
      return ok({
        data: Object.fromEntries(page.map((id) => [approvers(world).get(id)?.id, approverRecord(world, id)])),
      });
    }),
    lms_updateCourseApprover: admins(({ payload, world }) =>
      byId(employees(world), payload.approver_id)
        ? changeApprovers(world, payload)
        : refused('There is no such member of staff.'),
    ),
    lms_getMyCollaborationRequestsList: authors(({ course, world }) =>
      ok({ data: mapOf(course.collaborations, (request) => requestRecord(world, { course, request })) }),
    ),
    lms_verifyCollaborator: authors(({ course, ...asked }) => ok(verify(course, asked))),
    lms_sendCollaborationRequest: authors(({ payload, course, world }) => {
      const { receiver_id, sender_comment } = payload;
      // A person can be invited once for a course, even after declining, and the creator not at
      // all.
      const isKnown = course.collaborations.some(({ receiverId }) => sameId(receiverId, receiver_id));
      if (course.collaborations.length >= most || isKnown || sameId(receiver_id, course.createdBy))
        return failed('This request can not be sent.');
      // An empty status means undecided. The one object serves all three sides, which holds while
      // decide replaces it and doesn't write into it.
      const open = { status: '' as const, comment: '' };
      course.collaborations.push({
        id: newId(world),
        receiverId: String(receiver_id),
        comment: sender_comment,
        at: world.now(),
        senderAdmin: open,
        receiver: open,
        receiverAdmin: open,
      });
      return ok({ status: 'success', message: 'The request has been sent.' });
    }),
    lms_getMyCollaborationRequestsListForReceiver: own('receiver_id', ({ payload, account, world }) => {
      const found = requestsOf(
        world,
        'receiver',
        payload.status,
        (_, { receiverId }) => receiverId === account.id,
      );
      return ok({
        data: Object.fromEntries(found.map((one) => [one.request.id, requestRecord(world, one)])),
      });
    }),
    lms_updateCollaborationRequestStatusByReceiver: decide(
      'receiver',
      ({ account }, _, { receiverId }) => receiverId === account.id,
    ),
    /** In groups: each course that has such a request, with all who were invited to it, however that was decided. */
    lms_getCollaborationRequestsListForSenderAdmin: admins(({ payload, account, world }) => {
      const found = requestsOf(
        world,
        'senderAdmin',
        payload.status,
        ({ instituteId }) => instituteId === account.instituteId,
      );
      // Keyed by the creator's id, then by course id: creator 7 with courses 3 and 4 gives one
      // entry 7 that holds 3 and 4. If two requests of a course match, the second writes over the
      // first, so senderTimestamp is that of the later one in the list.
      const data: Record<string, Record<string, object>> = {};
      for (const { course, request } of found) {
        data[course.createdBy] ??= {};
        Object.assign(data[course.createdBy] ?? {}, {
          [course.id]: {
            ...senderRecord(world, { course, request }),
            collaboratorDetails: mapOf(course.collaborations, (one) => invitedRecord(world, one)),
          },
        });
      }
      return ok({ data });
    }),
    lms_updateCollaborationRequestStatusByRequesterAdmin: decide(
      'senderAdmin',
      ({ account }, course) => isLmsAdmin(account) && course.instituteId === account.instituteId,
    ),
    lms_getCollaborationRequestsListForReceiverAdmin: admins(({ payload, account, world }) => {
      const found = requestsOf(
        world,
        'receiverAdmin',
        payload.status,
        (_, request) => instituteOf(world, request) === account.instituteId,
      );
      // Keyed by course id here, then by request id, so several requests for one course stand side
      // by side.
      const data: Record<string, Record<string, object>> = {};
      for (const one of found) {
        data[one.course.id] ??= {};
        Object.assign(data[one.course.id] ?? {}, { [one.request.id]: requestRecord(world, one) });
      }
      return ok({ data });
    }),
    lms_updateCollaborationRequestStatusByReceiverAdmin: decide(
      'receiverAdmin',
      ({ account, payload, world }, course, request) =>
        isLmsAdmin(account) &&
        sameId(payload.course_id, course.id) &&
        instituteOf(world, request) === account.instituteId,
    ),
  },
};
