/*
 * Shows learners their mentor, lists the teachers they could ask for, and keeps their requests. A
 * request is added as Pending and waits until decideMentorRequests settles it; approval writes the
 * new mentor into the learner, which is the field the other mentoring code reads. The assigned
 * mentor is therefore always looked up through the learner and not through the requests.
 */
import { type Asked, failed, type Handlers, ok, own } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';
import { menteesOf } from './mentoringData';

interface MentorRequest {
  id: string;
  learnerId: string;
  mentorId: string;
  /**
   * The department for which the mentor is asked; requestMentor checks that the mentor serves it.
   */
  streamId: string;
  comment: string;
  status: 'Pending' | 'Approved' | 'Rejected';
  on: Date;
  /**
   * Stays unset while the request is Pending.
   */
  decidedOn?: Date;
  /** Who became the mentor in place of the one asked for. */
  transferredTo?: string;
}

export const mentorRequests = part((world): MentorRequest[] => [
  {
    id: '71',
    learnerId: '4117',
    mentorId: '312',
    streamId: '51',
    comment: 'She teaches what I would like to do later.',
    status: 'Rejected',
    on: world.inDays(-120),
    decidedOn: world.inDays(-117),
  },
  {
    id: '72',
    learnerId: '4117',
    mentorId: '312',
    streamId: '51',
    comment: '',
    status: 'Approved',
    on: world.inDays(-90),
    decidedOn: world.inDays(-82),
    transferredTo: '311',
  },
]);

/** The faculty decides about all requests for a mentor that wait. */
export function decideMentorRequests(world: World, approved = true) {
  // The filter picks the waiting requests before the loop changes any status, and it yields the
  // stored objects themselves, so the changes last. Requests already decided keep their result and
  // date.
  for (const request of mentorRequests(world).filter(({ status }) => status === 'Pending')) {
    request.status = approved ? 'Approved' : 'Rejected';
    request.decidedOn = world.now();
    const learner = byId(world.learners, request.learnerId);
    // A rejection leaves the learner with the mentor they have. Approval replaces that mentor, and
    // with it passes on the right to read the learner's meetings. A request whose learner can't be
    // found is still decided.
    if (approved && learner) learner.mentorId = request.mentorId;
  }
}

/**
 * Gives a blank instead of undefined, so that the search can lowercase the result and the records
 * can show it as it is.
 */
const nameOf = (world: World, id?: string) => {
  const member = byId(world.faculty, id);
  return member ? fullName(member) : '';
};

function requestList({ payload, world }: Asked) {
  const { fromDate, toDate, filterName, offset, limit } = payload;
  // Both ends of the span count, since whole days are compared and the hour of the request plays
  // no part.
  const found = mentorRequests(world).filter(
    ({ learnerId, mentorId, on }) =>
      sameId(learnerId, payload.mentee_id) &&
      (!fromDate || day(on) >= fromDate) &&
      (!toDate || day(on) <= toDate) &&
      nameOf(world, mentorId).toLowerCase().includes(String(filterName).toLowerCase()),
  );
  // Requests are added at the end, so reversing puts the latest first: of the two examples, 72
  // comes before 71. toReversed makes a copy, and requestcount still covers all that matched.
  const some = found.toReversed().slice(Number(offset), Number(offset) + Number(limit));
  // The transfer fields are filled only when somebody else took over, as in request 72, where 312
  // was asked and 311 became the mentor. The transfer starts on the day of the decision, and its
  // end is counted from the present, like the spans in menteesOf.
  const record = ({ mentorId, streamId, status, on, decidedOn, transferredTo }: MentorRequest) => ({
    requested_on: readableDay(on),
    requestStatus: status,
    requested_to: nameOf(world, mentorId),
    department: byId(world.streams, streamId)?.name,
    transferredTo: nameOf(world, transferredTo),
    transferStartDate: transferredTo && decidedOn ? readableDay(decidedOn) : '',
    transferEndDate: transferredTo ? readableDay(world.inDays(160)) : '',
    updated_on: decidedOn ? readableDay(decidedOn) : '',
  });
  return ok({
    data: Object.fromEntries(some.map((request) => [request.id, record(request)])),
    sequenceIdArray: some.map(({ id }) => id),
    requestcount: found.length,
  });
}

