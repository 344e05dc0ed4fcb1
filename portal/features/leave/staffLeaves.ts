/*
 * Handles leave requests of faculty members: listing, applying, changing, cancelling and deciding
 * them, plus the lookups a leave form needs. Most handlers come from small builders called twice,
 * once per service, with a flag that decides which service answers and how records look. Both
 * services read and write the same leave book of the world, so a change made through one shows in
 * the other. A leave starts as Applied, passes its approvers one by one, and an approved leave
 * goes through the same approvers again when its owner wants it cancelled. Checks run before the
 * book is touched, so a failed request leaves it as it was.
 */
import {
  type Asked,
  failed,
  type Handler,
  type Handlers,
  ok,
  only,
  type Reply,
  refused,
} from '#portal/handlers';
import { curriculum } from '#portal/institute/courses';
import type { Faculty } from '#portal/institute/people';
import { sessionTransfers } from '#portal/institute/sessionTransfers';
import { teaching } from '#portal/institute/teachingSessions';
import { byId, listed, sameId } from '#portal/lists';
import { clockTime, day, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import {
  dueApprover,
  employeeName,
  kept,
  type Leave,
  leaveBook,
  leaveTypes,
  longestShortLeave,
  punchOf,
  typeOf,
  usedOf,
  within,
} from './leaveData';

const staff = (answer: (asked: Asked<Faculty>) => Reply) => only('faculty', answer);

/**
 * Takes the day number from the date text and rewrites the start of the readable form, so a
 * readable "03 May 2025" becomes "3rd May, 2025". The numbers 11 to 13 are caught first, because
 * their last digit would otherwise give "11st" or "12nd"; 21 has the remainder 1 and rightly
 * becomes "21st".
 */
const ordinal = (date: Date) => {
  const number = Number(day(date).slice(8));
  const ending = [11, 12, 13].includes(number) ? 'th' : ({ 1: 'st', 2: 'nd', 3: 'rd' }[number % 10] ?? 'th');
  return readableDay(date).replace(/^0?(\d+) (\w+) /, `${number}${ending} $2, `);
};

/**
 * Turns a stored leave into the record that the pages read, in the shape of the service asking.
 * The flag changes only the approver details: plain names for the newer service, numbered levels
 * starting at 1 for the older one. Several values go out under two spellings, so a change to one
 * has to reach its twin.
 */
function recordOf(world: World, leave: Leave, isNewer: boolean) {
  const { standIns } = leaveBook(world);
  const type = typeOf(leave);
  // Colleagues asked to stand in are kept apart from the leave and joined by its id. The whole
  // list goes out, and its first entry once more on its own, or an empty object when nobody was
  // asked.
  const asked = standIns
    .filter(({ leaveId }) => leaveId === leave.id)
    .map(({ toId, status }) => ({
      alternateResponsibleId: toId,
      alternateResponsibleName: employeeName(world, toId),
      requestStatus: status,
    }));
  const approver = (id: string) => ({ approver_id: id, approverName: employeeName(world, id) });
  return {
    Uniqueid: leave.id,
    Status: leave.status,
    Reason: leave.reason,
    AppliedOn: `${ordinal(leave.appliedOn)} | ${clockTime(time(leave.appliedOn))}`,
    Fromdate: leave.from,
    Todate: leave.to,
    LeaveDaysCount: leave.days,
    leave_day_type: leave.dayType,
    LeaveDayType: leave.dayType,
    leaveType: leave.typeId,
    leaveTypeTitle: type?.title,
    versionNumber: type?.version,
    shortLeaveDuration: leave.minutes,
    shortLeaveStartTime: leave.start && clockTime(leave.start),
    AssignedApproverDetails: isNewer
      ? leave.approverIds.map((id) => employeeName(world, id))
      : leave.approverIds.map((id, at) => ({ level: at + 1, approverDetails: [approver(id)] })),
    ApprovedByJson: leave.decisions.map(({ approverId, status }) => ({
      ...approver(approverId),
      approvedStatus: status,
    })),
    ApprovedBy: leave.decisions.map(({ approverId }) => approverId).join(','),
    attachment_path: leave.file,
    AttachmentPath: leave.file,
    attachmentUploadedPath: leave.file && world.url(leave.file),
    alternateResponsibleArray: asked,
    alternateResponsible: asked[0] ?? {},
    EmployeeName: employeeName(world, leave.userId),
  };
}

/**
 * The offset counts leaves, not pages: offset 10 with limit 10 gives the eleventh to the
 * twentieth. Total is the number found before slicing, so a page can tell how many more there are.
 * Without either value the first ten are sent.
 */
const pageOf = (
  world: World,
  found: Leave[],
  { offset = 0, limit = 10 }: Asked['payload'],
  isNewer: boolean,
) =>
  ok({
    ...listed(
      found
        .slice(Number(offset), Number(offset) + Number(limit))
        .map((leave) => recordOf(world, leave, isNewer)),
      'Uniqueid',
    ),
    Total: found.length,
  });

/**
 * Dates are kept as year-month-day text, so comparing them as text is comparing them in time;
 * swapping the two arguments puts the latest start first.
 */
const newestFirst = (one: Leave, other: Leave) => other.from.localeCompare(one.from);

/** Each service answers only while it is the one in use. */
const inUse = (isNewer: boolean, answer: (asked: Asked<Faculty>) => Reply): Handler =>
  staff((asked) =>
    leaveBook(asked.world).settings.newer === isNewer
      ? answer(asked)
      : refused('Your institute uses the other leave service.'),
  );

/**
 * Each filter lets everything through when its payload field is empty, so a bare request lists all
 * leaves of the member. Filtering makes a new array, which is why sorting it doesn't disturb the
 * order of the book itself.
 */
const own = (isNewer: boolean) =>
  inUse(isNewer, ({ payload, account, world }) => {
    const found = leaveBook(world)
      .leaves.filter(({ userId }) => userId === account.id)
      .filter(({ id }) => !payload.requestId || sameId(id, payload.requestId))
      .filter(({ from }) => within(from, payload.filterFromDate, payload.filterToDate))
      .filter(
        ({ status }) => !payload.filterStatus || status.toLowerCase() === payload.filterStatus.toLowerCase(),
      )
      .sort(newestFirst);
    return pageOf(world, found, payload, isNewer);
  });

const team = (isNewer: boolean) =>
  inUse(isNewer, ({ payload, account, world }) => {
    // The newer service takes what its own page sends for a choice.
    const chosen = isNewer && payload.filterStatus ? payload.filterStatus[0]?.value : payload.filterStatus;
    // A missing choice becomes an empty text, which the test below takes as no filter at all.
    const wanted = String(chosen ?? '');
    const has = (leave: Leave) => {
      if (!wanted) return true;
      // Two choices depend on who is asking rather than on the leave's status. This one needs the
      // turn to be the asker's, and drops leaves that have ended as Rejected or Cancelled.
      if (wanted === 'Pending From Me')
        return dueApprover(leave) === account.id && !['Rejected', 'Cancelled'].includes(leave.status);
      // Looks for any decision by this approver, whatever it was, so a rejection counts here too.
      // Decisions are emptied when an approved leave is asked to be cancelled, and the leave then
      // drops out of this choice until the approver decides again.
      if (wanted === 'Approved By Me')
        return leave.decisions.some(({ approverId }) => approverId === account.id);
      return leave.status.toLowerCase() === wanted.toLowerCase();
    };
    // An approver sees each leave that names them, at whatever level and whether or not it is
    // their turn. A missing name search becomes an empty text, which every name contains.
    const found = leaveBook(world)
      .leaves.filter(({ approverIds }) => approverIds.includes(account.id))
      .filter(({ id }) => !payload.leaveId || sameId(id, payload.leaveId))
      .filter(({ from }) => within(from, payload.filterFromDate, payload.filterToDate))
      .filter(({ userId }) =>
        employeeName(world, userId)
          .toLowerCase()
          .includes(String(payload.searchName ?? '').toLowerCase()),
      )
      .filter(has)
      .sort(newestFirst);
    return pageOf(world, found, payload, isNewer);
  });

/**
 * Gives the first reason why a leave can't be accepted, or undefined when it can. Applying and
 * updating both call it before they write anything. The last argument is the id of a leave being
 * changed, so that it isn't held to clash with itself.
 */
const problemOf = (world: World, userId: unknown, { payload }: Pick<Asked, 'payload'>, id?: unknown) => {
  const type = byId(leaveTypes, payload.leave_type_id);
  if (!type) return 'This type of leave is not known.';
  if (!payload.leave_reason) return 'A reason is missing.';
  // Works on year-month-day text. Equal dates pass, since a leave may last one day.
  if (String(payload.to_date) < String(payload.from_date)) return 'The dates are the wrong way round.';
  const days = Number(payload.leave_day_count);
  // Written as "not above zero" so that a missing or unreadable number, which turns into NaN,
  // fails as well; a plain "zero or less" would let NaN through.
  if (type.unit === 'MINUTES' && !(Number(payload.short_leave_duration) > 0))
    return 'The duration is missing.';
  // Takes one or two digits on each side of the colon, with AM or PM after a space if wanted:
  // "9:30" and "09:30 PM" both pass. A missing value is tested as the text "undefined" and fails.
  if (type.unit === 'MINUTES' && !/^\d\d?:\d\d?( [AP]M)?$/.test(payload.short_leave_start_time))
    return 'The start time is missing.';
  if (type.unit === 'DAYS' && !(days > 0)) return 'The days are missing.';
  if (type.unit === 'DAYS' && payload.leave_day_type === 'shortleave') return 'This is no short leave.';
  // Using up the allotment exactly is allowed. With 12 days allotted and 10 used, asking for 2
  // gives 12 and passes; asking for 3 gives 13, and the answer says that 2 are left.
  if (type.unit === 'DAYS' && usedOf(world, userId, type.id) + days > type.allotted)
    return `Only ${type.allotted - usedOf(world, userId, type.id)} days of ${type.title} are left.`;
  // What is left covers all of them, as the check before has just said.
  if (
    type.unit === 'DAYS' &&
    (Number(payload.paidleavesCount) !== days || Number(payload.unpaidleavesCount) > 0)
  )
    return 'The paid and unpaid days are wrong.';
  // Two leaves clash when each starts no later than the other ends, both ends included: one from
  // the 10th to the 12th clashes with one from the 12th to the 14th. Rejected and cancelled leaves
  // free their days again. The time of day plays no part, so two short leaves on one date clash as
  // well.
  const taken = leaveBook(world).leaves.some(
    (leave) =>
      sameId(leave.userId, userId) &&
      !sameId(leave.id, id) &&
      !['Rejected', 'Cancelled'].includes(leave.status) &&
      leave.from <= payload.to_date &&
      leave.to >= payload.from_date,
  );
  return taken ? 'You have asked for leave in these days already.' : undefined;
};

/**
 * Holds just the fields a member may set, shared by applying and updating. Status, approvers and
 * decisions stay out, so an update can't overwrite them. Numbers that can't be read become 0.
 */
const sentIn = (payload: Asked['payload']) => ({
  typeId: String(payload.leave_type_id),
  from: String(payload.from_date),
  to: String(payload.to_date),
  dayType: String(payload.leave_day_type),
  days: Number(payload.leave_day_count) || 0,
  minutes: Number(payload.short_leave_duration) || 0,
  start: String(payload.short_leave_start_time ?? ''),
  reason: String(payload.leave_reason),
});

const apply = (isNewer: boolean) =>
  inUse(isNewer, ({ payload, files, account, world }) => {
    // Must come before the leave is added, or the overlap check would find the new leave itself.
    const problem = problemOf(world, account.id, { payload });
    if (problem) return failed(problem);
    const { leaves } = leaveBook(world);
    // Counted before the push: with 5 leaves in the book the new id is 8205. This holds as long as
    // leaves are never taken out of the book; cancelling only changes their status.
    const id = String(8200 + leaves.length);
    // The order of the approvers is the order of their levels in the older service's record. The
    // applicant is left out, so an approver who asks for leave doesn't decide on it and has one
    // level fewer.
    leaves.push({
      ...sentIn(payload),
      id,
      userId: account.id,
      extraDay: String(payload.compensatory_date ?? ''),
      file: kept(world, files),
      appliedOn: world.now(),
      status: 'Applied',
      approverIds: ['312', '340'].filter((approver) => approver !== account.id),
      decisions: [],
    });
    return ok({ status: 'success', message: 'Leave applied successfully.', uid: id });
  });

/** A leave of the member's own, named in the payload. */
const ofMember =
  (field: string, answer: (asked: Asked<Faculty>, leave: Leave) => Reply) =>
  (asked: Asked<Faculty>): Reply => {
    // The field may hold a single id or a list of them; flattening makes both a list, of which
    // only the first is used. An unknown leave and a leave of somebody else end in the same
    // refusal.
    const wanted = [asked.payload[field]].flat()[0];
    const leave = byId(leaveBook(asked.world).leaves, wanted);
    return leave?.userId === asked.account.id ? answer(asked, leave) : refused('This leave is not yours.');
  };

const update = (isNewer: boolean) =>
  inUse(
    isNewer,
    ofMember('unique_id', ({ payload, account, world }, leave) => {
      // After the first decision the status is no longer Applied, so what an approver has agreed
      // to can't change underneath.
      if (leave.status !== 'Applied')
        return failed('Only a leave that nobody has decided on can be changed.');
      // The leave's own id goes along, otherwise any change that keeps some of its days would
      // clash with the stored leave.
      const problem = problemOf(world, account.id, { payload }, leave.id);
      if (problem) return failed(problem);
      // What isn't named any more is gone.
      const file = payload.attachment === leave.file && !payload.removeAttachment?.length ? leave.file : '';
      // Writes into the stored object, so the id, the approvers and the date of applying stay. The
      // old file is kept only when the payload still names it and removes nothing; new uploads
      // aren't read here but in the handler for attachments.
      Object.assign(leave, sentIn(payload), { file });
      return ok({ status: 'success', message: 'Leave updated successfully.' });
    }),
  );

/** An approver answers when it is that one's turn, and only on what was seen. */
const decide = (isNewer: boolean) =>
  inUse(isNewer, ({ payload, account, world }) => {
    // The payload maps a leave's id to the status the approver had on screen. Only the first pair
    // is used, and an absent map gives an empty id.
    const [id = '', seen] = Object.entries(payload.requestStatus ?? {})[0] ?? [];
    const leave = byId(leaveBook(world).leaves, id);
    if (!leave || dueApprover(leave) !== account.id) return failed('It is not your turn to decide.');
    // Guards against deciding from an old page: if the leave was, say, cancelled since it was
    // loaded, the status seen no longer matches and nothing is recorded.
    if (leave.status.toLowerCase() !== String(seen).toLowerCase())
      return failed('This leave has changed meanwhile.');
    const action = String(payload.action);
    // Recorded before asking again whose turn it is, since that second answer tells whether this
    // was the last decision needed.
    leave.decisions.push({
      approverId: account.id,
      status: action,
      comment: String(payload.approverComment),
    });
    // Read before the status is overwritten below. Both "Cancel request" and "Cancellation
    // in-progress" start this way, so it holds for every step of a cancellation.
    const isBack = leave.status.startsWith('Cancel');
    const isLast = dueApprover(leave) === undefined;
    // Rejecting a cancellation puts the leave back to Approved, while rejecting a request ends it.
    // With two approvers, a request goes from Applied to "Approval in progress" and then takes the
    // last action's own word; a cancellation goes through "Cancellation in-progress" to Cancelled.
    if (action === 'Rejected') leave.status = isBack ? 'Approved' : 'Rejected';
    else if (action === 'Provisional approve') leave.status = action;
    else if (isLast) leave.status = isBack ? 'Cancelled' : action;
    else leave.status = isBack ? 'Cancellation in-progress' : 'Approval in progress';
    return ok({ status: 'success', message: `Request ${action} successfully.` });
  });

/**
 * Lists the sessions a member would miss in a span of days, leaving out cancelled ones. A session
 * handed over and accepted stays listed even when it now carries the colleague's id, so the member
 * can still see who took it.
 */
function sessionsBetween(world: World, userId: string, from: unknown, to: unknown) {
  const { subjects } = curriculum(world);
  const transfers = sessionTransfers(world).filter(({ fromId }) => fromId === userId);
  // A session can be handed over more than once; the last transfer in the list counts.
  const handed = (id: string) => transfers.findLast(({ session }) => session.id === id);
  return teaching(world)
    .sessions.filter(({ date, cancelled }) => !cancelled && within(date, from, to))
    .filter(({ id, facultyId }) => facultyId === userId || handed(id)?.status === 'accepted')
    .map((session) => {
      const transfer = handed(session.id);
      // Any other status, or no transfer, leaves both transfer fields empty, so the session shows
      // as not handed over.
      const isOut = transfer && ['requested', 'accepted'].includes(transfer.status);
      const subject = byId(subjects, session.subjectId);
      const group = byId(world.groups, subject?.groupId);
      return {
        id: session.id,
        subjectName: subject?.name,
        groupName: group?.name,
        streamName: byId(world.streams, group?.streamId)?.name,
        sessionDate: readableDay(new Date(`${session.date}T12:00:00+05:30`)),
        sessionStartTime: clockTime(session.start),
        sessionEndTime: clockTime(session.end),
        transferredTo: isOut ? employeeName(world, transfer.toId) : '',
        transferStatus: isOut ? transfer.status : '',
      };
    });
}

/**
 * Gives every date from the first to the last, both included: 30 March to 1 April makes three.
 * Each step adds 24 hours starting from noon in India, which is 06:30 UTC, so the date stays the
 * same read in either zone. It stops at 60 days, and gives none when the end lies before the
 * start.
 */
const daysIn = (from: string, to: string) => {
  const days: string[] = [];
  for (
    let at = new Date(`${from}T12:00:00+05:30`);
    day(at) <= to && days.length < 60;
    at = new Date(+at + 86_400_000)
  )
    days.push(day(at));
  return days;
};

/** Leave of the staff under both of its services, which show the same leaves. */
export const staffLeaves: Handlers = {
  'api-app/leaveManagement/leaves.php': {
    getRequestedLeaveDetails: own(false),
    getMyTeamData: team(false),
    requestLeave: apply(false),
    updateRequestedLeave: update(false),
    requestApproveReject: decide(false),
    updateRequestedLeaveAttachment: staff(
      ofMember('unique_id', ({ payload, files, world }, leave) => {
        // An upload replaces the present file without being asked to remove it; the removal list
        // is consulted only when nothing was uploaded.
        if (files.length > 0 || payload.removeAttachment.includes(leave.file))
          leave.file = kept(world, files);
        return ok({
          status: 'success',
          message: 'The attachment is changed.',
          attachment_array: leave.file ? { 0: leave.file } : {},
        });
      }),
    ),
    cancelAppliedLeave: staff(
      ofMember('leaverequest_uids', (_, leave) => {
        // Before any decision the member can end the leave alone. Once approved it needs consent,
        // so it only becomes a request to cancel.
        if (leave.status === 'Applied') leave.status = 'Cancelled';
        else if (leave.status === 'Approved') {
          leave.status = 'Cancel request';
          // Emptied so that the approvers can go through their turns again, this time for the
          // cancellation. With the old decisions left in, nobody would be due.
          leave.decisions = [];
        } else return failed('This leave can no longer be cancelled.');
        return ok({ status: 'success', message: 'Cancel leave request sent successfully.' });
      }),
    ),
    getAssignedLeavePolicyToEmployee: inUse(false, ({ account, world }) =>
      ok({
        data: {
          901: {
            PolicyUid: '901',
            PolicyDetails: {
              leavesConsideration: { alternateResponsibleAllowed: 'false' },
              LeaveTypeDetails: Object.fromEntries(
                leaveTypes.map((type) => [
                  type.id,
                  {
                    LeaveTypeId: type.id,
                    LeaveTypeTitle: type.title,
                    compensatoryFlag: String(!!type.compensatory),
                    shortLeaveFlag: String(type.unit === 'MINUTES'),
                    shortLeavePerAttempt: type.unit === 'MINUTES' ? longestShortLeave : '',
                    totalShortLeaveDuration: type.unit === 'MINUTES' ? type.allotted : '',
                    used: usedOf(world, account.id, type.id),
                  },
                ]),
              ),
            },
          },
        },
      }),
    ),
  },
  'api-app/leaveManagement/employeeLeave.php': {
    getRequestedLeaveDetailsWithNewLeaveType: own(true),
    getMyTeamDataWithNewLeaveType: team(true),
    requestLeaveWithNewLeaveType: apply(true),
    updateRequestedLeaveWithNewLeaveType: update(true),
    requestApproveRejectWithNewLeaveType: decide(true),
    leaveApplicationValidationAccordingToAttendancePolicy: staff(({ payload, account, world }) =>
      ok({
        isAttendancePolicyAssigned: true,
        data: daysIn(payload.from_date, payload.to_date).map((date) => {
          // Days after today are never punched. There is one answer per date, so the full day and
          // both halves always agree.
          const isPunched = date <= day(world.now()) && punchOf(account.id, date) !== undefined;
          return {
            isFull: String(isPunched),
            isFirstHalf: String(isPunched),
            isSecondHalf: String(isPunched),
          };
        }),
        policyStartTime: '09:00',
        policyEndTime: '17:00',
        policyHalfTime: '13:00',
      }),
    ),
  },
  'api-app/leaveManagement/leaveType.php': {
    getApplicableLeaveTypesForEmployee: inUse(true, () =>
      ok({
        data: Object.fromEntries(
          leaveTypes.map((type) => [
            type.id,
            {
              leaveTypeId: type.id,
              leaveTypeTitle: type.title,
              versionNumber: type.version,
              paidUnpaidType: type.compensatory ? 'COMPENSATORY' : 'PAID',
              leaveTypeUnit: type.unit,
            },
          ]),
        ),
      }),
    ),
    validateLeaveTypeRestrictions: staff(({ payload, account, world }) => {
      const type = byId(leaveTypes, payload.leave_type_id);
      if (!type) return failed('This type of leave is not known.');
      const used = usedOf(world, account.id, type.id);
      const days = Number(payload.leaveDaysCount);
      // Too many days is an answer with the status "failed" rather than an error. For types
      // counted in minutes this check is skipped, and the amounts used and allotted go out as
      // durations below.
      if (type.unit === 'DAYS' && used + days > type.allotted)
        return ok({
          status: 'failed',
          message: `Only ${type.allotted - used} days of ${type.title} are left.`,
        });
      // Whatever gets this far is within the allotment, so all days count as paid, which is the
      // split that applying later insists on.
      return ok({
        status: 'success',
        leaveDaysCount: days,
        paidLeave: days,
        unpaidLeave: 0,
        shortLeaveConsumedDuration: type.unit === 'MINUTES' ? used : 0,
        AllocatedTime: type.unit === 'MINUTES' ? type.allotted : 0,
        maxTimePerRequest: type.unit === 'MINUTES' ? longestShortLeave : 0,
        isAttachmentMandatory: String(!!type.needsFile),
        allowedCompensatoryDays: 30,
        alternativeResponsible: String(!!type.needsColleagues),
        approverIdArray: ['312', '340'],
        approver: ['312', '340'].map((id) => employeeName(world, id)),
        carryForwardLeavesCount: 0,
        allocatedLeaveCount: type.allotted,
        leaveWhenAttendanceAvailable: 'false',
      });
    }),
  },
  'api-app/leaveManagement/leaveDetails.php': {
    leave_getEmployeePaidUnpaidCount: staff(({ payload, account, world }) => {
      const type = byId(leaveTypes, payload.leaveTypeId);
      const left = type ? type.allotted - usedOf(world, account.id, type.id) : 0;
      // Splits the days at what is left: with 2 left and 3 asked for, 2 are paid and 1 is unpaid.
      // An unknown type has nothing left, so all its days are unpaid.
      const paid = Math.min(left, Number(payload.leaveDaysCount));
      return ok({ data: { PaidLeavesTag: paid, UnpaidLeavesTag: Number(payload.leaveDaysCount) - paid } });
    }),
    leaveEmployeeGetExtraWorkingDays: staff(({ world }) => {
      const days = [-6, -13].map((inDays) => day(world.inDays(inDays, '12:00')));
      return ok({ data: Object.fromEntries(days.map((date, at) => [`${at + 1}`, date])) });
    }),
    getFacultySessions: staff(({ payload, account, world }) => {
      const found = sessionsBetween(world, account.id, payload.leave_start_date, payload.leave_end_date);
      return ok({ data: Object.fromEntries(found.map((session) => [session.id, session])) });
    }),
    leave_getInstituteYear: staff(() => ok({ data: {} })),
  },
  'api-app/leaveManagement/leaveAlternateResponsible.php': {
    // Asked again with each change of the leave; an answer that was given stays.
    leaveAddAlternateResponsibleRequest: staff(
      ofMember('leave_unique_id', ({ payload, world }, leave) => {
        const { standIns } = leaveBook(world);
        const toId = String(payload.requested_to);
        // Asking the same colleague twice for one leave adds nothing but still reports success, so
        // the page may repeat the call freely.
        if (!standIns.some((one) => one.leaveId === leave.id && one.toId === toId))
          standIns.push({
            id: String(8503 + standIns.length),
            leaveId: leave.id,
            toId,
            status: 'Pending',
            comment: '',
          });
        return ok({ status: 'success', message: 'Your colleague has been asked.' });
      }),
    ),
    leaveDeleteAlternateResponsibleRequest: staff(
      ofMember('leave_unique_id', ({ payload, world }, leave) => {
        const { standIns } = leaveBook(world);
        const at = standIns.findIndex(
          (one) => one.leaveId === leave.id && sameId(one.toId, payload.requested_to),
        );
        // The check matters, because splice with -1 would remove the last request in the book.
        // Removing one that isn't there counts as success.
        if (at >= 0) standIns.splice(at, 1);
        return ok({ status: 'success' });
      }),
    ),
    leaveGetAlternateResponsibleRequests: staff(({ account, world }) => {
      // The colleague's side: requests made to the member asking, each joined with its leave.
      // Should the leave not be found, its fields stay empty and the request is still listed.
      const { standIns, leaves } = leaveBook(world);
      const found = standIns.filter(({ toId }) => toId === account.id);
      return ok(
        listed(
          found.map(({ id, leaveId, status, comment }) => {
            const leave = byId(leaves, leaveId);
            return {
              uniqueId: id,
              leaveUniqueId: leaveId,
              leaveType: leave && typeOf(leave)?.title,
              addedByName: employeeName(world, leave?.userId),
              leaveStartDate: leave && readableDay(new Date(`${leave.from}T12:00:00+05:30`)),
              leaveEndDate: leave && readableDay(new Date(`${leave.to}T12:00:00+05:30`)),
              requestStatus: status,
              leaveStatus: leave?.status,
              requestComment: comment,
            };
          }),
          'uniqueId',
        ),
      );
    }),
    leaveUpdateAlternateResponsibleStatus: staff(({ payload, account, world }) => {
      const request = byId(leaveBook(world).standIns, payload.request_id);
      // An unknown request has no receiver and is refused here too, so the lines below can rely on
      // having one.
      if (request?.toId !== account.id) return refused('This request is not for you.');
      // Changes the shared entry, so the leave's owner sees the answer in the record of the leave.
      request.status = payload.request_status;
      request.comment = String(payload.comment);
      return ok({ status: 'success', message: 'Saved.' });
    }),
  },
};
