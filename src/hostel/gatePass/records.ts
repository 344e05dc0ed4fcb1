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

export const stateOf = ({ approver_status }: GatePass) => wordIn(approver_status);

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

/** Nobody is asked about it any more. */
export const isDecided = (pass: GatePass) => decided.includes(stateOf(pass));

/** Level by level who may decide; where somebody has, only who did. */
export const levelsOf = ({ approverHistory }: GatePass) =>
  Object.values(approverHistory ?? {}).map((level, at) => {
    const approvers = Object.values(level ?? {});
    const who = approvers.find(({ status }) => decided.includes(wordIn(status)));
    return { title: `${ordinals[at] ?? ''} Level Approver`.trim(), approvers: who ? [who] : approvers };
  });
