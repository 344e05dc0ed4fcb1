import { makeApiCall, type Reply } from '@/api';
import type { Position } from '@/platform/position';
import type { Account, Id } from '@/storage';

/** The section in the text of its code, such as "sectionId=14?iid=3" anywhere in it. */
export const sectionIn = (code: string) => /sectionId=(\d+)\?iid=\d+/.exec(code)?.[1];

/** What the scan of a section's code has come to. */
export interface Verdict {
  failed: boolean;
  name: string;
  message: string;
  /** Below the message. */
  more?: string;
  times: { label: string; time: string }[];
}

interface Entry {
  sectionId: string;
  position: Pick<Position, 'latitude' | 'longitude'>;
  institutes: Id[];
}

export const addEntry = (account: Account, { sectionId, position, institutes }: Entry) =>
  makeApiCall[account.kind]('api-app/library/library.php', 'library_addEntryAdmin', {
    userId: account.signInId,
    instituteId: account.instituteId,
    inDateTime: '',
    outDateTime: '',
    sectionId,
    facultyId: account.userId,
    userRole: account.kind === 'faculty' ? 'faculty' : 'student',
    iidArray: institutes,
    source: 'Mobile',
    latitude: position.latitude,
    longitude: position.longitude,
  });

const refusal = 'The library could not record this scan. Please scan the code again.';

/** Only a known yes is shown as one: somebody could stand outside and count as inside. */
export function verdictOf(reply: Reply, own: string, isStaff: boolean): Verdict {
  const { status, message, insertedUserName = '', inDateTime = '', outDateTime = '' } = reply;
  if (reply.success !== 'true' || status !== 'success') {
    const told = reply.success === 'true' ? own : insertedUserName;
    return { failed: true, name: told, message: message || refusal, times: [] };
  }
  const out = outDateTime !== '';
  const section = reply.sectionDetails?.data?.sectionTitle;
  return {
    failed: false,
    name: insertedUserName,
    message: `Entry Marked as ${out ? 'OUT' : 'IN'}`,
    more: [
      `You’ve successfully checked ${out ? 'out of' : 'into'} the library${isStaff ? '.' : ''}`,
      section && `section : ${section}.`,
    ]
      .filter(Boolean)
      .join(' '),
    times: [
      { label: 'In Time', time: inDateTime },
      { label: 'Out Time', time: outDateTime },
    ].filter(({ time }) => time !== ''),
  };
}
