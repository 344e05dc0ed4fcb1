/*
 * Serves leave requests from both sides: learners list, add, change and delete their own requests,
 * and teachers approve or reject them level by level. Requests are kept in the shared list of
 * studentLeaves(world) and are changed there in place. ofLeave finds the request named in the
 * payload and answers only if it belongs to the learner in InputUserId. The form can be edited and
 * the request deleted only while leaveStatus says pending. leaveRecord writes each request for the
 * client, and done gives successful replies their common form.
 */
import { type Asked, failed, type Handlers, ok, own, type Payload, type Reply } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import {
  currentLevel,
  type Decision,
  decideLeave,
  keepLeaveFile,
  type LeaveForm,
  leaveById,
  leaveFiles,
  leaveStatus,
  leaveTypes,
  requestLeave,
  type StudentLeave,
  studentLeaves,
} from '#portal/institute/studentLeaves';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';

const done = (message: string, more: Reply = {}) => ok({ status: 'success', message, ...more });

const readable = (date: string) => readableDay(new Date(`${date}T12:00:00+05:30`));

function leaveRecord(world: World, leave: StudentLeave) {
  // The fields named here are kept out of form; whatever else a StudentLeave holds goes to the
  // client through the spread below. A new field that should stay internal has to be named here as
  // well.
  const { id, learnerId, requestedOn, changedOn, levels, attachments, ...form } = leave;
  const [from, to] = [readable(form.fromDate), readable(form.toDate)];
  return {
    ...form,
    uid: id,
    leaveTypeName: byId(leaveTypes, form.leaveTypeId)?.typeName,
    leaveStatus: leaveStatus(leave),
    dateRange: from === to ? from : `${from} to ${to}`,
    startTimeReadable: clockTime(form.startTime),
    endTimeReadable: clockTime(form.endTime),
    last_modified_on: `${readableDay(changedOn)} at ${clockTime(time(changedOn))}`,
    approvalLevels: levels.map(({ role, facultyIds, status }, at) => ({
      level: at + 1,
      role,
      employees: world.faculty
        .filter((member) => facultyIds.includes(member.id))
        .map((member) => `${member.salutation} ${fullName(member)}`)
        .join(', '),
      status,
    })),
    attachments,
    attachmentPath: world.url(leaveFiles),
  };
}

function wanted(leave: StudentLeave, payload: Payload) {
  const { studentId, reqId, fromDate, toDate, leaveRequestDate, leaveTypeIdArray = [] } = payload;
  // Only the learner must match; a filter that is empty or missing excludes nothing. The dates
  // test for overlap, not containment: a leave from the 3rd to the 6th meets a filter from the 5th
  // to the 9th, because 6 >= 5 and 3 <= 9.
  return (
    sameId(leave.learnerId, studentId) &&
    (!reqId || sameId(leave.id, reqId)) &&
    (!fromDate || leave.toDate >= fromDate) &&
    (!toDate || leave.fromDate <= toDate) &&
    (!leaveRequestDate || day(leave.requestedOn) === leaveRequestDate) &&
    (!leaveTypeIdArray.length || leaveTypeIdArray.some((id: unknown) => sameId(id, leave.leaveTypeId)))
  );
}

const formOf = (payload: Payload): LeaveForm => ({
  leaveTypeId: String(payload.leaveTypeId),
  fromDate: payload.fromDate,
  toDate: payload.toDate,
  dayType: payload.dayType,
  startTime: payload.startTime,
  endTime: payload.endTime,
  reason: payload.reason,
});

const keepFiles = ({ files, world }: Asked) => files.map((file) => keepLeaveFile(world, file));

/** For the learner whose request it is. */
const ofLeave = (id: string, answer: (leave: StudentLeave, asked: Asked) => Reply) =>
  own('InputUserId', (asked) => {
    const leave = leaveById(asked.world, asked.payload[id]);
    return leave && sameId(leave.learnerId, asked.payload.InputUserId)
      ? answer(leave, asked)
      : failed('There is no such leave request.');
  });

const decided = 'The leave request has been decided already.';

