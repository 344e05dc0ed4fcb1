/*
 * Lets a mentor plan meetings, choose who comes, mark attendance and respond to answers. Two
 * wrappers stand before nearly all handlers: one compares the mentor named in the payload with the
 * account, the other looks up the meeting and checks who holds it. Behind them the handlers change
 * the stored meeting in place, and lists and counts work out its state anew from its marks and its
 * day. Lists are filtered first, counted, and then cut to a page.
 */
import {
  type Asked,
  failed,
  type Handler,
  type Handlers,
  notAllowed,
  ok,
  only,
  refused,
} from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { fullName } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import type { World } from '#portal/world';
import { questionList } from './menteeMeetings';
import { type Meeting, meetingOf, meetings, menteesOf, newMeeting, startOf, stateOf } from './mentoringData';

/** For the mentor whom the payload names under `field`. */
const mentor = (field: string, answer: (asked: Asked<Faculty>) => object): Handler =>
  only('faculty', (asked) =>
    sameId(asked.payload[field], asked.account.id) ? ok({ ...answer(asked) }) : notAllowed(),
  );

/** For the mentor who holds the meeting that the payload names under `field`. */
const ofMeeting = (field: string, answer: (meeting: Meeting, asked: Asked<Faculty>) => object): Handler =>
  only('faculty', (asked) => {
    // An unknown meeting has no mentorId to match, so it is turned away like somebody else's. The
    // functions passed in here can therefore take it for granted that the meeting exists and
    // belongs to the account.
    const meeting = meetingOf(asked.world, asked.payload[field]);
    return meeting?.mentorId === asked.account.id ? ok({ ...answer(meeting, asked) }) : notAllowed();
  });

/**
 * Newest first, so coming meetings stand before past ones. The filter yields a new array, which
 * keeps the sort away from the stored list.
 */
const own = ({ world, account }: Asked<Faculty>) =>
  meetings(world)
    .filter(({ mentorId }) => mentorId === account.id)
    .sort((one, other) => startOf(other).getTime() - startOf(one).getTime());

/**
 * Attendance counts the marks that are true, so absent and unmarked mentees both lower it: meeting
 * 901 gives 2/3 and meeting 902 gives 1/3. completionStatus stays blank for every state but
 * Completed.
 */
const meetingRecord = (world: World, meeting: Meeting) => ({
  unique_id: meeting.id,
  agenda: meeting.agenda,
  date: readableDay(startOf(meeting)),
  editdate: meeting.day,
  completionStatus: stateOf(world, meeting) === 'Completed' ? 'completed' : '',
  attendance: `${meeting.menteeIds.filter((id) => meeting.present[id]).length}/${meeting.menteeIds.length}`,
  time: meeting.time,
  duration: meeting.duration,
  remark: meeting.remark,
  joining_link: meeting.joiningLink,
});

/** Records by id with their order, and a page of them. */
const page = <T extends object>(
  rows: T[],
  id: keyof T,
  { offset, limit }: Asked['payload'],
): { data: Record<string, T>; ids: string[] } => {
  // Offset 10 and limit 10 give the rows 10 to 19. An offset past the end gives an empty page, and
  // so does a missing limit, since NaN counts as 0 in slice. The ids carry the order because an
  // object lists number-like keys by size, not by insertion.
  const some = rows.slice(Number(offset), Number(offset) + Number(limit));
  return {
    data: Object.fromEntries(some.map((row) => [String(row[id]), row])),
    ids: some.map((row) => String(row[id])),
  };
};

