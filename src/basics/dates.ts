import { textIn } from './texts';

// The one place that reads the portal's dates and times, which come in many forms, and writes those asked for.

const months = 'January February March April May June July August September October November December'.split(
  ' ',
);
const weekdays = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');
const two = (value: number) => String(value).padStart(2, '0');

/** A moment, or the text that may hold one. The portal's database writes "0000-00-00" where there is none. */
const given = (value: unknown): Date | string =>
  value instanceof Date && !Number.isNaN(value.getTime())
    ? value
    : textIn(value)
        .trim()
        .replace(/^0000-00-00.*/, '');

interface Day {
  year: number;
  month: number;
  day: number;
}

const separator = '[-/. ]';
const yearFirst = new RegExp(String.raw`^(\d{4})${separator}(\d\d?)${separator}(\d\d?)`);
const dayFirst = new RegExp(String.raw`^(\d\d?)${separator}(\d\d?)${separator}(\d{4})`);
const dayAndName = /(\d\d?)(?:st|nd|rd|th)?[\s,-]+([a-z]{3,})\.?[\s,-]+(\d{4})/i;
const nameAndDay = /([a-z]{3,})\.?\s+(\d\d?)(?:st|nd|rd|th)?[\s,-]+(\d{4})/i;

const monthNamed = (name = '') =>
  months.findIndex((month) => month.slice(0, 3).toLowerCase() === name.slice(0, 3).toLowerCase()) + 1;

function dayIn(text: string): Day | undefined {
  const numbers = (year?: string, month?: string | number, day?: string) =>
    year ? { year: Number(year), month: Number(month), day: Number(day) } : undefined;
  const [, y1, m1, d1] = yearFirst.exec(text) ?? [];
  const [, d2, m2, y2] = dayFirst.exec(text) ?? [];
  const [, d3, m3, y3] = dayAndName.exec(text) ?? [];
  const [, m4, d4, y4] = nameAndDay.exec(text) ?? [];
  const found =
    numbers(y1, m1, d1) ??
    numbers(y2, m2, d2) ??
    numbers(y3, monthNamed(m3), d3) ??
    numbers(y4, monthNamed(m4), d4);
  return found && found.month >= 1 && found.month <= 12 && found.day >= 1 && found.day <= 31
    ? found
    : undefined;
}

export interface Time {
  hours: number;
  minutes: number;
  seconds: number;
}

/** "14:05", "14:05:30", "2:05 PM" or the time of a whole date. */
export function readTime(written: unknown): Time | undefined {
  const value = given(written);
  if (value instanceof Date)
    return { hours: value.getHours(), minutes: value.getMinutes(), seconds: value.getSeconds() };
  const [, hour, minute, second = 0, half] =
    /(?:^|[\sT,])(\d\d?):(\d\d?)(?::(\d\d?))?(?:[.:]\d+)?\s*([ap]\.?m)?/i.exec(value) ?? [];
  if (hour === undefined) return undefined;
  const afternoon = half && Number(hour) <= 12 ? (half[0]?.toLowerCase() === 'p' ? 12 : 0) : undefined;
  const hours = afternoon === undefined ? Number(hour) : (Number(hour) % 12) + afternoon;
  return { hours, minutes: Number(minute), seconds: Number(second) };
}

/** How far the institute's clock is ahead of UTC, in minutes; it is never put forward or back. */
const instituteOffset = 330;

/**
 * What the institute's clocks show at a moment. The portal writes days and times without their zone: they are compared
 * with this, since a phone may be set to another zone.
 */
export const atInstitute = (moment: Date) =>
  new Date(moment.getTime() + (instituteOffset + moment.getTimezoneOffset()) * 60_000);

/** The day as written, at local midnight; `new Date("2027-01-31")` would read a day in London. */
export function readDay(written: unknown): Date | undefined {
  const value = given(written);
  if (value instanceof Date) return new Date(value.getFullYear(), value.getMonth(), value.getDate());
  const found = dayIn(value);
  return found && new Date(found.year, found.month - 1, found.day);
}

/** A day with its time. One that names its zone ("...Z", "+05:30") is that moment, others are local. */
export function readMoment(written: unknown): Date | undefined {
  const value = given(written);
  if (value instanceof Date) return value;
  if (/T.*(Z|[+-]\d\d:?\d\d)$/.test(value)) {
    const moment = new Date(value);
    return Number.isNaN(moment.getTime()) ? undefined : moment;
  }
  const moment = readDay(value);
  const { hours, minutes, seconds } = readTime(value) ?? { hours: 0, minutes: 0, seconds: 0 };
  moment?.setHours(hours, minutes, seconds);
  return moment;
}

