import { CommonServerLearnerAPI, type FileEntry } from '@/api';
import { store } from '@/storage';

/** The newer planning requests: they name the learner and themselves behind what they ask. */
export function callPlanning(path: string, action: string, payload: object = {}, files: FileEntry[] = []) {
  const { studentData } = store.now();
  const caller = {
    InputUserId: studentData?.studentId,
    InputUserRole: 'learner',
    deviceId: studentData?.deviceId,
    apiName: action,
    moduleName: 'academicPlanning',
  };
  return CommonServerLearnerAPI.makeApiCall(
    path,
    action,
    { ...payload, ...caller },
    { isFile: files.length > 0, data: files },
  );
}