function menteeList(asked: Asked<Faculty>) {
  const { payload, world, account } = asked;
  const { filterstatus, searchname, iidArray } = payload;
  // A learner counts when their institute is among those asked for; an empty iidArray finds
  // nobody.
  const all = menteesOf(world, account).filter(({ learner }) =>
    iidArray.some((iid: unknown) => sameId(iid, learner.instituteId)),
  );
  // Any status other than Active asks for the former mentees, and a blank one for both kinds.
  const found = all.filter(
    ({ learner, active }) =>
      (!filterstatus || active === (filterstatus === 'Active')) &&
      fullName(learner).toLowerCase().includes(String(searchname).toLowerCase()),
  );
  const rows = found.map(({ learner, from, to, active }) => ({
    mentee_id: learner.id,
    studentIid: learner.instituteId,
    mentee_name: fullName(learner),
    profilePic: learner.picture && world.photoUrl(learner.picture),
    duration: `${readableDay(from)} to ${readableDay(to)}`,
    status: active ? 'Active' : 'Inactive',
    instituteShortName: world.institute(learner.instituteId)?.shortName,
    studentId: learner.textId,
    gender: learner.gender,
    menteeMobileNo: learner.mobileNumber,
    menteeEmailId: learner.email,
  }));
  // The page is cut last, so menteecount covers all that matched. activeMenteeCount is taken
  // before the status and name filters and doesn't change as the mentor searches.
  const { data, ids } = page(rows, 'mentee_id', payload);
  return {
    data,
    sequenceIdArray: ids,
    menteecount: found.length,
    activeMenteeCount: all.filter(({ active }) => active).length,
  };
}

/** What the form of a meeting brings; nothing when somebody in it isn't a mentee of the mentor. */
function formOf({ payload, world, account }: Asked<Faculty>) {
  // Dropping empty parts turns a blank input into an empty list instead of a list with one blank
  // id. That empty list passes the check below, so each caller decides whether a meeting may have
  // no mentees.
  const menteeIds: string[] = payload.mentee_id_input.split(',').filter(Boolean);
  // Former mentees are known too, because menteesOf returns them along with the present ones.
  const known = menteesOf(world, account).map(({ learner }) => learner.id);
  if (!menteeIds.every((id) => known.includes(id))) return undefined;
  const { agenda, date, time, duration, remark, joining_link } = payload;
  return { agenda: agenda.trim(), day: date, time, duration, remark, joiningLink: joining_link, menteeIds };
}

function addMeeting(asked: Asked<Faculty>) {
  const form = formOf(asked);
  // Catches both an unknown mentee, where there is no form, and a form without anybody in it.
  if (!form?.menteeIds.length) return refused('Please choose some of your mentees.');
  const all = meetings(asked.world);
  // The id comes from the length of the list: with the five meetings of the start the next one is
  // 925. This stays unique as long as meetings are never taken out of the list. The questions are
  // the usual ones, since the form brings none.
  all.push(newMeeting({ ...form, id: String(920 + all.length), mentorId: asked.account.id }));
  return { message: 'Meeting created successfully.' };
}

function updateMeeting(meeting: Meeting, asked: Asked<Faculty>) {
  const form = formOf(asked);
  if (!form) return failed('Somebody in this meeting is not one of your mentees.');
  // Overwrites what the form holds and keeps the id, mentor, questions, marks, answers and
  // responses. A mentee added to a completed meeting has no mark yet, so the meeting stops being
  // Completed.
  Object.assign(meeting, form);
  return { status: 'success', message: 'Meeting updated successfully.' };
}

/**
 * Attendance has three cases. A mentee without a mark turns into the key 'undefined', which is not
 * in this table, and the caller then sends a blank.
 */
const marks: Record<string, string> = { true: 'yes', false: 'no' };

function menteesOfMeeting({ menteeIds, present }: Meeting, { payload, world }: Asked) {
  const wanted = String(payload.searchmentee).toLowerCase();
  // An id without a learner is dropped here, so menteescount can be smaller than the number of ids
  // in the meeting.
  const found = menteeIds
    .flatMap((id) => byId(world.learners, id) ?? [])
    .filter((learner) => fullName(learner).toLowerCase().includes(wanted));
  return {
    data: Object.fromEntries(
      found.map((learner) => [
        learner.id,
        {
          menteeId: learner.id,
          MenteeName: fullName(learner),
          MenteeProfilePic: learner.picture && world.photoUrl(learner.picture),
          isPresent: marks[String(present[learner.id])] ?? '',
          instituteShortName: world.institute(learner.instituteId)?.shortName,
        },
      ]),
    ),
    menteescount: found.length,
  };
}

