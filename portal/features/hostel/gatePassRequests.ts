/*
 * Runs hostel gate passes from the request through approval to the recorded return. Passes live in
 * the `gatePasses` part of the world, and the handlers add to that list or change its entries in
 * place. A pass stores no overall status: `stateOf` works it out from the approval levels, and
 * `dueLevel` tells which level may act next. `decide` fills in one approval at a time, and
 * `recordReturn` accepts a pass only once its state is approved. A last handler tells staff which
 * hostel screens their grants open.
 */
import { type Asked, failed, type Handlers, notAllowed, ok, only, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { employees, nameOf } from '#portal/institute/staff';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, dayAndTime, readableDay, time } from '#portal/text';
import { part, type World } from '#portal/world';
import { buildings, floorName, residents } from './residents';

/**
 * One possible decision by one person. `on` and `remarks` are absent while it is pending and are
 * set together with the status by `decide`.
 */
interface Approval {
  /** "Parent", or the id of a member of staff. */
  who: string;
  status: 'pending' | 'approved' | 'decline';
  on?: Date;
  remarks?: string;
}

/**
 * `levels` is ordered, and a level's turn comes when those before it are approved. `returnedOn` is
 * missing until the return is recorded, which happens once.
 */
interface GatePass {
  id: string;
  customId: string;
  residentId: string;
  reason: string;
  leave: Date;
  back: Date;
  requestedOn: Date;
  returnedOn?: Date;
  /** Level by level who may decide; one of a level is enough. */
  levels: Approval[][];
}

const pending = (who: string): Approval => ({ who, status: 'pending' });
/** The parent, then a warden, then the head warden. */
const newLevels = () => [[pending('Parent')], [pending('312'), pending('340')], [pending('311')]];

/**
 * The seeded passes cover three stages: 501 is fully approved and valid today, 502 is untouched,
 * and 503 waits for its second level. Their ids run on from 501, which `addPass` relies on when it
 * numbers new ones.
 */
export const gatePasses = part((world): GatePass[] => {
  const approved = (who: string): Approval => ({
    who,
    status: 'approved',
    on: world.inDays(-1, '18:10'),
    remarks: 'Have a good evening.',
  });
  // `days` counts from today, and departure and return fall on the same day. The custom id is the
  // id with a 7 in front, as in `addPass`.
  const pass = (id: string, residentId: string, reason: string, days: number, levels: Approval[][]) => ({
    id,
    customId: `7${id}`,
    residentId,
    reason,
    leave: world.inDays(days, '00:05'),
    back: world.inDays(days, '23:30'),
    requestedOn: world.inDays(-2, '17:20'),
    levels,
  });
  return [
    pass('501', '4117', 'Family function', 0, [[approved('Parent')], [approved('312')], [approved('311')]]),
    pass('502', '4117', 'Medical', 3, newLevels()),
    pass('503', '4121', 'Shopping', 1, [[approved('Parent')], [pending('312')], [pending('311')]]),
  ];
});

const reasons = [
  { id: '3', reasonName: 'Family function', delete_status: 'Active' },
  { id: '7', reasonName: 'Medical', delete_status: 'Active' },
  { id: '9', reasonName: ' ', delete_status: 'Active' },
  { id: '11', reasonName: 'Trek', delete_status: 'Inactive' },
  { id: '12', reasonName: 'Shopping', delete_status: 'Active' },
];

/** The level whose turn it is; none once somebody has declined or all have approved. */
const dueLevel = ({ levels }: GatePass) => {
  // One approval with the status settles the whole level, so the others in it may stay pending for
  // good.
  const isDecided = (level: Approval[], status: Approval['status']) =>
    level.some((approval) => approval.status === status);
  // This has to come first: a declined level is not approved either, so the search below would
  // offer it for decision again.
  if (levels.some((level) => isDecided(level, 'decline'))) return undefined;
  return levels.find((level) => !isDecided(level, 'approved'));
};

const stateOf = (pass: GatePass) => {
  const all = pass.levels.flat();
  // `dueLevel` gives undefined for declined and approved passes alike, so a decline must be ruled
  // out before that is read as approval.
  if (all.some(({ status }) => status === 'decline')) return 'decline';
  if (!dueLevel(pass)) return 'approved';
  // With the seeded data, 503 is in progress because the parent has approved, and 502 is pending.
  return all.some(({ status }) => status === 'approved') ? 'approval-in-progress' : 'pending';
};

