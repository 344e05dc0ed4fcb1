import { capitalised, idsIn, isOneOf } from '@/basics';
import type { Occurrence } from './records';

export const weekdays = [
  'Monday',
  'Tuesday',
  'Wednesday',
  'Thursday',
  'Friday',
  'Saturday',
  'Sunday',
] as const;
const weeks = ['First', 'Second', 'Third', 'Fourth', 'Fifth'];
const ordinals = ['1st', '2nd', '3rd', '4th', '5th'];

/** When the bus runs on a day of the week, and in which weeks of the month. */
export function availabilityOn(day: (typeof weekdays)[number], occurrences: readonly Occurrence[]) {
  const serving = occurrences.filter(({ days }) => idsIn(days).some((one) => isOneOf(one, day)));
  const [first] = serving;
  const named = new Set(serving.flatMap((one) => idsIn(one.occurrences).map(capitalised)));
  return {
    start: first?.start_time ?? '',
    atStop: first?.userStopTimeFromStart ?? first?.userStopTime ?? '',
    weeks: ordinals.filter((_, at) => named.has(weeks[at] ?? '')),
  };
}
