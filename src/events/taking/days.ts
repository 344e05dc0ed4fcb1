import { instituteNow } from '@/api';
import { readDay, writeDay } from '@/basics';

/** A day so many days from another, in the device's calendar. */
export const daysFrom = (day: Date, count: number) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate() + count);

/** 0 on the day itself, below it once the day is over; nothing when the day can't be read. */
export function daysUntil(written?: string, now = instituteNow()): number | undefined {
  const day = readDay(written);
  // Whole days, also across a change of the clock.
  return day && Math.round((day.getTime() - daysFrom(now, 0).getTime()) / 86_400_000);
}

export interface Period {
  label: string;
  /** "YYYY-MM-DD" */
  from: string;
  to: string;
}

/** The week from Monday and the month around a day; for what is over, up to the day before. */
export function periodsAround(now: Date, over: boolean): Period[] {
  const monday = daysFrom(now, -((now.getDay() + 6) % 7));
  const month = [
    new Date(now.getFullYear(), now.getMonth(), 1),
    new Date(now.getFullYear(), now.getMonth() + 1, 0),
  ] as const;
  const yesterday = writeDay(daysFrom(now, -1));
  const period = (label: string, first: Date, last: Date) => {
    const to = writeDay(last);
    return { label, from: writeDay(first), to: over && to > yesterday ? yesterday : to };
  };
  // Nothing is over yet on a Monday, or on the first of a month.
  return [period('This week', monday, daysFrom(monday, 6)), period('This month', ...month)].filter(
    ({ from, to }) => from <= to,
  );
}
