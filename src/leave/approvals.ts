import { isOneOf, isSameData, sameId, timeIn } from '@/basics';
import type { Id } from '@/storage';
import type { Approver, Raised, Regularization, StaffLeave } from './records';
import { durationText, periodText } from './words';

const waiting = 'yet to approve';

/** The newer service names those who decide without their ids. */
const isSamePerson = (one: Approver, other: Approver) =>
  one.id && other.id ? sameId(one.id, other.id) : one.name === other.name;

/** What one approver has said, a decision for each level: a provisional one is followed by another. */
const saidBy = ({ decisions }: Raised, approver: Approver) =>
  decisions
    .filter((one) => isSamePerson(one, approver))
    .filter(({ status }, at, { length }) => at === length - 1 || !isOneOf(status, 'Provisional approve'));

/** Who decides, and what each has said so far; who is named at several levels decides at each. */
export function approversOf(raised: Raised) {
  const { levels, decisions, status } = raised;
  const isOpen = isOneOf(status, 'Applied', 'Added', 'Approval in progress');
  const assigned = levels.flat().map((approver, at, all) => {
    const isOwn = (one: Approver) => isSamePerson(one, approver);
    const said = saidBy(raised, approver).slice(-all.filter(isOwn).length);
    // Once it is decided nobody is waited for.
    const own = said[all.slice(0, at).filter(isOwn).length] ?? (isOpen ? undefined : said.at(-1));
    return { name: approver.name, status: own?.status };
  });
  const shown = levels.flat().some(({ id }) => id)
    ? assigned
    : [...decisions, ...assigned.filter((one) => isOpen && one.status === undefined)];
  return shown.map(({ name, status: said }) => ({ name, status: said || waiting }));
}

/** Who is named at two levels decides twice, and once more after a provisional decision. */
export function hasDecided(raised: Raised, approver: Id) {
  const { levels, decisions } = raised;
  const own = decisions.filter(({ id }) => sameId(id, approver));
  // Where levels have only names, those of a namesake are decided by either.
  const isOwn = levels.flat().some(({ id }) => id)
    ? ({ id }: Approver) => sameId(id, approver)
    : ({ name }: Approver) => own.some((one) => one.name === name);
  const turns = levels.filter((level) => level.some(isOwn)).length || 1;
  const final = decisions.filter((one) => isOwn(one) && !isOneOf(one.status, 'Provisional approve'));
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

const raisedOf = ({ status, reason, file, approvedBy, decisions }: Raised) => [
  status,
  reason,
  file?.path,
  approvedBy,
  decisions,
];
