import { type ApiCallResult, CommonServerAPI, type Reply } from '@/api';
import type { Option } from '@/components';
import type { AssignedStream, Id } from '@/storage';
import { streamLabel } from '../../settings/streams';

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

/** The streams by their names; where two institutes use the same one, with the institute. */
export const streamOptions = (streams: AssignedStream[]): Option<string>[] =>
  streams.map((stream) => ({
    value: String(stream.Id),
    label: streams.some(({ Id, Name }) => Id !== stream.Id && Name === stream.Name)
      ? streamLabel(stream)
      : stream.Name,
  }));
