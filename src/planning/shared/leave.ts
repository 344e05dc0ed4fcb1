import { commonFunction, readDay } from '@/basics';
import type { Tone } from '@/components';

const statusTones = new Map<string, Tone>(
  Object.entries({
    pending: 'amber',
    approved: 'green',
    rejected: 'red',
    inprogress: 'blue',
  }),
);

export const statusMark = (status = '') => ({
  word: commonFunction.toCamelCase(status),
  tone: statusTones.get(status.toLowerCase()) ?? ('plain' as Tone),
});

/** The days of a leave, the first and the last included; nothing where one of them isn't known. */
export function getDaysBetweenDates(from: string, to: string): string {
  const [first, last] = [readDay(from)?.getTime(), readDay(to)?.getTime()];
  if (first === undefined || last === undefined) return '';
  const days = Math.abs(Math.round((last - first) / 86_400_000) + 1);
  return `${days} Day${days > 1 ? 's' : ''}`;
}
