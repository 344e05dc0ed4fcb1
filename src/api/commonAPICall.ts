import { show } from '@/basics';
import { ask, Problem } from './ask';
import { CommonServerAPI, CommonServerLearnerAPI, CommonServerParentAPI, type FileEntry } from './clients';
import type { Reply } from './result';
import { commonWords } from './words';

/** A request with its outcome handed to one of two callbacks. Any account kind but "student" and "parent" is faculty. */
export async function commonAPICall(
  accountKind: string,
  action: string,
  path: string,
  payload: object,
  onSuccess: (reply: Reply) => unknown,
  onError: (problem: unknown) => unknown,
  files: FileEntry[] = [],
): Promise<void> {
  const fileSet = { isFile: files.length > 0, data: files };
  const request = () => {
    if (accountKind === 'student') return CommonServerLearnerAPI.makeApiCall(path, action, payload, fileSet);
    if (accountKind === 'parent') return CommonServerParentAPI.makeApiCall(path, action, payload);
    return CommonServerAPI.makeApiCall(path, action, payload, fileSet);
  };
  try {
    await onSuccess(await ask(request));
  } catch (error) {
    if (!(error instanceof Problem)) return void onError(error);
    if (error.kind === 'ended') return;
    const offline = error.kind === 'offline';
    onError(offline ? commonWords.offline.text : error.reply.message);
    show(offline ? commonWords.offline : commonWords.failed);
  }
}
