import { type ApiCallResult, CommonServerAPI, type Reply } from '@/api';
import type { Id } from '@/storage';

export interface Semester {
  SemesterId: Id;
  SemesterName: string;
  TotalSemesterStudent: Id;
}

export interface SemesterQuestion {
  faculty_id?: string;
  stream_id?: Id;
  aca_year?: Id;
}

/** This script is called without an action, and answers without a word of success. */
export async function getStudentSemesterDetailsFromAPI(question: SemesterQuestion): Promise<ApiCallResult> {
  const result = await CommonServerAPI.postApiCall(
    'app/faculty/InstituteSemesterBatchList.php',
    '',
    question,
  );
  return { ...result, success: Array.isArray(result.APIResult?.InstituteGropus) };
}

export const semestersOf = (reply: Reply): Semester[] => reply.InstituteGropus;
