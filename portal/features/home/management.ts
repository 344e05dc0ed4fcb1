/*
 * Feeds the management dashboard: which institutes a member of staff may pick, and the figures for
 * the institutes picked. Most handlers go through `manager`, which demands the management grant
 * and wraps the result in `data`. The request's institute ids pass through `chosen`, and the
 * figures are then looked up or counted for those institutes. Student analysis is counted from the
 * class roll, whereas the staff, leave, fee and order figures are constants in the code. The
 * placement counts at the end take a single institute id instead of a list.
 */
import { type Asked, granted, type Handlers, ok, own } from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { classes, type Student } from '#portal/institute/roll';
import { byId, listed, sameId } from '#portal/lists';
import type { World } from '#portal/world';

/**
 * Accepts an undefined member, as a failed `byId` lookup gives, and answers false for it.
 */
const manages = (member?: Faculty) => !!member?.grants.includes('management');

/** Managers see every institute, other staff their own. */
const institutesOf = (world: World, member: Faculty) =>
  world.institutes.filter(({ id }) => manages(member) || id === member.instituteId);

/**
 * Reads the ids under either of two payload names and turns them into strings, because institute
 * ids are compared strictly. With neither name present nothing is chosen, and ids that match no
 * institute drop out. The result follows the order of `world.institutes`, not that of the request.
 */
const chosen = ({ payload, world }: Asked<Faculty>) => {
  const ids: string[] = (payload.iidArray ?? payload.iidArr ?? []).map(String);
  return world.institutes.filter(({ id }) => ids.includes(id));
};

/** Of the year that the application names, or the current one, at the chosen institutes. */
function studentsOf(asked: Asked<Faculty>): Student[] {
  const { payload, world } = asked;
  const institutes = chosen(asked).map(({ id }) => id);
  // Years belong to institutes, so they are narrowed by institute first. A named year is then
  // matched through `world.yearIds`; without one, the year marked current at each chosen institute
  // is used.
  const years = world.years
    .filter(({ instituteId }) => institutes.includes(instituteId))
    .filter(({ id, current }) => (payload.aca_yr ? world.yearIds(payload.aca_yr).includes(id) : current))
    .map(({ id }) => id);
  return classes(world)
    .filter(({ yearId }) => years.includes(yearId))
    .flatMap(({ students }) => students);
}

/**
 * Tallies items by key: genders Male, Female, Male give { Male: 2, Female: 1 }. Keys that do not
 * occur are absent, not zero.
 */
const count = <T>(list: T[], keyOf: (item: T) => string) => {
  const counts: Record<string, number> = {};
  for (const item of list) counts[keyOf(item)] = (counts[keyOf(item)] ?? 0) + 1;
  return counts;
};

/**
 * The zeros come before the spread so that real counts replace them, and the three listed keys are
 * present even for an empty list.
 */
const withGenders = (students: Student[]) => ({
  count: students.length,
  genderCount: { Male: 0, Female: 0, 0: 0, ...count(students, ({ gender }) => gender) },
});

/**
 * In `experienceData` each `count` is the sum of its genders, for example 34 = 18 + 15 + 1, so
 * change them together.
 */
const staff = {
  experienceData: {
    '0 - 5 Years': { count: 21, genderCount: { Male: 9, Female: 12, Others: 0 } },
    '6 - 10 Years': { count: 34, genderCount: { Male: 18, Female: 15, Others: 1 } },
    '11 - 20 Years': { count: 17, genderCount: { Male: 11, Female: 6, Others: 0 } },
    'Above 20 Years': { count: 0, genderCount: { Male: 0, Female: 0, Others: 0 } },
  },
  ageWiseData: {
    '21-30': { genderCount: { Male: 8, Female: 11 } },
    '31-40': { genderCount: { Male: 17, Female: 15 } },
    '41-50': { genderCount: { Male: 9, Female: 5 } },
    '51-60': { genderCount: { Male: 4, Female: 2 } },
  },
};

/** Whoever is on leave works there. */
const atSahyadri = (asked: Asked<Faculty>) => chosen(asked).find(({ id }) => id === '21');

/**
 * Writes a day with its English ending. Days 4 to 20 take "th" directly, which keeps 11, 12 and 13
 * from becoming "11st", "12nd" and "13rd". Other days go by their last digit: 22 gives "nd", while
 * 27 has no entry in the list and falls back to "th".
 */
