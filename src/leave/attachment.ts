import type { FileSet, Watched } from '@/api';
import { type Notice, toast } from '@/basics';
import type { Judged } from '@/components';
import type { PickedFile } from '@/platform/files';

const types = ['image/jpeg', 'image/png', 'image/bmp', 'application/pdf'];
const largest = 5_000_000;

/** One picture or PDF document, not too large. */
export function judgeFile(picked: PickedFile[]): Judged {
  const said: Notice[] = [];
  const accepted = picked.filter(({ type, size = 0 }) => {
    if (!types.includes(type))
      said.push(toast('Please select a valid file type (JPEG, PNG, BMP, or PDF).', 'long'));
    else if (size > largest) said.push(toast('File size should not be greater than 5 MB.', 'long'));
    else return true;
    return false;
  });
  return { accepted: accepted.slice(0, 1), said };
}

/** Files are sent in this form with all requests about leave. */
export const withFile = (file: PickedFile | undefined, watched: Watched): FileSet => ({
  isFile: !!file,
  data: file ? [file] : [],
  ...watched,
});