/** Learners' leave requests and the decisions of their teachers. */
export const learnerLeaves: Handlers = {
  'api-app/academicPlanning/V1/LeaveType/leaveType.php': {
    getLeaveTypes: ({ payload }) => {
      const found = leaveTypes.filter(
        ({ instituteId, forLearners }) => sameId(instituteId, payload.iid) && forLearners,
      );
      const { data, sortedIdArray } = listed(found, 'id');
      return ok({ data, sorted_id_array: sortedIdArray, totalCount: found.length });
    },
  },
  'api-app/learner/academicPlanning/studentLeave.php': {
    academicPlanning_getStudentLeaveRequest: own('studentId', ({ payload, world }) => {
      const found = studentLeaves(world).filter((leave) => wanted(leave, payload));
      // filter has made a new array, so reverse turns only that and not the stored list. The match
      // stored last comes first, and total_records still counts all matches, not just the page.
      const page = pageOf(found.reverse(), payload.pageIndex, payload.limit);
      const { data, sortedIdArray } = listed(
        page.map((leave) => leaveRecord(world, leave)),
        'uid',
      );
      return ok({ data, sorted_ids: sortedIdArray, total_records: found.length });
    }),
    academicPlanning_addStudentLeaveRequest: own('studentId', (asked) => {
      requestLeave(asked.world, String(asked.payload.studentId), formOf(asked.payload), keepFiles(asked));
      return done('Leave request has been sent successfully.');
    }),
    academicPlanning_updateStudentLeaveRequest: ofLeave('leaveRequestId', (leave, asked) => {
      // Asked before keepFiles runs, so an update that comes too late stores no files. The new
      // files are added to the attachments already there, while the form's fields are overwritten
      // as a whole.
      if (leaveStatus(leave) !== 'pending') return failed(decided);
      leave.attachments.push(...keepFiles(asked));
      Object.assign(leave, formOf(asked.payload), { changedOn: asked.world.now() });
      return done('Leave request has been updated successfully.');
    }),
    academicPlanning_updateStudentLeaveRequestStatus: own('InputUserId', ({ payload, world }) => {
      const all = studentLeaves(world);
      // splice needs the index, so the search is done here and not through ofLeave. With no match
      // at is -1, all[-1] is undefined, and the reply is the same as for a decided request.
      const at = all.findIndex(
        ({ id, learnerId }) =>
          sameId(id, payload.leaveRequestIdArray[0]) && sameId(learnerId, payload.InputUserId),
      );
      const leave = all[at];
      if (!leave || leaveStatus(leave) !== 'pending') return failed(decided);
      all.splice(at, 1);
      return done('Leave request has been deleted successfully.');
    }),
    academicPlanning_addStudentLeaveRequestAttachment: ofLeave('leaveUid', (leave, asked) => {
      const [fileName] = keepFiles(asked);
      if (!fileName) return failed('The file did not arrive.');
      leave.attachments.push(fileName);
      return done('Attachment has been added successfully.', { fileName });
    }),
    academicPlanning_deleteStudentLeaveRequestAttachment: ofLeave('leaveUid', (leave, { payload }) => {
      // Takes the name off the request; a name that isn't listed changes nothing and is still
      // answered with success.
      leave.attachments = leave.attachments.filter((name) => name !== payload.attachmentName);
      return done('Attachment has been deleted successfully.');
    }),
  },
  'api-app/academicPlanning/V1/StudentLeaves/studentLeaves.php': {
    academicPlanning_appRejStudentLeave: own('facultyId', ({ payload, world }) => {
      const leave = leaveById(world, payload.leaveUniqueId);
      // A missing request and one with no current level both end in the same refusal.
      const level = leave && currentLevel(leave);
      if (!level) return failed(decided);
      // Only a teacher named in the current level may decide; being named in some other level
      // isn't enough.
      if (!level.facultyIds.some((id) => sameId(id, payload.facultyId)))
        return failed('Another level decides first.');
      decideLeave(world, leave, payload.status as Decision, payload.remark);
      return done(`Leave request has been ${payload.status}.`);
    }),
  },
};
