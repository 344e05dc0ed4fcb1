import {
  CommonServerAPI,
  makeApiCall,
  orderedRecords,
  type Reply,
  reload,
  toList,
  toLoad,
  toRow,
  type Watched,
} from '@/api';
import { idsIn, isYes, listIn, snackbar } from '@/basics';
import type { PickedFile } from '@/platform/files';
import type { Account, Id } from '@/storage';
import type { Committee, Meeting, Member } from './records';

export const script = 'api-app/CommitteAndMeeting/CommitteeAndMeeting.php';
export const call = makeApiCall.faculty;

const offline = snackbar('Please check your internet connection', 'long');
export const listWords = {
  offline,
  failed: snackbar('Something went wrong,. please try again after some time.', 'long'),
};
/** What the portal says comes first. */
export const actionWords = {
  offline,
  failed: (message?: string) =>
    snackbar(message || 'Something went wrong,. please try again after some time.', 'long'),
};

const who = ({ instituteId, userId }: Account) => ({ institute_id: instituteId, faculty_id: userId });

export const getIsAdmin = (account: Account) =>
  toLoad(call, script, 'getCountsForDashboard', who(account), ({ isAdmin }) => isYes(isAdmin), {
    words: listWords,
  });

export const committeeLists = ['getCommitteeList', 'getAssignedCommitteeList'];
const committeeId = ({ UniqueId }: Committee) => UniqueId;

/** Administrators see all committees, the others those that they belong to. */
export const getCommittees = (account: Account, isAdmin: boolean, search: string, yearId: Id) => {
  const [all = '', assigned = ''] = committeeLists;
  return toList<Committee>(
    call,
    script,
    isAdmin ? all : assigned,
    (page) => ({ ...who(account), page_index: page + 1, limit: 20, search_text: search, acayr_id: yearId }),
    {
      rows: (reply) =>
        orderedRecords(reply, reply.sortedIdArray ? 'sortedIdArray' : 'sequenceIdArray', committeeId),
      keyOf: ({ UniqueId }) => String(UniqueId),
      pageSize: 20,
      words: listWords,
    },
  );
};

/**
 * A committee as it is by now, looked for by its title before all are read, which takes long. Administrators may not
 * belong to it.
 */
export const getCommittee = (account: Account, { UniqueId, Title = '' }: Committee) => {
  const own = (title: string) => getCommittees(account, false, title, '');
  const all = (title: string) => getCommittees(account, true, title, '');
  return toRow(String(UniqueId), own(Title), all(Title), own(''), all(''));
};

/** One's own: a few for the dashboard, or all to choose from. */
export const getOwnCommittees = (account: Account, limit: 10 | 0) =>
  toLoad(
    call,
    script,
    'getAssignedCommitteeList',
    { ...who(account), page_index: 1, limit, search_text: '', acayr_id: '' },
    (reply) => orderedRecords(reply, 'sequenceIdArray', committeeId),
    { words: listWords },
  );

export const meetingsAction = 'getMeetingList';

export interface MeetingFilter {
  search: string;
  state: '' | 'today' | 'completed' | 'upcoming';
  /** "YYYY-MM-DD" or "" */
  from: string;
  to: string;
}

/** Today's are asked for by the day, the others by their state. */
const stateOf = ({ state, from, to }: Omit<MeetingFilter, 'search'>, today: string) =>
  state === 'today'
    ? { status: '', from_date: today, to_date: today }
    : { status: state, from_date: from, to_date: to };

const readMeetings = (reply: Reply) =>
  orderedRecords<Meeting>(reply, 'sortedIdArray', ({ meetingId }) => meetingId);

export const getMeetings = (account: Account, { search, ...filter }: MeetingFilter, today: string) =>
  toList<Meeting>(
    call,
    script,
    meetingsAction,
    (page) => ({
      ...who(account),
      page_index: page + 1,
      limit: 10,
      ...stateOf(filter, today),
      committee_id: '',
      acayr_id: '',
      meetingTitle: search,
    }),
    {
      rows: readMeetings,
      keyOf: ({ meetingId }) => String(meetingId),
      pageSize: 10,
      words: listWords,
    },
  );

/** A meeting as it is by now, also when it was moved to another day. */
export const getMeeting = (account: Account, { meetingId, startDateRaw: day = '' }: Meeting) => {
  const on = (day: string) => getMeetings(account, { search: '', state: '', from: day, to: day }, '');
  return toRow(String(meetingId), on(day), on(''));
};

export interface MeetingGroup {
  meetings: Meeting[];
  /** Whether one may add, change and remove the committee's members. */
  managesMembers: boolean;
}

const fewMeetings = 'a few meetings';
export const reloadMeetingGroups = () => reload(fewMeetings);

/** The first three of a state, of one committee or of all; they tell one's rights in the committee too. */
export const getMeetingGroup = (
  account: Account,
  state: 'today' | 'completed' | 'upcoming',
  today: string,
  committee: Id = '',
) =>
  toLoad(
    call,
    script,
    meetingsAction,
    {
      ...who(account),
      page_index: 1,
      limit: 3,
      ...stateOf({ state, from: '', to: '' }, today),
      committee_id: committee,
      acayr_id: '',
      meetingTitle: '',
    },
    (reply): MeetingGroup => ({
      meetings: reply.sortedIdArray ? readMeetings(reply) : listIn(reply.data),
      managesMembers: idsIn(reply.manageMemberAccess).some((right) => right.includes('manage_member')),
    }),
    { name: fewMeetings, input: [state, today, committee], words: listWords },
  );

export const membersAction = 'getCommitteeMembersList';

export interface MemberFilter {
  search: string;
  /** Keys of rights, joined by a comma. */
  rights: '' | 'manage_meeting' | 'manage_member' | 'manage_meeting,manage_member';
}

const readMembers = (reply: Reply) =>
  orderedRecords<Member>(reply, 'sequenceIdArray', ({ memberId }) => memberId);

export const getMembers = (account: Account, committee: Id, { search, rights }: MemberFilter) =>
  toList<Member>(
    call,
    script,
    membersAction,
    (page) => ({
      institute_id: account.instituteId,
      page_index: page + 1,
      limit: 10,
      committee_id: committee,
      member_access: rights,
      search_text: search,
      faculty_id: account.userId,
    }),
    {
      rows: readMembers,
      keyOf: ({ memberId }) => String(memberId),
      total: ({ totalCount }) => Number(totalCount),
      pageSize: 10,
      words: listWords,
    },
  );

/** Who can organize a meeting: all members at once. A new one is asked for with its day, "" before it is chosen. */
export const getOrganizers = (account: Account, committee: Id, newOn?: string) =>
  toLoad(
    call,
    script,
    membersAction,
    {
      ...who(account),
      page_index: 1,
      limit: 0,
      committee_id: committee,
      ...(newOn !== undefined && { meetingStartDate: newOn }),
      member_access: '',
      meetingId: false,
    },
    readMembers,
    {
      name: 'organizers',
      input: [committee, newOn],
      when: committee !== '',
      onReturn: false,
      words: listWords,
    },
  );

/** Sends a form with its new files, and what stands beside them. */
export const sendWithFiles = (
  action: string,
  payload: object,
  files: PickedFile[],
  upload: Watched = {},
  beside: { name: string; value: unknown }[] = [],
) =>
  CommonServerAPI.makeApiCall(
    script,
    action,
    payload,
    { isFile: true, data: files, ...upload },
    false,
    beside,
  );
