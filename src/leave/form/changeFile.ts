import { ask, isDone, Problem, readNow, type Watched } from '@/api';
import { textIn } from '@/basics';
import { pickedOf, type ShownFile } from '@/components';
import type { Account } from '@/storage';
import type { StaffLeave } from '../records';
import { getOwnLeave } from '../requests';
import type { LeaveService } from '../service';
import { changeLeaveFile } from './requests';

interface Change {
  account: Account;
  service: LeaveService;
  /** The leave as the form was opened with it. */
  leave: StaffLeave;
  /** As they stand in the form. */
  files: ShownFile[];
  watched: Watched;
}

/** Changes the certificate of a leave, which the portal takes apart from the rest; gives what went wrong. */
export async function changeFile({ account, service, leave, files, watched }: Change) {
  const [picked] = pickedOf(files);
  const isRemoved = !!leave.file && !files.some((file) => 'path' in file);
  if (!picked && !isRemoved) return undefined;
  try {
    const now = await readNow(getOwnLeave(account, service, leave.Uniqueid));
    const stored = now?.file ?? leave.file;
    // It may have arrived with an attempt whose answer was lost; the portal puts something before its name.
    if (picked && stored?.path !== leave.file?.path && stored?.name.endsWith(picked.name)) return undefined;
    const removed = stored && isRemoved ? [stored.path] : [];
    await ask(() => changeLeaveFile(account, leave.Uniqueid, removed, picked, watched), { accept: isDone });
    return undefined;
  } catch (error) {
    const told = error instanceof Problem && error.kind === 'refused' && textIn(error.reply.message);
    return told || 'The attachment could not be changed. Please try again.';
  }
}
