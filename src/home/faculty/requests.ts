import { ask, CommonServerAPI, checkConnectivity, type Reply, toLoad } from '@/api';
import { toast } from '@/components';
import { type AssignedStream, type FacultyRecord, type Id, store } from '@/storage';
import { readYears } from '../settings/years';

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

export interface MonthlyRanking {
  rankers: Ranker[];
  rank?: Id;
}

/** Of three rankers the first is the month's best; the member and the one just ahead follow. */
export function ranking({ data, rank }: Reply): MonthlyRanking {
  const rankers: Ranker[] = Object.values(data ?? []);
  return { rankers: rankers.length === 3 ? rankers.slice(1) : rankers, rank };
}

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
      words: { ...checkConnectivity, failed: (message) => (message ? toast(message) : undefined) },
      onReturn: false,
    },
  );

/** The academic years of the member's institute. */
export const getAcademicYears = (member?: FacultyRecord) =>
  toLoad(
    CommonServerAPI.makeApiCall,
    'api-app/admission/streamManagement.php',
    'GetAcademicYearListObject',
    { iid: member?.instituteId },
    readYears,
    { onReturn: false },
  );
