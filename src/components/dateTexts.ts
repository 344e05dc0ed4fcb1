const months = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');
const two = (number: number) => String(number).padStart(2, '0');

/** The local day of "YYYY-MM-DD"; `new Date(text)` would read it as a day in London. */
export function readDay(text?: string | null) {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)/.exec(text ?? '') ?? [];
  return year ? new Date(Number(year), Number(month) - 1, Number(day)) : undefined;
}

export const writeDay = (date: Date) =>
  `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;

export function readTime(text?: string | null) {
  const [, hours, minutes] = /^(\d\d?):(\d\d)/.exec(text ?? '') ?? [];
  return hours ? { hours: Number(hours), minutes: Number(minutes) } : undefined;
}

export const writeTime = (hours: number, minutes: number) => `${two(hours)}:${two(minutes)}`;

/** "2027-01-15" gives "15 Jan 2027". */
export function dateText(text?: string | null) {
  const date = readDay(text);
  return date && `${date.getDate()} ${months[date.getMonth()]} ${date.getFullYear()}`;
}

/** "13:05" gives "1:05 PM". */
export function timeText(text?: string | null) {
  const time = readTime(text);
  return time && `${time.hours % 12 || 12}:${two(time.minutes)} ${time.hours < 12 ? 'AM' : 'PM'}`;
}
