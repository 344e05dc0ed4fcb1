import { type Notice, toast } from '@/basics';
import type { Judged } from '@/components';
import type { PickedFile } from '@/platform/files';
import type { StaffLeave } from '../records';
import type { LeaveService } from '../service';
import type { FilledForm } from './checks';
import { typeOf } from './types';

const empty: FilledForm = {
  from: '',
  to: '',
  dayType: '',
  type: '',
  reason: '',
  start: '',
  end: '',
  extraDay: '',
  colleagues: [],
  files: [],
};

/** What the portal tells of a leave. */
export const toldOf = (service: LeaveService, leave: StaffLeave): Partial<FilledForm> => {
  const { from, to, dayType, reason, start, end, colleagues, file } = leave;
  const texts = { from, to, dayType, type: typeOf(leave, service).key, reason, start, end };
  return {
    ...Object.fromEntries(Object.entries(texts).filter(([, text]) => text)),
    ...(colleagues && { colleagues }),
    ...(file !== undefined && { files: file ? [file] : [] }),
  };
};

/** The form as it opens: empty, or as the leave is. */
export const startOf = (service: LeaveService, leave?: StaffLeave): FilledForm => ({
  ...empty,
  ...(leave && toldOf(service, leave)),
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
