import { show, toast } from '@/basics';
import { files } from '@/platform/files';
import { store } from '@/storage';
import type { PickedPhoto } from './profile';

const types = ['image/jpg', 'image/jpeg', 'image/png', 'image/bmp'];
const largestSize = 5_242_880;

function refuse(text: string) {
  show(toast(text));
  return undefined;
}

/** Lets the user choose a photo; nothing when they change their mind or the file won't do. */
export async function pickPhoto(): Promise<PickedPhoto | undefined> {
  const file = await files.pickImage().catch(() => refuse('An unexpected error occurred. Please try again.'));
  if (!file) return undefined;
  if (!types.includes(file.type)) return refuse('Please select a valid image file (JPG, JPEG, PNG, BMP).');
  if ((file.size ?? 0) > largestSize) return refuse('File size should not exceed 5 MB.');
  return files.readBase64(file.uri).then(
    (base64) => ({ ...file, base64 }),
    () => refuse('Failed to process the selected file.'),
  );
}

/** Screens read the photo from `updatedDP` or from the record, so both name the new one. */
export async function keepPhoto(address: string) {
  await Promise.all([
    store.set('updatedDP', address),
    store.update('studentData', (record) => ({ ...record, userDp: address })),
    store.update('facultyData', (record) => ({ ...record, userDp: address })),
  ]);
}