/** 1 gives "1st", 22 gives "22nd". */
export function ordinal(day: number) {
  const ending = Math.floor(day / 10) % 10 === 1 ? undefined : ['th', 'st', 'nd', 'rd'][day % 10];
  return day + (ending ?? 'th');
}

const parts: Record<string, (date: Date) => string | number> = {
  YYYY: (date) => date.getFullYear(),
  YY: (date) => two(date.getFullYear() % 100),
  MMMM: (date) => months[date.getMonth()] ?? '',
  MMM: (date) => (months[date.getMonth()] ?? '').slice(0, 3),
  MM: (date) => two(date.getMonth() + 1),
  M: (date) => date.getMonth() + 1,
  Do: (date) => ordinal(date.getDate()),
  DD: (date) => two(date.getDate()),
  D: (date) => date.getDate(),
  dddd: (date) => weekdays[date.getDay()] ?? '',
  ddd: (date) => (weekdays[date.getDay()] ?? '').slice(0, 3),
  HH: (date) => two(date.getHours()),
  H: (date) => date.getHours(),
  hh: (date) => two(date.getHours() % 12 || 12),
  h: (date) => date.getHours() % 12 || 12,
  mm: (date) => two(date.getMinutes()),
  ss: (date) => two(date.getSeconds()),
  A: (date) => (date.getHours() < 12 ? 'AM' : 'PM'),
  a: (date) => (date.getHours() < 12 ? 'am' : 'pm'),
};
const timeForm = /^[HhmsAa: ]+$/;
const part = /\[([^\]]*)\]|YYYY|YY|MMMM|MMM|MM|M|Do|DD|D|dddd|ddd|HH|H|hh|h|mm|ss|A|a/g;

/**
 * A date in the form asked for: `formatDate('2027-01-31', 'DD MMM, YYYY')` is "31 Jan, 2027", `[...]` stays as it is.
 * A time alone ("14:05") can be written as one. What can't be read gives "".
 */
export function formatDate(value: unknown, form: string): string {
  const time = timeForm.test(form) ? readTime(value) : undefined;
  const moment = readMoment(value) ?? (time && new Date(2000, 0, 1, time.hours, time.minutes, time.seconds));
  if (!moment) return '';
  return form.replace(part, (name, plain) => plain ?? String(parts[name]?.(moment)));
}

/** "2027-01-31", as the portal takes days. */
export const writeDay = (date: Date) => formatDate(date, 'YYYY-MM-DD');

/** "2027-01-31" and 1 give "2027-02-01". */
export function daysFrom(day: string, count: number): string {
  const date = readDay(day) ?? new Date();
  date.setDate(date.getDate() + count);
  return writeDay(date);
}

export const writeTime = (hours: number, minutes: number) => `${two(hours)}:${two(minutes)}`;

/** "2:05 PM", or the time in a whole date, as time fields hold it: "14:05". Nothing where there is none. */
export function timeIn(value: unknown): string {
  const time = readTime(value);
  return time ? writeTime(time.hours, time.minutes) : '';
}

/** A day for what takes moments: at local midnight it would be the one before in UTC. */
export function noonOf(day: string) {
  const noon = readDay(day);
  noon?.setHours(12);
  return noon?.toISOString() ?? '';
}

/** "2027-01-15" gives "15 Jan 2027". */
export const dateText = (value: unknown) => formatDate(value, 'D MMM YYYY') || undefined;

/** "2027-01-15" gives "January". A phone's own way to these names is slow. */
export const monthOf = (value: unknown) => formatDate(value, 'MMMM') || undefined;

/** "2027-01-15" gives "Friday". */
export const weekdayOf = (value: unknown) => formatDate(value, 'dddd') || undefined;

/** "13:05" gives "1:05 PM". */
export const timeText = (value: unknown) => formatDate(value, 'h:mm A') || undefined;

/** "2026-12-26 11:20:00" gives "26 Dec 2026, 11:20 AM"; what can't be read stays as the portal wrote it. */
export const momentText = (value: unknown) =>
  [dateText(value) ?? given(value), dateText(value) && readTime(value) && timeText(value)]
    .filter(Boolean)
    .join(', ');

/** Seconds as "10:05", and with hours as "02:10:05". */
export function durationText(seconds: number, hours = seconds >= 3600): string {
  const parts = [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(Math.floor);
  return parts
    .slice(hours ? 0 : 1)
    .map(two)
    .join(':');
}
