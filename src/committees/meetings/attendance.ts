import { wordIn } from '@/basics';
import type { Id } from '@/storage';

export interface Attendee {
  userId: Id;
  firstName?: string;
  lastName?: string;
  role?: string;
  /** "present", "absent", or empty while nobody has said. */
  attendanceStatus?: string;
  isExcused?: string;
  lateJoined?: string;
  remarks?: string;
}

/** What somebody has changed about an attendee; all else stays as colleagues have it by now. */
export type Mark = Partial<Omit<Attendee, 'userId'>>;

export const isPresent = ({ attendanceStatus }: Mark) => !['', 'absent'].includes(wordIn(attendanceStatus));

export const markOf = (attendanceStatus: 'present' | 'absent'): Mark => ({
  attendanceStatus,
  isExcused: 'no',
  lateJoined: 'no',
});

export const switched = (one: Mark) => markOf(isPresent(one) ? 'absent' : 'present');

/** Who comes late or is excused wasn't there; the two exclude each other. */
export const flagged = (one: Mark, flag: 'isExcused' | 'lateJoined'): Mark => ({
  ...markOf('absent'),
  [flag]: one[flag] === 'yes' ? 'no' : 'yes',
});

/** Everybody by id, as it is saved. */
export const attendanceToSave = (all: readonly Attendee[]) =>
  JSON.stringify(
    Object.fromEntries(
      all.map(({ userId, attendanceStatus = '', isExcused = '', lateJoined = '', remarks = '' }) => [
        userId,
        { status: attendanceStatus, excused: isExcused, late_joined: lateJoined, remark: remarks },
      ]),
    ),
  );
