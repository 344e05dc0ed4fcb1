/*
 * Holds the fixed stops and schedules, and builds the passes, passengers and trips of a world. A
 * schedule names its stops by id, and their order together with the pace gives the time at each
 * stop. Passes and trips are laid out in days counted from the world's own today. A pass refers to
 * its schedule by id, whereas a trip holds the schedule object itself.
 */
import { classes } from '#portal/institute/roll';
import { byId, sameId } from '#portal/lists';
import { clockTime, day, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

export interface Stop {
  id: string;
  name: string;
  address: string;
  amount: number;
}

export const stops: Stop[] = [
  { id: '1', name: 'Kothrud Depot', address: 'Paud Road, Kothrud', amount: 900 },
  { id: '2', name: 'Karve Nagar', address: 'Near the flyover', amount: 800 },
  { id: '3', name: 'Deccan Gymkhana', address: 'Opposite the river bridge', amount: 650 },
  { id: '4', name: 'Shivajinagar', address: 'Railway station, east gate', amount: 500 },
  { id: '5', name: 'Hadapsar Gadital', address: 'Solapur Road', amount: 1100 },
  { id: '6', name: 'Magarpatta City', address: 'South gate', amount: 1000 },
  { id: '7', name: 'Campus', address: 'Main gate', amount: 0 },
];

/**
 * Days and weeks are passed on as text and don't decide when trips exist; trips take only the
 * start of the first run.
 */
interface Run {
  days: string;
  weeks: string;
  start: string;
}

export interface Schedule {
  id: string;
  routeName: string;
  routeNumber: string;
  vehicle: string;
  /**
   * Together with assistantId this decides in tripsOf whose trips they are.
   */
  driverId: string;
  assistantId: string;
  amount: number;
  /**
   * In driving order. The position times the pace gives the time at a stop, so a stop put in
   * between moves all that follow.
   */
  stopIds: string[];
  runs: Run[];
  /** Between two stops, in minutes. */
  pace: number;
}

const everyWeek = 'First, Second, Third, Fourth, Fifth';

export const schedules: Schedule[] = [
  {
    id: '71',
    routeName: 'Kothrud - Campus',
    routeNumber: '7',
    vehicle: 'MH 12 QT 4471',
    driverId: '340',
    assistantId: '311',
    amount: 900,
    stopIds: ['1', '2', '3', '4', '7'],
    runs: [
      { days: 'Monday,Tuesday,Wednesday,Thursday,Friday', weeks: everyWeek, start: '07:30' },
      { days: 'Saturday', weeks: 'First, Third', start: '08:30' },
    ],
    pace: 10,
  },
  {
    id: '72',
    routeName: 'Hadapsar - Campus',
    routeNumber: '12',
    vehicle: 'MH 12 RN 0912',
    driverId: '340',
    assistantId: '326',
    amount: 1100,
    stopIds: ['5', '6', '4', '7'],
    runs: [{ days: 'Monday,Wednesday,Friday', weeks: everyWeek, start: '16:45' }],
    pace: 15,
  },
];

/** "07:30" and 20 give "07:50". */
export function later(start: string, minutes: number) {
  const [hours = 0, rest = 0] = start.split(':').map(Number);
  // All is counted in minutes: "16:45" and 45 make 1005 + 45 = 1050, which is "17:30". Past
  // midnight the hours wrap, so "23:50" and 20 give "00:10". The padding keeps the times
  // comparable as text.
  const all = hours * 60 + rest + minutes;
  return [Math.floor(all / 60) % 24, all % 60].map((part) => String(part).padStart(2, '0')).join(':');
}

/** When a schedule runs, as one who gets on at a stop sees it. */
export const occurrencesAt = ({ runs, stopIds, pace }: Schedule, stopId: unknown) =>
  Object.fromEntries(
    runs.map(({ days, weeks, start }, at) => [
      at + 1,
      {
        days,
        occurrences: weeks,
        start_time: clockTime(start),
        userStopTimeFromStart: clockTime(later(start, pace * Math.max(0, stopIds.indexOf(String(stopId))))),
      },
    ]),
  );

export interface Pass {
  id: string;
  userId: string;
  scheduleId: string;
  stopId: string;
  /** "2027-01-31" */
  from: string;
  /**
   * The last day is still covered.
   */
  to: string;
  amount: number;
  status: 'issued' | 'pending' | 'cancelled';
  requestedOn: Date;
}

export const passes = part((world): Pass[] => {
  // The two numbers are days from today, and the request is dated four days before the first. The
  // price comes from the stop, not the schedule: pass 902 gets on at stop 6 and costs 1000.
  const pass = (
    id: string,
    userId: string,
    scheduleId: string,
    stopId: string,
    [from, to]: [number, number],
    status: Pass['status'],
  ): Pass => ({
    id,
    userId,
    scheduleId,
    stopId,
    from: day(world.inDays(from)),
    to: day(world.inDays(to)),
    amount: byId(stops, stopId)?.amount ?? 0,
    status,
    requestedOn: world.inDays(from - 4),
  });
  return [
    pass('901', '4117', '71', '1', [-20, 40], 'issued'),
    pass('902', '4117', '72', '6', [-90, -30], 'cancelled'),
    pass('903', '4118', '71', '2', [-20, 40], 'issued'),
    pass('904', '311', '71', '3', [-12, 100], 'issued'),
  ];
});

/** Who rides on a schedule, with the numbers on their cards. */
export const passengersOf = part((world) => {
  const { learners } = world;
  // The last eight of the first class, or all of them if there are fewer. Without a class the list
  // is empty.
  const others = classes(world)[0]?.students.slice(-8) ?? [];
  const riders = [...learners.filter(({ instituteId }) => instituteId === '21'), ...others];
  // The numbers follow from the position: the first rider gets 2400 and 510, the second 2401 and
  // 511. A change in the order of riders gives them other numbers.
  return riders.map(({ id, firstName, lastName }, at) => ({
    uniqueId: id,
    userName: `${firstName} ${lastName}`,
    userRole: 'student',
    ovUserId: `ST${id}`,
    grn: String(2400 + at),
    grnSeriesText: `GR-${2400 + at}`,
    admissionNo: String(510 + at),
    admissionSeriesText: `ADM/26/${510 + at}`,
  }));
});

export interface Trip {
  /**
   * The schedule's id followed by the day's distance from today plus ten, in two digits. For
   * schedule 71, today's trip is "7110" and that of two days ago "7108".
   */
  id: string;
  /**
   * Shared by all trips of the schedule, not copied, so a change to it would show in each of them.
   */
  schedule: Schedule;
  /** "2027-01-31" */
  day: string;
  start: string;
  /**
   * Empty means not yet begun. Trips of past days start out as 'completed', today's trip of the
   * second schedule as 'started', and the rest as empty.
   */
  status: '' | 'started' | 'completed' | 'cancelled';
  /**
   * Holds passenger ids, or the marker 'All Passenger Present' as past trips have it from the
   * start.
   */
  absent: string[];
}

/** The trips of the days around today; one that isn't asked for doesn't change. */
export const trips = part((world): Trip[] =>
  [-2, -1, 0, 1, 2, 3, 4, 5, 6, 7].flatMap((days) =>
    schedules.map((schedule, at) => ({
      id: `${schedule.id}${String(days + 10).padStart(2, '0')}`,
      schedule,
      day: day(world.inDays(days)),
      start: schedule.runs[0]?.start ?? '',
      status: days < 0 ? ('completed' as const) : days === 0 && at === 1 ? ('started' as const) : '',
      absent: days < 0 ? ['All Passenger Present'] : [],
    })),
  ),
);

/**
 * The filter hands out the stored trips themselves, so what ofTrip changes on them lasts. An
 * employee counts as crew either as driver or as assistant.
 */
export const tripsOf = (world: World, employeeId: unknown) =>
  trips(world).filter(({ schedule }) =>
    [schedule.driverId, schedule.assistantId].some((id) => sameId(id, employeeId)),
  );

/**
 * Noon in India is 06:30 UTC, so the date is the same in both zones. Midnight in India would still
 * be the day before in UTC.
 */
export const readable = (text: string) => readableDay(new Date(`${text}T12:00:00+05:30`));
