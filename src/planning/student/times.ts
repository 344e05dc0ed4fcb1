import { convertTimeTo12HourFormat } from '@/components/clockTime';
import { dateText, ordinal, readTime, weekdayOf } from '@/components/dateTexts';

const minutesOf = (time: string) => {
  const { hours, minutes } = readTime(time) ?? { hours: Number.NaN, minutes: Number.NaN };
  return hours * 60 + minutes;
};

/** From "10:00:00" to "10:50:00" it is 50 minutes. */
export const minutesBetween = (start: string, end: string) => minutesOf(end) - minutesOf(start);

/** "14:05:00" gives "02:05 PM". */
export const evenTime = (time: string) => convertTimeTo12HourFormat(time).toUpperCase();

/** "14:05:00" gives "2:05 PM"; hours up to 12 stay as they are written. */
export function shortTime(time: string): string {
  const [written = '', minutes = ''] = time.split(':');
  const hours = Number(written);
  return `${hours > 12 ? hours - 12 : written}:${minutes} ${hours >= 12 ? 'PM' : 'AM'}`;
}

/** "2024-03-05" gives "5th, Mar, 2024". */
export function longDay(text: string): string {
  const [day, month, year] = dateText(text)?.split(' ') ?? [];
  return day ? `${ordinal(Number(day))}, ${month}, ${year}` : '';
}

/** "2024-03-05" gives "Tue 05 Mar 2024". */
export function weekdayAndDay(text: string): string {
  const weekday = weekdayOf(text);
  return weekday ? `${weekday.slice(0, 3)} ${dateText(text)?.padStart(11, '0')}` : '';
}
