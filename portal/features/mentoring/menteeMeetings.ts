/*
 * Answers a learner's questions about the meetings they are called to, and takes their answers to
 * a meeting's questions. Requests come in through one handler table; each handler finds the
 * meeting in the store of mentoringData, checks that the account belongs to it, and shapes a
 * record for the client. Answers are written straight into the stored meeting, where the mentor's
 * handlers read them back through questionList.
 */
import { type Asked, failed, type Handlers, notAllowed, ok, only, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { clockTime, day, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import { answeredBy, type Meeting, meetingOf, meetings, startOf, stateOf } from './mentoringData';

/** The questions with one mentee's answers and the mentor's responses to them. */
export function questionList(meeting: Meeting, menteeId: string, { limit }: Asked['payload']) {
  const answers = meeting.answers[menteeId] ?? {};
  // Choice questions fill selectedIds and descriptive ones fill menteeResponse, so one of the two
  // stays blank. An unanswered choice reads as [''], which answeredBy doesn't count as an answer.
  // The first question of meeting 901 gets the id 9011.
  const records = meeting.questions.slice(0, Number(limit)).map(({ id, kind, text, options }, at) => ({
    unqiue_id: `${meeting.id}${at + 1}`,
    question_id: id,
    questionText: text,
    questionType: kind,
    options_data: options,
    selectedIds: kind === 'descriptive' ? [] : (answers[id] ?? ['']),
    menteeResponse: kind === 'descriptive' ? (answers[id]?.[0] ?? '') : '',
    mentorResponse: meeting.responses[menteeId]?.[id] ?? '',
  }));
  return {
    data: Object.fromEntries(records.map((record) => [record.question_id, record])),
    sortedIdArray: records.map(({ unqiue_id }) => unqiue_id),
  };
}

/**
 * Absent are just those marked false; a mentee without a mark is not listed. In meeting 901 that
 * gives 4121 out of a totalStudent of 3.
 */
function meetingRecord(world: World, meeting: Meeting, menteeId: string) {
  const mentor = byId(world.faculty, meeting.mentorId);
  const { id, agenda, time, menteeIds, present, questions, remark } = meeting;
  return {
    unique_id: id,
    agenda,
    date: `${readableDay(startOf(meeting))}, ${clockTime(time)}`,
    editdate: meeting.day,
    answeredQuestion: answeredBy(meeting, menteeId),
    totalQuestion: questions.length,
    absentStudentIds: menteeIds.filter((one) => present[one] === false),
    totalStudent: menteeIds.length,
    mentor_id: meeting.mentorId,
    mentor_name: mentor && fullName(mentor),
    remark,
  };
}

/**
 * A learner finds a past meeting with missing marks under Completed, while the mentor's list still
 * calls it Pending. Meeting 902, with one mark for three mentees, is such a case.
 */
const states: Record<string, string> = { Pending: 'Completed' };

function meetingList({ payload, account, world }: Asked) {
  const learner = byId(world.learners, payload.mentee_id);
  // The right follows the learner's present mentor, not the mentor of each meeting, so a new
  // mentor can also read meetings that an earlier one held.
  const mayRead = learner && [learner.id, learner.mentorId].includes(account.id);
  if (!mayRead) return refused('Only the mentor of this learner can see this.');
  const { filterdate, toDate, status, title = '', offset, limit } = payload;
  const found = meetings(world).filter((meeting) => {
    const state = stateOf(world, meeting);
    return (
      meeting.menteeIds.includes(learner.id) &&
      (!filterdate || meeting.day >= filterdate) &&
      (!toDate || meeting.day <= toDate) &&
      (!status || (states[state] ?? state) === status) &&
      meeting.agenda.toLowerCase().includes(String(title).toLowerCase())
    );
  });
  // The filter above has made a new array, so sorting in place leaves the stored order alone. The
  // total below counts what was found before paging.
  const newest = found.sort((one, other) => startOf(other).getTime() - startOf(one).getTime());
  const some = newest.slice(Number(offset), Number(offset) + Number(limit));
  return ok({
    data: Object.fromEntries(some.map((meeting) => [meeting.id, meetingRecord(world, meeting, learner.id)])),
    SortedIdArray: some.map(({ id }) => id),
    totalmeetingcount: found.length,
  });
}

/** Meetings as those see them who are called to them. */
export const menteeMeetings: Handlers = {
  'api-app/mentoring/mentoring.php': {
    MenteeMeetingList: meetingList,
    getindividualmeeting: only('student', ({ payload, account, world }) => {
      const meeting = meetingOf(world, payload.unique_id);
      // An unknown meeting and one without this learner get the same answer.
      if (!meeting?.menteeIds.includes(account.id)) return notAllowed();
      const { time, duration, joiningLink } = meeting;
      return ok({
        data: { ...meetingRecord(world, meeting, account.id), time, duration, joining_link: joiningLink },
      });
    }),
    AddMentoringMenteeResponse: only('student', ({ payload, account, world }) => {
      const [{ session_id, userResponse } = { session_id: '', userResponse: {} }] = payload.data;
      const meeting = meetingOf(world, session_id);
      const isTheirs = sameId(payload.mentee_id, account.id) && sameId(payload.mentor_id, meeting?.mentorId);
      if (!meeting?.menteeIds.includes(account.id) || !isTheirs) return notAllowed();
      // The second check matters on the day itself: a meeting at 14:05 refuses answers at 14:00
      // although the day has come.
      if (day(world.now()) < meeting.day || world.now() < startOf(meeting))
        return refused('The meeting has not started yet.');
      // Answers are handed in once and as a whole. Even an empty object counts as handed in, as it
      // is truthy.
      if (meeting.answers[account.id]) return failed('The answers have been submitted already.');
      meeting.answers[account.id] = userResponse;
      return ok({ status: 'success', message: 'Your answers have been saved.' });
    }),
  },
};
