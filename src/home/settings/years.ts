/*
 * Writes a chosen academic year to the store under the keys that each kind of account uses.
 */
import { type AccountKind, academicYear, chooseChildAndYear, store } from '@/storage';
import type { Year } from './requests';

/** Makes a year the one that the account works in. */
export const keepYear: Record<AccountKind, (year: Year) => Promise<void>> = {
  // Going from year 12 to 11 blanks the stream and group names, which belong to the old year;
  // choosing 12 again leaves them.
  learner: ({ value, label }) =>
    store.change((stored) => ({
      acaYear: value,
      academicYearText: label,
      ...(value !== String(academicYear(stored)) && { stream_name: '', group_name: '' }),
    })),
  parent: (year) => chooseChildAndYear({ year }),
  faculty: ({ value, label }) => store.setAll({ acaYear: value, acaYearLabel: label }),
};
