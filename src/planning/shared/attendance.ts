import { idsIn } from '@/basics';

/** The absent students of a session, as it holds them: "NONE" until the attendance is taken, else ids joined by commas. */
export const attendanceIn = (value: unknown): string | undefined =>
  value === undefined || value === null
    ? undefined
    : idsIn(value)
        .join(',')
        .replace(/^none$/i, 'NONE');
