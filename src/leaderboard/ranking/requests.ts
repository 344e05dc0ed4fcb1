/*
 * Fetches the ranking of a class or an institute and asks for a new count of credits. The rows
 * pass through `byPoints`, so whoever shows them gets them sorted. `reevaluate` sends the request,
 * while `reevaluating` holds what goes with it: that it may be repeated, which loads it changes
 * and what is said on failure.
 */
import { makeApiCall, noConnection, toLoad } from '@/api';
import { listIn, snackbar, toast } from '@/basics';
import { type Account, store } from '@/storage';
import { countedLoads, script } from '../requests';
import { byPoints, type Ranker } from './rankers';

export type Scope = 'classwise' | 'institutewise';

/**
 * The role comes from the store at the time of the call, not from the account. A missing stream or
 * group is sent as an empty text, so its field is still there.
 */
export const getRanking = (account: Account, type: Scope) =>
  toLoad(
    makeApiCall.learner,
    script,
    'getAllUsersMonthlyRankingForLeaderboard',
    {
      instituteId: account.instituteId,
      userId: account.userId,
      userRole: store.now().studentData?.userRole,
      academicYearId: account.yearId,
      streamId: account.streamId ?? '',
      groupId: account.groupId ?? '',
      type,
    },
    ({ data }) => byPoints(listIn<Ranker>(data)),
    {
      words: {
        offline: noConnection.snackbar,
        failed: (message) =>
          snackbar(message ?? 'Something went wrong, please try again after some time.', 'long'),
      },
    },
  );

/** Has all credits counted anew. */
export const reevaluate = ({ instituteId, userId, yearId }: Account) =>
  makeApiCall.learner('api-app/admission/streamManagement.php', 'reevaluateCredits', {
    iid: instituteId,
    faculty_id: userId,
    academicYearId: yearId,
    userRole: 'student',
  });

export const reevaluating = {
  // Counting twice gives the same.
  mayRepeat: true,
  changes: countedLoads,
  words: {
    offline: toast('Something went wrong. Please try again later.'),
    failed: toast('Re-evaluation Failed. Please try again after some time.'),
  },
};
