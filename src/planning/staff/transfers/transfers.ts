import { orderedEntries, type Reply } from '@/api';
import { commonFunction } from '@/basics';
import type { Option } from '@/components';
import type { Id } from '@/storage';
import type { Mark } from '../../shared/progress';
import { withTexts } from '../../shared/withTexts';

/** A request to take over a session, with dates and times as they are shown. */
export interface TransferRecord {
  id: string;
  /** "requested", "accepted", "rejected" or "cancelled", in any letter case. */
  status: string;
  ProposedSessionDate: string;
  ProposedStartTime: string;
  ProposedEndTime: string;
  requestedSubjectName: string;
  requestedSubjectChoice?: string;
  requestedSubjectType?: string;
  groupName: string;
  sessionType: string;
  transfer_to: Id;
  transfer_to_name: string;
  transfer_from_name: string;
  /** With the weekday in front: "Fri 1 Jan 2027, 4:40 PM". */
  requestedDate?: string;
  acceptedDate?: string;
  /** The receiver's course, once the session was accepted. */
  accepted_subjectName?: string;
  batchName?: string;
  sid: Id;
  academicYear: Id;
  groupid: Id;
}

const blank = {
  status: '',
  ProposedSessionDate: '',
  ProposedStartTime: '',
  ProposedEndTime: '',
  transfer_to_name: '',
  transfer_from_name: '',
  requestedSubjectName: '',
  requestedSubjectChoice: '',
  requestedSubjectType: '',
  groupName: '',
  sessionType: '',
  requestedDate: '',
  acceptedDate: '',
  accepted_subjectName: '',
  batchName: '',
};

export const transfersOf = (reply: Reply): TransferRecord[] =>
  orderedEntries<TransferRecord>(reply).map(([id, transfer]) => ({
    ...withTexts(transfer, blank),
    id: String(id),
  }));

/** Names it in a dialog. */
export const sessionOf = (transfer: TransferRecord) =>
  `${transfer.requestedSubjectName}, ${transfer.ProposedSessionDate}, ${transfer.ProposedStartTime} to ${transfer.ProposedEndTime}`;

export const isWaiting = ({ status }: TransferRecord) => status.toLowerCase() === 'requested';

const looks = new Map<string, Omit<Mark, 'word'>>(
  Object.entries({
    '': { tone: 'plain', icon: 'question-circle' },
    requested: { tone: 'amber', icon: 'clock' },
    cancelled: { tone: 'red', icon: 'ban' },
    rejected: { tone: 'red', icon: 'times-circle' },
  }),
);

export const markOf = ({ status }: TransferRecord): Mark => ({
  word: commonFunction.toCamelCase(status),
  ...(looks.get(status.toLowerCase()) ?? { tone: 'green', icon: 'check-circle' }),
});

/** "Fri 1 Jan 2027, 4:40 PM" without its weekday. */
export const withoutWeekday = (moment = '') => moment.slice(4);

interface Subject {
  subjectId: Id;
  subjectName: string;
  subjectType: string;
  subjectChoice: string;
  /** Names by id, of a practical. */
  batch?: Record<string, string>;
}

/** What the receiver teaches in a semester: a practical once for each batch. */
export function subjectOptions(semester?: Record<'theory' | 'practical', Record<string, Subject>>) {
  const subjects: Subject[] = Object.values({ ...semester?.theory, ...semester?.practical });
  return subjects.flatMap((subject): Option<Id>[] => {
    const { subjectId, subjectName, subjectType, subjectChoice, batch = {} } = subject;
    const label = (...more: string[]) =>
      [subjectName, ...[subjectType, subjectChoice, ...more].map(commonFunction.toCamelCase)].join(' | ');
    if (subjectType !== 'Practical') return [{ value: subjectId, label: label() }];
    return Object.entries(batch).map(([id, name]) => ({ value: `${subjectId}-${id}`, label: label(name) }));
  });
}
