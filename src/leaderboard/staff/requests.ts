/*
 * Fetches the points of one staff member by day and the ranking of institutes, and brings the
 * daily rows into the form that the chart draws. Both go to the leaderboard's common script.
 */
import { makeApiCall, noConnection, toLoad } from '@/api';
import { formatDate, listIn, writeDay } from '@/basics';
import type { Account, Id } from '@/storage';
import { script } from '../requests';
import { lastDayOf } from './months';

/**
 * As the portal sends it. The day becomes a label of two digits, "2027-01-05" giving "05", and
 * points that aren't a number become 0.
 */
interface DailyCredit {
  date: string;
  totalPoints: Id;
}

/** The points of each day of a month that has any; `month` is its first day. */
export const getDailyCredits = ({ instituteId, userId }: Account, month: string) =>
  toLoad(
    makeApiCall.faculty,
    script,
    'getLeaderboardMonthlyCreditPoint',
    { iid: instituteId, facultyId: userId, startDate: month, endDate: lastDayOf(month) },
    ({ data }) =>
      listIn<DailyCredit>(data).map(({ date, totalPoints }) => ({
        day: formatDate(date, 'DD'),
        points: Number(totalPoints) || 0,
      })),
    { words: { offline: noConnection.snackbar } },
  );

export interface RankedInstitute {
  institute_name?: string;
  total_point?: Id;
}

/**
 * The parameters are given as a function, so the current date is worked out when that is called
 * and not when the load is made.
 */
export const getNationalRanking = () =>
  toLoad(
    makeApiCall.faculty,
    script,
    'getNationalLevelRanking',
    () => ({ currentDate: writeDay(new Date()) }),
    ({ data }) => listIn<RankedInstitute>(data),
    { words: { offline: noConnection.snackbar } },
  );
