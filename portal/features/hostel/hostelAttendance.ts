/*
 * Answers the portal's calls on hostel attendance, from marking somebody present to listing
 * occupants, slots and punches. Marks and QR codes live in hostelBook, which has to give the same
 * object for a world at each call, because the handlers change it in place. A warden's call stores
 * a code, a resident's scan of it goes through markByCode, and the mark added there is what
 * occupants reads back through markOf. Punches and slots do not touch that book.
 */
import { type Asked, failed, type Handlers, notAllowed, ok, only, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';
import { buildings, type Resident, residents } from './residents';

const slots = [
  { id: '61', name: 'Morning', start: '06:30:00', end: '07:15:00', status: 'Active', for: 'hostel' },
  { id: '62', name: 'Night', start: '20:30:00', end: '21:30:00', status: 'Active', for: 'hostel' },
  { id: '63', name: 'Old night slot', start: '22:00:00', end: '22:30:00', status: 'Inactive', for: 'hostel' },
  { id: '64', name: 'Dinner', start: '19:30:00', end: '21:00:00', status: 'Active', for: 'mess' },
];

/**
 * Being present is a Mark and being absent is the lack of one. Both ways of adding look with
 * markOf first, so neither stores a second mark for the same occupant, slot and day.
 */
interface Mark {
  id: string;
  userId: string;
  slotId: string;
  /** "2027-01-31" */
  day: string;
  /**
   * Also serves as the key in an occupant's attendance answer, and decides whether markByHand may
   * take the mark back.
   */
  by: 'Qr_scan' | 'Manual';
}

/**
 * A code belongs to a slot and a day, not to a person. Scanning does not use it up, so many
 * residents can share one.
 */
interface SlotCode {
  id: string;
  slotId: string;
  day: string;
}

/**
 * Starts with marks for the residents at positions 2 to 8, with ids from 7001 to 7007 at most.
 * Positions 0, 3 and 6 of that slice count as scanned, the others as marked by hand. New ids start
 * at 7100 and so can not meet these.
 */
export const hostelBook = part((world) => ({
  marks: residents(world)
    .slice(2, 9)
    .map(
      ({ id }, at): Mark => ({
        id: String(7001 + at),
        userId: id,
        slotId: '61',
        day: day(world.now()),
        by: at % 3 ? 'Manual' : 'Qr_scan',
      }),
    ),
  codes: [] as SlotCode[],
  count: 7100,
}));

/**
 * The slot may come as text or number, as sameId compares it, but user and date must match
 * exactly. A date therefore has to be written as day() writes it.
 */
const markOf = (world: World, userId: string, slotId: unknown, date: unknown) =>
  hostelBook(world).marks.find(
    (mark) => mark.userId === userId && sameId(mark.slotId, slotId) && mark.day === date,
  );

/**
 * Without a mark, attendance is an empty object and loguniqueid is undefined. With one, that id is
 * what markByHand expects back as unique_id before it removes the mark.
 */
function occupantRecord(world: World, resident: Resident, slotId: unknown, date: unknown) {
  const mark = markOf(world, resident.id, slotId, date);
  return {
    user_id: resident.id,
    erpId: resident.textId,
    fname: resident.firstName,
    lname: resident.lastName,
    instituteName: world.institute(resident.instituteId)?.name,
    occupant_role: resident.role,
    buildingId: resident.buildingId,
    buildingName: byId(buildings, resident.buildingId)?.name,
    roomId: resident.roomId,
    roomNumber: resident.roomId,
    attendance: mark ? { [mark.by]: '1' } : {},
    loguniqueid: mark?.id,
  };
}

/**
 * An empty filter lets everything through.
 */
const fits = (wanted: unknown, value: unknown) => !wanted || sameId(wanted, value);

function occupants({ payload, world }: Asked) {
  // The first list that is not empty wins, so iidArray counts only when instituteFilter is empty.
  const institutes = Object.values([payload.instituteFilter, payload.iidArray].find((ids) => ids.length > 0));
  const found = residents(world).filter(
    (one) =>
      institutes.some((id) => sameId(id, one.instituteId)) &&
      fits(payload.occupantRoleFilter, one.role) &&
      fits(payload.buildingNameFilter, one.buildingId) &&
      fits(payload.floorNameFilter, one.floorId) &&
      (!Number(payload.userId) || sameId(payload.userId, one.id)),
  );
  // The rows are keyed by their place on the page, starting at 1 on each page, which also keeps
  // their order. totalRecords counts all matches before paging.
  const page = pageOf(found, payload.pageIndex, payload.limitPerPage);
  return ok({
    data: Object.fromEntries(
      page.map((one, at) => [at + 1, occupantRecord(world, one, payload.slotId, payload.selectedDate)]),
    ),
    totalRecords: found.length,
  });
}

/**
 * Lets a faculty account through when it holds either the general hostel grant or the one named
 * here, so the general grant also covers editing.
 */
const warden = (grant: string, answer: (asked: Asked) => ReturnType<typeof ok>) =>
  only('faculty', (asked) =>
    ['hostel', grant].some((one) => asked.account.grants.includes(one)) ? answer(asked) : notAllowed(),
  );

/**
 * Does two opposite things: with the flag 'update' it takes a mark away, with any other flag it
 * adds one.
 */
function markByHand({ payload, world }: Asked) {
  const book = hostelBook(world);
  const known = markOf(world, String(payload.occupantId), payload.slotId, payload.selectedDate);
  if (payload.flag === 'update') {
    // The id must belong to the very mark found for this occupant, slot and date, so an outdated
    // id removes nothing.
    if (!known || !sameId(known.id, payload.unique_id)) return failed('This attendance is not known.');
    if (known.by === 'Qr_scan') return failed('Attendance by QR code stays.');
    // Puts a new array into the book, so read marks from the book again instead of keeping the old
    // array. The counter does not go back: after 7100 is removed, the next mark is still 7101.
    book.marks = book.marks.filter((mark) => mark !== known);
    return ok({ status: 'success' });
  }
  if (known) return failed('This occupant is present already.');
  book.marks.push({
    id: String(book.count++),
    userId: String(payload.occupantId),
    slotId: String(payload.slotId),
    day: payload.selectedDate,
    by: 'Manual',
  });
  return ok({ status: 'success' });
}

/**
 * Takes the person from the account, not from the payload, and the slot from the stored code.
 */
function markByCode({ payload, world, account }: Asked) {
  const book = hostelBook(world);
  const today = day(world.now());
  const code = book.codes.find(({ id }) => id === payload.qrCodeId);
  const slot = byId(slots, code?.slotId);
  if (!byId(residents(world), account.id)) return failed('You do not live in the hostel.');
  // Three days must agree: the one the code was made on, the one sent and today. A code made
  // yesterday fails even if yesterday's date is sent with it.
  if (!code || !slot || code.day !== payload.selectedDate || code.day !== today)
    return failed('This QR code is no longer valid.');
  // A second scan still succeeds but adds nothing, and a mark made by hand earlier stays Manual.
  if (!markOf(world, account.id, slot.id, today))
    book.marks.push({
      id: String(book.count++),
      userId: account.id,
      slotId: slot.id,
      day: today,
      by: 'Qr_scan',
    });
  return ok({ status: 'success', slot: slot.name, time: `${slot.start}-${slot.end}` });
}

/** Each punch of a day, some of it at the mess. */
function punches({ payload, world }: Asked) {
  const child = byId(world.learners, payload.user_id);
  if (!child || !byId(residents(world), child.id))
    return ok({ data: {}, sortedIdArray: [], totalRecords: 0 });
  // Four days, today included, give 12 punches for the mess and 16 otherwise. An id joins the
  // clock's place and the days gone by: the second clock three days ago is "23". Both parts have
  // one digit, which keeps the ids of a list distinct.
  const clocks =
    payload.filter === 'mess' ? ['08:10', '13:05', '20:15'] : ['07:40', '18:20', '19:05', '21:45'];
  const all = [0, -1, -2, -3].flatMap((days) =>
    clocks.map((clock, at) => ({
      id: `${at + 1}${-days}`,
      moment: world.inDays(days, clock),
      studentErp: child.textId,
      Date: readableDay(world.inDays(days)),
      logTime: clockTime(clock),
      studentFirstName: child.firstName,
      studentLastName: child.lastName,
    })),
  );
  // Both end days are included. Comparing text works because year, month and day stand in that
  // order at full width.
  const found = all.filter(
    ({ moment }) => payload.startDate <= day(moment) && day(moment) <= payload.endDate,
  );
  return ok({
    ...listed(pageOf(found, payload.pageIndex, payload.limit), 'id'),
    totalRecords: found.length,
  });
}

export const hostelAttendance: Handlers = {
  'api-app/hostelManagement/hostelAttendanceTimeSlot.php': {
    hostel_scanQrToMarkAttendance: own('occupantId', markByCode),
    hostel_getTimeSlotAttendanceStatus: warden('hostel_attendance', ({ payload, world }) => {
      // Today and the 30 days before it, newest first, so an older fromDate brings no more days.
      const days = Array.from({ length: 31 }, (_, at) => day(world.inDays(-at))).filter(
        (date) => payload.fromDate <= date && date <= payload.toDate,
      );
      return ok({
        data: Object.fromEntries(
          pageOf(days, payload.pageIndex, payload.limitPerPage).map((date) => [date, 'Active']),
        ),
      });
    }),
    hostel_getAttendanceTimeSlot: warden('hostel_attendance', () =>
      ok({
        data: Object.fromEntries(
          slots.map(({ id, name, start, end, status, ...slot }) => [
            id,
            {
              slotId: id,
              slotName: name,
              startTime: start,
              endTime: end,
              scheduleStatus: status,
              applicable_for: slot.for,
            },
          ]),
        ),
      }),
    ),
    hostel_getSlotWiseBuildingWiseStudentAttendance: warden('hostel_attendance', occupants),
    hostel_markManualAttendance: warden('hostel_attendance_edit', markByHand),
    hostel_InsertQrCode: warden('hostel_attendance', ({ payload, world }) => {
      const { codes } = hostelBook(world);
      // The first code, if made for slot 62, becomes "A1x62". Codes are not removed here, so the
      // growing length keeps the ids apart.
      const id = `A${codes.length + 1}x${payload.slotId}`;
      codes.push({ id, slotId: String(payload.slotId), day: day(world.now()) });
      return ok({ insertQrId: id });
    }),
  },
  'api-app/hostelManagement/hostelBiometricAttendance.php': {
    hostel_getBiometricLogsForTheDay: own('user_id', punches, 'parents'),
  },
  'api-app/hostelManagement/hostelBuilding.php': {
    getHostelBuildingList: only('faculty', ({ payload }) =>
      ok(
        listed(
          buildings
            .filter(({ instituteId }) => sameId(instituteId, payload.iid))
            .map(({ id, name, floors }) => ({
              id,
              building_name: name,
              floorDetails: Object.fromEntries(
                Object.entries(floors).map(([key, floor]) => [key, { floorName: floor }]),
              ),
            })),
          'id',
        ),
      ),
    ),
  },
  'api-app/hostelManagement/reports/reports.php': {
    getHostelOccupantsNamesForSearch: only('faculty', ({ payload, world }) => {
      // Letter case is ignored, and an empty search matches everybody, of whom the first ten are
      // given.
      const wanted = String(payload.search).toLowerCase();
      const found = residents(world).filter((one) => fullName(one).toLowerCase().includes(wanted));
      return ok({
        data: Object.fromEntries(
          found
            .slice(0, 10)
            .map((one) => [one.id, { userId: one.id, erpId: one.textId, name: fullName(one) }]),
        ),
      });
    }),
    getHostelLinkedInstuteNames: only('faculty', ({ world }) =>
      world.institutes.length > 0
        ? ok({
            data: Object.fromEntries(
              world.institutes.map(({ id, name }) => [id, { iid: id, institute_name: name }]),
            ),
          })
        : refused('There is no institute.'),
    ),
  },
};
