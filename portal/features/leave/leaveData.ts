/*
 * Holds the leave types, the applied leaves, the requests to stand in and the corrected attendance
 * days, with the rules that read them. leaveBook fills the book with its first records, and
 * handlers then change those same objects and arrays in place. The status texts carry the logic:
 * they decide whether a leave uses up its allotment and whose decision is due. Days are kept as
 * text with year, month and day padded, so that comparing the text compares the dates.
 */
import type { UploadedFile } from '#portal/handlers';
import { employees } from '#portal/institute/staff';
import { byId, sameId } from '#portal/lists';
import { paper } from '#portal/paper';
import { day } from '#portal/text';
import { part, type World } from '#portal/world';

export interface LeaveType {
  id: string;
  title: string;
  version: string;
  color: string;
  /** In days a year, or in minutes a month. */
  allotted: number;
  /**
   * Decides which figure of a leave usedOf adds up: minutes for MINUTES, days for DAYS. The
   * allotment and the used amount are therefore in the same unit.
   */
  unit: 'DAYS' | 'MINUTES';
  compensatory?: true;
  needsFile?: true;
  needsColleagues?: true;
}

export const leaveTypes: LeaveType[] = [
  { id: '41', color: '#2B4FD8', title: 'Casual Leave', version: '3', allotted: 12, unit: 'DAYS' },
  {
    id: '42',
    color: '#1B873F',
    title: 'Medical Leave',
    version: '1',
    allotted: 10,
    unit: 'DAYS',
    needsFile: true,
  },
  {
    id: '43',
    color: '#F5A623',
    title: 'Compensatory Leave',
    version: '2',
    allotted: 6,
    unit: 'DAYS',
    compensatory: true,
  },
  { id: '44', color: '#8E44AD', title: 'Short Leave', version: '1', allotted: 120, unit: 'MINUTES' },
  {
    id: '45',
    color: '#00A3BF',
    title: 'Duty Leave',
    version: '2',
    allotted: 15,
    unit: 'DAYS',
    needsColleagues: true,
  },
];
export const longestShortLeave = 60;

interface Decision {
  approverId: string;
  status: string;
  comment: string;
}

export interface Leave {
  id: string;
  userId: string;
  typeId: string;
  /** "2027-01-31" */
  from: string;
  /**
   * The last day of the leave, itself included; a leave of one day has the same text in from and
   * to.
   */
  to: string;
  dayType: string;
  /**
   * May be a fraction: half a day is 0.5.
   */
  days: number;
  minutes: number;
  start: string;
  reason: string;
  extraDay: string;
  /**
   * What keepFile returned, or an empty text when there is no file.
   */
  file: string;
  appliedOn: Date;
  status: string;
  /** Who decides, one after the other. */
  approverIds: string[];
  /**
   * In the order they were made. Their number, without the provisional ones, is the position in
   * approverIds of the person whose turn it is, so an entry added or removed here moves the turn.
   */
  decisions: Decision[];
}

/** A colleague asked to stand in. */
export interface StandIn {
  id: string;
  leaveId: string;
  toId: string;
  status: 'Pending' | 'Accepted' | 'Declined';
  comment: string;
}

export interface Correction {
  id: string;
  userId: string;
  typeId: string;
  date: string;
  inTime: string;
  outTime: string;
  reason: string;
  file: string;
  addedOn: Date;
  /**
   * Applied while it is open. Afterwards it is the action the approver sent, and only the exact
   * text Approved makes the corrected times count in the attendance.
   */
  status: string;
  approverId: string;
  comment: string;
}

export const correctionTypes = [
  { UniqueId: '61', title: 'Forgot to punch (once a month)', isAttachmentMandatory: 'false' },
  { UniqueId: '62', title: 'On duty outside', isAttachmentMandatory: 'true' },
];

/**
 * The order is the order of deciding. 311 heads the list for the others, so that person's own
 * leaves go to 312 and then 340.
 */
const approversFor = (userId: string) => (userId === '311' ? ['312', '340'] : ['311', '312']);