function mentorList({ payload, world }: Asked) {
  const { institute_id, filtername, filterstream, offset, limit } = payload;
  // Keeps to teaching staff of one institute. Without a filterstream the department doesn't
  // matter; with one, it has to be among those the member serves.
  const found = world.faculty.filter(
    (member) =>
      member.staffType === 'teaching' &&
      sameId(member.instituteId, institute_id) &&
      (!filterstream || member.streamIds.includes(String(filterstream))) &&
      fullName(member).toLowerCase().includes(String(filtername).toLowerCase()),
  );
  // menteeCount below is the length of menteesOf, which includes former mentees.
  const some = found.slice(Number(offset), Number(offset) + Number(limit));
  return ok({
    data: Object.fromEntries(
      some.map((member) => [
        member.id,
        {
          mentorName: fullName(member),
          displayPic: world.photoUrl(member.picture),
          menteeCount: menteesOf(world, member).length,
        },
      ]),
    ),
    totalcount: found.length,
  });
}

function requestMentor({ payload, world }: Asked) {
  const all = mentorRequests(world);
  const mine = all.filter(({ learnerId }) => sameId(learnerId, payload.mentee_id));
  // A learner can have one waiting request at a time. The check stands before the push, so that
  // approving all requests together can't give one learner two mentors in turn.
  if (mine.some(({ status }) => status === 'Pending')) return failed('Your last request is still waiting.');
  const mentor = byId(world.faculty, payload.mentor_id);
  // An unknown mentor fails here as well, because the optional chain gives undefined. After this
  // check the mentor is known to exist.
  if (!mentor?.streamIds.includes(String(payload.stream_id)))
    return failed('This mentor does not serve the department.');
  // With the two examples in the list the next id is 73. It depends on the length, so requests
  // must stay in the list once they are added. Ids are stored as strings, like those of the
  // examples.
  all.push({
    id: String(71 + all.length),
    learnerId: String(payload.mentee_id),
    mentorId: mentor.id,
    streamId: String(payload.stream_id),
    comment: payload.mentee_comment,
    status: 'Pending',
    on: world.now(),
  });
  return ok({ status: 'success', message: 'Request sent.' });
}

/** Who mentors a learner, and who is asked to. */
export const mentors: Handlers = {
  'api-app/mentoring/mentoring.php': {
    GetAssignedMentorDetails: own(
      'mentee_id',
      ({ payload, world }) => {
        // Two steps: from the learner to their mentorId, and from there to the member of the
        // faculty. If either is missing there is no mentor, and data is an empty list instead of
        // an object.
        const mentor = byId(world.faculty, byId(world.learners, payload.mentee_id)?.mentorId);
        if (!mentor) return ok({ data: [] });
        // Leaves out departments of other institutes, even when the mentor serves them.
        const streams = world.streams.filter(
          ({ id, instituteId }) => mentor.streamIds.includes(id) && instituteId === mentor.instituteId,
        );
        return ok({
          data: {
            mentorName: fullName(mentor),
            displayPic: world.photoUrl(mentor.picture),
            assignedStreams: Object.fromEntries(streams.map(({ id, name }) => [id, { streamName: name }])),
            startDate: readableDay(world.inDays(-80)),
            endDate: readableDay(world.inDays(160)),
          },
        });
      },
      'parents',
    ),
    get_mentor_requests: own('mentee_id', requestList),
    checkMenteeRequestAccess: own('learnerId', () => ok({ isAccessGranted: 'true' })),
    GetMentoringMentorListWithMenteeCount: mentorList,
    mentor_request: own('mentee_id', requestMentor),
  },
};
