/*
 * Builds what trips exchange with the portal, on behalf of the account passed in. The reading
 * functions return a load made by `toLoad`, which a hook or `readNow` carries out, while those
 * that save, start, end or cancel send through `call` at once and hand back its result. `TripArea`
 * chooses between two sets of parameters where both tabs use the same action. To refresh one trip,
 * its day is worked out, that day's list is loaded and the trip is picked from it by `uniqueId`.
 */
import { makeApiCall, noConnection, Problem, readNow, toLoad, tracing } from '@/api';
import { formatDate, listIn, sameId, toast } from '@/basics';
import { type Account, type Id, store } from '@/storage';
import type { Passenger, Trip } from '../records';
import { toSave } from './onBoard';

const script = 'api-app/transport/trips.php';
const schedule = 'api-app/transport/schedule.php';
const call = makeApiCall.faculty;

/** Trips are looked at in two tabs; only the older one asks without saying from which device. */
export type TripArea = 'DriverTrips' | 'Attendance';

/**
 * Accepts every answer, so one without `isDriverOrAssistant` gives false instead of an error.
 */
export const getIsDriver = ({ instituteId, userId }: Account) =>
  toLoad(
    call,
    script,
    'transport_checkIsDriverOrAssistant',
    { institute_id: instituteId, faculty_id: userId },
    ({ isDriverOrAssistant }) => !!isDriverOrAssistant,
    { accept: () => true, onReturn: false },
  );

/**
 * Shared because `useSaveOnBoard` and `useTrip` address the loaded trip lists by this name; it has
 * to stay the action that `getTrips` asks for.
 */
export const tripsAction = 'transport_getMyRides';

export interface TripWish {
  /** "YYYY-MM-DD" */
  day: string;
  status: string;
  search: string;
}

export const getTrips = ({ instituteId, userId }: Account, { day, status, search }: TripWish) =>
  toLoad(
    call,
    script,
    tripsAction,
    {
      institute_id: instituteId,
      page_index: '',
      limit: '',
      selected_date: day,
      faculty_id: userId,
      status,
      vehicle_id: '',
      search_route: search,
      assistant_id: '',
      driverOrAssistantId: userId,
    },
    ({ data }) => listIn<Trip>(data),
    { refusedIfEmpty: true, words: { offline: noConnection.retryToast } },
  );

/**
 * Compares `uniqueId`, which is also what goes out as the trip's id on saving; `scheduleId` serves
 * to ask for the passengers.
 */
export const isSameTrip = (one: Trip, other: Trip) => sameId(one.uniqueId, other.uniqueId);

/** "YYYY-MM-DD", where it is known. */
export const dayOf = ({ dateRaw, date }: Trip) => formatDate(dateRaw ?? date, 'YYYY-MM-DD');

/** The trips of the same day: the portal can't be asked for one alone. */
export const getTripsBeside = (account: Account, trip: Trip) => {
  const day = dayOf(trip);
  // `when` comes after the spread so that it has the last word: with an unknown day there is
  // nothing to ask for, and `readTrip` then returns the trip it was given.
  return { ...getTrips(account, { day, status: '', search: '' }), when: day !== '' };
};

/** A trip as the portal has it now; as it is known where it can't be asked for. */
export async function readTrip(account: Account, trip: Trip) {
  const list = getTripsBeside(account, trip);
  if (!list.when) return trip;
  const found = (await readNow(list)).find((one) => isSameTrip(one, trip));
  // A trip missing from its day's list is an error, not a reason to fall back on the old copy,
  // since a save would then build on outdated absences.
  if (!found) throw new Problem('refused');
  return found;
}

/**
 * `name` reaches the portal only from Attendance, which asks for page 1 with a limit of 250; for
 * DriverTrips `user_name` goes out empty whatever was passed.
 */
export const getPassengers = ({ instituteId }: Account, { scheduleId }: Trip, area: TripArea, name = '') => {
  const action = 'transport_getScheduledPassengers';
  return toLoad(
    call,
    schedule,
    action,
    area === 'DriverTrips'
      ? { institute_id: instituteId, schedule_id: scheduleId, page_index: '', limit: '', user_name: '' }
      : {
          institute_id: instituteId,
          schedule_id: scheduleId,
          page_index: 1,
          limit: 250,
          user_name: name,
          ...tracing(action),
        },
    ({ data }) => listIn<Passenger>(data),
    {
      onReturn: false,
      words: {
        offline: noConnection.retryToast,
        failed: toast('Something went wrong while getting requests list. Please try again later', 'long'),
      },
    },
  );
};

export const saveAbsent = (
  { instituteId }: Account,
  { uniqueId }: Trip,
  area: TripArea,
  absent: readonly string[],
) => {
  const action = 'transport_addPassengerAttendance';
  // For DriverTrips the last spread is of `false`, which adds no keys.
  return call(script, action, {
    institute_id: instituteId,
    trip_id: uniqueId,
    passenger_id_array: toSave(absent),
    ...(area === 'Attendance' && tracing(action)),
  });
};

export const startTrip = ({ instituteId, userId }: Account, trip: Trip, kilometre: string) =>
  call(script, 'transportTripMarkAsStarted', {
    iid: instituteId,
    scheduleId: trip.scheduleId,
    tripId: trip.uniqueId,
    date: trip.dateRaw,
    updateBy: userId,
    startTime: trip.startTime,
    startKilometer: kilometre,
    ...tracing('transportTripMarkAsStarted'),
  });

export interface TripEnd {
  /** "HH:mm" */
  time: string;
  kilometre: string;
}

/**
 * `end` is sent only for Attendance; from DriverTrips the trip is closed without time or
 * kilometre, even if they are filled in.
 */
export const endTrip = ({ instituteId, userId }: Account, trip: Trip, area: TripArea, end: TripEnd) => {
  const action = 'transport_TripMarkAsCompleted';
  const { scheduleId, uniqueId: tripId } = trip;
  return call(
    script,
    action,
    area === 'DriverTrips'
      ? { iid: instituteId, scheduleId, tripId, updateBy: userId }
      : {
          iid: instituteId,
          scheduleId,
          tripId,
          date: trip.dateRaw,
          updatedBy: userId,
          endTime: end.time,
          endKilometer: end.kilometre,
          ...tracing(action),
        },
  );
};

/**
 * Takes one id, though the portal expects an array. The academic year is read from the store at
 * the moment of the call, and an empty one becomes `undefined`.
 */
export const cancelTrip = ({ instituteId, userId }: Account, id: Id) =>
  call(schedule, 'transport_cancelScheduleTrips', {
    institute_id: instituteId,
    trips_id_array: [id],
    updated_by: userId,
    academicYear: store.now().facultyData?.acaYearId || undefined,
    ...tracing('transport_cancelScheduleTrips'),
  });
