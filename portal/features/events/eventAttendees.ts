/*
 * Keeps the groups invited to an event and answers who belongs to them. A group stores a role, ids
 * and those left out, not its members: membersOf looks these up again for each request, so a
 * change of the roll or the staff shows at once. The handler invite appends groups to the event,
 * and later requests name one of them by its id in uniqueid. The lists for choosing people use the
 * same lookups, but take year, group or department from the payload.
 */
import { failed, type Handler, type Handlers, ok, only, type Payload, refused } from '#portal/handlers';
import { studentsOf } from '#portal/institute/roll';
import { type Employee, employees } from '#portal/institute/staff';
import { byId, sameId } from '#portal/lists';
import type { World } from '#portal/world';
import { type AttendeeGroup, type InstituteEvent, newEventId } from './eventData';
import { ofEvent, ofOwnEvent } from './eventPosting';

/**
 * A learner whom no parent lists still gets a parent id: "4117" becomes "14117".
 */
const parentIdOf = (world: World, learnerId: string) => {
  const children = world.parents.flatMap((parent) => parent.children);
  return children.find((child) => child.learnerId === learnerId)?.parentId ?? `1${learnerId}`;
};

// Ids of people come as numbers here, those left out as texts.
const learnersOf = (world: World, yearId: unknown, groupId: unknown) =>
  studentsOf(world, yearId, groupId).map(({ id, firstName, lastName, rollNumber }) => ({
    id: Number(id),
    name: `${firstName} ${lastName}`,
    firstName,
    lastName,
    rollno: rollNumber,
  }));

/**
 * One row for each student, not for each parent, so the length is that of the student list.
 */
const parentsOf = (world: World, yearId: unknown, groupId: unknown) =>
  studentsOf(world, yearId, groupId).map((student) => ({
    parentid: Number(parentIdOf(world, student.id)),
    studentFirstName: student.firstName,
    studentLastName: student.lastName,
    FatherFirstName: student.fatherName,
    MotherFirstName: '',
    rollNo: student.rollNumber,
  }));

const staffOf = (world: World, type: Employee['staffType'], streamId: unknown) =>
  employees(world)
    .filter((one) => one.staffType === type && sameId(one.streamId, streamId))
    .map(({ id, firstName, lastName }) => ({ id: Number(id), fname: firstName, lname: lastName }));

/**
 * The result has a single key, whose name depends on the role. The count in groups relies on this
 * when it flattens the values.
 */
function membersOf(world: World, event: InstituteEvent, { role, streamId, groupId }: AttendeeGroup) {
  if (role === 'student') return { studentList: learnersOf(world, event.yearId, groupId) };
  if (role === 'parent') return { parentlist: parentsOf(world, event.yearId, groupId) };
  return { data: staffOf(world, role, streamId) };
}

const groups = ofEvent((event, { world }) => {
  // An event without groups is refused, not answered with empty data.
  if (event.groups.length === 0) return refused('group event attendees data missing');
  // The count is the full membership less the length of leftOut: 30 students with one left out
  // give 29. It holds as long as leftOut names members of the group, each once.
  return ok({
    data: Object.fromEntries(
      event.groups.map((group) => [
        group.id,
        {
          attendeerole: group.role,
          streamid: group.streamId,
          streamTitle: byId(world.streams, group.streamId)?.name ?? '',
          groupid: group.groupId,
          groupTitle: byId(world.groups, group.groupId)?.name ?? '',
          attendeeCount: Object.values(membersOf(world, event, group)).flat().length - group.leftOut.length,
        },
      ]),
    ),
  });
});

type OfGroup = (group: AttendeeGroup, event: InstituteEvent, payload: Payload) => ReturnType<Handler>;
/**
 * Finds the group before the answer runs, so the handlers built on it can change it directly.
 */
const ofOwnGroup = (answer: OfGroup) =>
  ofOwnEvent((event, { payload }) => {
    const group = byId(event.groups, payload.uniqueid);
    return group ? answer(group, event, payload) : failed('This group is not there any more.');
  });

const done = (message: string) => ok({ status: 'success', message });

/**
 * By department, then either the ids left out (staff) or these lists by semester: {"51": [311]} or
 * {"51": {"503": [4125]}}.
 */
type Chosen = Record<string, (string | number)[] | Record<string, (string | number)[]>>;

const invite = ofOwnEvent((event, { payload, world }) => {
  const chosen: Chosen = JSON.parse(payload.AttendeeData);
  for (const [streamId, value] of Object.entries(chosen)) {
    // A plain list is wrapped as one pair with an empty group id, so that both shapes run through
    // the same loop. An empty list still invites the group, with nobody left out.
    for (const [groupId, leftOut] of Array.isArray(value) ? [['', value] as const] : Object.entries(value)) {
      const group = { role: payload.role, streamId, groupId, leftOut: leftOut.map(String) };
      // Appended without a look at the groups already there: the same semester invited twice gives
      // two groups with their own ids.
      event.groups.push({ id: newEventId(world), ...group });
    }
  }
  return done('');
});

/** Who is invited to an event. */
export const eventAttendees: Handlers = {
  'api-app/instructor/events.php': {
    GetAttendeesDetails: groups,
    GetEventAttendeesList: ofEvent((event, { payload, world }) => {
      const group = byId(event.groups, payload.uniqueid);
      if (!group) return refused('This group is not there any more.');
      // The list still contains those left out; removedAttendees tells which they are.
      return ok({ ...membersOf(world, event, group), removedAttendees: group.leftOut });
    }),
    UpdateEventAttendeesGroupwise: ofOwnGroup((group, _, { removedattendee }) => {
      // Replaces the former list as a whole. Splitting an empty text gives one empty entry, which
      // the filter drops, so nobody is left out then.
      group.leftOut = String(removedattendee).split(',').filter(Boolean);
      return done('');
    }),
    DeleteEventAttendeesGroup: ofOwnGroup((group, event) => {
      // Needs the very object that lies in the list: for a copy indexOf gives -1, and splice would
      // take away the last group.
      event.groups.splice(event.groups.indexOf(group), 1);
      return done('Attendee group deleted successfully');
    }),
    getSubjectwisestudentList: only('faculty', ({ payload, world }) =>
      ok({
        data: Object.fromEntries(
          world.streams
            .filter(({ instituteId }) => sameId(instituteId, payload.iid))
            .map(({ id, name }) => [
              id,
              {
                StreamTitle: name,
                GroupList: world.groups
                  .filter((group) => group.streamId === id)
                  .map((group) => ({ grouptitle: group.name, groupid: Number(group.id) })),
              },
            ]),
        ),
      }),
    ),
    getStudentList: only('faculty', ({ payload, world }) =>
      ok({ studentList: learnersOf(world, payload.acayr, payload.groupid) }),
    ),
    getParentList: only('faculty', ({ payload, world }) =>
      ok({ parentlist: parentsOf(world, payload.acayr, payload.groupid) }),
    ),
    getStreamwiseTeachingList: only('faculty', ({ payload, world }) =>
      ok({ data: staffOf(world, 'teaching', payload.sid) }),
    ),
    getStreamwiseNonTeachingList: only('faculty', ({ payload, world }) =>
      ok({ data: staffOf(world, 'nonteaching', payload.sid) }),
    ),
    submitEventAttendeeData: invite,
  },
};
