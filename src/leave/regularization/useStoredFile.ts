import { useState } from 'react';
import { isDone, readNow, useAction, useUploadProgress } from '@/api';
import { listIn, show, toast } from '@/basics';
import { pickedOf, type ShownFile } from '@/components';
import { useAccount } from '@/storage';
import type { Regularization } from '../records';
import { reasons } from '../request/requests';
import { getRegularization, regularizationChanges } from '../requests';
import { changeRegularizationFile } from './requests';

/** The file of a regularization that stands already: it is changed at once, apart from the rest. */
export function useStoredFile(day: string) {
  const account = useAccount();
  const { percent, watch } = useUploadProgress();
  /** What the field shows since, and what the portal has said that it holds. */
  const [changed, setChanged] = useState<{ files: ShownFile[]; told: unknown[] }>();
  const heldBy = ({ file }: Regularization) => changed?.told ?? [file?.path ?? ''];
  const changing = useAction({
    before: async ({ row }: { row: Regularization; files: ShownFile[] }) =>
      (await readNow(getRegularization(account, row, false))) ?? row,
    ask: ({ row, files }, now, signal) => {
      const [picked] = pickedOf(files);
      const removed = picked ? [] : heldBy(now);
      return changeRegularizationFile(account, row, day, removed, picked, watch(picked, signal));
    },
    accept: isDone,
    arrived: async ({ row }, before) => {
      const now = await readNow(getRegularization(account, row, false));
      if (!now || now.file?.path === before.file?.path) return undefined;
      return { attachment_array: now.file ? [now.file.path] : [] };
    },
    overwrites: true,
    changes: regularizationChanges,
    done: ({ attachment_array }, { files }) => {
      setChanged({ files, told: listIn(attachment_array) });
      show(toast(files.length > 0 ? 'The attachment has been added.' : 'The attachment has been removed.'));
    },
    words: reasons,
  });
  return {
    /** It was changed here. */
    isKnown: changed !== undefined,
    filesOf: ({ file }: Regularization) => changed?.files ?? (file ? [file] : []),
    /** Goes along with each change of the rest, or the file would be gone. */
    heldBy,
    change: (row: Regularization, files: ShownFile[]) => void changing.run({ row, files }),
    running: changing.running,
    percent,
    callOff: changing.callOff,
  };
}
