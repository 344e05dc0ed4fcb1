import { store } from '@/storage';
import { type Semester, type SemesterQuestion, semesterQuestion } from './requests';

const keysOf = (semester?: Semester) => ({
  stream_name: semester?.streamname ?? 'not assigned',
  group_name: semester?.grpname ?? 'not assigned',
  stream__id: String(semester?.streamid ?? ''),
  group__id: String(semester?.gid ?? ''),
});

/** Keeps a semester that was picked just now; the portal is still to be told. */
export const keepPicked = (semester: Semester) => store.setAll(keysOf(semester));

/**
 * Keeps the default that the portal holds, unless another year or child has been chosen since the question.
 * Answers whether that was news to the device.
 */
export async function keepDefault(question: SemesterQuestion, semester?: Semester): Promise<boolean> {
  const before = store.now();
  if (JSON.stringify(question) !== JSON.stringify(semesterQuestion(before))) return false;
  const keys = keysOf(semester);
  await store.change(({ studentData: record }) => ({
    ...keys,
    ...(record && { studentData: { ...record, streamId: keys.stream__id, groupId: keys.group__id } }),
  }));
  return Object.entries(keys).some(([key, value]) => before[key as keyof typeof keys] !== value);
}
