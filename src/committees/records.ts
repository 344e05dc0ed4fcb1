import {
  commonFunction,
  decodedName,
  listIn,
  nameInAddress,
  plainLines,
  textIn,
  timeText,
  withoutKey,
  wordIn,
} from '@/basics';
import type { ShownFile, Tone } from '@/components';
import type { Id } from '@/storage';

export interface Committee {
  UniqueId: Id;
  Title?: string;
  FormationDate?: string;
  /** The signed-in member's role in it. */
  role?: string;
  MeetingsCount?: Id;
  membersCount?: Id;
  AcademicYearText?: string;
  AcademicYear?: Id;
  Description?: string;
  objective?: string;
  MinimumMembers?: Id;
  MaximumMembers?: Id;
  CommitteeLevel?: string;
  StreamId?: Id;
  StreamName?: string;
  GrievanceConsider?: string;
  displayCommitteeInfoOnWebsite?: string;
  attachment_file_name_array?: string[];
}

export interface Meeting {
  meetingId: Id;
  title?: string;
  committeeId?: Id;
  committeeName?: string;
  /** "2027-01-31" */
  startDateRaw?: string;
  startTime?: string;
  endTime?: string;
  duration?: Id;
  totalMembersCount?: Id;
  status?: string;
  /** The signed-in member's answer to the invitation. */
  memberStatus?: string;
  access?: string[] | string;
  meetingAgenda?: string;
  meetingType?: string;
  meetingMode?: string;
  location?: string;
  meetingLink?: string;
  meetingPassword?: string;
  organizedById?: Id;
  organizedBy?: string;
  attachment_file_name_array?: string[];
  /** How it repeats and whether it is on the website: under the names by which they are sent. */
  repeat?: string;
  repeat_data?: RepeatData | '';
  display_meeting_info_on_website?: string;
}

export interface RepeatData {
  type: 'daily';
  recurrences: string;
  /** "1" is Monday. */
  days: string[];
  skip_annual_holidays: 'yes' | 'no';
}

export interface Member {
  memberId: Id;
  userId?: Id;
  fName?: string | null;
  lName?: string | null;
  committeeRole?: string;
  role?: string;
  responsibility?: string;
  from_date?: string;
  to_date?: string;
  from_date_raw?: string;
  to_date_raw?: string;
  /** None where the portal hasn't told. */
  access?: string[] | string;
}

/** Rights come as a list of labels or as one text. */
export const labelsIn = (access: string[] | string | undefined) =>
  (typeof access === 'string' ? [access] : listIn(access)).map(textIn).filter(Boolean);

const holds = (access: string[] | string | undefined, label: string) =>
  labelsIn(access).some((right) => wordIn(right).includes(wordIn(label)));

export const mayManage = ({ access }: Pick<Meeting, 'access'>) => holds(access, 'Manage Meeting');

export interface Rights {
  meetings: boolean;
  members: boolean;
}

export const rightsOf = ({ access }: Member): Rights => ({
  meetings: holds(access, 'Manage Meeting'),
  members: holds(access, 'Manage Members'),
});

/** None is sent as an empty text, not as an empty list. */
export function rightsToSend({ meetings, members }: Rights) {
  const keys = [meetings && 'manage_meeting', members && 'manage_member'].filter((key) => key !== false);
  return keys.length > 0 ? keys : '';
}

const tones: Record<string, Tone> = { completed: 'green', upcoming: 'blue' };
export const meetingStatus = ({ status }: Meeting) => ({
  word: textIn(status),
  tone: tones[wordIn(status)] ?? ('amber' as Tone),
});

export const answerOf = ({ memberStatus }: Meeting) => {
  const answer = wordIn(memberStatus);
  if (!answer) return undefined;
  if (answer === 'accepted') return { word: 'Yes', tone: 'green', icon: 'check' } as const;
  return answer === 'maybe'
    ? ({ word: 'May be', tone: 'amber', icon: 'question' } as const)
    : ({ word: 'No', tone: 'red', icon: 'times' } as const);
};

export const timesOf = ({ startTime, endTime, duration }: Meeting) =>
  `${[startTime, endTime]
    .map((time) => timeText(time) ?? time)
    .filter(Boolean)
    .join(' - ')}${duration ? ` (${duration} Minutes)` : ''}`;

export const levelText = ({ CommitteeLevel = '' }: Committee) =>
  `${commonFunction.toCamelCase(CommitteeLevel)} Level Committee`;

const isBase64 = /^(?:[\w+/]{4})*(?:[\w+/]{2}==|[\w+/]{3}=)?$/;
// biome-ignore lint/suspicious/noControlCharactersInRegex: what no text holds tells that it wasn't encoded.
const unreadable = /[\u0000-\u0008\u000e-\u001f\ufffd]/;

/** A text that may have come encoded: a plain one whose letters look so stays as it is. */
export function readableText(text = ''): string {
  const decoded = text && isBase64.test(text) ? decodedName(text) : '';
  return decoded && !unreadable.test(decoded) ? decoded : text;
}

/** The agenda as one reads it. One that came unencoded may carry markup. */
export const agendaOf = ({ meetingAgenda }: Pick<Meeting, 'meetingAgenda'>) => {
  const text = readableText(textIn(meetingAgenda));
  return text === meetingAgenda ? plainLines(text) : text;
};

/** An entry is a name or an address, or a record that has one. */
const addressOf = (entry: unknown): string =>
  textIn(entry) ||
  (listIn(entry)
    .map(textIn)
    .find((text) => /\.\w{2,5}$/.test(withoutKey(text))) ??
    '');

/** Files that the portal holds are sent back by their names when they are taken away. */
export const storedFiles = (entries: unknown): ShownFile[] =>
  listIn(entries).flatMap((entry) => {
    const uri = addressOf(entry);
    return uri ? [{ uri, name: nameInAddress(uri) || uri }] : [];
  });

/** Those that were shown and taken away here, as they came. What the form couldn't show stays. */
export const removedFiles = (entries: unknown, left: readonly ShownFile[]) =>
  listIn(entries).filter((entry) => {
    const place = withoutKey(addressOf(entry));
    return place && !left.some(({ uri }) => withoutKey(uri) === place);
  });
