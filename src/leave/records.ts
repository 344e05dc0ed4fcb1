import {
  capitalised,
  dateText,
  isOneOf,
  isYes,
  listIfSent,
  listIn,
  momentText,
  plainText,
  readDay,
  readMoment,
  readTime,
  textIn,
  timeIn,
  writeDay,
  writeTime,
} from '@/basics';
import type { ShownFile } from '@/components';
import type { Id } from '@/storage';

const dayTypes = ['fullday', 'halfday-1', 'halfday-2', 'shortleave'] as const;
export type DayType = (typeof dayTypes)[number];

/** The halves of a day, which the portal numbers. */
export const halves = { 'halfday-1': 'First Half', 'halfday-2': 'Second Half' };

/** A colleague who is asked to stand in, or will be. */
export interface Colleague {
  id: string;
  name: string;
  /** Of one who has been asked already: "Pending", "Accepted" or "Declined". */
  status?: string;
}

export interface Approver {
  id: string;
  name: string;
}

/** What somebody has asked for and others decide on. */
export interface Raised {
  Uniqueid: Id;
  /** As the portal writes it: a decision names it again. */
  status: string;
  reason: string;
  /** Who decides, level by level. */
  levels: Approver[][];
  decisions: (Approver & { status: string })[];
  approvedBy: unknown;
  /** Null where there is none; nothing where the portal doesn't tell. */
  file?: StoredFile | null;
  /** Whose it is, in the team's lists. */
  person: string;
}

export interface StoredFile extends ShownFile {
  /** Names it to the portal. */
  path: string;
}

export interface StaffLeave extends Raised {
  /** "YYYY-MM-DD" */
  from: string;
  to: string;
  days: string;
  dayType: DayType | '';
  /** Of a short leave: its length, and when it begins and ends, "HH:mm". */
  minutes: number;
  start: string;
  end: string;
  typeId: Id;
  typeTitle: string;
  version: Id;
  appliedOn: string;
  byAdmin: boolean;
  /** Nothing where the portal doesn't tell. */
  colleagues?: Colleague[];
}

/** A day that is to count with other times. */
export interface Regularization extends Raised {
  /** "YYYY-MM-DD" */
  date: string;
  /** As the portal writes them: untouched they go back so. */
  inTime: string;
  outTime: string;
  typeId: Id;
  typeTitle: string;
  addedOn: string;
}

/** What the portal sends: anything may be missing, or of another kind. */
export type Sent = Record<string, unknown>;

/** "YYYY-MM-DD", whatever follows the day; nothing where there is none. */
export const dayIn = (value: unknown) => {
  const day = readDay(value);
  return day ? writeDay(day) : '';
};

/** An id or a count that goes back as it came. */
export const idIn = (value: unknown): Id => (typeof value === 'number' ? value : textIn(value));

/** So many minutes after a time; nothing without one, or past the end of the day. */
export function later(start: string, minutes: number) {
  const time = readTime(start);
  const end = time && time.hours * 60 + time.minutes + minutes;
  return end === undefined || end >= 24 * 60 ? '' : writeTime(Math.floor(end / 60), end % 60);
}

/** A reason keeps its lines. */
const linesIn = (value: unknown) =>
  textIn(value)
    .split(/<br\s*\/?>\r?\n?|\r?\n/i)
    .map(plainText)
    .join('\n')
    .trim();

/** Some lists come as JSON. */
function rowsIn(value: unknown): Sent[] {
  if (typeof value !== 'string') return listIn<Sent>(value);
  try {
    return listIn<Sent>(JSON.parse(value));
  } catch {
    return [];
  }
}

const approverIn = (sent: Sent): Approver => ({
  id: textIn(sent.approver_id),
  name: plainText(sent.approverName),
});
const isNamed = ({ name }: Approver) => name !== '';

/** The older service names the approvers of each level, the newer one only the names of all. */
const levelIn = (sent: unknown): Approver[] =>
  typeof sent === 'object' && sent !== null
    ? rowsIn((sent as Sent).approverDetails)
        .map(approverIn)
        .filter(isNamed)
    : [{ id: '', name: plainText(sent) }].filter(isNamed);

