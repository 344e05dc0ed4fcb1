/*
 * Serves a person's credit points and a short ranking among peers of the same kind and institute.
 * Both handlers read the `credits` part of the world, and people without points are left out of
 * the ranking.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { part } from '#portal/world';

/** Credit points by person. */
export const credits = part<Record<string, number>>(() => ({
  4117: 340,
  4118: 415,
  4121: 362,
  4125: 120,
  4302: 85,
  311: 910,
  312: 1045,
  340: 230,
}));

export const leaderboard: Handlers = {
  'api-app/leaderboard/leaderboard.php': {
    getStudentLeaderboardModuleWisePoints: own('studentId', ({ account, world }) =>
      ok({ totalPoints: credits(world)[account.id] ?? 0 }),
    ),
    /** The first of the month, and the asker with the one just ahead. */
    getUserMonthlyRankingForLeaderboard: own('userId', ({ account, world }) => {
      const peers = account.kind === 'faculty' ? world.faculty : world.learners;
      const ranking = peers
        .filter(({ id, instituteId }) => instituteId === account.instituteId && credits(world)[id])
        .map(({ id, firstName, lastName }) => ({ id, firstName, lastName, Points: credits(world)[id] ?? 0 }))
        .sort((one, other) => other.Points - one.Points)
        .map((person, place) => ({ ...person, rank: place + 1 }));
      // `findIndex` gives -1 for an asker without points, so their rank becomes 0.
      const rank = ranking.findIndex(({ id }) => id === account.id) + 1;
      // An asker ranked 5 gets places 1, 4 and 5; one ranked 2 gets places 1 and 2.
      const data = ranking.filter((one) => one.rank === 1 || one.rank === rank || one.rank === rank - 1);
      // For rank 1 or 0 the filter keeps just the leader, so the first two are sent instead.
      return ok({ data: data.length > 1 ? data : ranking.slice(0, 2), rank });
    }),
  },
};
