import { capitalised, isOneOf, listIn, textIn, wordIn } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

/** Files that belong together under a name. */
export interface StoredSet {
  userEnteredKey?: string;
  timeStamp: Id;
  attachmentArray?: unknown;
}

export interface HistoryEntry {
  userName?: string;
  status?: string;
  comment?: string;
  added_on?: string;
}

export interface Opening {
  unique_id: Id;
  title?: string;
  organisationName?: string;
  type?: string;
  job_location?: string;
  offered_ctc?: Id;
  application_deadline?: string;
  added_by_role?: string;
  /** Empty while the learner hasn't applied. */
  applicantsStatus?: string;
  attachmentsCount?: Id;
  applicantsAttachmentCount?: Id;
}

export interface OpeningQuestion {
  type: string;
  label: string;
  requeried?: boolean;
  maxLength?: Id;
  component_id?: Id;
  value?: unknown;
}

/** One opening, as its own page loads it. */
export interface OpeningDetails {
  openingId: Id;
  type?: string;
  organisationName?: string;
  organisationId?: Id;
  position?: string;
  offeredCtc?: Id;
  jobLocation?: string;
  eligibility?: string;
  responsibilities?: string;
  interviewAddress?: string;
  applicantsFrom_date?: string;
  applicantsTo_date?: string;
  attachment?: unknown;
  applicantsAttachmentObj?: unknown;
  applicantsServerPath?: string;
  approverHistory?: unknown;
  tnp_custom_form_json?: unknown;
}

export interface Slot {
  /** "5th March 2027" */
  Date?: string;
  slot_title?: string;
  slotType?: string;
  start_time?: string;
  end_time?: string;
  rawStartTime?: string;
  rawEndTime?: string;
  location?: string;
  slotLink?: string;
  slotMeetingId?: string;
  slotPassword?: string;
}

export interface Training {
  TrainingId: Id;
  /** Added by the learner: told by the list alone. */
  isOwn?: boolean;
  Title?: string;
  Category?: string;
  category_id?: Id;
  organization_name?: string;
  Organization?: string;
  ResourcePerson?: string;
  OverView?: string;
  /** "5 Mar 2027|2:05 PM" */
  Date?: string;
  /** "Not applied", or how far the application is. */
  Applied?: string;
  attachmentCount?: Id;
  participantsAttachmentCount?: Id;
  Slots?: unknown;
  attachmentJson?: { Images?: unknown; Files?: unknown };
  attachmentFilepath?: string;
  participantsAttachment?: unknown;
  participantsAttachmentFilePath?: string;
  approverHistory?: unknown;
  aca_yr?: Id;
  /** Between two signs of their own. */
  sid?: string;
  groupId?: Id;
}

export interface Organization {
  organizationId: Id;
  name?: string;
  city?: string;
  status?: string;
}

/** A record of texts and numbers, where the portal also sends `[]` for an empty text. What holds more is named. */
export const readTexts = <Row extends object>(row: Row, ...holds: (keyof Row)[]): Row =>
  Object.fromEntries(
    Object.entries(row).map(([name, value]) => [
      name,
      typeof value === 'object' && !holds.includes(name as keyof Row) ? '' : value,
    ]),
  ) as Row;

/** The records of a list in the same way. */
export const rowsIn = <Row extends object>(list: unknown, ...holds: (keyof Row)[]): Row[] =>
  listIn<Row | null>(list).flatMap((row) => (row ? readTexts(row, ...holds) : []));

/** Members that didn't come with a record, and that nobody has filled in since: by their names as one calls them. */
export const unknownIn = <Row, Form>(
  row: Row | undefined,
  form: Form,
  members: readonly (readonly [member: keyof Row, field: keyof Form, name: string])[],
) =>
  row
    ? members.filter(([member, field]) => row[member] === undefined && !form[field]).map(([, , name]) => name)
    : [];

const tones = new Map<string, Tone>([
  ['approved', 'green'],
  ['selected', 'green'],
  ['rejected', 'red'],
  ['declined', 'red'],
]);

export function stateOf(status: unknown): { word: string; tone: Tone } {
  const word = wordIn(status);
  return {
    word: word === 'assigned' ? 'Not Yet Applied' : capitalised(textIn(status)),
    tone: tones.get(word) ?? 'amber',
  };
}

export const isApplied = ({ Applied }: Training) => Applied !== undefined && !isOneOf(Applied, 'Not applied');

export const countOf = (...counts: (Id | undefined)[]) =>
  counts.reduce<number>((sum, count) => sum + (Number(count) || 0), 0);

/** "*12*" gives "12". */
export const departmentOf = ({ sid }: Training) => textIn(sid).slice(1, -1);

export const slotsOf = ({ Slots }: Training) => rowsIn<Slot>(Slots);
