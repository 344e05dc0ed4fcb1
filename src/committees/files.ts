import { type Notice, toast } from '@/basics';
import type { Judged } from '@/components';
import type { PickedFile } from '@/platform/files';

/** Each file by itself, up to so many bytes. */
export const upTo =
  (largest: number, name: string) =>
  (picked: readonly PickedFile[]): Judged => {
    const isLarge = ({ size = 0 }: PickedFile) => size > largest;
    return {
      accepted: picked.filter((file) => !isLarge(file)),
      said: picked
        .filter(isLarge)
        .map(
          (file): Notice => toast(`File size of ${file.name} should not be greater than ${name}.`, 'long'),
        ),
    };
  };

/** Of committees and meetings. */
export const documentTypes = [
  'image/*',
  'application/pdf',
  'text/csv',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
];
export const judgeDocuments = upTo(5_000_000, '5 MB');
