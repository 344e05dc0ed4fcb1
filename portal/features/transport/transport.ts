/*
 * Answers for bus passes, stops, trips, attendance and transport fees. Stops and schedules are
 * fixed tables, while passes and trips are lists whose entries the handlers change in place, so
 * that later reads see the change. The two meet in the passenger's trip list, where a trip appears
 * only if an issued pass covers its schedule and day. Changes by the crew run through ofTrip,
 * which first looks for the trip among the caller's own. Days are compared as text like
 * "2027-01-31", so they must keep that zero-padded form.
 */
import { type Asked, failed, type Handlers, notAllowed, ok, only, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { employees } from '#portal/institute/staff';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { clockTime, day, time } from '#portal/text';
import type { World } from '#portal/world';
import { type FeeHead, inRupees, structuresOf } from '../fees/feeData';
import {
  later,
  occurrencesAt,
  type Pass,
  passengersOf,
  passes,
  readable,
  schedules,
  stops,
  type Trip,
  trips,
  tripsOf,
} from './transportData';

const passRecord = (world: World, pass: Pass) => {
  const schedule = byId(schedules, pass.scheduleId);
  // Whole days from the second date to the first: "2027-01-31" and "2027-01-21" give 10. Date-only
  // text is read as midnight UTC, so no clock change shifts the result.
  const days = (one: string | Date, other: string | Date) =>
    Math.round((new Date(one).getTime() - new Date(other).getTime()) / 86_400_000);
  // Only the calendar day counts, so a request made late last evening is one day old this morning.
  const today = day(world.now());
  // Only an issued pass has remainingDays. It is 0 on the last day and stays 0 afterwards, as
  // Math.max cuts off negative numbers.
  return {
    uniqueId: pass.id,
    status: pass.status,
    routeName: schedule?.routeName,
    amount: ` ${pass.amount} `,
    fromDate: readable(pass.from),
    toDate: readable(pass.to),
    userStopName: byId(stops, pass.stopId)?.name ?? '',
    occurrence: schedule && occurrencesAt(schedule, pass.stopId),
    requestedFromDays: days(today, day(pass.requestedOn)),
    ...(pass.status === 'issued' && { remainingDays: Math.max(0, days(pass.to, today)) }),
  };
};

/**
 * The list and totalCount follow the status asked for, while the three counts take in all passes
 * of the user, whatever filter is set.
 */
function myPasses({ payload, world }: Asked) {
  const all = passes(world).filter(({ userId }) => sameId(userId, payload.user_id));
  // An empty or missing status keeps every pass.
  const chosen = all.filter(({ status }) => !payload.status || status === payload.status);
  const count = (wanted: Pass['status']) => all.filter(({ status }) => status === wanted).length;
  // New passes are added at the end, so reversing shows the latest first. It has to happen before
  // paging, or the first page would hold the oldest.
  const page = pageOf(chosen.toReversed(), payload.page_index, payload.limit);
  return ok({
    ...listed(
      page.map((pass) => passRecord(world, pass)),
      'uniqueId',
    ),
    totalCount: chosen.length,
    issuedCount: count('issued'),
    pendingCount: count('pending'),
    cancelledCount: count('cancelled'),
  });
}

/**
 * A parent may ask for their children, any other account only for itself, and one foreign id
 * spoils the whole request. The length is tested because every is true for an empty list, which
 * would let a request without riders through.
 */
const isOwn = ({ account, payload }: Asked) => {
  const riders = Object.values(payload.user_id_array ?? {});
  const own = account.kind === 'parent' ? account.children.map(({ learnerId }) => learnerId) : [account.id];
  return riders.length > 0 && riders.every((id) => own.some((one) => sameId(one, id)));
};

/**
 * The checks run from owner to stop, dates and overlap, and nothing is stored until all of them
 * have passed.
 */
function addPass(asked: Asked) {
  const { payload, world } = asked;
  if (!isOwn(asked)) return notAllowed();
  const schedule = byId(schedules, payload.schedule_id);
  // An unknown schedule ends here as well, so the code below can rely on having one.
  if (!schedule?.stopIds.some((id) => sameId(id, payload.user_stop)))
    return failed('This bus does not stop there.');
  // Written as a negation so that a missing date fails too, since a comparison with undefined is
  // false. Equal dates make a pass for one day.
  if (!(payload.from_date <= payload.to_date)) return failed('The last day lies before the first one.');
  // isOwn has made sure that there is at least one rider; the first one gets the pass.
  const userId = String(Object.values(payload.user_id_array)[0]);
  // Two spans overlap when each begins no later than the other ends, with both ends included.
  // Against a pass that ends on 2027-01-31, a new one from that day clashes and one from
  // 2027-02-01 doesn't. Cancelled passes and other schedules don't block.
  const overlapping = passes(world).some(
    (pass) =>
      pass.userId === userId &&
      pass.scheduleId === schedule.id &&
      pass.status !== 'cancelled' &&
      pass.from <= payload.to_date &&
      payload.from_date <= pass.to,
  );
  if (overlapping) return failed('There is a bus pass for these days already.');
  // Four passes exist at the start, so the first new id is 901 + 4 = 905. Cancelling only changes
  // the status and keeps the entry, so the count doesn't fall and no id comes up twice.
  passes(world).push({
    id: String(901 + passes(world).length),
    userId,
    scheduleId: schedule.id,
    stopId: String(payload.user_stop),
    from: payload.from_date,
    to: payload.to_date,
    amount: Number(payload.amount),
    status: payload.status,
    requestedOn: world.now(),
  });
  return ok({ status: 'success', message: 'Bus pass requested successfully.' });
}

const nameOf = (world: World, id: string) => {
  const employee = byId(employees(world), id);
  return employee ? fullName(employee) : '';
};

const tripRecord = (world: World, { id, schedule, start, status, absent, ...trip }: Trip) => {
  // Negative positions count from the end, so -1 is the last stop.
  const stop = (at: number) => byId(stops, schedule.stopIds.at(at))?.name;
  // 'All Passenger Present' is a marker in the list of absent ids, not a passenger. If it were
  // counted, a full bus would show one rider too few.
  const away = absent.filter((one) => one !== 'All Passenger Present');
  // The duration is the pace times the gaps between the stops: schedule 71 has five stops and a
  // pace of 10, so 4 * 10 = 40 min.
  return {
    uniqueId: id,
    scheduleId: schedule.id,
    routeName: schedule.routeName,
    firstStop: stop(0),
    lastStop: stop(-1),
    startTime: clockTime(start),
    duration: `${schedule.pace * (schedule.stopIds.length - 1)} min`,
    date: readable(trip.day),
    dateRaw: trip.day,
    driver: [nameOf(world, schedule.driverId)],
    assistant: [nameOf(world, schedule.assistantId)],
    vehicle: [schedule.vehicle],
    status,
    currentStatus: status,
    passengers: passengersOf(world).length,
    onBoardedPassengers: passengersOf(world).length - away.length,
    absentPassengers: absent,
  };
};

/** For whoever drives or assists on the trip that the payload names under `field`. */
const ofTrip = (field: string, change: (trip: Trip, asked: Asked) => unknown, message: string) =>
  only('faculty', (asked) => {
    // A single id and an array of ids both become a flat list.
    const ids = Object.values([asked.payload[field]].flat());
    // Searching only the caller's trips is what keeps others out: a trip with a different crew is
    // not found and is refused below.
    const trip = tripsOf(asked.world, asked.account.id).find(({ id }) => ids.some((one) => sameId(one, id)));
    if (!trip) return refused('This is not your trip.');
    // The change returns a text to object, or nothing once it is done. It must therefore test
    // before it touches the trip, as nothing is rolled back here.
    const problem = change(trip, asked);
    return typeof problem === 'string' ? failed(problem) : ok({ status: 'success', message });
  });

/** How far a bus has come by now; on its way it moves with the clock. */
function onTheWay(world: World, { schedule, day: tripDay, start, status }: Trip) {
  // Cut to hours and minutes so that it can be compared as text with the times that later gives.
  const now = time(world.now()).slice(0, 5);
  const today = day(world.now());
  // A completed trip has reached every stop, and one that is cancelled or not started has reached
  // none. A started trip goes by the clock, but only on its own day.
  return schedule.stopIds.map((id, at) => {
    // Schedule 72 starts at 16:45 with a pace of 15, so its stops are due at 16:45, 17:00, 17:15
    // and 17:30. At 17:05 a started trip has reached the first two.
    const due = later(start, schedule.pace * at);
    return {
      name: byId(stops, id)?.name,
      time: clockTime(due),
      reached: status === 'completed' || (status === 'started' && tripDay === today && due <= now),
    };
  });
}

/**
 * Translates the names in the request into the stored ones: 'upComing' is the empty status,
 * 'ongoing' is 'started', and others are taken as they are. Nothing wanted matches every trip,
 * which is why upcoming trips need a word of their own.
 */
const statusIs = ({ status }: Trip, wanted: unknown) =>
  !wanted || (wanted === 'upComing' ? '' : wanted === 'ongoing' ? 'started' : wanted) === status;

/** The code on a learner's card names whose fees are asked. */
function feesOfCard({ payload, world }: Asked) {
  // The code is "ST" followed by the learner's id, the same form that passengersOf gives as
  // ovUserId, so id 4117 answers to "ST4117".
  const learner = world.learners.find(({ id }) => `ST${id}` === payload.student_user_id);
  if (!learner) return refused('This learner is not known.');
  const userInfo = {
    profileImage: learner.picture && world.photoUrl(learner.picture),
    userName: fullName(learner),
    userTextId: learner.textId,
  };
  // Only the first of the selected years is looked up, and it becomes the key of the data below.
  const [yearId] = payload.selectedYearArray;
  const structures = structuresOf(world, { learnerId: learner.id, yearId, facility: 'transport' });
  // A learner without transport fees is still answered with name and picture; the 'fail' sits
  // inside an ok answer.
  if (structures.length === 0) return ok({ status: 'fail', userInfo });
  // Adds up the plain numbers and formats only the total. An empty list of heads gives 0.
  const sum = (heads: FeeHead[], of: 'amount' | 'paid') =>
    inRupees(heads.reduce((total, head) => total + head[of], 0));
  const templates = structures.map(({ id, heads }) => [
    id,
    {
      templateTotalAmount: sum(heads, 'amount'),
      templateTotalPaidAmount: sum(heads, 'paid'),
      feeHeadList: heads.map(({ name, amount, paid }) => ({
        feeHeadName: name,
        headAmount: inRupees(amount),
        amountPaid: inRupees(paid),
      })),
    },
  ]);
  return ok({ status: 'success', userInfo, data: { [yearId]: Object.fromEntries(templates) } });
}

export const transport: Handlers = {
  'api-app/fees/feesLearner.php': { getUserFeesDetailsForTransport: only('faculty', feesOfCard) },
  'api-app/transport/myTransport.php': {
    transport_getMyBusPassRequests: own('user_id', myPasses, 'parents'),
    transport_cancelBusPassRequest: own('user_id', ({ payload, world }) => {
      const pass = byId(passes(world), payload.request_id);
      // An unknown id has no status and fails at the first test, so the owner is read only from a
      // pass that exists. Issued passes can't be cancelled this way.
      if (pass?.status !== 'pending' || !sameId(pass.userId, payload.user_id))
        return failed('Only a pending request can be cancelled.');
      pass.status = 'cancelled';
      return ok({ status: 'success', message: 'Bus pass request cancelled successfully.' });
    }),
    // Gives each schedule that calls at the stop, with the times seen from there. Stop 4 lies on
    // both schedules and stop 1 only on 71; a stop on none gives empty data.
    transport_getStopSchedules: ({ payload }) =>
      ok({
        data: Object.fromEntries(
          schedules
            .filter(({ stopIds }) => stopIds.some((id) => sameId(id, payload.stop_id)))
            .map((schedule) => [
              schedule.id,
              {
                scheduleId: schedule.id,
                routeName: schedule.routeName,
                amount: schedule.amount,
                occurrenceData: occurrencesAt(schedule, payload.stop_id),
              },
            ]),
        ),
      }),
  },
  'api-app/transport/settings/stops.php': {
    GetTransportStopList: ({ payload }) => {
      // Without a search text this is empty, and every name includes the empty string, so all
      // stops are found.
      const wanted = String(payload.search_stop ?? '').toLowerCase();
      const found = stops.filter(({ name }) => name.toLowerCase().includes(wanted));
      // Paging happens only if a limit is sent; otherwise the whole list goes out.
      const page = payload.limit ? pageOf(found, payload.page_index, payload.limit) : found;
      return ok(
        listed(
          page.map(({ id, name, address, amount }) => ({
            unique_id: id,
            name,
            stop_address: address,
            stop_amount: amount,
          })),
          'unique_id',
        ),
      );
    },
  },
  'api-app/transport/schedule.php': {
    transport_addPassengersToSchedule: addPass,
    transport_getScheduledPassengers: only('faculty', ({ payload, world }) => {
      const name = String(payload.user_name).toLowerCase();
      const found = passengersOf(world).filter(({ userName }) => userName.toLowerCase().includes(name));
      return ok(listed(found, 'uniqueId'));
    }),
    transport_cancelScheduleTrips: ofTrip(
      'trips_id_array',
      (trip) => {
        // Returns nothing, which ofTrip takes as success.
        trip.status = 'cancelled';
      },
      'Trip cancelled successfully',
    ),
  },
  'api-app/transport/trips.php': {
    transport_checkIsDriverOrAssistant: own('faculty_id', ({ payload, world }) =>
      ok({ isDriverOrAssistant: tripsOf(world, payload.faculty_id).length > 0 }),
    ),
    transport_getMyRides: own('faculty_id', ({ payload, world }) => {
      // The day must match exactly, while the route needs only a part of its name in either case.
      // An empty search text keeps every route.
      const found = tripsOf(world, payload.faculty_id).filter(
        (trip) =>
          trip.day === payload.selected_date &&
          statusIs(trip, payload.status) &&
          trip.schedule.routeName.toLowerCase().includes(String(payload.search_route).toLowerCase()),
      );
      return ok(
        listed(
          found.map((trip) => tripRecord(world, trip)),
          'uniqueId',
        ),
      );
    }),
    transport_addPassengerAttendance: ofTrip(
      'trip_id',
      (trip, { payload }) => {
        // Attendance can be changed before and during a trip, but not after its end.
        if (trip.status === 'completed' || trip.status === 'cancelled') return 'This trip is over.';
        // Replaces the former list, so each request must name everyone who is absent. This also
        // removes the marker for a full bus.
        trip.absent = Object.values(payload.passenger_id_array).map(String);
      },
      'Attendance updated successfully',
    ),
    transportTripMarkAsStarted: ofTrip(
      'tripId',
      (trip) => {
        // The empty status of a trip not yet begun passes, and so does 'started', so starting
        // twice changes nothing.
        if (trip.status && trip.status !== 'started') return 'This trip is over.';
        trip.status = 'started';
      },
      'Trip started successfully',
    ),
    transport_TripMarkAsCompleted: ofTrip(
      'tripId',
      (trip) => {
        // A trip can be completed without having been marked as started, and completing it again
        // changes nothing.
        if (trip.status === 'cancelled') return 'This trip is cancelled.';
        trip.status = 'completed';
      },
      'Trip completed successfully',
    ),
    transport_getPassengerWiseScheduledTrips: own(
      'user_id',
      ({ payload, world }) => {
        // Turns "2027/01/31" into "2027-01-31", as the days are compared as text further down.
        const [from, to] = [payload.from_date, payload.to_date].map((text: string) =>
          text.replaceAll('/', '-'),
        );
        // Pending and cancelled passes open no trips.
        const own = passes(world).filter(
          ({ userId, status }) => status === 'issued' && sameId(userId, payload.user_id),
        );
        // A trip must lie within the days asked for and also within a pass for the same schedule,
        // with the first and last days included. The issued pass 901 runs from 20 days ago to 40
        // days ahead, so it covers all trips of schedule 71; pass 902 for schedule 72 is cancelled
        // and adds none.
        const found = trips(world).filter(
          (trip) =>
            `${from}` <= trip.day &&
            trip.day <= `${to}` &&
            statusIs(trip, payload.status) &&
            own.some(
              (pass) => pass.scheduleId === trip.schedule.id && pass.from <= trip.day && trip.day <= pass.to,
            ),
        );
        const records = pageOf(found, payload.page_index, payload.limit).map((trip) => ({
          uniqueId: trip.id,
          routeId: trip.schedule.id,
          routeName: trip.schedule.routeName,
          routeNumber: trip.schedule.routeNumber,
          date: trip.day,
          startTime: clockTime(trip.start),
          status: trip.status,
          duration: `${trip.schedule.pace} min`,
          driver: {
            [trip.schedule.driverId]: {
              name: nameOf(world, trip.schedule.driverId),
              mobileNumber: byId(world.faculty, trip.schedule.driverId)?.mobileNumber,
            },
          },
          vehicle: [trip.schedule.vehicle],
        }));
        // This answer carries the order of the ids under another name than the other lists do.
        const { data, sortedIdArray } = listed(records, 'uniqueId');
        return ok({ data, sequenceIdArray: sortedIdArray });
      },
      'parents',
    ),
    GetTransportRouteStopsListWithTime: only('parent', ({ payload, world }) => {
      // Any trip can be looked up here by its id, whether or not a pass covers it.
      const trip = byId(trips(world), payload.tripUniqueId);
      return trip ? ok({ data: onTheWay(world, trip) }) : refused('This trip is not known.');
    }),
  },
};
