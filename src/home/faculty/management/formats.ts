import { ordinal } from '@/basics';

const steps = [
  { from: 10_000_000, word: 'Cr' },
  { from: 100_000, word: 'Lakhs' },
];

/** 250000 gives "2.50 Lakhs"; smaller amounts stay as they are. */
export function formatAmount(amount: number | string | null | undefined): string {
  const step = steps.find(({ from }) => Number(amount) >= from);
  return step ? `${(Number(amount) / step.from).toFixed(2)} ${step.word}` : String(amount ?? 0);
}

export const formatDay = ordinal;

/** "Mon, 5th Jan, 2026" gives "5th Jan". */
export function leaveDay(text: string): string {
  const [, day, month = ''] = /^\w+, (\d+)\w* (\w+)/.exec(text) ?? [];
  return day ? `${formatDay(Number(day))} ${month.slice(0, 3)}` : text;
}

/** "1 Days" of casual leave gives "1 day of Casual Leave". */
export const leaveLength = (duration?: string, leaveTypeName?: string) =>
  [duration === '1 Days' ? '1 day' : duration, leaveTypeName].filter(Boolean).join(' of ');

export const consumedLeave = (days: number | string = 0) =>
  `${days} ${String(days) === '1' ? 'day of leave' : 'days of leave.'}`;
