import { snackbar } from '@/basics';
import { endingOf, type Judged, pickedOf, type ShownFile, withOwnNames } from '@/components';
import type { PickedFile } from '@/platform/files';
import { filesOf, type NoticeItem } from '../notice';

const most = 5;
const largest = 5_000_000;
const endings = ['jpg', 'jpeg', 'png', 'pdf'];

export const fileTypes = ['image/*', 'application/pdf'];
export const fileHint = 'Up to 5 files: .jpg, .jpeg, .png or .pdf, 5 MB each';

/** Which of the picked files a notice can take. */
export function judgeNoticeFiles(picked: PickedFile[], value: ShownFile[]): Judged {
  if (pickedOf(value).length + picked.length > most)
    return { accepted: [], said: [snackbar('Please Select Only 5 Files', 'long')] };
  const small = picked.filter(({ size = 0 }) => size <= largest);
  const which = picked.length > 1 ? 'One of the file' : 'Selected file';
  const tooLarge = `${which} has size greater than 5 MB, please try using the file less than 5 MB`;
  const said = small.length < picked.length ? [snackbar(tooLarge, 'long')] : [];
  if (small.every(({ name }) => name.includes('.') && endings.includes(endingOf(name))))
    return { accepted: small, said };
  const wrongKind = 'Invalid file type. Please select only .jpg, .jpeg, .png, .pdf files.';
  return { accepted: [], said: [...said, snackbar(wrongKind, 'long')] };
}

/** The picked files as they are sent. The portal joins the names by commas: one inside a name would make two of it. */
export const toSend = (files: ShownFile[], stored: Iterable<string> = []): PickedFile[] =>
  withOwnNames(
    pickedOf(files).map((file) => ({ ...file, name: file.name.replaceAll(',', '') })),
    stored,
  );

export const storedFiles = (notice: NoticeItem) => filesOf(notice).filter(({ name }) => name);