export const leaveBook = part((world) => {
  // Fills in a leave of one full day; whatever is in more is spread last and wins. A coming leave
  // was applied for four days ago, a past one four days before it began: 6 gives -4 and -9 gives
  // -13.
  const leave = (id: string, userId: string, inDays: number, more: Partial<Leave> = {}): Leave => ({
    id,
    userId,
    typeId: '41',
    from: day(world.inDays(inDays, '12:00')),
    to: day(world.inDays(inDays, '12:00')),
    dayType: 'fullday',
    days: 1,
    minutes: 0,
    start: '',
    reason: 'Family function',
    extraDay: '',
    file: '',
    appliedOn: world.inDays(Math.min(inDays, 0) - 4, '10:30'),
    status: 'Applied',
    approverIds: approversFor(userId),
    decisions: [],
    ...more,
  });
  const yes = (approverId: string) => ({ approverId, status: 'Approved', comment: '' });
  // Stored once and used by two records, the medical leave 8102 and the correction 8802.
  const file = world.keepFile({
    name: 'certificate.pdf',
    type: 'application/pdf',
    bytes: paper('Rest for two days'),
  });
  return {
    settings: { newer: false, mustTransfer: false },
    leaves: [
      leave('8101', '311', 6, { reason: 'Visit to the <passport> office' }),
      leave('8102', '311', -9, {
        typeId: '42',
        reason: 'Fever',
        file,
        status: 'Approved',
        decisions: [yes('312'), yes('340')],
      }),
      leave('8103', '320', 3, { typeId: '45', reason: 'Paper at a conference in Nagpur' }),
      leave('8104', '321', 5, { dayType: 'halfday-2', days: 0.5, reason: 'Bank' }),
      ...Array.from({ length: 12 }, (_, at) =>
        leave(String(8120 + at), '311', -20 - at * 3, {
          status: at % 4 ? 'Approved' : 'Rejected',
          decisions: [{ ...yes('312'), status: at % 4 ? 'Approved' : 'Rejected' }],
        }),
      ),
    ] as Leave[],
    standIns: [
      { id: '8501', leaveId: '8103', toId: '311', status: 'Pending', comment: '' },
      { id: '8502', leaveId: '8104', toId: '311', status: 'Pending', comment: '' },
    ] as StandIn[],
    corrections: [
      {
        id: '8801',
        userId: '311',
        typeId: '61',
        date: day(world.inDays(-2, '12:00')),
        inTime: '09:05:00',
        outTime: '17:10:00',
        reason: 'The card reader was broken',
        file: '',
        addedOn: world.inDays(-1, '09:40'),
        status: 'Applied',
        approverId: '312',
        comment: '',
      },
      {
        id: '8802',
        userId: '320',
        typeId: '62',
        date: day(world.inDays(-1, '12:00')),
        inTime: '10:00:00',
        outTime: '16:00:00',
        reason: 'Examination duty',
        file,
        addedOn: world.inDays(-1, '18:00'),
        status: 'Applied',
        approverId: '311',
        comment: '',
      },
    ] as Correction[],
    /** Days whose punches a sync has brought into the attendance, by "2027-02" and person. */
    synced: new Set<string>(),
  };
});

/** As the application reads them: any text is a yes, so off is an empty one. */
export function leaveSettings(world: World) {
  const { newer, mustTransfer } = leaveBook(world).settings;
  return { 'Use new leave type': newer, mandatory_session_transfer: mustTransfer ? 'true' : '' };
}

export const typeOf = ({ typeId }: { typeId: string }) => byId(leaveTypes, typeId);

/**
 * A leave whose cancellation is only requested still counts as taken, while one that is just
 * applied for doesn't yet. Of the twelve older leaves of 311, the three at positions 0, 4 and 8
 * are rejected, which leaves 9 days used of the 12 for casual leave.
 */
const counts = ({ status }: Leave) => ['Approved', 'Provisional approve', 'Cancel request'].includes(status);

/** Days or minutes that approved leaves have taken. */
export const usedOf = (world: World, userId: unknown, typeId: string) =>
  leaveBook(world)
    .leaves.filter((leave) => sameId(leave.userId, userId) && leave.typeId === typeId && counts(leave))
    .reduce((sum, leave) => sum + (typeOf(leave)?.unit === 'MINUTES' ? leave.minutes : leave.days), 0);

/** Whose turn it is. Who has approved provisionally decides once more. */
export const dueApprover = ({ approverIds, decisions }: Leave) =>
  approverIds[decisions.filter(({ status }) => status !== 'Provisional approve').length];

export const employeeName = (world: World, id: unknown) => {
  const person = byId(employees(world), id);
  return person ? `${person.firstName} ${person.lastName}` : '';
};

/** What the machine at the door has seen: every weekday but some. */
export function punchOf(userId: unknown, date: string) {
  const at = new Date(`${date}T12:00:00+05:30`);
  // Person and day of the month alone fix the result, so the same day gives the same punches each
  // time. For 311 on the 15th it is 326, which gives 09:26 and 17:02. On the 4th it is 315, a
  // multiple of 9, and there is no punch.
  const place = Number(userId) + at.getDate();
  if (at.getDay() === 0 || place % 9 === 0) return undefined;
  return {
    in: `09:${String(place % 50).padStart(2, '0')}:00`,
    out: `17:${String((place * 7) % 60).padStart(2, '0')}:00`,
  };
}

/**
 * Keeps the first file only. Without one it returns an empty text, which callers store as no
 * attachment.
 */
export const kept = (world: World, files: readonly UploadedFile[]) =>
  files[0] ? world.keepFile(files[0]) : '';

/**
 * Both ends are included, and an end that is missing or empty is open.
 */
export const within = (date: string, from: unknown, to: unknown) =>
  (!from || date >= String(from)) && (!to || date <= String(to));
