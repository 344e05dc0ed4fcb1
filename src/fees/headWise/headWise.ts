import { addUp, isOneOf, type Paise, readIfGiven, readRupees, toPaise, toRupees } from '@/basics';
import type { Id } from '@/storage';
import { colorAt } from '../colors';
import { stateOf } from '../sections/amountDue';

interface InstallmentHead {
  typeId: Id;
  headName?: string;
  installmentAmount?: Id;
  installmentBalanceAmount?: Id;
}

interface StructureHead {
  typeId: Id;
  headName?: string;
  amount?: Id;
  balanceAmount?: Id;
}

interface FineRule {
  startDay?: Id;
  endDay?: Id;
  fineAmount?: Id;
  fineType?: Id;
}

export interface InstallmentFine {
  payableFine?: Id;
  dueDaysCount?: Id;
  /** "date_range": a rule names one fine for all its days, otherwise one for each day. */
  flag?: string;
  dueDateObj?: FineRule[] | Record<string, FineRule>;
}

interface InstallmentRule {
  /** "yes": all of an installment is paid, or nothing. */
  allow_full_payment?: string;
  /** The least share of its balance, in percent. */
  min_amount?: Id;
}

type ByInstallment<T> = Record<string, Record<string, T>>;

/** A learner's fees where the institute collects them head by head. */
export interface HeadWiseFeeData {
  /** By semester, then by installment. */
  headWiseStudentInstallmentData: ByInstallment<{
    feeHeads: Record<string, InstallmentHead>;
    templateId: Id;
    dueDate?: string;
    totalApplicableInstallmentAmount?: Id;
    totalApplicableInstallmentBalanceAmount?: Id;
  }>;
  headWiseStudentFeeStructureData: Record<
    string,
    { templateId: Id; templateName?: string; headWiseObject: Record<string, StructureHead> }
  >;
  /** By fee structure, then by installment. */
  headWiseInstallmentRulesObject: ByInstallment<InstallmentRule>;
  fineCalculationObject: ByInstallment<InstallmentFine>;
  studentSid: Id;
  studentGid: Id;
}

export interface PayableHead<Head = object> {
  /** The key of the head in its record. */
  id: string;
  /** Names it among all heads. */
  key: string;
  head: Head;
  balance: Paise;
  /** Whether its balance could be read; nothing can be paid of one that couldn't. */
  known: boolean;
  currentPaidAmount: Paise;
}

/** What was typed for the heads, by their keys. */
export type HeadEntries = Record<string, string>;

/** Never more than the balance; what is no amount counts as all of it. */
export const limited = (text: string, balance: Paise): Paise =>
  text.trim() === '' ? 0 : Math.max(0, Math.min(readRupees(text) ?? balance, balance));

function payable<Head>(
  place: string,
  heads: Record<string, Head> = {},
  balanceOf: (head: Head) => unknown,
  entries?: HeadEntries,
): PayableHead<Head>[] {
  return Object.entries(heads).map(([id, head]) => {
    const key = `${place}/${id}`;
    const left = readRupees(balanceOf(head));
    const balance = Math.max(0, left ?? 0);
    const currentPaidAmount = entries ? limited(entries[key] ?? '', balance) : balance;
    return { id, key, head, balance, known: left !== undefined, currentPaidAmount };
  });
}

const sentHeads = (heads: PayableHead[]) =>
  Object.fromEntries(
    heads.map(({ id, head, currentPaidAmount }) => [
      id,
      { ...head, currentPaidAmount: toRupees(currentPaidAmount) },
    ]),
  );

function leftOf(heads: PayableHead[]): Paise | undefined {
  const left = addUp(heads.map(({ balance }) => balance));
  const known = heads.length > 0 && heads.every((head) => head.known);
  return left > 0 || known ? left : undefined;
}

const paidNow = (heads: PayableHead[]) => addUp(heads.map(({ currentPaidAmount }) => currentPaidAmount));

