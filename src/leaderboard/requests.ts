/*
 * Fetches the credits of a user by module and asks for a new count of one module. Both requests
 * first pick a side by the kind of account, which settles the API caller, the function's name and
 * the name of the user's id. The reply is turned into one `AllCredits`, with the same modules in
 * several orders. After a recount, `countedLoads` names the loads whose results are out of date.
 */
import { acceptStatus, makeApiCall, noConnection, orderedRecords, toLoad } from '@/api';
import { listIn, snackbar } from '@/basics';
import type { Account, Id } from '@/storage';

export const script = 'api-app/leaderboard/leaderboard.php';

/** What a module has earned its user. */
export interface ModuleCredit {
  unique_id: Id;
  module_name?: string;
  totalPoints?: Id;
  moduleId?: Id;
  font_awesome_icon?: string;
}

/** All that a user has earned. */
export interface AllCredits {
  all: ModuleCredit[];
  inOrder: ModuleCredit[];
  /** The portal's own choice of the best three. */
  top: ModuleCredit[];
  total?: Id;
  static?: Id;
  dynamic?: Id;
}

/**
 * What differs between the two sides. `userId` and `recountUserId` hold names of request fields,
 * not ids, and a side uses different ones for its two requests.
 */
interface Side {
  modules: string;
  userId: string;
  recount: string;
  recountUserId: string;
  failed: string;
}

/** Learners and staff ask for the same under different names. */
const sides: Record<'learner' | 'faculty', Side> = {
  learner: {
    modules: 'getStudentLeaderboardModuleWisePoints',
    userId: 'studentId',
    recount: 'recalculateStudentLeaderBoardCreditPoint',
    recountUserId: 'student_id',
    failed: 'Something went wrong. Please try again after some time.',
  },
  faculty: {
    modules: 'getLeaderboardModuleWisePoints',
    userId: 'facultyId',
    recount: 'recalculateLeaderBoardCreditPoint',
    recountUserId: 'emp_id',
    failed: 'Something went wrong please try again after some time.',
  },
};

/**
 * The result is a key of both `sides` and `makeApiCall`, so the words and the caller can't get
 * mixed. Each kind other than 'faculty' counts as a learner.
 */
export const sideOf = ({ kind }: Pick<Account, 'kind'>) => (kind === 'faculty' ? 'faculty' : 'learner');

/** Everything that shows credits, here and on the homes: a new count changes it. */
export const countedLoads = [
  sides.learner.modules,
  sides.faculty.modules,
  'getUserMonthlyRankingForLeaderboard',
  'getAllUsersMonthlyRankingForLeaderboard',
  'getLeaderboardMonthlyCreditPoint',
  'getStudentLeaderboardCreditHistory',
  'getLeaderboardCreditHistory',
];

export const getModuleCredits = (account: Account) => {
  const { modules, userId, failed } = sides[sideOf(account)];
  return toLoad(
    makeApiCall[sideOf(account)],
    script,
    modules,
    { iid: account.instituteId, [userId]: account.userId, academicYear: account.yearId ?? null },
    (reply): AllCredits => {
      const all = listIn<ModuleCredit>(reply.data);
      // Keyed by id, because the reply gives its orders as lists of ids. If an id comes twice, the
      // later module stands here, while `all` keeps both.
      const data = Object.fromEntries(all.map((module) => [module.unique_id, module]));
      return {
        all,
        inOrder: orderedRecords<ModuleCredit>({ ...reply, data }, 'sequenceIdArray'),
        top: orderedRecords<ModuleCredit>({ ...reply, data }, 'topIdArray').slice(0, 3),
        total: reply.totalPoints,
        static: reply.staticPoints,
        dynamic: reply.dynamicPoints,
      };
    },
    { words: { offline: noConnection.snackbar, failed: snackbar(failed, 'long') } },
  );
};

export const recount = (account: Account, { moduleId }: ModuleCredit) => {
  // For a learner the user goes out as `student_id`, for faculty as `emp_id`; the computed key
  // below puts that name in.
  const side = sides[sideOf(account)];
  return makeApiCall[sideOf(account)](script, side.recount, {
    iid: account.instituteId,
    [side.recountUserId]: account.userId,
    academicYear: account.yearId ?? null,
    moduleId,
  });
};

export const recounting = {
  accept: acceptStatus,
  // Counting twice gives the same.
  mayRepeat: true,
  changes: countedLoads,
  words: {
    offline: noConnection.snackbar,
    // The portal's own message is shown only with the status 'failed' and when it isn't empty.
    // Anything else, such as a call without a status, gets the general words, which are the same
    // for both sides.
    failed: (message?: string, { status }: { status?: unknown } = {}) =>
      snackbar(status === 'failed' && message ? message : sides.faculty.failed, 'long'),
  },
};
