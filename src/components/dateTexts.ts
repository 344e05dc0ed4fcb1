const months = 'January February March April May June July August September October November December'.split(
  ' ',
);
const weekdays = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');
const two = (number: number) => String(number).padStart(2, '0');

/** The local day of "YYYY-MM-DD"; `new Date(text)` would read it as a day in London. */
export function readDay(text?: string | null) {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)/.exec(text ?? '') ?? [];
  return year ? new Date(Number(year), Number(month) - 1, Number(day)) : undefined;
}

/** The local moment of "YYYY-MM-DD HH:mm:ss". */
export function readMoment(text?: string | null) {
  const [, hours, minutes, seconds] = /^\S+[ T](\d\d):(\d\d)(?::(\d\d))?/.exec(text ?? '') ?? [];
  const moment = readDay(text);
  if (hours) moment?.setHours(Number(hours), Number(minutes), Number(seconds ?? 0));
  return moment;
}

export const writeDay = (date: Date) =>
  `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;

export function readTime(text?: string | null) {
  const [, hours, minutes] = /^(\d\d?):(\d\d)/.exec(text ?? '') ?? [];
  return hours ? { hours: Number(hours), minutes: Number(minutes) } : undefined;
}

export const writeTime = (hours: number, minutes: number) => `${two(hours)}:${two(minutes)}`;

/** "2027-01-15" gives "January". */
export const monthOf = (text?: string | null) => months[readDay(text)?.getMonth() ?? -1];

/** "2027-01-15" gives "Friday". A phone's own way to these names is slow. */
export const weekdayOf = (text?: string | null) => weekdays[readDay(text)?.getDay() ?? -1];

/** "2027-01-15" gives "15 Jan 2027". */
export function dateText(text?: string | null) {
  const date = readDay(text);
  return date && `${date.getDate()} ${monthOf(text)?.slice(0, 3)} ${date.getFullYear()}`;
}

/** "13:05" gives "1:05 PM". */
export function timeText(text?: string | null) {
  const time = readTime(text);
  return time && `${time.hours % 12 || 12}:${two(time.minutes)} ${time.hours < 12 ? 'AM' : 'PM'}`;
}

/** 1 gives "1st", 22 gives "22nd". */
export function ordinal(day: number) {
  const ending = Math.floor(day / 10) % 10 === 1 ? undefined : ['th', 'st', 'nd', 'rd'][day % 10];
  return day + (ending ?? 'th');
}
