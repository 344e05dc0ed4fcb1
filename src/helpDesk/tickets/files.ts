import { CommonServerAPI, useUploadProgress } from '@/api';
import { toast } from '@/basics';
import { type Judged, pickedOf, type ShownFile, withOwnNames } from '@/components';
import type { PickedFile } from '@/platform/files';
import { actionWords, queries } from '../requests';

const most = 25_000_000;
const sizeOf = (files: readonly (PickedFile | ShownFile)[]) =>
  files.reduce((sum, file) => sum + (('size' in file && file.size) || 0), 0);

/** All files of a ticket or a reply together. */
export const ticketFiles = {
  types: ['image/*', 'application/pdf'],
  hint: 'Pictures and PDF files, up to 25 MB together',
  judge: (picked: PickedFile[], held: ShownFile[]): Judged =>
    sizeOf(picked) + sizeOf(held) > most
      ? { accepted: [], said: [toast('Total file size should not be greater than 25 MB.')] }
      : { accepted: picked, said: [] },
};

export const sendWords = { ...actionWords, offline: toast('Please Check Internet Your Connectivity !') };

/** Sends something for a ticket with its files, and tells how much of them has gone. */
export function useTicketUpload() {
  const { percent, watch } = useUploadProgress();
  const upload = (
    action: string,
    payload: object,
    files: ShownFile[],
    signal: AbortSignal,
    name?: string,
  ) => {
    const data = withOwnNames(pickedOf(files));
    return CommonServerAPI.makeApiCall(
      queries,
      action,
      payload,
      { isFile: true, data, name, ...watch(data, signal) },
      false,
    );
  };
  return { percent, upload };
}
