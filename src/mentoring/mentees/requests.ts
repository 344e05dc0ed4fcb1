/*
 * Builds the requests for a mentor's mentees: the paged list, the choice for a meeting, their
 * number, and who is called to one meeting. The first three use the same action and differ in
 * year, page size and what they read from the reply. readMentees prepares the rows for both lists.
 * getEverybodyCalled reuses getCalledMentees and adds a stricter test of the reply, for callers
 * that would do harm with an incomplete list.
 */
import { orderedRecords, type Reply, toList, toLoad } from '@/api';
import { listIn, textIn } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { asMentor, asTeacher, institutesOf, mentorWords, script } from '../asMentor';
import type { MeetingMentee, Mentee } from './records';

const action = 'get_mentee_list';

/**
 * A record without a name is left out, so neither list shows a blank row.
 */
const readMentees = (reply: object) =>
  orderedRecords<Mentee>(reply, 'sequenceIdArray').filter(({ mentee_name }) => mentee_name);

/** The active mentees of the working year. */
export const getMentees = (account: Account, search: string) =>
  toList<Mentee>(
    asMentor,
    script,
    action,
    (page) => ({
      institute_id: account.instituteId,
      iidArray: institutesOf(account),
      aca_yr: account.yearId ?? '',
      mentor_id: account.userId,
      offset: page * 10,
      limit: 10,
      filterstatus: 'Active',
      searchname: search,
    }),
    {
      rows: readMentees,
      keyOf: ({ mentee_id }) => String(mentee_id),
      total: ({ menteecount }) => Number(menteecount),
      pageSize: 10,
      refusedIfEmpty: true,
      words: { offline: mentorWords.offline },
    },
  );

/** All active mentees, whatever the year, to call to a meeting. */
export const getMenteesToCall = (account: Account, search: string) =>
  toList<Option<string>>(
    asMentor,
    script,
    action,
    (page) => ({
      institute_id: account.instituteId,
      aca_yr: '',
      iidArray: institutesOf(account),
      mentor_id: account.userId,
      offset: page * 20,
      limit: 20,
      filterstatus: 'Active',
      searchname: search,
    }),
    {
      name: 'mentees to call',
      // The ids become text because the options hold text values, and keyOf can then use the value
      // as it is. MeetingPlan holds its menteeIds as text too.
      rows: (reply) =>
        readMentees(reply).map(({ mentee_id, mentee_name, profilePic, instituteShortName }) => ({
          value: String(mentee_id),
          label: textIn(mentee_name),
          note: instituteShortName,
          photo: profilePic,
        })),
      keyOf: ({ value }) => value,
      total: ({ menteecount }) => Number(menteecount),
      pageSize: 20,
      words: mentorWords,
    },
  );

/**
 * Asks for one row only, since just activeMenteeCount is read from the reply; the empty year and
 * search keep the request as wide as that of getMenteesToCall.
 */
export const getMenteeCount = (account: Account) =>
  toLoad(
    asTeacher,
    script,
    action,
    {
      institute_id: account.instituteId,
      iidArray: institutesOf(account),
      aca_yr: '',
      searchname: '',
      mentor_id: account.userId,
      offset: 0,
      limit: 1,
      filterstatus: 'Active',
    },
    ({ activeMenteeCount }) => Number(activeMenteeCount ?? 0),
    { words: mentorWords },
  );

/**
 * Exported, so that others can name this action without repeating its text.
 */
export const calledAction = 'GetAssignedMentees';

/** Who is called to a meeting. */
export const getCalledMentees = (account: Account, meetingId: Id, search: string) =>
  toLoad(
    asMentor,
    script,
    calledAction,
    {
      institute_id: account.instituteId,
      iidArray: institutesOf(account),
      unique_id: meetingId,
      searchmentee: search,
      mentor_id: account.userId,
    },
    ({ data }) =>
      listIn<MeetingMentee | undefined>(data).flatMap((mentee) => (mentee?.menteeId ? [mentee] : [])),
    { refusedIfEmpty: true, words: { offline: mentorWords.offline } },
  );

/** The same where nobody may be missing: who isn't among them would be called off, or count as removed. */
export const getEverybodyCalled = (account: Account, meetingId: Id) => ({
  ...getCalledMentees(account, meetingId, ''),
  name: 'everybody called',
  // getCalledMentees quietly drops an entry without a menteeId; here one such entry makes the
  // whole reply unacceptable. Without data, only a stated count of 0 is believed: a bare {
  // success: 'true' } gives Number(undefined), which is NaN and not 0, so it is not taken for an
  // empty meeting.
  accept: ({ success, data, menteescount }: Reply) =>
    success === 'true' &&
    (data
      ? Object.values<MeetingMentee | undefined>(data).every((mentee) => mentee?.menteeId)
      : Number(menteescount) === 0),
});
