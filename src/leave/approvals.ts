import { isOneOf, isSameData, sameId, timeIn } from '@/basics';
import type { Id } from '@/storage';
import type { Approver, Raised, Regularization, StaffLeave } from './records';
import { durationText, periodText } from './words';

const waiting = 'yet to approve';

/** Who decides, and what each has said so far. */
export function approversOf({ levels, decisions, status }: Raised) {
  const assigned = levels.flat();
  if (assigned.some(({ id }) => id))
    return assigned.map(({ id, name }) => ({
      name,
      status: decisions.findLast((one) => sameId(one.id, id))?.status || waiting,
    }));
  // Once it is decided nobody is waited for.
  const isOpen = isOneOf(status, 'Applied', 'Added', 'Approval in progress');
  const next = assigned.filter(({ name }) => isOpen && !decisions.some((one) => one.name === name));
  return [...decisions, ...next.map((one) => ({ ...one, status: '' }))].map(({ name, status: said }) => ({
    name,
    status: said || waiting,
  }));
}

/** A provisional decision is followed by another, and who is named at two levels decides twice. */
export function hasDecided({ levels, decisions }: Raised, approver: Id) {
  const own = ({ id }: Approver) => sameId(id, approver);
  const turns = levels.filter((level) => level.some(own)).length || 1;
  const final = decisions.filter((one) => own(one) && !isOneOf(one.status, 'Provisional approve'));
  return final.length >= turns;
}

/** Whether an approver's decision has been taken in since; nothing where others may have decided just as well. */
export function isTakenIn(now: Raised, before: Raised, approver: Id, decision: string): boolean | undefined {
  const ownIn = ({ decisions }: Raised) => decisions.filter(({ id }) => sameId(id, approver));
  const own = ownIn(now);
  if (own.length > 0 && !isSameData(own, ownIn(before))) return isOneOf(own.at(-1)?.status, decision);
  const standing = ({ status, decisions, approvedBy }: Raised) => [status, decisions, approvedBy];
  const isNamed = now.decisions.length > 0 && now.decisions.every(({ id }) => id);
  return isNamed || isSameData(standing(now), standing(before)) ? false : undefined;
}

/** Whether nothing has changed in what an approver sees. */
export const isSameLeave = (one: StaffLeave, other: StaffLeave) => isSameData(seenOf(one), seenOf(other));
const seenOf = (leave: StaffLeave) => [
  ...raisedOf(leave),
  periodText(leave),
  durationText(leave),
  leave.typeTitle,
];

export const isSameRegularization = (one: Regularization, other: Regularization) =>
  isSameData(correctedOf(one), correctedOf(other));
const correctedOf = (row: Regularization) => [
  ...raisedOf(row),
  row.date,
  timeIn(row.inTime),
  timeIn(row.outTime),
  row.typeTitle,
];

const raisedOf = ({ status, reason, file, approvedBy }: Raised) => [status, reason, file?.path, approvedBy];