const moment = (date: Date) => `${readableDay(date)}, ${clockTime(time(date))}`;

function passRecord(world: World, pass: GatePass) {
  const resident = byId(residents(world), pass.residentId);
  const approver = ({ who, status, on, remarks = '' }: Approval) => {
    // "Parent" is not an employee id, so the lookup finds nobody; the word itself then serves as
    // the name, and the approver id is 0.
    const employee = byId(employees(world), who);
    return {
      status,
      approved_by: employee ? nameOf(employee) : who,
      approver_id: employee ? Number(who) : 0,
      approved_on: on && moment(on),
      remarks,
    };
  };
  // Turns a list into an object with keys from 1. It is used twice below, so the history reads as
  // level 1, 2, 3 with approvers 1, 2 and so on inside each.
  const numbered = <T>(list: T[]) => Object.fromEntries(list.map((one, at) => [at + 1, one]));
  return {
    id: pass.id,
    custom_id: pass.customId,
    student_name: resident && fullName(resident),
    student_id: pass.residentId,
    iid: resident?.instituteId,
    approver_status: stateOf(pass),
    requested_date: readableDay(pass.requestedOn),
    from_date_format: readableDay(pass.leave),
    in_time: time(pass.leave).slice(0, 5),
    to_date_format: readableDay(pass.back),
    out_time: time(pass.back).slice(0, 5),
    actualInTime: pass.returnedOn && moment(pass.returnedOn),
    room_details: resident && {
      buildingName: byId(buildings, resident.buildingId)?.name,
      floorName: floorName(resident),
      roomNumber: resident.roomId,
    },
    gate_pass_reason: pass.reason,
    approverHistory: numbered(pass.levels.map((level) => numbered(level.map(approver)))),
  };
}

/** Wardens see what they have to do with; administrators see all. */
const concerns = ({ account, payload }: Asked, pass: GatePass) =>
  payload.studentUserId === undefined
    ? account.kind === 'faculty' &&
      (account.grants.includes('hostel') || pass.levels.flat().some(({ who }) => who === account.id))
    : sameId(pass.residentId, payload.studentUserId);

function passList(asked: Asked) {
  const { payload, world } = asked;
  // Both date limits test the day of departure, both are inclusive, and an empty one is skipped.
  // The return date plays no part.
  const found = gatePasses(world).filter(
    (pass) =>
      concerns(asked, pass) &&
      (!payload.from_date || payload.from_date <= day(pass.leave)) &&
      (!payload.to_date || day(pass.leave) <= payload.to_date),
  );
  // New passes are appended, so reversing puts the latest additions first; it must happen before
  // the page is cut.
  const page = pageOf(found.toReversed(), payload.pageIndex, payload.limitPerPage);
  return ok({
    ...listed(
      page.map((pass) => passRecord(world, pass)),
      'id',
    ),
    totalRecords: found.length,
    parentApproval: ['yes'],
  });
}

/**
 * The fixed offset makes the result independent of the server's time zone: 10:00 is stored as
 * 04:30 UTC.
 */
const readMoment = (date: string, clock: string) => new Date(`${date}T${clock}:00+05:30`);

function addPass({ payload, world, account }: Asked) {
  const resident = byId(residents(world), payload.studentUserId);
  // A student may ask only for themselves. This is tested before the missing resident, so another
  // student's id gives the same answer whether or not that person lives in the hostel.
  if (account.kind === 'student' && !sameId(account.id, payload.studentUserId)) return notAllowed();
  if (!resident) return refused('This student does not live in the hostel.');
  // `in_time` belongs to the departure and `out_time` to the return, the same pairing that
  // `passRecord` uses.
  const [leave, back] = [
    readMoment(payload.from_date, payload.in_time),
    readMoment(payload.to_date, payload.out_time),
  ];
  // Written as a negation on purpose: an unreadable date makes every comparison false, so it is
  // refused here along with equal or reversed times.
  if (!(leave < back)) return refused('The return must come after the departure.');
  // With the three seeded passes the next id is 504 and its custom id 7504. The ids stay unique
  // only as long as passes are never removed from the list.
  const id = String(501 + gatePasses(world).length);
  gatePasses(world).push({
    id,
    customId: `7${id}`,
    residentId: resident.id,
    reason: payload.selectedReason,
    leave,
    back,
    requestedOn: world.now(),
    levels: newLevels(),
  });
  return ok({ message: 'Gate pass request added successfully.' });
}

