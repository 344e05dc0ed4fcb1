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

const none = { isExcused: 'no', lateJoined: 'no' };

export const isPresent = ({ attendanceStatus }: Attendee) =>
  !!attendanceStatus && attendanceStatus !== 'absent';

export const switched = (one: Attendee): Attendee => ({
  ...one,
  ...none,
  attendanceStatus: isPresent(one) ? 'absent' : 'present',
});

/** Who comes late or is excused wasn't there; the two exclude each other. */
export const flagged = (one: Attendee, flag: keyof typeof none): Attendee => ({
  ...one,
  ...none,
  attendanceStatus: 'absent',
  [flag]: one[flag] === 'yes' ? 'no' : 'yes',
});

export const markedAll = (all: readonly Attendee[], attendanceStatus: 'present' | 'absent') =>
  all.map((one): Attendee => ({ ...one, ...none, attendanceStatus }));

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
