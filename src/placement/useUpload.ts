import { useState } from 'react';
import { send } from '@/api';
import type { PickedFile } from '@/platform/files';
import { script } from './requests';

export interface FilePart {
  field: string;
  file: PickedFile;
}

/** An action, its payload, and the files that go with it. */
export type Upload = [action: string, payload: object, files: FilePart[]];

/** Sends files, however long they take, until it is called off, and tells how much of them has gone. */
export function useUpload() {
  const [percent, setPercent] = useState<number>();
  const upload = (signal: AbortSignal, ...[action, payload, files]: Upload) => {
    setPercent(files.length > 0 ? 0 : undefined);
    return send({
      account: 'learner',
      path: script,
      action,
      payload,
      files,
      signal,
      onProgress: ({ type, progress }) => type === 'upload' && files.length > 0 && setPercent(progress),
    });
  };
  return { percent, upload };
}
