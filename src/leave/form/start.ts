import { type Notice, plainText, readDay, readTime, toast, writeDay, writeTime } from '@/basics';
import type { Judged } from '@/components';
import type { PickedFile } from '@/platform/files';
import { dayTypeOf, type StaffLeave } from '../records';
import type { FilledForm } from './checks';

/** "YYYY-MM-DD", whatever follows the day. */
export const dayIn = (text?: string) => {
  const day = readDay(text);
  return day ? writeDay(day) : '';
};
const timeIn = (text?: string) => {
  const time = readTime(text);
  return time ? writeTime(time.hours, time.minutes) : '';
};

/** So many minutes after a time; nothing without either. */
function later(text: string, minutes: number) {
  const time = readTime(text);
  if (!time || !minutes) return '';
  const end = time.hours * 60 + time.minutes + minutes;
  return writeTime(Math.floor(end / 60), end % 60);
}

/** Without the folder in which the portal keeps it. */
export const fileName = (path: string) => path.split('/').pop() || path;

/** The form as it opens: empty, or as the leave is. */
export const startOf = (leave?: StaffLeave): FilledForm => ({
  from: dayIn(leave?.Fromdate),
  to: dayIn(leave?.Todate),
  dayType: leave ? dayTypeOf(leave) : '',
  typeId: leave?.leaveType ?? '',
  reason: plainText(leave?.Reason ?? ''),
  start: timeIn(leave?.shortLeaveStartTime),
  end:
    timeIn(leave?.shortLeaveEndTime) ||
    later(timeIn(leave?.shortLeaveStartTime), Number(leave?.shortLeaveDuration) || 0),
  extraDay: '',
  colleagues: Object.values(leave?.alternateResponsibleArray ?? {}).map((one) => ({
    id: String(one.alternateResponsibleId),
    name: plainText(one.alternateResponsibleName ?? ''),
    status: one.requestStatus,
  })),
  files:
    leave?.attachment_path && leave.attachmentUploadedPath
      ? [{ name: fileName(leave.attachment_path), uri: leave.attachmentUploadedPath }]
      : [],
});

const types = ['image/jpeg', 'image/png', 'image/bmp', 'application/pdf'];
const largest = 5_000_000;

/** One picture or PDF document, not too large. */
export function judgeFile(picked: PickedFile[]): Judged {
  const said: Notice[] = [];
  const accepted = picked.filter(({ type, size = 0 }) => {
    if (!types.includes(type))
      said.push(toast('Please select a valid file type (JPEG, PNG, BMP, or PDF).', 'long'));
    else if (size > largest) said.push(toast('File size should not be greater than 5 MB.', 'long'));
    else return true;
    return false;
  });
  return { accepted: accepted.slice(0, 1), said };
}
