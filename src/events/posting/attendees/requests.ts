import { makeApiCall, notSure, type Reply, readNow, toLoad } from '@/api';
import { idsIn, listIn, personName, sameId } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { postingScript, words } from '../requests';
import type { PostedEvent } from '../routes';

export type Role = 'student' | 'parent' | 'teaching' | 'nonteaching';

/** All of a semester or, for staff, of a department are invited, but for those left out. */
export interface AttendeeGroup {
  attendeeId: string;
  attendeerole?: Role;
  streamid?: Id;
  streamTitle?: string;
  groupid?: Id;
  groupTitle?: string;
  attendeeCount?: Id;
}

export const attendeeGroups = 'GetAttendeesDetails';
/** How the portal says that nobody is invited yet. */
const noGroups = 'group event attendees data missing';

export const getAttendeeGroups = ({ instituteId }: Account, { eventId, yearId = '' }: PostedEvent) =>
  toLoad(
    makeApiCall.faculty,
    postingScript,
    attendeeGroups,
    { iid: instituteId, acyid: yearId, eventid: eventId },
    ({ data }): AttendeeGroup[] =>
      Object.entries<AttendeeGroup>(data ?? {}).map(([attendeeId, group]) => ({ ...group, attendeeId })),
    { accept: ({ success, message }) => success === 'true' || message === noGroups, words },
  );

interface MemberRecord {
  id?: Id;
  /** Of a learner, in one of the lists. */
  name?: string;
  firstName?: string;
  lastName?: string;
  rollno?: Id;
  /** Of staff. */
  fname?: string;
  lname?: string;
  /** Of a learner's parents. */
  parentid?: Id;
  studentFirstName?: string;
  studentLastName?: string;
  rollNo?: Id;
  FatherFirstName?: string;
  MotherFirstName?: string;
}

const joined = (separator: string, ...parts: (Id | undefined)[]) =>
  parts
    .map((part) => personName(String(part ?? '')))
    .filter(Boolean)
    .join(separator);

const optionOf: Record<Role, (member: MemberRecord) => Option<Id | undefined>> = {
  student: ({ id, name, firstName, lastName, rollno }) => ({
    value: id,
    label: name ? personName(name) : personName(firstName, lastName),
    note: joined('', rollno),
  }),
  parent: ({ parentid, studentFirstName, studentLastName, FatherFirstName, MotherFirstName, rollNo }) => ({
    value: parentid,
    label: personName(studentFirstName, studentLastName),
    note: joined(' · ', rollNo, joined(' / ', FatherFirstName, MotherFirstName)),
  }),
  teaching: ({ id, fname, lname }) => ({ value: id, label: personName(fname, lname) }),
  nonteaching: ({ id, fname, lname }) => ({ value: id, label: personName(fname, lname) }),
};

export interface Members {
  /** With their ids as they came: they are sent back like that. */
  people: Option<Id>[];
  leftOut: Id[];
}

const readMembers =
  (role: Role) =>
  ({ data, studentList, parentlist, removedAttendees }: Reply): Members => {
    const lists = [data, studentList, parentlist].map((list) => listIn<MemberRecord>(list));
    const members = lists.find((list) => list.length > 0) ?? [];
    return {
      people: members.map(optionOf[role]).filter((one): one is Option<Id> => one.value !== undefined),
      leftOut: idsIn(removedAttendees),
    };
  };

/** The people of a group that is invited already. */
export const getInvited = ({ eventId }: PostedEvent, group: AttendeeGroup) =>
  toLoad(
    makeApiCall.faculty,
    postingScript,
    'GetEventAttendeesList',
    { uniqueid: group.attendeeId, sid: group.streamid, eventid: eventId, groupid: group.groupid },
    readMembers(group.attendeerole ?? 'student'),
    { onReturn: false, words },
  );

export const updateInvited = ({ eventId }: PostedEvent, group: AttendeeGroup, leftOut: Id[]) =>
  makeApiCall.faculty(postingScript, 'UpdateEventAttendeesGroupwise', {
    uniqueid: group.attendeeId,
    sid: group.streamid,
    eventid: eventId,
    removedattendee: leftOut.join(','),
  });

