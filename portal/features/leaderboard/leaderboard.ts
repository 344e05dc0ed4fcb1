/*
 * Answers the leaderboard requests out of the credit ledger: points by module, rankings, points by
 * day, and histories of credits. Students and staff share the same answers under different request
 * names, and the fields of the reply differ where the two need their own. Nothing is stored here;
 * the only change made is through recount, after which the totals, rankings and histories include
 * the credits that were missed. Several replies carry an array of ids beside their data, because
 * the order of the data alone doesn't tell the ranking.
 */
import { type Asked, type Handlers, ok, own, type Reply } from '#portal/handlers';
import { type Account, fullName, type Learner } from '#portal/institute/people';
import { pageOf, sameId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import {
  type Credit,
  creditModules,
  credits,
  creditsOf,
  rankingOf,
  recount,
  streamOf,
  sum,
} from './creditBook';

/** Points by module; another year than the current one has none. */
function byModule({ account, payload, world }: Asked): Reply {
  const { academicYear } = payload;
  // A request without a year means the current one. For another year no module is known, so the
  // records are empty and every total is 0.
  const isCurrent = !academicYear || sameId(academicYear, world.currentYear(account.instituteId)?.id);
  const mine = isCurrent ? creditsOf(world, account.id) : [];
  // Integer-like keys are walked in ascending order, so the records come by module id. The key is
  // text while a credit holds a number, which is why ids are compared with sameId and not with
  // ===.
  const records = Object.entries(creditModules).flatMap(([moduleId, { name, icon }]) => {
    const earned = mine.filter((credit) => sameId(credit.moduleId, moduleId));
    const record = {
      unique_id: String(600 + Number(moduleId)),
      module_name: name,
      totalPoints: sum(earned),
      moduleId,
      font_awesome_icon: icon,
    };
    // A module in which something was missed shows too, with what is counted so far.
    const known = isCurrent && credits(world).some((credit) => isIn(credit, account.id, moduleId));
    return known ? [record] : [];
  });
  // Sorted on a copy, so that data keeps its order by module. Learner 4125 has 60 points in module
  // 17, 25 in module 21 and 23 in module 18, which makes topIdArray 617, 621, 618.
  const order = [...records]
    .sort((one, other) => other.totalPoints - one.totalPoints)
    .map(({ unique_id }) => Number(unique_id));
  return ok({
    data: records,
    sequenceIdArray: order,
    topIdArray: order.slice(0, 3),
    totalPoints: sum(mine),
    staticPoints: sum(mine.filter(({ type }) => type === 'Static')),
    dynamicPoints: sum(mine.filter(({ type }) => type === 'Dynamic')),
  });
}

const isIn = (credit: Credit, userId: string, moduleId: unknown) =>
  sameId(credit.userId, userId) && sameId(credit.moduleId, moduleId);

const recalculate = ({ account, payload, world }: Asked): Reply => {
  // This looks through the whole ledger, as creditsOf would hide a module whose only credit was
  // missed. That is the case of 311 in module 25, which stands at 0 before the recount and at 40
  // after it. Asking again changes nothing more.
  if (!credits(world).some((credit) => isIn(credit, account.id, payload.moduleId)))
    return ok({ status: 'failed', message: 'There is nothing to calculate in this module.' });
  recount(world, account.id, payload.moduleId);
  const counted = creditsOf(world, account.id).filter((credit) => isIn(credit, account.id, payload.moduleId));
  return ok({ status: 'success', totalCreditsByModule: sum(counted) });
};

/** A page of credits, by id and with their order. */
function historyOf(world: World, list: readonly Credit[], { pageIndex, limitPerPage }: Asked['payload']) {
  const latest = [...list].sort((one, other) => other.on.getTime() - one.on.getTime());
  const page = pageOf(latest, pageIndex, limitPerPage);
  const records = page.map(({ id, userId, moduleId, on, details, type, points }) => {
    const person = world.accounts.find((account) => account.id === userId);
    const name = person ? fullName(person) : '';
    const record = {
      details,
      [person?.kind === 'faculty' ? 'facultyName' : 'studentName']: name,
      moduleName: creditModules[moduleId]?.name,
      operation: points < 0 ? 'SUBTRACT' : 'ADD',
      points: Math.abs(points),
      type,
      pointAddedOn: readableDay(on),
    };
    return [id, record] as const;
  });
  // Ids such as 9012 are integer-like keys, which an object lists in ascending order however they
  // were put in. The order from the latest to the oldest therefore travels in an array of its own.
  return { data: Object.fromEntries(records), order: page.map(({ id }) => Number(id)) };
}

/**
 * Both lists are cut with the same page and limit, so one request moves through them together.
 * Peers share the asker's kind and institute, and the asker is left out of them.
 */
function histories({ account, payload, world }: Asked) {
  const peers = world.accounts
    .filter(({ kind, instituteId }) => kind === account.kind && instituteId === account.instituteId)
    .filter(({ id }) => id !== account.id)
    .flatMap(({ id }) => creditsOf(world, id));
  return {
    all: historyOf(world, peers, payload),
    mine: historyOf(world, creditsOf(world, account.id), payload),
  };
}

const groupIds = (learner: Learner) => learner.years.flatMap((year) => year.groupIds);

export const leaderboard: Handlers = {
  'api-app/leaderboard/leaderboard.php': {
    getStudentLeaderboardModuleWisePoints: own('studentId', byModule),
    getLeaderboardModuleWisePoints: own('facultyId', byModule),
    recalculateStudentLeaderBoardCreditPoint: own('student_id', recalculate),
    recalculateLeaderBoardCreditPoint: own('emp_id', recalculate),

    /** The first of the month, and the asker with the one just ahead. */
    getUserMonthlyRankingForLeaderboard: own('userId', ({ account, world }) => {
      const peers = account.kind === 'faculty' ? world.faculty : world.learners;
      const ranking = rankingOf<Account>(world, peers, account.instituteId).map(
        ({ person, points, rank }) => ({
          id: person.id,
          firstName: person.firstName,
          lastName: person.lastName,
          Points: points,
          rank,
        }),
      );
      // An asker without credits isn't in the ranking: findIndex gives -1 and the rank becomes 0.
      const rank = ranking.findIndex(({ id }) => id === account.id) + 1;
      // Rank 5 keeps the places 1, 4 and 5. With rank 1 or 0 only the first place is left, and the
      // reply falls back on the first two.
      const data = ranking.filter((one) => one.rank === 1 || one.rank === rank || one.rank === rank - 1);
      return ok({ data: data.length > 1 ? data : ranking.slice(0, 2), rank });
    }),

    getAllUsersMonthlyRankingForLeaderboard: own('userId', ({ account, payload, world }) => {
      const { type, groupId } = payload;
      // The group is applied before the ranking, so ranks count within the group and not within
      // the institute. A group of any of the learner's years will do.
      const peers = world.learners.filter(
        (learner) => type === 'institutewise' || groupIds(learner).some((id) => sameId(id, groupId)),
      );
      const data = rankingOf(world, peers, account.instituteId).map(({ person, points, rank }) => ({
        userId: Number(person.id),
        firstName: person.firstName,
        lastName: person.lastName,
        profilePhoto: world.photoUrl(person.picture),
        Points: String(points),
        rank,
        streamName: streamOf(world, groupIds(person).at(-1))?.name,
      }));
      return ok({ data });
    }),

    getLeaderboardMonthlyCreditPoint: own('facultyId', ({ account, payload, world }) => {
      const { startDate, endDate } = payload;
      const days = new Map<string, number>();
      for (const { on, points } of creditsOf(world, account.id))
        days.set(day(on), (days.get(day(on)) ?? 0) + points);
      // Dates are compared as text, both ends included. Both are needed: a comparison with
      // undefined is false and would drop every day. Days without credits don't appear.
      const data = [...days]
        .filter(([date]) => date >= startDate && date <= endDate)
        .sort(([one], [other]) => one.localeCompare(other))
        .map(([date, totalPoints]) => ({ date, totalPoints }));
      return ok({ data });
    }),

    /** By the average of an institute's staff. */
    getNationalLevelRanking: ({ world }) => {
      const ranked = world.institutes.map(({ id, name }) => {
        const staff = world.faculty.filter(({ instituteId }) => instituteId === id);
        // Members without credits add nothing here but still count in the average. The divisor is
        // at least 1, so an institute without staff gets 0 instead of NaN.
        const total = sum(staff.flatMap((member) => creditsOf(world, member.id)));
        return { institute_name: name, total_point: Math.round(total / Math.max(1, staff.length)) };
      });
      const others = [
        { institute_name: 'Godavari Institute of Management', total_point: 812 },
        { institute_name: 'Narmada College of Arts, Science and Commerce', total_point: 655 },
      ];
      const places = [...ranked, ...others].sort((one, other) => other.total_point - one.total_point);
      return ok({ data: Object.fromEntries(places.map((one, at) => [at + 1, one])) });
    },

    getStudentLeaderboardCreditHistory: own('studentId', (asked) => {
      const { all, mine } = histories(asked);
      return ok({
        data: { allStudentPointHistory: all.data, selectedStudentsPointHistory: mine.data },
        sequenceIdArrayForAllStudent: all.order,
        sequenceIdArrayForSelectedStudent: mine.order,
      });
    }),
    getLeaderboardCreditHistory: own('facultyId', (asked) => {
      const { all, mine } = histories(asked);
      return ok({
        data: { allFacultiesPointHistory: all.data, selectedFacultiesPointHistory: mine.data },
        sequenceIdArrayForAllFaculty: all.order,
        sequenceIdArrayForSelectedFaculty: mine.order,
      });
    }),
  },

  'api-app/admission/streamManagement.php': {
    reevaluateCredits: own('faculty_id', ({ account, world }) => {
      // Without a module the recount takes in all of them, which for 311 means a total of 950
      // instead of 910.
      recount(world, account.id);
      return ok();
    }),
  },
};
