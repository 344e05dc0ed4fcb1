import { send, useUploadProgress } from '@/api';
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
  const { percent, watch } = useUploadProgress();
  const upload = (signal: AbortSignal, ...[action, payload, files]: Upload) =>
    send({ account: 'learner', path: script, action, payload, files, ...watch(files, signal) });
  return { percent, upload };
}