export const deleteGroup = ({ eventId }: PostedEvent, group: AttendeeGroup) =>
  makeApiCall.faculty(postingScript, 'DeleteEventAttendeesGroup', {
    uniqueid: group.attendeeId,
    sid: group.streamid,
    eventid: eventId,
  });

export interface Department {
  streamId: string;
  name: string;
  semesters: { groupId: Id; name: string }[];
}

interface DepartmentRecord {
  StreamTitle?: string;
  GroupList?: { grouptitle?: string; groupid?: Id }[];
}

/** The departments with the semesters that they have in the event's year. */
export const getDepartments = ({ instituteId }: Account, { yearId = '' }: PostedEvent) =>
  toLoad(
    makeApiCall.faculty,
    postingScript,
    'getSubjectwisestudentList',
    { iid: instituteId, acayr: yearId },
    ({ data }): Department[] =>
      Object.entries<DepartmentRecord | null>(data ?? {}).map(([streamId, record]) => ({
        streamId,
        name: record?.StreamTitle ?? '',
        semesters: Object.values(record?.GroupList ?? {}).flatMap(({ groupid, grouptitle = '' }) =>
          groupid === undefined ? [] : [{ groupId: groupid, name: grouptitle }],
        ),
      })),
    { onReturn: false, words },
  );

/** A semester of a department or, for staff, a whole department. */
export interface Place {
  streamId: string;
  groupId?: Id;
  name: string;
}

const memberLists: Record<Role, string> = {
  student: 'getStudentList',
  parent: 'getParentList',
  teaching: 'getStreamwiseTeachingList',
  nonteaching: 'getStreamwiseNonTeachingList',
};

export const getMembers = (
  { instituteId }: Account,
  { yearId = '' }: PostedEvent,
  role: Role,
  { streamId, groupId }: Place,
) =>
  toLoad(
    makeApiCall.faculty,
    postingScript,
    memberLists[role],
    groupId === undefined
      ? { sid: streamId }
      : { iid: instituteId, acayr: yearId, sid: streamId, groupid: groupId },
    readMembers(role),
    { onReturn: false, words },
  );

/** Those left out of each chosen place. */
export type Invitation = (Place & { leftOut: Id[] })[];

/** By department, and for learners and parents by semester. */
function attendeeData(invitation: Invitation) {
  const data: Record<string, Id[] | Record<string, Id[]>> = {};
  for (const { streamId, groupId, leftOut } of invitation)
    data[streamId] = groupId === undefined ? leftOut : { ...data[streamId], [groupId]: leftOut };
  return data;
}

export const invite = (
  { instituteId }: Account,
  { eventId, yearId = '' }: PostedEvent,
  role: Role,
  invitation: Invitation,
) =>
  makeApiCall.faculty(postingScript, 'submitEventAttendeeData', {
    iid: instituteId,
    acayear: yearId,
    role,
    eventid: eventId,
    AttendeeData: JSON.stringify(attendeeData(invitation)),
  });

export const isInvited = (groups: AttendeeGroup[], role: Role, { streamId, groupId = '' }: Place) =>
  groups.some(
    (group) =>
      group.attendeerole === role &&
      sameId(group.streamid, streamId) &&
      (groupId === '' || sameId(group.groupid, groupId)),
  );

const saysIds = (ids: Id[]) => ids.map(String).sort().join();

/** After a lost answer: whether each chosen place has a group that wasn't there before, without the same people. */
export async function findInvited(
  account: Account,
  event: PostedEvent,
  role: Role,
  invitation: Invitation,
  before: AttendeeGroup[],
): Promise<Reply | typeof notSure | undefined> {
  const known = new Set(before.map(({ attendeeId }) => attendeeId));
  const now = await readNow(getAttendeeGroups(account, event));
  const added = now.filter(({ attendeeId }) => !known.has(attendeeId));
  const found = invitation.map((place) => added.find((group) => isInvited([group], role, place)));
  const groups = found.filter((group) => group !== undefined);
  if (groups.length < invitation.length) return undefined;
  const out = await Promise.all(
    groups.map(async (group) => (await readNow(getInvited(event, group))).leftOut),
  );
  // Else a colleague may have invited them.
  return invitation.every(({ leftOut }, at) => saysIds(leftOut) === saysIds(out[at] ?? [])) ? {} : notSure;
}
