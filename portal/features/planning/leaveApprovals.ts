/*
 * Answers a staff member's request for the student leaves waiting on, or already past, their own
 * level of approval. Each leave goes through `levelOf`, which gives 0 where they have no say yet,
 * and `isWanted`, which applies the filters of the request. What remains is turned round, cut to a
 * page and written out by `approvalRecord`.
 */
import { type Handlers, ok, only, type Payload } from '#portal/handlers';
import { studentById } from '#portal/institute/roll';
import { leaveStatus, leaveTypes, type StudentLeave, studentLeaves } from '#portal/institute/studentLeaves';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day } from '#portal/text';
import type { World } from '#portal/world';

/** The level at which a member of staff decides, once all before it have approved. */
function levelOf({ levels }: StudentLeave, facultyId: unknown) {
  const at = levels.findIndex(({ facultyIds }) => facultyIds.some((id) => sameId(id, facultyId)));
  // With levels approved, pending, pending, someone at the second gets 2 and someone at the third
  // gets 0. Somebody named at no level has `at` -1, so both branches give 0.
  return levels.slice(0, at).every(({ status }) => status === 'approved') ? at + 1 : 0;
}

/**
 * A missing or empty list of wanted ids lets everything through.
 */
const someOf = (wanted: unknown[] = [], ids: string[]) =>
  wanted.length === 0 || wanted.some((id) => ids.includes(String(id)));

/**
 * A filter left out lets the leave pass. The dates test for overlap, ends included: a leave from
 * the 10th to the 12th still matches a `fromDate` of the 12th.
 */
function isWanted(world: World, leave: StudentLeave, payload: Payload) {
  const { reqId, fromDate, toDate, programId, groupId, studentSearch } = payload;
  // An unknown student has no groups, so a programme or group filter turns the leave down.
  const { student, groupIds = [] } = studentById(world, leave.learnerId) ?? {};
  const streamIds = world.groups.filter(({ id }) => groupIds.includes(id)).map(({ streamId }) => streamId);
  const name = `${student?.firstName} ${student?.lastName}`.toLowerCase();
  return (
    (!reqId || sameId(leave.id, reqId)) &&
    (!fromDate || leave.toDate >= fromDate) &&
    (!toDate || leave.fromDate <= toDate) &&
    someOf(programId, streamIds) &&
    (!groupId || groupIds.includes(String(groupId))) &&
    name.includes(String(studentSearch).trim().toLowerCase())
  );
}

function approvalRecord(world: World, leave: StudentLeave, level: number) {
  const { student } = studentById(world, leave.learnerId) ?? {};
  return {
    uid: leave.id,
    currentApproverLevel: level,
    studentFirstName: student?.firstName,
    studentLastName: student?.lastName,
    fromDate: leave.fromDate,
    toDate: leave.toDate,
    approvalStatus: leaveStatus(leave),
    addedOnDate: day(leave.requestedOn),
    dayType: leave.dayType,
    startTimeReadable: clockTime(leave.startTime),
    endTimeReadable: clockTime(leave.endTime),
    leaveTypeName: byId(leaveTypes, leave.leaveTypeId)?.typeName,
    reason: leave.reason,
  };
}

/** Students' leave requests as those see them who decide, and what narrows their list. */
export const leaveApprovals: Handlers = {
  'api-app/academicPlanning/V1/StudentLeaves/studentLeaves.php': {
    getStudentLeaves: only('faculty', ({ payload, account, world }) => {
      // `filter` has made a new array, so `reverse` leaves the shared list in its order.
      const found = studentLeaves(world)
        .filter((leave) => levelOf(leave, account.id) > 0 && isWanted(world, leave, payload))
        .reverse();
      const { data, sortedIdArray } = listed(
        pageOf(found, payload.page, payload.limit).map((leave) =>
          approvalRecord(world, leave, levelOf(leave, account.id)),
        ),
        'uid',
      );
      // The total counts the matches before paging, so it can exceed the rows sent.
      return ok({ data, sorted_ids: sortedIdArray, total_records: found.length });
    }),
  },
};
