import { firstRows, makeApiCall, orderedEntries, toList, toLoad, tracing } from '@/api';
import { appConfig, formatDate, listIn, toast, wordIn } from '@/basics';
import type { Account, Id } from '@/storage';

const script = 'api-app/hostelManagement/hostelAttendanceTimeSlot.php';
const reports = 'api-app/hostelManagement/reports/reports.php';
const call = makeApiCall.faculty;
const traced = (action: string) => tracing(action, 'hostel');

export const markPresent = (
  { instituteId, learnerId }: Account,
  code: { qrCodeId: string; selectedDate: string },
) => {
  const action = 'hostel_scanQrToMarkAttendance';
  return makeApiCall.learner(script, action, {
    iid: instituteId,
    occupantId: learnerId,
    occupant_role: 'student',
    ...code,
    apiName: action,
    moduleName: 'hostel',
  });
};

/** The days of a range for which there is attendance. */
export const getDays = ({ instituteId }: Account, from: string, to: string) => {
  const action = 'hostel_getTimeSlotAttendanceStatus';
  return toList<string>(
    call,
    script,
    action,
    (page) => ({
      iid: instituteId,
      fromDate: from,
      toDate: to,
      pageIndex: page + 1,
      limitPerPage: 10,
      host: appConfig.URL,
      ...traced(action),
    }),
    { rows: ({ data }) => Object.keys(data ?? {}), keyOf: (day) => day, pageSize: 10 },
  );
};

export interface Slot {
  slotId: Id;
  scheduleStatus?: string;
  applicable_for?: string;
  slotName?: string;
  startTime?: string;
  endTime?: string;
}

export const getSlots = ({ instituteId }: Account, day: string) => {
  const action = 'hostel_getAttendanceTimeSlot';
  return toLoad(
    call,
    script,
    action,
    { iid: instituteId, selectedDate: day, ...traced(action) },
    ({ data }) =>
      listIn<Slot>(data).filter(
        ({ scheduleStatus, applicable_for }) =>
          wordIn(scheduleStatus) === 'active' && wordIn(applicable_for) === 'hostel',
      ),
    { onReturn: false },
  );
};

export interface Occupant {
  user_id: Id;
  erpId?: Id;
  fname?: string;
  lname?: string;
  instituteName?: string;
  occupant_role?: string;
  buildingId?: Id;
  buildingName?: string;
  roomId?: Id;
  roomNumber?: Id;
  /** Empty while the occupant isn't present; "Qr_scan" is in it when the slot's code was scanned. */
  attendance?: Record<string, unknown>;
  loguniqueid?: Id;
}

/** Nobody is marked where the portal sends "" or an empty list. */
const marksOf = ({ attendance }: Occupant) => Object.keys(attendance || {});
export const isPresent = (occupant: Occupant) => marksOf(occupant).length > 0;
export const hasScanned = (occupant: Occupant) => marksOf(occupant).includes('Qr_scan');

export interface Scope {
  day: string;
  slotId: Id;
  institute: Id;
  building: Id;
  floor: Id;
  role: string;
  /** One searched occupant. */
  userId: Id;
}

export const occupantKey = ({ user_id, occupant_role }: Occupant) => `${wordIn(occupant_role)} ${user_id}`;

export const occupantsAction = 'hostel_getSlotWiseBuildingWiseStudentAttendance';

export const getOccupants = ({ instituteId }: Account, scope: Scope, institutes: readonly Id[] = []) =>
  toList<Occupant>(
    call,
    script,
    occupantsAction,
    (page) => ({
      iid: instituteId,
      pageIndex: page + 1,
      limitPerPage: 10,
      slotId: scope.slotId,
      selectedDate: scope.day,
      instituteFilter: scope.institute ? [scope.institute] : [],
      occupantRoleFilter: scope.role,
      genderFilter: '',
      buildingNameFilter: scope.building,
      floorNameFilter: scope.floor,
      userId: scope.userId || 0,
      applicableFor: 'hostel',
      iidArray: institutes.length > 0 ? institutes : [instituteId],
      ...traced(occupantsAction),
    }),
    {
      rows: ({ data }) => listIn(data),
      // A member of staff and a learner may have the same id.
      keyOf: occupantKey,
      total: ({ totalRecords }) => Number(totalRecords),
      pageSize: 10,
      when: scope.slotId !== '',
    },
  );

