import { sameId, wordIn } from '@/basics';
import type { Id } from '@/storage';
import { type Approver, type GatePass, stateOf } from './records';

/** When a resident leaves and comes back; days as "YYYY-MM-DD", times as "HH:mm", "" while not chosen. */
export interface Stay {
  leaveDay: string;
  leaveTime: string;
  returnDay: string;
  returnTime: string;
}

const tooLate = 'Please select a departure time that is earlier than the return time.';
const tooEarly = 'Please select a return time that comes after the departure time.';

/** Why a day or time can't be chosen beside the others. */
export function refusalOf(stay: Stay, field: keyof Stay, value: string): string | undefined {
  const { leaveDay, leaveTime, returnDay, returnTime } = { ...stay, [field]: value } as Stay;
  const isTime = field === 'leaveTime' || field === 'returnTime';
  if (!leaveTime || !returnTime) return undefined;
  // Times are compared on one day, also while no day is chosen.
  if (isTime ? leaveDay !== returnDay : !leaveDay || !returnDay) return undefined;
  if (isTime && leaveTime === returnTime) return 'Please select different departure time and Return time.';
  if (`${leaveDay} ${leaveTime}` <= `${returnDay} ${returnTime}`) return undefined;
  return field.startsWith('leave') ? tooLate : tooEarly;
}

/** What is left to say when all is chosen: days that were chosen before or after the times. */
export const problemOf = ({ leaveDay, leaveTime, returnDay, returnTime }: Stay) =>
  `${leaveDay} ${leaveTime}` >= `${returnDay} ${returnTime}` ? tooEarly : undefined;

/** This member of staff, or the parent. */
type Decider = { staffId: Id } | 'parent';

const outcomes = { Approve: ['approved'], Decline: ['decline', 'rejected'] };

/** Whether somebody has decided so; what others have decided doesn't count. */
export function hasDecided(pass: GatePass, who: Decider, action: keyof typeof outcomes) {
  const isTheirs = ({ approved_by, approver_id }: Approver) =>
    who === 'parent' ? wordIn(approved_by) === 'parent' : sameId(approver_id, who.staffId);
  return Object.values(pass.approverHistory ?? {})
    .flatMap((level) => Object.values(level ?? {}))
    .some((approver) => isTheirs(approver) && outcomes[action].includes(wordIn(approver.status)));
}

/** Whether a pass still waits for somebody. */
export const waitsFor = (pass: GatePass, who: Decider) =>
  ['pending', 'approval-in-progress'].includes(stateOf(pass)) && !hasDecided(pass, who, 'Approve');

/** What the gate scans when the resident is back; only an approved pass has it, and only once. */
export function codeOf(pass: GatePass) {
  const numbers = [pass.id, pass.student_id, pass.custom_id].map((id) => String(id ?? ''));
  const isValid = stateOf(pass) === 'approved' && !pass.actualInTime;
  return isValid && numbers.every((number) => /^\d+$/.test(number)) ? numbers.join('-') : undefined;
}

/** The three numbers of a scanned code, as they stand there. */
export function readCode(text: string) {
  const [, gatePassRequestId, occupantId, custom_id] = /^(\d+)-(\d+)-(\d+)$/.exec(text) ?? [];
  return gatePassRequestId && occupantId && custom_id
    ? { gatePassRequestId, occupantId, custom_id }
    : undefined;
}