function fileIn(path: unknown, address: unknown): StoredFile | null | undefined {
  if (path === undefined || path === null) return undefined;
  // A list of files holds one.
  const stored = [path, ...listIn(path)].map(textIn).find(Boolean);
  if (!stored) return null;
  const name = stored.split('/').pop() || stored;
  const uri = textIn(address) || stored;
  // "Fever #2.pdf" holds a sign that would end the address.
  const end = uri.endsWith(name) ? name : '';
  const folder = uri.slice(0, uri.length - end.length);
  return { path: stored, name, uri: folder + end.replace(/[#?]/g, encodeURIComponent) };
}

const raisedIn = (sent: Sent, key: Id) => ({
  Uniqueid: idIn(sent.Uniqueid) || key,
  levels: rowsIn(sent.AssignedApproverDetails)
    .map(levelIn)
    .filter((level) => level.length > 0),
  decisions: rowsIn(sent.ApprovedByJson)
    .map((one) => ({ ...approverIn(one), status: textIn(one.approvedStatus) }))
    .filter(isNamed),
  approvedBy: sent.ApprovedBy ?? '',
});

const colleaguesIn = ({ alternateResponsibleArray: several, alternateResponsible: one }: Sent) =>
  (listIfSent<Sent>(several) ?? (one === undefined ? undefined : [(one || {}) as Sent]))
    ?.filter((colleague) => Object.keys(colleague).length > 0)
    .map(
      (colleague): Colleague => ({
        id: textIn(colleague.alternateResponsibleId),
        name: plainText(colleague.alternateResponsibleName),
        status: capitalised(textIn(colleague.requestStatus).toLowerCase()) || 'Pending',
      }),
    );

/** A leave as both services give it, under its id. */
export function leaveIn(sent: Sent, key: Id = ''): StaffLeave {
  const dayType = textIn(sent.leave_day_type) || sent.LeaveDayType;
  const start = timeIn(sent.shortLeaveStartTime);
  const minutes = Number(textIn(sent.shortLeaveDuration)) || 0;
  return {
    ...raisedIn(sent, key),
    status: textIn(sent.Status),
    reason: linesIn(sent.Reason),
    from: dayIn(sent.Fromdate),
    to: dayIn(sent.Todate),
    days: textIn(sent.LeaveDaysCount),
    // What didn't come is no whole day: whoever changes the leave is asked.
    dayType: dayTypes.find((one) => isOneOf(dayType, one)) ?? '',
    minutes,
    start,
    end: timeIn(sent.shortLeaveEndTime) || (minutes > 0 ? later(start, minutes) : ''),
    typeId: idIn(sent.leaveType),
    typeTitle: plainText(sent.leaveTypeTitle),
    version: idIn(sent.versionNumber),
    // "5th Mar, 2025 | 10:30 AM"
    appliedOn: dateText(readMoment(textIn(sent.AppliedOn).replace('|', ''))) ?? textIn(sent.AppliedOn),
    byAdmin: isYes(sent.isAddedByAdmin),
    file: fileIn(sent.attachment_path ?? sent.AttachmentPath, sent.attachmentUploadedPath),
    colleagues: colleaguesIn(sent),
    person: plainText(sent.EmployeeName),
  };
}

export const regularizationIn = (sent: Sent, key: Id = ''): Regularization => ({
  ...raisedIn(sent, key),
  status: textIn(sent.status),
  reason: linesIn(sent.reason),
  date: dayIn(sent.regularizationDate),
  inTime: textIn(sent.userInTime),
  outTime: textIn(sent.userOutTime),
  typeId: idIn(sent.regularization_type_id),
  typeTitle: plainText(sent.regularizationTypeTitle),
  addedOn: momentText(sent.addedOn),
  file: fileIn(sent.attachment, sent.attachmentUploadedPath),
  person: plainText(sent.employeeName),
});

export const isShort = ({ dayType }: Pick<StaffLeave, 'dayType'>) => dayType === 'shortleave';
