import { makeApiCall, noConnection, orderedRecords, toList } from '@/api';
import { snackbar } from '@/basics';
import type { Account, Id } from '@/storage';
import { script, sideOf } from '../requests';

export interface HistoryEntry {
  key: string;
  details?: string;
  studentName?: string;
  facultyName?: string;
  moduleName?: string;
  /** "ADD" for points earned; anything else took them away. */
  operation?: string;
  points?: Id;
  type?: string;
  pointAddedOn?: string;
}

export type Whose = 'peers' | 'own';

interface Half {
  entries: string;
  order: string;
}

interface Side {
  action: string;
  userId: string;
  noMore: string;
  peers: Half;
  own: Half;
}

/** One answer holds both lists, each with an order of its own. */
const sides: Record<'learner' | 'faculty', Side> = {
  learner: {
    action: 'getStudentLeaderboardCreditHistory',
    userId: 'studentId',
    noMore: 'No more data availbale..',
    peers: { entries: 'allStudentPointHistory', order: 'sequenceIdArrayForAllStudent' },
    own: { entries: 'selectedStudentsPointHistory', order: 'sequenceIdArrayForSelectedStudent' },
  },
  faculty: {
    action: 'getLeaderboardCreditHistory',
    userId: 'facultyId',
    noMore: 'No More data available',
    peers: { entries: 'allFacultiesPointHistory', order: 'sequenceIdArrayForAllFaculty' },
    own: { entries: 'selectedFacultiesPointHistory', order: 'sequenceIdArrayForSelectedFaculty' },
  },
};

/** Said where the history ends. */
export const noMore = (account: Account) => sides[sideOf(account)].noMore;

export const getHistory = (account: Account, whose: Whose) => {
  const { action, userId, ...lists } = sides[sideOf(account)];
  const { entries, order } = lists[whose];
  return toList<HistoryEntry>(
    makeApiCall[sideOf(account)],
    script,
    action,
    (page) => ({
      iid: account.instituteId,
      [userId]: account.userId,
      pageIndex: page + 1,
      limitPerPage: 10,
    }),
    {
      // Both lists ask the same, and each keeps its own half.
      input: whose,
      rows: (reply) => {
        const found = Object.entries<object>(reply.data?.[entries] || {});
        const data = Object.fromEntries(found.map(([key, entry]) => [key, { ...entry, key }]));
        return orderedRecords<HistoryEntry>({ ...reply, data }, order);
      },
      keyOf: ({ key }) => key,
      pageSize: 10,
      onReturn: false,
      words: {
        offline: noConnection.snackbar,
        failed: snackbar('Something went wrong please try again after some time.', 'long'),
      },
    },
  );
};
