import { wordIn } from '@/basics';
import type { Id } from '@/storage';
import { type ApproverLevel, type Indent, number } from './records';

/** A number without sign or exponent; "0." is on its way to "0.5". */
export const isNumber = (text: string) => /^\d+\.?\d*$/.test(text);

/** Quantities begin at a half; nothing, and a 0 that more digits may follow, can be typed too. */
export const isQuantity = (text: string) =>
  text === '' || (isNumber(text) && (Number(text) === 0 || Number(text) >= 0.5));

/** What the field for the approved quantity holds after typing: never more than was asked for. */
export function approvedText(before: string, typed: string, requested: number) {
  if (Number(typed) <= requested) return typed;
  return typed.at(-2) === '.' ? `${typed.slice(0, -1)}0` : before;
}

const same = (one: unknown, other: unknown) => String(one) === String(other);
const stateOf = ({ approvedStatus }: ApproverLevel) => wordIn(approvedStatus);
const namesOf = (levels: ApproverLevel[], status: string) =>
  levels
    .filter((level) => stateOf(level) === status)
    .map(({ approverName }) => approverName)
    .filter(Boolean)
    .join(', ');

export const levelsOf = ({ approvedByJson }: Indent) => Object.values(approvedByJson ?? {});

/** What has been decided so far, by whom, and whether this approver still has to. */
export function decisionFor(indent: Indent, userId: Id) {
  const levels = levelsOf(indent);
  const whole = wordIn(indent.approverStatus);
  const isRejected = whole === 'rejected';
  const names = namesOf(levels, isRejected ? 'rejected' : 'approved');
  const own = levels.find(
    (level) =>
      stateOf(level) === 'rejected' ||
      same(level.approver_id, userId) ||
      Object.values(level.all ?? {}).some(({ approver_id }) => same(approver_id, userId)),
  );
  const state = own && stateOf(own);
  return {
    isClosed:
      isRejected || whole === 'approved' || ['approved', 'rejected', 'declined'].includes(state ?? ''),
    status: isRejected ? 'rejected' : names ? 'approved' : state,
    by: names || own?.approverName,
  };
}

/** Whether this approver's own word is among those that were given. */
export const hasDecided = (indent: Indent, userId: Id) =>
  levelsOf(indent).some(
    (level) =>
      same(level.approver_id, userId) && ['approved', 'rejected', 'declined'].includes(stateOf(level)),
  );

/** Whether it still asks the same store for as much of the same asset. */
export const asksTheSame = (one: Indent, other: Indent) =>
  same(one.assetId, other.assetId) &&
  same(one.departmentId, other.departmentId) &&
  number(one.requestedQuantity) === number(other.requestedQuantity);

/** Whether all that somebody asked for at once is among the new indents of a list's first page, which holds ten. */
export const areRaised = (
  rows: readonly { assetId: Id; quantity: string }[],
  raiserId: Id,
  added: readonly Indent[],
) =>
  rows.filter(({ assetId, quantity }) =>
    added.some(
      (one) =>
        same(one.assetId, assetId) &&
        number(one.requestedQuantity) === number(quantity) &&
        same(one.raised_by_user_id ?? raiserId, raiserId),
    ),
  ).length >= Math.min(rows.length, 10);

/** What may still be issued: what was approved less what was issued. Without an approver there is no limit. */
export function leftToIssue({ ApproverDetails, issuedQuantity }: Indent) {
  const [approval] = Object.values(ApproverDetails ?? {});
  if (!approval) return Number.POSITIVE_INFINITY;
  return Math.max(0, number(approval.approvedQuantity) - number(issuedQuantity));
}

/** Whether all these things, each of which the store hands out at most once at a time, are out or are all back. */
export const areAll = (
  where: 'out' | 'back',
  ids: readonly Id[],
  issued: readonly { id: Id; disabled: boolean }[],
) =>
  ids.every((id) => {
    const times = issued.filter((one) => same(one.id, id));
    return times.length > 0 && times.some(({ disabled }) => !disabled) === (where === 'out');
  });

export const stillOut = ({ issuedQuantity, returnedQuantity }: Indent) =>
  Math.max(0, number(issuedQuantity) - number(returnedQuantity));
