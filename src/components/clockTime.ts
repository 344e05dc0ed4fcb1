const twoDigits = (value: number) => String(value).padStart(2, '0');

const hoursAndMinutes = (hours: number, minutes: number) => `${twoDigits(hours)}:${twoDigits(minutes)}`;

/** The hour on the 24-hour clock; without a marker it is one already. */
function fullHour(hour: number, marker: string) {
  if (/^pm$/i.test(marker)) return hour === 12 ? 12 : hour + 12;
  if (/^am$/i.test(marker)) return hour === 12 ? 0 : hour;
  return hour;
}

function split(time: string) {
  const [clock = '', marker = ''] = time.trim().split(' ');
  const [hours = 0, minutes = 0] = clock.split(':').map((part) => Number.parseInt(part, 10));
  return { hours, minutes, marker };
}

export function getCurrentTime(): string {
  const now = new Date();
  return `${hoursAndMinutes(now.getHours(), now.getMinutes())}:${twoDigits(now.getSeconds())}`;
}

/** "14:05:00" as "02:05 pm"; a time that has its marker keeps it. */
export function convertTimeTo12HourFormat(time?: string): string {
  if (!time) return '';
  const { hours, minutes, marker } = split(time);
  if (marker) return `${hoursAndMinutes(hours, minutes)} ${marker.toLowerCase()}`;
  return `${hoursAndMinutes(hours % 12 || 12, minutes)} ${hours < 12 ? 'am' : 'pm'}`;
}

/** "07:05 pm" as "19:05". */
export function convertTimeTo24HourFormat(time?: string): string {
  if (!time) return '';
  const { hours, minutes, marker } = split(time);
  return hoursAndMinutes(fullHour(hours, marker), minutes);
}

/** Hours on the 24-hour clock and minutes of a time with an upper-case marker. */
export function parseTime(time: string): [number, number] {
  const marker = /AM|PM/.exec(time)?.[0] ?? '';
  const [hours = 0, minutes = 0] = time.replace('AM', '').replace('PM', '').split(':').map(Number);
  return [fullHour(hours, marker), minutes];
}

export function calculateWorkingHours(start: string, end: string): { hours: number; minutes: number } {
  if (!start || !end) return { hours: 0, minutes: 0 };
  const [startHours, startMinutes] = parseTime(start);
  const [endHours, endMinutes] = parseTime(end);
  const difference = (endHours - startHours) * 60 + endMinutes - startMinutes;
  return { hours: Math.floor(difference / 60), minutes: difference % 60 };
}

/** Today at that time, taken as a time in UTC. */
export function convertTimeToISOString(time: string): string {
  const { hours, minutes, marker } = split(time);
  const moment = new Date();
  moment.setUTCHours((hours % 12) + (marker === 'PM' ? 12 : 0), minutes, 0, 0);
  return moment.toISOString();
}
