import { formatDate, readTime } from '@/basics';

const minutesOf = (time: string) => {
  const { hours, minutes } = readTime(time) ?? { hours: Number.NaN, minutes: Number.NaN };
  return hours * 60 + minutes;
};

/** From "10:00:00" to "10:50:00" it is 50 minutes. */
export const minutesBetween = (start: string, end: string) => minutesOf(end) - minutesOf(start);

/** "| 50 Min" after the times of a class, and nothing where one of them is missing. */
export function classLength(start: string, end: string): string {
  const minutes = minutesBetween(start, end);
  return Number.isNaN(minutes) ? '' : `| ${minutes} Min`;
}

/** "14:05:00" gives "02:05 PM". */
export const evenTime = (time: string) => formatDate(time, 'hh:mm A');

/** "10:00 AM to 10:50 AM | 50 Min" */
export const classTime = (start: string, end: string) =>
  `${evenTime(start)} to ${evenTime(end)} ${classLength(start, end)}`.trim();

/** "14:05:00" gives "2:05 PM", "09:05:00" stays "09:05 AM". */
export const shortTime = (time: string) =>
  formatDate(time, (readTime(time)?.hours ?? 0) > 12 ? 'h:mm A' : 'HH:mm A');

/** "2024-03-05" gives "5th, Mar, 2024". */
export const longDay = (text: string) => formatDate(text, 'Do, MMM, YYYY');

/** "2024-03-05" gives "Tue 05 Mar 2024". */
export const weekdayAndDay = (text: string) => formatDate(text, 'ddd DD MMM YYYY');
