/*
 * Builds the requests that list, count, plan and change mentoring meetings, for both sides of a
 * meeting. A faculty account goes through asMentor or asTeacher, a mentee through
 * makeApiCall.learner, and the two sides differ in action, field names and page size. What is read
 * becomes Meeting rows or plain numbers, and what is written takes its ids from the account. The
 * paged list and the first meetings share plannedFields, so a change there reaches both, and
 * getPlannedMeeting as well.
 */
import { makeApiCall, noConnection, orderedRecords, snackbarWords, toList, toLoad, toRow } from '@/api';
import { listIn, snackbar } from '@/basics';
import { type Account, type Id, store } from '@/storage';
import { asMentor, asTeacher, institutesOf, mentorWords, script } from '../asMentor';
import type { JoiningLink, Meeting } from './records';

/** By which meetings are looked for; an empty text lets all pass. */
export interface MeetingFilter {
  text: string;
  state: string;
  /** "YYYY-MM-DD"; a mentor looks for one day, which is this. */
  from: string;
  /**
   * Goes out with a mentee's request only; plannedFields leaves it out.
   */
  to: string;
}

/**
 * Also the base for getPlannedMeeting, which sets nothing but the day.
 */
export const noFilter: MeetingFilter = { text: '', state: '', from: '', to: '' };

export const plannedAction = 'mentoring_get_meetings';
export const joinedAction = 'MenteeMeetingList';
export const countsAction = 'GetMeetingsCountForDashboard';

/**
 * The offset counts meetings, not pages: page 2 asks from 20. The limit of 10, the factor in
 * getMeetings and its pageSize have to change together, or pages would overlap or leave gaps.
 */
const plannedFields = (
  { instituteId, userId }: Account,
  { text, state, from }: MeetingFilter,
  offset: number,
) => ({
  institute_id: instituteId,
  filterdate: from,
  mentor_id: userId,
  offset,
  limit: 10,
  status: state,
  agenda: text,
});

/** The meetings that a mentor holds, or to which a mentee is called. */
export const getMeetings = (account: Account, filter: MeetingFilter) =>
  account.kind === 'faculty'
    ? toList<Meeting>(asMentor, script, plannedAction, (page) => plannedFields(account, filter, page * 10), {
        rows: (reply) => orderedRecords<Meeting>(reply),
        // An id may be a number or a text, and 904 and '904' have to give the same key.
        keyOf: ({ unique_id }) => String(unique_id),
        total: ({ totalmeetingcount }) => Number(totalmeetingcount),
        pageSize: 10,
        refusedIfEmpty: true,
        words: { offline: mentorWords.offline },
      })
    : toList<Meeting>(
        makeApiCall.learner,
        script,
        joinedAction,
        (page) => ({
          institute_id: account.instituteId,
          mentee_id: account.learnerId,
          offset: page * 25,
          limit: 25,
          filterdate: filter.from,
          status: filter.state,
          title: filter.text,
          toDate: filter.to,
        }),
        {
          // An entry that is null or undefined is dropped here, because keyOf and shown take
          // fields straight out of each row.
          rows: ({ data }) => listIn<Meeting | undefined>(data).flatMap((one) => one ?? []),
          keyOf: ({ unique_id }) => String(unique_id),
          shown: ({ editdate }) => !!editdate,
          total: ({ totalmeetingcount }) => Number(totalmeetingcount),
          pageSize: 25,
          words: {
            offline: noConnection.snackbar,
            // A message that comes with the failure is shown as it is; without one the general
            // words are used.
            failed: (message) => (message ? snackbar(message, 'long') : snackbarWords.failed),
          },
        },
      );

/** A mentor's meeting as it is by now, also when it was moved to another day. */
export const getPlannedMeeting = (account: Account, { unique_id, editdate = '' }: Meeting) =>
  toRow(
    String(unique_id),
    getMeetings(account, { ...noFilter, from: editdate }),
    getMeetings(account, noFilter),
  );

/** The first of a mentor's meetings. */
export const getFirstMeetings = (account: Account) =>
  toLoad(
    asTeacher,
    script,
    plannedAction,
    plannedFields(account, noFilter, 0),
    (reply) => orderedRecords<Meeting>(reply),
    { words: mentorWords },
  );

/**
 * A count that doesn't come is read as 0, and one that comes as text, such as '12', becomes a
 * number.
 */
export const getCounts = ({ instituteId, userId }: Account) =>
  toLoad(
    asTeacher,
    script,
    countsAction,
    { institute_id: instituteId, mentor_id: userId },
    ({ CompletedMeetings, TodayMeetings, TotalMeetings, UpcomingMeetings }) => ({
      completed: Number(CompletedMeetings ?? 0),
      today: Number(TodayMeetings ?? 0),
      total: Number(TotalMeetings ?? 0),
      upcoming: Number(UpcomingMeetings ?? 0),
    }),
    { words: mentorWords },
  );

/** One meeting, for who is called to it. */
export const getMeeting = ({ instituteId }: Account, meetingId: Id) =>
  toLoad(
    makeApiCall.learner,
    script,
    'getindividualmeeting',
    { institute_id: instituteId, unique_id: meetingId },
    ({ data }): Meeting => data ?? {},
    { words: { offline: noConnection.snackbar } },
  );

/** A meeting as its form holds it. */
export interface MeetingPlan {
  agenda: string;
  /** "YYYY-MM-DD" */
  date: string;
  /** "HH:mm" */
  time: string;
  duration: string;
  remark: string;
  joining_link: JoiningLink;
  /**
   * Everybody who is to be called after saving, not just those who are added.
   */
  menteeIds: string[];
}

/** Plans a meeting, or changes the one that has this id. */
export function saveMeeting(account: Account, { menteeIds, ...plan }: MeetingPlan, id?: Id) {
  // Both actions send these same fields. The mentees were taken out of the plan before it is
  // spread, so they go out only as text: ['4117', '4118'] becomes '4117,4118'.
  const fields = {
    institute_id: account.instituteId,
    iidArray: institutesOf(account),
    mentor_id: account.userId,
    ...plan,
    mom: '',
    mentee_id_input: menteeIds.join(','),
    // The year of the mentor's record, whichever one is chosen.
    academicYear: store.now().facultyData?.acaYearId,
  };
  // Compared with undefined, so that an id of 0 or an empty text still means a change and doesn't
  // plan a second meeting.
  return id === undefined
    ? asMentor(script, 'mentoring_add_meeting', fields)
    : asMentor(script, 'mentoring_update_meeting', { ...fields, unique_id: id, updated_by: account.userId });
}

export type Presence = 'Present' | 'Absent';

/**
 * One call gives all these mentees the same mark, so present and absent ones need a call each.
 */
export const markPresence = (
  { instituteId, userId }: Account,
  meetingId: Id,
  menteeIds: readonly string[],
  action: Presence,
) =>
  asMentor(script, 'updateMeetingAttendance', {
    institute_id: instituteId,
    meeting_id: meetingId,
    updated_by: userId,
    mentee_id_input: menteeIds.join(','),
    action,
  });

/**
 * Here the ids go as an array under a name of its own, unlike the text joined by commas in
 * markPresence.
 */
export const removeMentees = (
  { instituteId, userId }: Account,
  meetingId: Id,
  menteeIds: readonly string[],
) =>
  asMentor(script, 'Mentoring_Remove_MenteeFromMeeting', {
    institute_id: instituteId,
    meeting_id: meetingId,
    updated_by: userId,
    mentee_id_array: menteeIds,
  });