const leaveDay = (date: Date) => {
  const day = date.getDate();
  const ending = day > 3 && day < 21 ? 'th' : (['th', 'st', 'nd', 'rd'][day % 10] ?? 'th');
  const text = (options: Intl.DateTimeFormatOptions) => date.toLocaleDateString('en-US', options);
  return `${text({ weekday: 'short' })}, ${day}${ending} ${text({ month: 'short' })}, ${date.getFullYear()}`;
};

/**
 * Built for each request because the dates are relative to the world's clock. The second leave
 * runs from day 6 to day 9, which is four days counting both ends, so `duration` has to be changed
 * along with the offsets.
 */
const keyPersons = (world: World) => [
  {
    id: '312',
    facultyName: 'Prof. Sunita Rao',
    designation: 'Head of Department',
    leaveDurationType: 'onLeave',
    leaveCount: '1 of 12',
    duration: '1 Days',
    leaveTypeName: 'Casual Leave',
    startDate: leaveDay(world.inDays(0, '12:00')),
    endDate: leaveDay(world.inDays(0, '12:00')),
  },
  {
    id: '318',
    facultyName: 'Dr. Anthony Venkatanarasimha Chandrashekharaiah',
    designation: 'Dean of Academics and Student Affairs',
    leaveDurationType: 'upcoming',
    leaveCount: '2 of 30',
    duration: '4 Days',
    leaveTypeName: 'Earned Leave',
    startDate: leaveDay(world.inDays(6, '12:00')),
    endDate: leaveDay(world.inDays(9, '12:00')),
  },
];

/**
 * `stream` holds an id; the handler swaps it for the stream's name before answering.
 */
const defaulters = [
  {
    id: '322',
    facultyName: 'Ramesh Kale',
    designation: 'Assistant Professor',
    leaveConsumed: 6,
    stream: '61',
  },
  {
    id: '340',
    facultyName: 'Prakash Gaikwad',
    designation: 'Office Superintendent',
    leaveConsumed: 1,
    stream: '51',
  },
];

/**
 * Keyed by institute id. An institute without an entry is given `noFees`, so it still appears in
 * the answers, with zeros.
 */
const feesOf: Record<string, { assigned: number; paid: number; concession: number; scholarship: number }> = {
  21: { assigned: 24_850_000, paid: 18_310_500, concession: 425_000, scholarship: 2_150_000 },
  34: { assigned: 964_000, paid: 612_250, concession: 18_000, scholarship: 0 },
};
const noFees = { assigned: 0, paid: 0, concession: 0, scholarship: 0 };

/**
 * Each total is the sum of the three states, as in 42 = 3 + 31 + 8. An institute without an entry
 * gets its name and no counts.
 */
const ordersOf: Record<string, object> = {
  21: { totalCount: 42, cancelledCount: 3, approvedCount: 31, pendingCount: 8 },
  34: { totalCount: 6, cancelledCount: 0, approvedCount: 6, pendingCount: 0 },
};

/**
 * Takes care of the grant and the `data` envelope. Handlers whose answer needs other fields beside
 * `data` call `granted` themselves.
 */
const manager = (answer: (asked: Asked<Faculty>) => object) =>
  granted('management', (asked) => ok({ data: answer(asked) }));

