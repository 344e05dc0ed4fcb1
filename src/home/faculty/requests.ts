import { ask, CommonServerAPI, type Reply, useLoad } from '@/api';
import { toast } from '@/components';
import { type AssignedStream, type Id, store, useStored } from '@/storage';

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
  const streamList = Object.values<AssignedStream>(reply.data ?? {});
  await store.update('facultyData', (record) =>
    record.facultyUniqueId === id ? { ...record, streamList } : record,
  );
}

export interface Ranker {
  firstName?: string;
  lastName?: string;
  Points: Id;
  rank: Id;
}

/** Of three rankers the first is the month's best; the member and the one just ahead follow. */
export function ranking({ data, rank }: Reply): { rankers: Ranker[]; rank?: Id } {
  const rankers: Ranker[] = Object.values(data ?? []);
  return { rankers: rankers.length === 3 ? rankers.slice(1) : rankers, rank };
}

export function useMonthlyRanking() {
  const { facultyData } = useStored();
  const { instituteId, facultyUniqueId, userRole, acaYearId } = facultyData ?? {};
  return useLoad({
    name: 'getUserMonthlyRankingForLeaderboard',
    input: acaYearId,
    ask: () =>
      CommonServerAPI.makeApiCall(
        'api-app/leaderboard/leaderboard.php',
        'getUserMonthlyRankingForLeaderboard',
        {
          instituteId,
          userId: facultyUniqueId,
          userRole,
          academicYearId: acaYearId,
          streamId: '',
          groupId: '',
        },
      ),
    read: ranking,
    words: {
      offline: toast('Please check your internet connectivity and try again.'),
      failed: (message) => (message ? toast(message) : undefined),
    },
    onReturn: false,
  });
}
