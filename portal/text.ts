/**
 * Encodes and escapes text and writes dates and times as strings. Everything made from a `Date`
 * goes through formatters that share one fixed time zone, so the results don't depend on where the
 * program runs.
 */
export const base64 = (text: string) => Buffer.from(text, 'utf8').toString('base64');

/** Words inside a page: nothing in them counts as markup. */
export const escaped = (text: unknown) =>
  String(text ?? '').replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const zone = 'Asia/Kolkata';
const format = (options: Intl.DateTimeFormatOptions) =>
  new Intl.DateTimeFormat('en-GB', { timeZone: zone, hourCycle: 'h23', ...options });
/**
 * The British order gives "31/01/2027", which `day` splits and turns round into "2027-01-31".
 */
const dayParts = format({ day: '2-digit', month: '2-digit', year: 'numeric' });
const timeParts = format({ hour: '2-digit', minute: '2-digit', second: '2-digit' });
const readable = format({ day: '2-digit', month: 'short', year: 'numeric' });

/** "2027-01-31" at the institute. */
export const day = (date: Date) => dayParts.format(date).split('/').reverse().join('-');
/** "14:05:00" at the institute. */
export const time = (date: Date) => timeParts.format(date);
export const dayAndTime = (date: Date) => `${day(date)} ${time(date)}`;
/** "31 Jan 2027". */
export const readableDay = (date: Date) => readable.format(date).replace('Sept', 'Sep');

/** "14:05:00" gives "2:05 PM". */
export function clockTime(text: string) {
  const [hours = 0, minutes = 0] = text.split(':').map(Number);
  // Hours 0 and 12 both leave 0 and become 12: "00:05:00" gives "12:05 AM", "12:30:00" gives
  // "12:30 PM".
  return `${hours % 12 || 12}:${String(minutes).padStart(2, '0')} ${hours < 12 ? 'AM' : 'PM'}`;
}
