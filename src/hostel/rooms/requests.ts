/*
 * Builds the calls behind the hostel's room requests. What is read goes through toLoad, which
 * pairs a call with a function that shapes its reply, while adding and cancelling make their call
 * directly. The account chooses the caller and the person whom the request concerns.
 */
import { makeApiCall, orderedEntries, orderedRecords, type Reply, toLoad } from '@/api';
import { listIn, sameId, textIn } from '@/basics';
import type { Year } from '@/institute';
import type { Account, Id } from '@/storage';

const script = 'api-app/hostelManagement/hostelRoomRequest.php';

/**
 * Adding and cancelling name this action in their changes, so it has to be the very one with which
 * the list is asked for.
 */
export const requestsAction = 'getHostelRoomRequestList';

export interface RoomRequest {
  uniqueId: Id;
  request_status?: string;
  room_type_name?: string;
  aca_yr_text?: string;
  packageName?: string;
  packageAmount?: Id;
  addedOn?: string;
}

/** Staff name themselves besides. */
const asStaff = ({ kind, userId }: Account) =>
  kind === 'faculty' && { moduleName: 'hostel', InputUserId: userId, InputUserRole: 'instructor' };

/**
 * Staff ask for themselves, everyone else for the learner of the account, which is how a parent
 * gets the requests of the child.
 */
const residentOf = ({ kind, userId, learnerId }: Account) => (kind === 'faculty' ? userId : learnerId);

/**
 * For accounts other than faculty the two spreads at the end yield false, which adds no fields.
 */
export const getRequests = (account: Account) =>
  toLoad(
    makeApiCall[account.kind],
    script,
    requestsAction,
    {
      iid: account.instituteId,
      user_id: residentOf(account),
      pageIndex: 1,
      limitPerPage: 10,
      ...asStaff(account),
      ...(account.kind === 'faculty' && { apiName: requestsAction }),
    },
    (reply) => orderedRecords<RoomRequest>(reply),
  );

/**
 * Without a record the request is undefined, and the sheet says that it is gone. Sums that the
 * reply lacks become 0.
 */
export interface OpenedRequest {
  request?: RoomRequest;
  paid: Id;
  due: Id;
}

/** With what is paid and due by now. */
export const getRequest = ({ kind, instituteId }: Account, id: Id) =>
  toLoad(
    makeApiCall[kind],
    script,
    'getHostelIndividualRoomRequest',
    { iid: instituteId, requestId: id },
    ({ totalRecords, data, grandTotals }): OpenedRequest => ({
      request: Number(totalRecords) > 0 ? listIn<RoomRequest>(data)[0] : undefined,
      paid: grandTotals?.totalPaidFees ?? 0,
      due: grandTotals?.totalBalanceFees ?? 0,
    }),
    { when: id !== '' },
  );

/**
 * Takes the field that holds the label and returns a reader of replies. The key of an entry
 * becomes the value: key "7" with packageName "Veg" gives value "7" and the label made of "Veg".
 */
const optionsOf =
  (label: string, fits: (record: Record<string, Id>) => boolean = () => true) =>
  (reply: Reply) =>
    orderedEntries<Record<string, Id>>(reply)
      .filter(([, record]) => fits(record))
      .map(([value, record]) => ({ value, label: textIn(record[label]) }));

/** The working year and the one that follows it in the institute's order. */
export function yearsForRoom(years: Year[] = [], { yearId }: Account) {
  // With three years and the working one at index 1, slice(1, 3) gives the second and third; the
  // last year comes alone. The test for -1 matters, as slice(-1, 1) would offer a lone year that
  // doesn't match.
  const at = years.findIndex(({ value }) => sameId(value, yearId));
  return at < 0 ? [] : years.slice(at, at + 2);
}

/**
 * Only types whose user_role equals the word for this kind of account are offered, the same word
 * that addRequest sends. A type without a role is left out.
 */
export const getRoomTypes = ({ kind, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/hostelManagement/hostelRoomType.php',
    'getHostelRoomTypeList',
    { iid: instituteId, pageIndex: 'all', limitPerPage: '100' },
    optionsOf(
      'room_type_name',
      ({ user_role }) => user_role === (kind === 'faculty' ? 'employee' : 'student'),
    ),
    { when: kind !== 'parent', onReturn: false },
  );

export const getMessPackages = ({ kind, instituteId }: Account) =>
  toLoad(
    makeApiCall[kind],
    'api-app/hostelManagement/hostelMessPackage.php',
    'getHostelMessPackageList',
    { iid: instituteId, pageIndex: '1', limitPerPage: '100' },
    optionsOf('packageName'),
    { when: kind !== 'parent', onReturn: false },
  );

export interface RoomWish {
  year: Id;
  roomType: Id;
  /** "" for none. */
  messPackage: Id;
}

/**
 * The resident is also named as the one who adds the request.
 */
export const addRequest = (account: Account, { year, roomType, messPackage }: RoomWish) =>
  makeApiCall[account.kind](script, 'addHostelRoomRequest', {
    iid: account.instituteId,
    user_id: residentOf(account),
    user_role: account.kind === 'faculty' ? 'employee' : 'student',
    request_aca_yr: String(year),
    room_type: roomType,
    added_by: residentOf(account),
    mess_package_id: messPackage,
  });

export const cancelRequest = (account: Account, id: Id) =>
  makeApiCall[account.kind](script, 'deleteHostelRoomRequest', {
    iid: account.instituteId,
    deleted_by: residentOf(account),
    unique_id: id,
    ...asStaff(account),
  });
