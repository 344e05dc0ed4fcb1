/*
 * Spreads fixed totals per person into single credits over the last four weeks and derives sums
 * and rankings from them. Points are added up afresh from that ledger whenever they are asked for.
 * A credit flagged as missed stays in the ledger but is left out by creditsOf, and so out of the
 * rankings, until recount clears the flag. recount writes to the ledger's own objects, so its
 * effect lasts only as long as credits hands out the same ledger for a world.
 */
import { byId, sameId } from '#portal/lists';
import { part, type World } from '#portal/world';

export interface Credit {
  id: string;
  userId: string;
  moduleId: number;
  on: Date;
  details: string;
  type: 'Static' | 'Dynamic';
  /** Below 0 where points were taken away. */
  points: number;
  /** Missed when it was earned: only a new count finds it. */
  missed?: boolean;
}

export const creditModules: Record<number, { name: string; icon: string }> = {
  15: { name: 'Academic Planning', icon: 'tasks' },
  17: { name: 'Online Exam', icon: 'laptop' },
  18: { name: 'Assignment', icon: 'file' },
  20: { name: 'Online Feedback', icon: 'comments' },
  21: { name: 'LMS', icon: 'book-reader' },
  25: { name: 'Fees', icon: 'rupee-sign' },
  29: { name: 'Profile', icon: 'user' },
  50: { name: 'Peer Learning', icon: 'user-friends' },
};

type Earned = [moduleId: number, details: string, points: number, type?: Credit['type']];

const byLearners: Earned[] = [
  [17, 'Scored above 80% in an online exam', 30],
  [18, 'Submitted an assignment in time', 20],
  [21, 'Completed a course', 25],
  [50, 'Asked a valid question', 2],
  [20, 'Gave feedback about a subject', 10],
  [29, 'Added a valid mobile number', 5, 'Static'],
];

const byStaff: Earned[] = [
  [15, 'Planned the lectures of a week', 40],
  [18, 'Graded an assignment', 30],
  [17, 'Prepared an online exam', 35],
  [21, 'Published a unit of a course', 50],
  [29, 'Completed the profile', 20, 'Static'],
];

const totals: [userId: string, earned: Earned[], total: number][] = [
  ['4117', byLearners, 340],
  ['4118', byLearners, 415],
  ['4121', byLearners, 362],
  ['4125', byLearners, 120],
  ['4302', byLearners, 85],
  ['311', byStaff, 910],
  ['312', byStaff, 1045],
  ['340', byStaff, 230],
];

/** All of the last four weeks, so that the month's ranking has every point. */
export const credits = part((world): Credit[] => {
  const book: Credit[] = [];
  // A type that is left out, or passed on as undefined by the loop below, becomes Dynamic. Ids
  // follow the length of the book and so run up from 9000 without gaps.
  const add = (userId: string, [moduleId, details, points, type = 'Dynamic']: Earned, daysAgo: number) =>
    book.push({
      id: String(9000 + book.length),
      userId,
      moduleId,
      on: world.inDays(-(daysAgo % 28), '10:30'),
      details,
      type,
      points,
    });
  for (const [userId, earned, total] of totals) {
    add(userId, [29, 'Removed the profile picture', -5, 'Static'], 3);
    // The 5 makes up for the removal just booked, so that the credits add up to the stated total.
    // For 4125 the loop hands out 125: one round of the six entries gives 92, then come 30 and a
    // last credit cut from 20 to 3.
    let left = total + 5;
    for (let at = 0; left > 0; at++) {
      const [moduleId, details, points, type] = earned[at % earned.length] as Earned;
      add(userId, [moduleId, details, Math.min(points, left), type], at);
      left -= points;
    }
  }
  add('4117', [18, 'Submitted an assignment on the last day', 30], 2);
  add('311', [25, 'Confirmed the fees of a class', 40], 2);
  // These two are found by position, so they must stay the last ones added. Once counted, they
  // lift 4117 from 340 to 370 and 311 from 910 to 950.
  for (const credit of book.slice(-2)) credit.missed = true;
  return book;
});

export const creditsOf = (world: World, userId: unknown) =>
  credits(world).filter((credit) => !credit.missed && sameId(credit.userId, userId));

export const sum = (list: readonly Credit[]) => list.reduce((total, { points }) => total + points, 0);

/** Finds what was missed, in one module or in all. */
export function recount(world: World, userId: unknown, moduleId?: unknown) {
  for (const credit of credits(world))
    if (sameId(credit.userId, userId) && (moduleId === undefined || sameId(credit.moduleId, moduleId)))
      credit.missed = false;
}

/** Everybody of an institute who has credits, the best first. */
export function rankingOf<Person extends { id: string; instituteId: string }>(
  world: World,
  people: readonly Person[],
  instituteId: string,
) {
  // Equal points still get different ranks, in the order in which the people came, because the
  // sort is stable. Ranks count only the people passed in.
  return people
    .filter((person) => person.instituteId === instituteId && creditsOf(world, person.id).length > 0)
    .map((person) => ({ person, points: sum(creditsOf(world, person.id)) }))
    .sort((one, other) => other.points - one.points)
    .map((one, place) => ({ ...one, rank: place + 1 }));
}

export const streamOf = (world: World, groupId: unknown) =>
  byId(world.streams, byId(world.groups, groupId)?.streamId);