function respond(meeting: Meeting, { questionId, mentor_response }: Asked['payload'], menteeIds: unknown[]) {
  // Spreading the earlier responses first keeps those to other questions; a second response to the
  // same question replaces the first. A mentee without responses starts from an empty object.
  for (const id of menteeIds.map(String))
    meeting.responses[id] = { ...meeting.responses[id], [questionId]: mentor_response };
  return { message: 'Response saved successfully.' };
}

/** Meetings as the mentor plans and holds them. */
export const mentorMeetings: Handlers = {
  'api-app/mentoring/mentoring.php': {
    GetMeetingsCountForDashboard: mentor('mentor_id', (asked) => {
      // Pending meetings have no count of their own but are part of the total, so the three others
      // need not add up to it.
      const states = own(asked).map((meeting) => stateOf(asked.world, meeting));
      const count = (wanted: string) => states.filter((state) => state === wanted).length;
      return {
        CompletedMeetings: count('Completed'),
        TodayMeetings: count('Today'),
        TotalMeetings: states.length,
        UpcomingMeetings: count('Upcoming'),
      };
    }),
    mentoring_get_meetings: mentor('mentor_id', (asked) => {
      const { status, filterdate, agenda } = asked.payload;
      // Here the date must match exactly, whereas the learner's list takes a span. The status is
      // compared as stateOf gives it, so Pending can be asked for.
      const found = own(asked).filter(
        (meeting) =>
          (!status || stateOf(asked.world, meeting) === status) &&
          (!filterdate || meeting.day === filterdate) &&
          meeting.agenda.toLowerCase().includes(String(agenda).toLowerCase()),
      );
      const rows = found.map((meeting) => meetingRecord(asked.world, meeting));
      const { data, ids } = page(rows, 'unique_id', asked.payload);
      return { data, sortedIdArray: ids, totalmeetingcount: found.length };
    }),
    get_mentee_list: mentor('mentor_id', menteeList),
    mentoring_add_meeting: mentor('mentor_id', addMeeting),
    mentoring_update_meeting: ofMeeting('unique_id', updateMeeting),
    GetAssignedMentees: ofMeeting('unique_id', menteesOfMeeting),
    updateMeetingAttendance: ofMeeting('meeting_id', (meeting, { payload }) => {
      // Ids outside the meeting are passed over, and any action but Present marks as absent. The
      // mark for the last unmarked mentee makes the meeting Completed, whatever its day.
      for (const id of payload.mentee_id_input.split(','))
        if (meeting.menteeIds.includes(id)) meeting.present[id] = payload.action === 'Present';
      return { message: 'Attendance updated successfully' };
    }),
    Mentoring_Remove_MenteeFromMeeting: ofMeeting('meeting_id', (meeting, { payload }) => {
      const gone: string[] = payload.mentee_id_array.map(String);
      meeting.menteeIds = meeting.menteeIds.filter((id) => !gone.includes(id));
      // The mark goes with the mentee, so somebody invited again starts unmarked. Removing can
      // also complete a meeting: once 4118 and 4121 leave meeting 902, the one remaining mentee
      // has a mark. Answers and responses stay.
      for (const id of gone) delete meeting.present[id];
      return { message: 'Removed selected mentees successfully' };
    }),
    AddMentoringMentorMultipleResponses: ofMeeting('session_id', (meeting, { payload }) =>
      respond(meeting, payload, payload.mentee_id_array),
    ),
    AddMentoringMentorResponse: ofMeeting('session_id', (meeting, { payload }) =>
      respond(meeting, payload, [payload.mentee_id]),
    ),
    // Open to both sides, so it stands outside the two wrappers and checks for itself: faculty
    // must hold the meeting, and any other account must be the mentee it asks about. In both cases
    // the mentee must be in the meeting.
    getMenteeMeetingResponse: ({ payload, account, world }) => {
      const meeting = meetingOf(world, payload.meeting_id);
      const isTheirs =
        account.kind === 'faculty' ? meeting?.mentorId === account.id : sameId(account.id, payload.mentee_id);
      const menteeId = String(payload.mentee_id);
      if (!meeting?.menteeIds.includes(menteeId) || !isTheirs) return notAllowed();
      return ok(questionList(meeting, menteeId, payload));
    },
  },
};