export const management: Handlers = {
  'api-app/management/management.php': {
    GetManagementAccessDetails: own('facultyId', ({ payload, world }) =>
      ok({
        access_provided: {
          management_dashboard_admin: {
            isAccessGranted: String(manages(byId(world.faculty, payload.facultyId))),
          },
        },
      }),
    ),
    GetInstructorAssignedInstituteList: own('facultyId', ({ payload, world }) => {
      const member = byId(world.faculty, payload.facultyId);
      // An id that matches no member gives an empty list instead of a refusal.
      const institutes = member ? institutesOf(world, member) : [];
      return ok(
        listed(
          institutes.map(({ id, name }) => ({ iid: id, institute_name: name })),
          'iid',
        ),
      );
    }),
    getInstituteWiseAttendanceCollectionCount: manager(({ account, world }) =>
      Object.fromEntries(
        institutesOf(world, account).map(({ id, name }, at) => [
          id,
          {
            iid: id,
            instituteName: name,
            presentStudents: at ? 36 : 58,
            absentStudents: at ? 6 : 15,
            presentFaculty: at ? 11 : 64,
            feesCollected: at ? 4500 : 182_000,
          },
        ]),
      ),
    ),
    getManagementDashboardStudentAnalysisData: manager((asked) => {
      const students = studentsOf(asked);
      // The set removes repeated categories and keeps them in the order in which they first occur.
      const categories = [...new Set(students.map(({ category }) => category))];
      return {
        districtWiseData: count(students, ({ district }) => district),
        totalDistrictCount: students.length,
        categoryWiseData: Object.fromEntries(
          categories.map((name) => [name, withGenders(students.filter(({ category }) => category === name))]),
        ),
        totalCategoryCount: students.length,
      };
    }),
    getManagementDashboardFacultyAnalysisData: manager(() => staff),
    getManagementDashboardLeaveAnalysisData: manager(() => ({
      totalEmployees: 87,
      onLeaveToday: 5,
      pendingRequests: 12,
    })),
    getKeyPersonLeaveDetail: granted('management', (asked) => {
      // The leave list is filled only when institute 21 is among those chosen; otherwise the
      // answer is an empty list.
      const institute = atSahyadri(asked);
      const persons = institute ? keyPersons(asked.world) : [];
      return ok(
        listed(
          persons.map((one) => ({ ...one, instituteName: institute?.name })),
          'id',
        ),
      );
    }),
    getMonthlyDefaultersEmployeeList: granted('management', (asked) => {
      const { payload, world } = asked;
      // Compares the month digits of `StartDate` with the world's month. `getMonth` counts from 0,
      // so March gives 2, then 3, then "03", which equals characters 5 and 6 of a start date in
      // March written year first.
      const thisMonth =
        atSahyadri(asked) &&
        String(payload.StartDate).slice(5, 7) === String(world.now().getMonth() + 1).padStart(2, '0');
      // Taking `stream` out of the spread keeps the raw id from reaching the answer.
      const shown = defaulters.map(({ stream, ...one }) => ({
        ...one,
        stream_name: byId(world.streams, stream)?.name,
        instituteName: world.institute('21')?.name,
      }));
      // The list is renamed below because this answer carries the ids as `shortedIdArray`, unlike
      // the key person list above, which passes on what `listed` returns.
      const { data, sortedIdArray } = listed(thisMonth ? shown : [], 'id');
      return ok({ data, shortedIdArray: sortedIdArray });
    }),
    getManagementDashboardFeesAnalysisData: manager((asked) => {
      // The balance ignores concessions: for institute 21 it is 24,850,000 - 18,310,500 =
      // 6,539,500.
      const institutes = chosen(asked).map(({ id, name }) => {
        const { assigned, paid } = feesOf[id] ?? noFees;
        return {
          instituteName: name,
          assignedAmount: assigned,
          paidAmount: paid,
          balanceAmount: assigned - paid,
        };
      });
      return {
        totalAssignedAmount: institutes.reduce((sum, { assignedAmount }) => sum + assignedAmount, 0),
        instituteWiseData: institutes,
      };
    }),
    getInstituteWiseFeeCollection: manager((asked) =>
      Object.fromEntries(
        chosen(asked).map(({ id, name }) => {
          // Here the concession is subtracted as well, so institute 21 has 6,114,500 pending,
          // which is 425,000 less than its balance in the fees analysis.
          const { assigned, paid, concession, scholarship } = feesOf[id] ?? noFees;
          // Sixty percent of the scholarships count as collected: 1,290,000 of 2,150,000. The
          // pending part is what remains after rounding, so the two add up to the total exactly.
          const collected = Math.round(scholarship * 0.6);
          return [
            id,
            {
              iidName: name,
              totalApplicableFeesFromStudents: assigned,
              totalCollectedFeesFromStudents: paid,
              concessionValue: concession,
              totalPendingFeesFromStudents: assigned - paid - concession,
              totalApplicableScholarships: scholarship,
              totalCollectedScholarships: collected,
              totalPendingScholarships: scholarship - collected,
            },
          ];
        }),
      ),
    ),
    getManagementDashboardInventoryData: manager((asked) =>
      Object.fromEntries(chosen(asked).map(({ id, name }) => [id, { instituteName: name, ...ordersOf[id] }])),
    ),
  },
  'api-app/tnp/trainingAndPlacement.php': {
    tnp_getStudentCountForDashboard: granted('management', ({ payload, world }) =>
      ok({
        data: Object.fromEntries(
          world.streams
            .filter(({ instituteId }) => sameId(instituteId, payload.institute_id))
            .map(({ id, name }, at) => [
              id,
              {
                stream_id: id,
                stream_name: name,
                totalStudents: 64 - at * 20,
                eligible: 51 - at * 18,
                placed: 33 - at * 14,
              },
            ]),
        ),
      }),
    ),
  },
};
