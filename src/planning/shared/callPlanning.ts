import { CommonServerAPI, CommonServerLearnerAPI, type FileEntry, type Watched } from '@/api';
import { accountKinds, store } from '@/storage';

/** The newer planning requests: learners and staff name themselves once more behind what they ask. */
export function callPlanning(
  path: string,
  action: string,
  payload: object = {},
  files: FileEntry[] = [],
  watched: Watched = {},
) {
  const stored = store.now();
  const { facultyData, studentData } = stored;
  const identity = accountKinds[facultyData ? 'faculty' : 'learner'].identity(stored);
  const caller = {
    InputUserId: identity?.uid,
    InputUserRole: identity?.role || 'learner',
    deviceId: (facultyData ?? studentData)?.deviceId,
    apiName: action,
    moduleName: 'academicPlanning',
  };
  const client = facultyData ? CommonServerAPI : CommonServerLearnerAPI;
  return client.makeApiCall(
    path,
    action,
    { ...payload, ...caller },
    { isFile: files.length > 0, data: files, ...watched },
  );
}
