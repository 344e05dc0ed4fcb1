import { daysFrom, readDay, writeDay } from '@/basics';

/** The first day of a month, so many months from the one of `day`: "2027-01-15" and -1 give "2026-12-01". */
export function monthFrom(day: string, count = 0): string {
  const date = readDay(day) ?? new Date();
  return writeDay(new Date(date.getFullYear(), date.getMonth() + count, 1));
}

export const lastDayOf = (day: string) => daysFrom(monthFrom(day, 1), -1);
