import { findRow, firstRows, inTime, makeApiCall, noConnection, type Reply, toList, toLoad } from '@/api';
import { inOrder, listIn, sameId, snackbar } from '@/basics';
import type { Account, AccountKind, Id } from '@/storage';
import type { BusPass, RouteSchedule, Stop } from '../records';

const myTransport = 'api-app/transport/myTransport.php';

export const words = {
  offline: noConnection.snackbar,
  failed: (message?: string) => (message ? snackbar(message, 'long') : undefined),
};

const roles: Record<AccountKind, string> = { learner: 'student', faculty: 'employee', parent: 'student' };

/** The passenger: a parent asks for the chosen child. */
const passengerOf = ({ kind, userId, learnerId }: Account) => (kind === 'faculty' ? userId : learnerId);

/** Where an order comes beside the rows, it counts. */
const rowsInOrder = <Row>({ data, sortedIdArray }: Reply, idOf: (row: Row) => Id) =>
  sortedIdArray ? inOrder(sortedIdArray, listIn<Row>(data), idOf) : listIn<Row>(data);

export const passesAction = 'transport_getMyBusPassRequests';

export interface PassCounts {
  issued: number;
  pending: number;
  cancelled: number;
}

/** Bus passes; learners get only the newest ten. */
export const getPasses = (account: Account, status = '') =>
  toList<BusPass, PassCounts>(
    makeApiCall[account.kind],
    myTransport,
    passesAction,
    (page) => ({
      institute_id: account.instituteId,
      user_id: passengerOf(account),
      user_role: roles[account.kind],
      page_index: page + 1,
      limit: 10,
      ...(account.kind === 'parent' && { from_date: '', to_date: '', status }),
    }),
    {
      rows: (reply) => rowsInOrder<BusPass>(reply, ({ uniqueId }) => uniqueId),
      keyOf: ({ uniqueId }) => String(uniqueId),
      total: ({ totalCount, issuedCount, pendingCount, cancelledCount }) => {
        if (account.kind === 'learner') return 0;
        const counts: Record<string, unknown> = {
          issued: issuedCount,
          pending: pendingCount,
          cancelled: cancelledCount,
        };
        const ofAll = Object.values(counts).reduce((sum: number, count) => sum + (Number(count) || 0), 0);
        return Number(totalCount ?? (status ? counts[status] : ofAll));
      },
      beside: ({ issuedCount, pendingCount, cancelledCount }) => ({
        issued: Number(issuedCount) || 0,
        pending: Number(pendingCount) || 0,
        cancelled: Number(cancelledCount) || 0,
      }),
      pageSize: 10,
      // Parents are told what the portal says.
      refusedIfEmpty: account.kind !== 'parent',
      // Learners can take a request back.
      onlyGrows: account.kind === 'faculty',
      words: account.kind === 'learner' ? { offline: noConnection.snackbar } : words,
    },
  );

/** The newest passes as they are now. */
export const readPasses = (account: Account) => firstRows(getPasses(account));

export const cancelPass = ({ instituteId, learnerId }: Account, id: Id) =>
  makeApiCall.learner(myTransport, 'transport_cancelBusPassRequest', {
    institute_id: instituteId,
    user_id: learnerId,
    request_id: id,
  });

/** Where the buses stop: learners get all stops at once, parents search through pages of them. */
export const getStops = ({ kind, instituteId }: Account, search: string) => {
  const isParent = kind === 'parent';
  return toList<Stop>(
    makeApiCall[kind],
    'api-app/transport/settings/stops.php',
    'GetTransportStopList',
    (page) => ({
      institute_id: instituteId,
      ...(isParent && { page_index: page + 1, limit: 10, search_stop: search }),
    }),
    {
      input: isParent ? search : undefined,
      rows: (reply) =>
        isParent ? rowsInOrder<Stop>(reply, ({ unique_id }) => unique_id) : listIn<Stop>(reply.data),
      keyOf: ({ unique_id }) => String(unique_id),
      pageSize: isParent ? 10 : Number.POSITIVE_INFINITY,
      onReturn: false,
      words,
    },
  );
};

/** The stop as it is by now: its price may have changed. One that isn't found under its name is left as it is. */
export const readStop = async (account: Account, stop: Stop): Promise<Stop> =>
  (await inTime(
    findRow(getStops(account, stop.name), ({ unique_id }) => sameId(unique_id, stop.unique_id)),
  )) ?? stop;

export const getSchedules = ({ kind, instituteId }: Account, stopId: Id) =>
  toLoad(
    makeApiCall[kind],
    myTransport,
    'transport_getStopSchedules',
    { institute_id: instituteId, stop_id: stopId },
    ({ data }) => listIn<RouteSchedule>(data),
    { when: stopId !== '', onReturn: false, words },
  );

export interface PassWish {
  from: string;
  to: string;
  stop: Stop;
  schedule: RouteSchedule;
}

export const requestPass = (account: Account, { from, to, stop, schedule }: PassWish) => {
  const { kind, instituteId, learnerId, yearId, streamId, groupId } = account;
  const isParent = kind === 'parent';
  return makeApiCall[kind]('api-app/transport/schedule.php', 'transport_addPassengersToSchedule', {
    institute_id: instituteId,
    schedule_id: schedule.scheduleId,
    user_role: 'student',
    user_id_array: [learnerId],
    aca_yr: isParent ? '' : (yearId ?? ''),
    sid: isParent ? '' : (streamId ?? ''),
    group_id: isParent ? '' : (groupId ?? ''),
    user_stop: stop.unique_id,
    from_date: from,
    to_date: to,
    status: isParent ? 'issued' : 'pending',
    amount: isParent ? (stop.stop_amount ?? 0) : 0,
    requested_by: isParent ? [learnerId] : learnerId,
    entry_from: 'transport',
  });
};
