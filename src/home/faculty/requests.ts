import { ask, CommonServerAPI, noConnection, type Reply, toLoad } from '@/api';
import { listIn, toast } from '@/basics';
import { rankOf } from '@/leaderboard';
import { type AssignedStream, type FacultyRecord, store } from '@/storage';
import { neighbours, type Ranker } from '../rankers';

/** Keeps the member's streams as the institute assigns them now; without an answer the known ones stay. */
export async function getFacultyStreamList(): Promise<void> {
  const id = store.now().facultyData?.facultyUniqueId;
  const request = () =>
    CommonServerAPI.makeApiCall(
      'api-app/employeeManagement/employeemanagement.php',
      'getFacultyAssignedStreamList',
      { faculty_id: id },
    );
  const reply = await ask(request).catch(() => undefined);
  if (!reply) return;
  const streamList = listIn<AssignedStream>(reply.data);
  await store.update('facultyData', (record) =>
    record.facultyUniqueId === id ? { ...record, streamList } : record,
  );
}

export interface MonthlyRanking {
  rankers: Ranker[];
  rank?: number;
}

export const ranking = (reply: Reply): MonthlyRanking => ({
  rankers: neighbours(reply),
  rank: rankOf({ rank: reply.rank }),
});

export const getUserMonthlyRankingForLeaderboard = (member: FacultyRecord) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/leaderboard/leaderboard.php',
    'getUserMonthlyRankingForLeaderboard',
    {
      instituteId: member.instituteId,
      userId: member.facultyUniqueId,
      userRole: member.userRole,
      academicYearId: member.acaYearId,
      streamId: '',
      groupId: '',
    },
    ranking,
    {
      words: {
        offline: noConnection.retryToast,
        failed: (message) => (message ? toast(message) : undefined),
      },
      onReturn: false,
    },
  );
