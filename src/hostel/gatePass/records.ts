import { capitalised, wordIn } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

export interface Approver {
  status?: string;
  approved_by?: string;
  approver_id?: Id;
  approved_on?: string;
  remarks?: string;
}

/** A resident's wish to be out: the portal calls the departure's time "in" and the return's "out". */
export interface GatePass {
  /** The key under which the portal lists it. */
  id: string;
  student_name?: string;
  student_id?: Id;
  iid?: Id;
  approver_status?: string;
  requested_date?: string;
  from_date_format?: string;
  in_time?: string;
  to_date_format?: string;
  out_time?: string;
  actual_out_time?: string;
  actualInTime?: string;
  room_details?: { buildingName?: string; floorName?: string; roomNumber?: Id };
  gate_pass_reason?: string;
  approverHistory?: Record<string, Record<string, Approver>>;
  custom_id?: Id;
}

const tones: Record<string, Tone> = {
  pending: 'amber',
  'approval-in-progress': 'blue',
  approved: 'green',
  rejected: 'red',
  decline: 'red',
};

const stateOf = ({ approver_status }: GatePass) => wordIn(approver_status);

export const statusOf = (status?: string) => ({
  word: capitalised(wordIn(status)),
  tone: tones[wordIn(status)] ?? ('quiet' as Tone),
});

export const passStatus = (pass: GatePass) => ({
  ...statusOf(pass.approver_status),
  ...(stateOf(pass) === 'approval-in-progress' && { word: 'Inprogress' }),
});

const ordinals = 'First Second Third Fourth Fifth Sixth Seventh Eighth Ninth Tenth'.split(' ');
const decided = ['approved', 'decline', 'rejected'];

/** Level by level who may decide; where somebody has, only who did. */
export const levelsOf = ({ approverHistory }: GatePass) =>
  Object.values(approverHistory ?? {}).map((level, at) => {
    const approvers = Object.values(level ?? {});
    const who = approvers.find(({ status }) => decided.includes(wordIn(status)));
    return { title: `${ordinals[at] ?? ''} Level Approver`.trim(), approvers: who ? [who] : approvers };
  });

/** This member of staff, or the parent. */
type Decider = { staffId: Id } | 'parent';

const outcomes = { Approve: ['approved'], Decline: ['decline', 'rejected'] };

/** Whether somebody has decided so; what others have decided doesn't count. */
export function hasDecided(pass: GatePass, who: Decider, action: keyof typeof outcomes) {
  const isTheirs = ({ approved_by, approver_id }: Approver) =>
    who === 'parent' ? wordIn(approved_by) === 'parent' : String(approver_id) === String(who.staffId);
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
