import { listIn, sameId, textIn, wordIn } from '@/basics';
import { recordIn } from '@/components';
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

const rejected = ['rejected', 'declined'];
const stateOf = ({ approvedStatus }: ApproverLevel) => wordIn(approvedStatus);
const isRejected = (level: ApproverLevel) => rejected.includes(stateOf(level));
const isDecided = (level: ApproverLevel) => stateOf(level) === 'approved' || isRejected(level);
const namesOf = (levels: ApproverLevel[]) =>
  levels
    .map(({ approverName }) => approverName)
    .filter(Boolean)
    .join(', ');

export const levelsOf = ({ approvedByJson }: Indent) => listIn<ApproverLevel>(approvedByJson);

const isFor = (userId: Id) => (level: ApproverLevel) =>
  sameId(level.approver_id, userId) ||
  listIn<{ approver_id?: Id }>(level.all).some(({ approver_id }) => sameId(approver_id, userId));

/** What has been decided so far, by whom, and whether this approver still has to. */
export function decisionFor(indent: Indent, userId: Id) {
  const levels = levelsOf(indent);
  const whole = wordIn(indent.approverStatus);
  const no = levels.filter(isRejected);
  const isOver = rejected.includes(whole) || no.length > 0;
  const names = namesOf(isOver ? no : levels.filter((level) => stateOf(level) === 'approved'));
  // Somebody may be named at several levels: the next one is theirs once all before it are decided.
  const own = levels.filter(isFor(userId));
  const done = own.find(isDecided);
  const left = own.find((level) => !isDecided(level));
  const isNext = left === levels.find((level) => !isDecided(level));
  const mine = left && (!done || isNext) ? left : done;
  return {
    isClosed: isOver || whole === 'approved' || (mine !== undefined && isDecided(mine)),
    status: isOver ? 'rejected' : names ? 'approved' : mine && stateOf(mine),
    by: names || mine?.approverName,
  };
}

/** How often this approver has decided. */
export const timesDecided = (indent: Indent, userId: Id) =>
  levelsOf(indent).filter((level) => sameId(level.approver_id, userId) && isDecided(level)).length;

/** How much is granted, 0 while nobody has decided. Until all have, only their own decisions may tell. */
export function grantedSoFar({ approvedQuantity, approvedBy }: Indent): number {
  if (number(approvedQuantity) > 0) return number(approvedQuantity);
  const decisions = listIn<{ approvedQuantity?: Id } | null>(recordIn(approvedBy));
  const granted = decisions.map((one) => number(one?.approvedQuantity)).filter((quantity) => quantity > 0);
  return granted.length > 0 ? Math.min(...granted) : 0;
}

/** What an approver starts from: as much as those before have granted, else all that was asked for. */
export const quantityToApprove = (indent: Indent) => grantedSoFar(indent) || number(indent.requestedQuantity);

/** Whether it still asks the same store for as much of the same asset, and no less of it is to be had. */
export const asksTheSame = (one: Indent, other: Indent) =>
  sameId(one.assetId, other.assetId) &&
  sameId(one.departmentId, other.departmentId) &&
  number(one.requestedQuantity) === number(other.requestedQuantity) &&
  quantityToApprove(one) === quantityToApprove(other);

/** Whether all that somebody asked for at once is among the new indents of a list's first page, which holds ten. */
export const areRaised = (
  rows: readonly { assetId: Id; quantity: string }[],
  raiserId: Id,
  added: readonly Indent[],
) =>
  rows.filter(({ assetId, quantity }) =>
    added.some(
      (one) =>
        sameId(one.assetId, assetId) &&
        number(one.requestedQuantity) === number(quantity) &&
        sameId(one.raised_by_user_id ?? raiserId, raiserId),
    ),
  ).length >= Math.min(rows.length, 10);

/** What may still be issued: what was approved less what was issued. Without an approver there is no limit. */
export function leftToIssue({ ApproverDetails, issuedQuantity }: Indent) {
  const [approval] = listIn<{ approvedQuantity?: Id }>(recordIn(ApproverDetails));
  if (!textIn(approval?.approvedQuantity)) return Number.POSITIVE_INFINITY;
  return Math.max(0, number(approval?.approvedQuantity) - number(issuedQuantity));
}

/** Whether all these things, each of which the store hands out at most once at a time, are out or are all back. */
export const areAll = (
  where: 'out' | 'back',
  ids: readonly Id[],
  issued: readonly { id: Id; disabled: boolean }[],
) =>
  ids.every((id) => {
    const times = issued.filter((one) => sameId(one.id, id));
    return times.length > 0 && times.some(({ disabled }) => !disabled) === (where === 'out');
  });

export const stillOut = ({ issuedQuantity, returnedQuantity }: Indent) =>
  Math.max(0, number(issuedQuantity) - number(returnedQuantity));
