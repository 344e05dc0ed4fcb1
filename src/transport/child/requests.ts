import { instituteNow, makeApiCall, type Reply, toList, toLoad, toRow } from '@/api';
import { daysFrom, formatDate, inOrder, listIn, snackbar, writeDay } from '@/basics';
import type { Account, Id } from '@/storage';

export interface ChildTrip {
  uniqueId: Id;
  routeId: Id;
  routeName?: string;
  routeNumber?: Id;
  date?: string;
  driver?: Record<string, { name?: string; mobileNumber?: Id }>;
  vehicle?: string[];
  /** What is left to the child's stop. */
  duration?: string;
  startTime?: string;
  status?: string;
}

/** A stop of the way as it is known today; the portal may leave any of it out. */
export interface StopOnWay {
  name?: string;
  time?: string;
  /** The bus has come as far as this. */
  reached?: boolean;
}

const script = 'api-app/transport/trips.php';
const words = { failed: (message?: string) => (message ? snackbar(message, 'long') : undefined) };

export const childTripsAction = 'transport_getPassengerWiseScheduledTrips';

export interface TripDays {
  /** "YYYY-MM-DD", as the rest; "" stands for today. */
  from: string;
  to: string;
  status: string;
}

const toTrips = ({ instituteId, learnerId }: Account, from: string, to: string, status: string) =>
  toList<ChildTrip>(
    makeApiCall.parent,
    script,
    childTripsAction,
    (page) => ({
      institute_id: instituteId,
      page_index: page + 1,
      limit: 10,
      from_date: from,
      to_date: to,
      user_id: learnerId,
      role: 'student',
      status,
    }),
    {
      rows: ({ data, sequenceIdArray }: Reply) =>
        inOrder(sequenceIdArray, listIn<ChildTrip>(data), ({ uniqueId }) => uniqueId),
      keyOf: ({ uniqueId }) => String(uniqueId),
      pageSize: 10,
      words,
    },
  );

/** This one list takes its days with slashes. */
export const getTripsToday = (account: Account) => {
  const today = formatDate(instituteNow(), 'YYYY/MM/DD');
  return toTrips(account, today, today, '');
};

export const getTripsAhead = (account: Account, { from, to, status }: TripDays) => {
  const today = writeDay(instituteNow());
  return toTrips(account, from || today, daysFrom(to || today, 7), status);
};

/** A trip of today by itself, with the time that it still needs. */
export const getTripNow = (account: Account, { uniqueId }: ChildTrip) => ({
  ...toRow(String(uniqueId), getTripsToday(account)),
  name: 'trip on its way',
  words: undefined,
});

export const getStopsOnWay = ({ instituteId }: Account, { routeId, uniqueId }: ChildTrip) =>
  toLoad(
    makeApiCall.parent,
    script,
    'GetTransportRouteStopsListWithTime',
    { route_id: routeId, tripUniqueId: uniqueId, institute_id: instituteId },
    ({ data }) => listIn<StopOnWay>(data),
    { words },
  );
