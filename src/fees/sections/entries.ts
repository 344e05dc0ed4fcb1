import { addUp, isOneOf, type Paise, readRupees, toPaise, toRupees } from '@/basics';
import type { Id } from '@/storage';
import { amountDue, type FeeInstallment } from './amountDue';
import {
  changeHeads,
  distributeAmountPerFeeHead,
  type PayableFeeHead,
  type PayableTemplate,
  payableGroups,
  payableNow,
  withHeads,
} from './feeHeads';
import type { FeeSection } from './sections';

/** What decides about the amounts that are entered in a section. */
export interface EntryRules {
  section: FeeSection;
  /** The year's fee structures, all heads in full. */
  assigned: PayableTemplate[];
  /** The one that is open; without it the whole fees are paid. */
  installment?: FeeInstallment;
  /** The institute lets amounts be changed. */
  modifiable: boolean;
  /** The excess of earlier payments that the institute holds. */
  previousExcessAmount: Paise;
}

export interface Entries {
  templates: PayableTemplate[];
  /** What the field for the total shows. */
  total: Paise;
  /** How much of the previous excess is used. */
  excess: Paise;
}

/** What an entry leads to, and why it isn't what was typed. */
export interface Judged {
  entries: Entries;
  message?: string;
}

const noChanges = 'The option to modify the amount has been disabled.';
const aboveBalance = 'Amount can not be greater than total amount and balance amount.';
const aboveTotal = 'Amount can not be greater than total balance amount.';
const noAmount = 'Enter an amount in rupees, such as 1500 or 1500.50.';

/** What was typed; nothing when it is no amount to pay. */
function readEntry(text: string): Paise | undefined {
  if (['', '0:00'].includes(text.trim())) return 0;
  const amount = readRupees(text);
  return amount !== undefined && amount >= 0 ? amount : undefined;
}

const isYes = ({ isFeeAmountEditable }: PayableTemplate) => isOneOf(isFeeAmountEditable, 'yes');
const balances = (templates: PayableTemplate[]) =>
  addUp(templates.map(({ templateBalance }) => templateBalance));

const maxPayableAmount = ({ assigned }: EntryRules) => balances(assigned);

const minimumPayableAmount = ({ section, assigned, installment }: EntryRules) =>
  installment || section.belowMinimum === 'allowed'
    ? 0
    : balances(assigned.filter(({ isFeeAmountEditable }) => isFeeAmountEditable === ''));

const mayChange = ({ section, installment, modifiable }: EntryRules, templates: PayableTemplate[]) =>
  modifiable || (!installment && section.readsEditable && templates.some(isYes));

/** Where amounts can't be changed, the structures that must be paid in full come first. */
function spread(rules: EntryRules, templates: PayableTemplate[], total: Paise) {
  const { section, installment, modifiable } = rules;
  const looksAtStructures = section.readsEditable && !(installment && section.installmentOfFees);
  return distributeAmountPerFeeHead(templates, total, looksAtStructures && !modifiable);
}

/** The amounts with which the whole fees or an installment open. */
export function openEntries(rules: EntryRules): Entries {
  const { section, assigned, installment } = rules;
  if (!installment) return { templates: assigned, total: maxPayableAmount(rules), excess: 0 };
  const templates = section.installmentOfFees ? withHeads(assigned, ({ type }) => type === 'fee') : assigned;
  const total = Math.min(toPaise(installment.balance), maxPayableAmount(rules));
  return { templates: spread(rules, templates, total), total, excess: 0 };
}

/** An installment may be higher than what the fees still owe. */
export const messageAtOpening = (rules: EntryRules) =>
  toPaise(rules.installment?.balance) > maxPayableAmount(rules) ? aboveTotal : undefined;

export function enterTotal(rules: EntryRules, before: Entries, text: string): Judged {
  const entries = { ...before, excess: 0 };
  const typed = readEntry(text);
  const most = maxPayableAmount(rules);
  const least = minimumPayableAmount(rules);
  const take = (total: Paise, message?: string): Judged => ({
    entries: { ...entries, total, templates: spread(rules, entries.templates, total) },
    message,
  });

  if (!mayChange(rules, rules.assigned)) return { entries, message: noChanges };
  if (typed === undefined) return { entries, message: noAmount };
  if (typed < least) {
    const message = `Amount can not be less than ${toRupees(least)}.`;
    return rules.section.belowMinimum === 'raised' ? take(least, message) : { entries, message };
  }
  if (typed > most) return take(most, aboveTotal);
  return take(typed);
}

const lacksSeries = ({ receiptSeriesId }: PayableTemplate) => ['', '0'].includes(String(receiptSeriesId));

export function calculateTotalAmount(
  rules: EntryRules,
  before: Entries,
  feeHeadId: Id,
  text: string,
): Judged {
  const entries = rules.section.headEditClearsExcess ? { ...before, excess: 0 } : before;
  const isIt = (one: PayableFeeHead) => one.feeHeadId === feeHeadId;
  const template = entries.templates.find((one) => one.feeheadList.some(isIt));
  const head = template?.feeheadList.find(isIt);
  const typed = readEntry(text);

  if (!template || !head || !mayChange(rules, [template])) return { entries, message: noChanges };
  if (rules.assigned.some(lacksSeries))
    return {
      entries,
      message: 'Please add the missing receipt series of one of your templates to update the amount.',
    };
  if (typed === undefined) return { entries, message: noAmount };

  const amount = Math.min(typed, head.balance);
  const templates = changeHeads(entries.templates, (one) => (one === head ? amount : one.currentPaidAmount));
  const total = payableNow(templates);
  if (rules.installment && total > toPaise(rules.installment.balance))
    return { entries, message: aboveBalance };
  return {
    // The field for the total shows whole rupees; what is paid keeps its paise.
    entries: { ...entries, templates, total: Math.round(total / 100) * 100 },
    message: typed > head.balance ? aboveBalance : undefined,
  };
}

/** What each bank account gets now. An installment's fine is taken once, with the first of its payments. */
export const duePayments = ({ templates, excess }: Entries, installment?: FeeInstallment) =>
  payableGroups(templates).map((group, at) => ({
    group,
    due: amountDue(group.totalAmount, at === 0 ? installment : undefined, excess),
  }));

/** The last group with something to pay decides how much excess can be used. */
const excessLimit = ({ templates }: Entries) => payableGroups(templates).at(-1)?.totalAmount ?? 0;

export function enterExcess(rules: EntryRules, entries: Entries, text: string): Judged {
  const typed = readEntry(text);
  if (typed === undefined) return { entries, message: noAmount };
  if (typed > rules.previousExcessAmount)
    return { entries, message: 'Amount can not be greater than previous excess amount.' };
  if (typed > excessLimit(entries))
    return { entries, message: 'Excess Amount can not be greater than assign fee head amount.' };
  return { entries: { ...entries, excess: typed } };
}