function decide({ payload, world, account }: Asked) {
  const pass = byId(gatePasses(world), payload.gatePassId);
  // The pass must also belong to the student named in the request, and a mismatch gets the same
  // answer as an unknown id.
  if (!pass || !sameId(pass.residentId, payload.studentId)) return refused('This gate pass is not known.');
  const isParent = account.kind === 'parent';
  if (isParent && !account.children.some(({ learnerId }) => learnerId === pass.residentId))
    return notAllowed();
  const level = dueLevel(pass);
  if (!level) return refused('This gate pass is decided already.');
  if (!payload.remarks) return refused('Please add a remark.');
  // Looks only within the level that is due, so 311 cannot decide before 312 or 340 has approved.
  // Parents are matched by the word "Parent", staff by their account id.
  const own = level.find(({ who }) => who === (isParent ? 'Parent' : account.id));
  if (!own) return refused('It is not your turn to decide.');
  // `own` is the object stored in the pass, so this assignment is what moves the pass on. An
  // approval makes the next level due, and a decline ends the process.
  Object.assign(own, {
    status: payload.action === 'Approve' ? 'approved' : 'decline',
    on: world.now(),
    remarks: payload.remarks,
  });
  return ok({ message: `Gate pass ${payload.action === 'Approve' ? 'approved' : 'rejected'} successfully.` });
}

function recordReturn({ payload, world }: Asked) {
  const pass = byId(gatePasses(world), payload.gatePassRequestId);
  // All three values must fit the same pass, and they are compared strictly, so the payload has to
  // send them as strings.
  const isIts = pass && pass.residentId === payload.occupantId && pass.customId === payload.custom_id;
  if (!isIts || stateOf(pass) !== 'approved') return failed('This is not a valid gate pass.');
  // A second scan reports the first return and leaves its time as it was.
  if (pass.returnedOn) return failed(`The return was recorded at ${dayAndTime(pass.returnedOn)}.`);
  if (world.now() < pass.leave) return failed('This gate pass does not begin yet.');
  pass.returnedOn = world.now();
  const resident = byId(residents(world), pass.residentId);
  return ok({
    status: 'success',
    student_first_name: resident?.firstName,
    student_last_name: resident?.lastName,
  });
}

export const gatePassRequests: Handlers = {
  'api-app/hostelManagement/hostelGatePassRequest.php': {
    // Faculty get the list narrowed by `concerns`; for others `own` is applied to `studentUserId`
    // before the same `passList` runs.
    getHostelGatePassRequestList: (asked) =>
      asked.account.kind === 'faculty' ? passList(asked) : own('studentUserId', passList, 'parents')(asked),
    addHostelGatePassRequest: addPass,
    updateHostelGatePassStatus: decide,
    hostel_scanQrToMarkIntime: only('faculty', recordReturn),
  },
  'api-app/hostelManagement/hostelGatePassReasons.php': {
    GetHostelGatePassReasonsList: () => ok({ ...listed(reasons, 'id'), totalRecords: reasons.length }),
  },
  'api-app/hostelManagement/hostelGrantAccess.php': {
    getHostelUserAccess: own('facultyId', ({ account }) => {
      const grants = account.kind === 'faculty' ? account.grants : [];
      // A screen is offered only when its own grant is held; the hostel grant alone sets `isAdmin`
      // but opens neither screen here.
      const areas = [
        ['Gate Pass Request', 'gate_pass'],
        ['Occupant Attendance', 'hostel_attendance'],
      ].filter(([, grant = '']) => grants.includes(grant));
      // Operations come from grants named after the area, so `gate_pass_add` puts "add" under Gate
      // Pass Request. An area without such grants gets an empty list.
      const operations = areas.map(([area, grant]) => [
        area,
        ['add', 'edit'].filter((operation) => grants.includes(`${grant}_${operation}`)),
      ]);
      return ok({
        isAdmin: String(grants.includes('hostel')),
        data:
          areas.length > 0
            ? {
                1: {
                  access_screens: areas.map(([area]) => area),
                  access_screens_operations: Object.fromEntries(operations),
                },
              }
            : {},
      });
    }),
  },
};
