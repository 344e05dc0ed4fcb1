import { listIn, personName, textIn } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

/** Given by the redressal cell; before that a grievance is new. */
export const codes = { declined: '1', accepted: '2', inProgress: '3', closed: '4' } as const;

export interface Remark {
  added_on?: string;
  userName?: string;
  remark?: string;
}

export interface Grievance {
  Uniqueid: Id;
  Subject?: string;
  Description?: string;
  DateRegistered?: string;
  Status?: Id;
  source?: string;
  attachmentJson?: string[];
  attachment?: { filepath?: string }[];
  /** A list of {id: title}, or a text for who has raised it. */
  AssignedCommittee?: string | Record<string, string> | Record<string, string>[];
  Firstname?: string;
  Lastname?: string;
  Role?: string;
  Branch?: string;
  MobileNumber?: Id;
  Emailid?: string;
  remarkObject?: Record<string, Remark>;
}

const states: Record<string, { word: string; tone: Tone }> = {
  [codes.closed]: { word: 'Closed', tone: 'green' },
  [codes.inProgress]: { word: 'In-Progress', tone: 'amber' },
};

/** Whoever raised it reads of a declined one that it waits, too. */
export const statusOf = ({ Status }: Pick<Grievance, 'Status'>) =>
  states[String(Status)] ?? { word: 'Pending', tone: 'red' as const };

export const raisedBy = ({ source }: Grievance) =>
  `Added By ${source === 'faculty_account' ? 'Faculty' : 'Student'}`;

export const raiserName = ({ Firstname, Lastname }: Grievance) => personName(Firstname, Lastname);

export const filesOf = ({ attachmentJson, attachment }: Grievance) => {
  const names = listIn<string>(attachmentJson);
  return listIn<{ filepath?: string }>(attachment).flatMap(({ filepath }, at) => {
    const uri = textIn(filepath);
    return uri ? [{ uri, name: textIn(names[at]) || uri.split('/').at(-1) || 'File' }] : [];
  });
};

/** The committees that deal with it; their ids may stand within quotation marks. */
export function committeesOf({ AssignedCommittee: assigned }: Grievance) {
  if (typeof assigned === 'string') return assigned.trim() ? [{ id: undefined, title: assigned }] : [];
  const entries = listIn<string | Record<string, string>>(assigned);
  // One record may hold them all.
  const records = entries.some((entry) => typeof entry === 'string') ? [assigned] : entries;
  return records
    .flatMap((entry) => Object.entries((entry ?? {}) as Record<string, string>))
    .map(([id, title]) => ({ id: Number.parseInt(id.replaceAll('"', ''), 10) || undefined, title }));
}

export const dayRegistered = 'ddd-DD, MMM, YYYY';
