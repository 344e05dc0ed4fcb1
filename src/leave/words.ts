import { capitalised, dateText, isOneOf, timeText } from '@/basics';
import type { Tone } from '@/components';
import { type Colleague, halves, isShort, type StaffLeave } from './records';

const tones = new Map<string, Tone>([
  ['applied', 'amber'],
  ['added', 'amber'],
  ['pending', 'amber'],
  ['requested', 'amber'],
  ['approval in progress', 'amber'],
  ['provisional approve', 'amber'],
  ['approved cancellation in progress', 'amber'],
  ['cancellation in-progress', 'amber'],
  ['approved', 'green'],
  ['accepted', 'green'],
  ['rejected', 'red'],
  ['declined', 'red'],
]);

/** A state of a leave, a regularization or an answer, with its word and colour. */
export const statusOf = (status = '') => ({
  word: isOneOf(status, 'Approval in progress') ? 'In Progress' : capitalised(status.toLowerCase()),
  tone: tones.get(status.toLowerCase()) ?? 'quiet',
});

export const durationText = (leave: StaffLeave) =>
  isShort(leave) ? `${leave.minutes} Minutes` : `${leave.days} days`;

/** "5 Jan 2027" or from one day to another, with the half or the time of the day. */
export const periodText = (leave: StaffLeave) =>
  [
    [...new Set([dateText(leave.from), dateText(leave.to)])].filter(Boolean).join(' to '),
    isShort(leave)
      ? [timeText(leave.start), timeText(leave.end)].filter(Boolean).join(' to ')
      : halves[leave.dayType as keyof typeof halves],
  ]
    .filter(Boolean)
    .join(', ');

/** It waits for the approvers to take back what they have approved. */
export const isCancellation = ({ status }: StaffLeave) =>
  isOneOf(status, 'Cancel request', 'Cancellation in-progress', 'Approved cancellation in progress');

/** Of the colleagues asked, the one whose answer matters most. */
export const standInOf = ({ colleagues = [] }: StaffLeave): Colleague | undefined =>
  colleagues.find(({ status }) => status === 'Accepted') ??
  colleagues.find(({ status }) => status === 'Declined') ??
  colleagues[0];