function brokenRule(rule: InstallmentRule | undefined, balance: Paise, paid: Paise): string | undefined {
  if (!rule || paid === 0) return undefined;
  if (isOneOf(rule.allow_full_payment, 'yes') && paid !== balance)
    return 'Kindly pay the total installment amount.';
  const least = Math.ceil((balance * toPaise(rule.min_amount)) / 10_000);
  return paid < least ? `Kindly enter an amount greater than ${toRupees(least)}.` : undefined;
}

/** Everything that can be paid, with what is being paid. Without entries, where no amount can be changed, that is all. */
export function payableFees(data: HeadWiseFeeData, entries?: HeadEntries) {
  const installments = Object.entries(data.headWiseStudentInstallmentData).flatMap(([semester, ofSemester]) =>
    Object.entries(ofSemester).map(([number, installment]) => {
      const heads = payable(
        `installment/${semester}/${number}`,
        installment.feeHeads,
        (head) => head.installmentBalanceAmount,
        entries,
      );
      const paid = paidNow(heads);
      const fine = data.fineCalculationObject[semester]?.[number];
      return {
        semester,
        number,
        installment,
        heads,
        paid,
        state: stateOf(leftOf(heads), readIfGiven(fine?.payableFine)),
        fine,
        /** Only an installment that is being paid brings its fine along. */
        payableFine: paid > 0 ? toPaise(fine?.payableFine) : 0,
        problem: brokenRule(
          data.headWiseInstallmentRulesObject[String(installment.templateId)]?.[number],
          toPaise(installment.totalApplicableInstallmentBalanceAmount),
          paid,
        ),
      };
    }),
  );
  const structures = Object.entries(data.headWiseStudentFeeStructureData).map(([template, structure]) => {
    const heads = payable(
      `structure/${template}`,
      structure.headWiseObject,
      (head) => head.balanceAmount,
      entries,
    );
    return { template, structure, heads, paid: paidNow(heads) };
  });
  const total = addUp([
    ...installments.flatMap(({ paid, payableFine }) => [paid, payableFine]),
    ...structures.map(({ paid }) => paid),
  ]);
  return { installments, structures, total };
}

/** The late installments: their fines come only with their own payment. */
export const lateHeads = (data: HeadWiseFeeData) =>
  payableFees(data).installments.filter(({ payableFine }) => payableFine > 0);

export type PayableFees = ReturnType<typeof payableFees>;

/** The installments that are being paid, as the record of the payment names them. */
export function filterInstallments({ installments }: PayableFees) {
  const semesters: ByInstallment<object> = {};
  for (const { semester, number, installment, heads, paid, fine, payableFine } of installments) {
    if (paid === 0) continue;
    const rules = Object.values(fine?.dueDateObj ?? {});
    semesters[semester] = {
      ...semesters[semester],
      [number]: {
        feeHeads: sentHeads(heads),
        templateId: installment.templateId,
        color: colorAt(Number(number) || 0),
        totalApplicableInstallmentAmount: installment.totalApplicableInstallmentAmount,
        totalApplicableInstallmentBalanceAmount: installment.totalApplicableInstallmentBalanceAmount,
        totalApplicableInstallmentTempAmount: toRupees(paid),
        fineAmount: toRupees(payableFine),
        fineHeadId: Number(rules[0]?.fineType) ? rules[0]?.fineType : 4,
      },
    };
  }
  return { undefined: semesters };
}

/** The same for fee structures, which leave out heads that pay nothing. */
export const filterFeeStructures = ({ structures }: PayableFees) => ({
  undefined: Object.fromEntries(
    structures
      .filter(({ paid }) => paid > 0)
      .map(({ template, structure, heads, paid }) => [
        template,
        {
          ...structure,
          headWiseObject: sentHeads(heads.filter(({ currentPaidAmount }) => currentPaidAmount > 0)),
          templateTotalTempBalanceAmount: toRupees(paid),
        },
      ]),
  ),
});