/** An occupant as the portal has it now; without that the id by which a mark is undone isn't known. */
export async function readOccupant(
  account: Account,
  scope: Scope,
  occupant: Occupant,
  institutes: readonly Id[],
) {
  const found = await firstRows(getOccupants(account, { ...scope, userId: occupant.user_id }, institutes));
  return found.find((one) => occupantKey(one) === occupantKey(occupant));
}

export const mark = ({ instituteId, userId }: Account, { day, slotId }: Scope, occupant: Occupant) => {
  const action = 'hostel_markManualAttendance';
  const { buildingId = 0, roomId = 0, user_id, occupant_role, loguniqueid } = occupant;
  return call(script, action, {
    iid: instituteId,
    buildingId,
    roomId,
    occupantId: user_id,
    facultyId: userId,
    slotId,
    selectedDate: day,
    occupant_role,
    ...(isPresent(occupant) ? { flag: 'update', unique_id: loguniqueid } : { host: appConfig.URL }),
    ...traced(action),
  });
};

export const makeSlotCode = ({ instituteId, userId }: Account, slotId: Id) => {
  const action = 'hostel_InsertQrCode';
  return call(script, action, { iid: instituteId, slotId, addedBy: userId, ...traced(action) });
};

/** The institutes whose hostels the member looks after. */
export const getOwnInstitutes = ({ instituteId, userId }: Account) => {
  const action = 'GetInstructorAssignedInstituteList';
  return toLoad(
    call,
    'api-app/management/management.php',
    action,
    { institute_id: String(instituteId), facultyId: userId, ...traced(action) },
    ({ data }): Id[] => listIn<{ iid: Id }>(data).map(({ iid }) => iid),
    { name: 'ids of the hostel’s institutes', onReturn: false },
  );
};

export const getLinkedInstitutes = ({ instituteId }: Account) => {
  const action = 'getHostelLinkedInstuteNames';
  return toLoad(
    call,
    reports,
    action,
    { iid: instituteId, ...traced(action) },
    ({ data }) =>
      listIn<{ iid: Id; institute_name: string }>(data).map(({ iid, institute_name }) => ({
        value: iid,
        label: institute_name,
      })),
    { onReturn: false },
  );
};

interface Building {
  value: Id;
  label: string;
  floors: { value: Id; label: string }[];
}

export const getBuildings = (instituteId: Id) => {
  const action = 'getHostelBuildingList';
  return toLoad(
    call,
    'api-app/hostelManagement/hostelBuilding.php',
    action,
    { iid: instituteId, pageIndex: 'all', limitPerPage: 'all', host: appConfig.URL, ...traced(action) },
    (reply) =>
      orderedEntries<{ building_name: string; floorDetails?: Record<string, { floorName?: string }> }>(
        reply,
      ).map(
        ([value, { building_name, floorDetails }]): Building => ({
          value,
          label: building_name,
          floors: Object.entries(floorDetails ?? {}).map(([key, { floorName = '' }]) => ({
            value: key,
            label: floorName,
          })),
        }),
      ),
    { onReturn: false },
  );
};

export const findOccupants = ({ instituteId }: Account, search: string) => {
  const action = 'getHostelOccupantsNamesForSearch';
  return toLoad(
    call,
    reports,
    action,
    { iid: instituteId, pageIndex: 1, limitPerPage: 10, search, ...traced(action) },
    ({ data }) =>
      listIn<{ userId: Id; erpId?: Id; name: string }>(data).map(({ userId, erpId, name }) => ({
        value: userId,
        label: name,
        note: erpId === undefined ? undefined : String(erpId),
      })),
    { when: search.trim() !== '', onReturn: false },
  );
};

export const dayOf = (date: string) => formatDate(date, 'YYYY-MM-DD') || date;

export const markingWords = {
  failed: (message?: string) => toast(message || 'Something went wrong while updating attendance...', 'long'),
};
