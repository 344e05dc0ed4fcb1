/*
 * Lets people ask for a hostel room for a year, see their requests with what is paid, and cancel
 * them. All requests sit in the one array behind roomRequests: addRequest pushes to it, cancelling
 * changes a status within it, and requestRecord turns an entry into the portal's answer. Entries
 * are not removed, and both the ids and the order of the list depend on that.
 */
import { type Asked, type Handlers, notAllowed, ok, own, refused } from '#portal/handlers';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import { part, type World } from '#portal/world';
import { inRupees, structuresOf } from '../fees/feeData';

const roomTypes = [
  { id: '1', room_type_name: 'Shared room, two beds', user_role: 'student' },
  { id: '2', room_type_name: 'Shared room, three beds', user_role: 'student' },
  { id: '3', room_type_name: 'Staff quarters', user_role: 'employee' },
];
const messPackages = [
  { id: '1', packageName: 'Vegetarian, three meals', packageAmount: 24_000 },
  { id: '2', packageName: 'Dinner only', packageAmount: 9_500 },
];

/**
 * Room type, mess package and year are kept as ids, and requestRecord looks up their names anew
 * for each answer.
 */
interface RoomRequest {
  id: string;
  userId: string;
  yearId: string;
  roomTypeId: string;
  messPackageId: string;
  /**
   * A new request is pending. Only a cancelled one makes way for another request in the same year.
   */
  status: 'pending' | 'approved' | 'cancelled';
  addedOn: Date;
}

export const roomRequests = part((world): RoomRequest[] => [
  {
    id: '401',
    userId: '4117',
    yearId: '12',
    roomTypeId: '1',
    messPackageId: '1',
    status: 'approved',
    addedOn: world.inDays(-160),
  },
]);

/**
 * An unknown mess package gives an empty name and the amount 0, while an unknown room type or year
 * leaves its field undefined.
 */
function requestRecord(world: World, request: RoomRequest) {
  const messPackage = byId(messPackages, request.messPackageId);
  return {
    uniqueId: request.id,
    request_status: request.status,
    room_type_name: byId(roomTypes, request.roomTypeId)?.room_type_name,
    aca_yr_text: byId(world.years, request.yearId)?.label,
    packageName: messPackage?.packageName ?? '',
    packageAmount: messPackage?.packageAmount ?? 0,
    addedOn: readableDay(request.addedOn),
  };
}

/**
 * A parent owns the requests of the children on the account, anybody else those under their own
 * id.
 */
const isTheirs = ({ account }: Asked, { userId }: RoomRequest) =>
  account.kind === 'parent'
    ? account.children.some(({ learnerId }) => learnerId === userId)
    : account.id === userId;

/**
 * Registered without the own wrapper, so isTheirs is the check on ownership here. A request of
 * somebody else gets the same empty answer as an unknown one.
 */
function oneRequest(asked: Asked) {
  const { payload, world } = asked;
  const request = byId(roomRequests(world), payload.requestId);
  if (!request || !isTheirs(asked, request)) return ok({ totalRecords: 0, data: {} });
  const fees = structuresOf(world, { learnerId: request.userId, yearId: request.yearId, facility: 'hostel' });
  // Until a request is approved no fee heads count, so both totals are zero. With heads of 10,000
  // and 5,000, of which 4,000 and 5,000 are paid, the answer is 9,000 paid and 6,000 left.
  const heads = request.status === 'approved' ? fees.flatMap((structure) => structure.heads) : [];
  const [amount, paid] = [
    heads.reduce((sum, head) => sum + head.amount, 0),
    heads.reduce((sum, head) => sum + head.paid, 0),
  ];
  return ok({
    totalRecords: 1,
    data: { [request.id]: requestRecord(world, request) },
    grandTotals: { totalPaidFees: inRupees(paid), totalBalanceFees: inRupees(amount - paid) },
  });
}

function addRequest({ payload, world }: Asked) {
  const same = roomRequests(world).find(
    ({ userId, yearId, status }) =>
      sameId(userId, payload.user_id) && sameId(yearId, payload.request_aca_yr) && status !== 'cancelled',
  );
  // This refusal travels inside ok with the status 'fail', so a caller has to look at status.
  if (same) return ok({ status: 'fail', message: 'A room is requested for this year already.' });
  // The one request at the start has id 401, so the next gets 401 + 1 = 402. Deleting entries
  // would make ids repeat.
  roomRequests(world).push({
    id: String(401 + roomRequests(world).length),
    userId: String(payload.user_id),
    yearId: payload.request_aca_yr,
    roomTypeId: String(payload.room_type),
    messPackageId: String(payload.mess_package_id),
    status: 'pending',
    addedOn: world.now(),
  });
  return ok({ status: 'success', message: 'Room requested successfully.' });
}

export const hostelRooms: Handlers = {
  'api-app/hostelManagement/hostelRoomRequest.php': {
    getHostelRoomRequestList: own(
      'user_id',
      ({ payload, world }) => {
        // Requests stand in the order they were added. They are reversed before paging, so the
        // first page holds the newest.
        const mine = roomRequests(world).filter(({ userId }) => sameId(userId, payload.user_id));
        return ok(
          listed(
            pageOf(mine.toReversed(), payload.pageIndex, payload.limitPerPage).map((one) =>
              requestRecord(world, one),
            ),
            'uniqueId',
          ),
        );
      },
      'parents',
    ),
    getHostelIndividualRoomRequest: oneRequest,
    addHostelRoomRequest: own('user_id', addRequest),
    deleteHostelRoomRequest: own('deleted_by', (asked) => {
      const request = byId(roomRequests(asked.world), asked.payload.unique_id);
      if (!request || !isTheirs(asked, request)) return notAllowed();
      // Pending requests pass, and so do cancelled ones, for which cancelling again changes
      // nothing.
      if (request.status === 'approved') return refused('An approved request can not be cancelled here.');
      request.status = 'cancelled';
      return ok({ message: 'Request cancelled successfully.' });
    }),
  },
  'api-app/hostelManagement/hostelRoomType.php': {
    getHostelRoomTypeList: () => ok(listed(roomTypes, 'id')),
  },
  'api-app/hostelManagement/hostelMessPackage.php': {
    getHostelMessPackageList: () => ok(listed(messPackages, 'id')),
  },
};
