import { toast } from '@/basics';
import type { Judged, ShownFile } from '@/components';
import type { PickedFile } from '@/platform/files';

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
