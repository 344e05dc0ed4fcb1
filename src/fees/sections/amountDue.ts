import { type Paise, readIfGiven, readRupees, toPaise } from '@/basics';
import type { Id } from '@/storage';

/** One installment of a facility's fees, as the portal sends it. */
export interface FeeInstallment {
  installment_no: Id;
  /** Where installments of several facilities are listed together. */
  facility?: string;
  /** The whole installment, whatever the name says. */
  status?: Id;
  paidAmount?: Id;
  balance?: Id;
  installmentDateReadable?: string;
  /** The fine for being late that is still due. */
  balanceFineAmount?: Id;
  max_fine_amount?: Id;
  fine_not_exceed_actual_fee?: string;
  is_min_amount?: string;
  minimum_amount?: Id;
  fineHeadId?: Id;
  fineCalculationObject?: object;
}

/** The one amount of a payment: the button, the order, the gateway and the report all say `due`. */
export interface AmountDue {
  heads: Paise;
  fine: Paise;
  /** Taken from the excess of earlier payments. */
  excess: Paise;
  due: Paise;
}

function fineFor(heads: Paise, installment?: FeeInstallment): Paise {
  const fine = toPaise(installment?.balanceFineAmount);
  const most = toPaise(installment?.max_fine_amount);
  if (installment?.fine_not_exceed_actual_fee === 'yes' && fine > heads) return heads;
  return most > 0 ? Math.min(fine, most) : fine;
}

/** The excess pays heads and fine when it covers both, otherwise heads alone. */
export function amountDue(heads: Paise, installment?: FeeInstallment, appliedExcess: Paise = 0): AmountDue {
  const fine = fineFor(heads, installment);
  const excess = appliedExcess >= heads + fine ? heads + fine : Math.min(appliedExcess, heads);
  return { heads, fine, excess, due: heads + fine - excess };
}

/** Its amount comes as `status`, which for some fees is a word instead. */
export const wholeOf = ({ status, paidAmount, balance }: FeeInstallment): Paise =>
  readRupees(status) ?? toPaise(paidAmount) + toPaise(balance);

/** `fined`: paid, but for the fine for being late, which can't be paid alone. `unknown`: its amounts can't be read. */
export type InstallmentState = 'open' | 'fined' | 'paid' | 'unknown';

export function stateOf(left: Paise | undefined, fine: Paise | undefined): InstallmentState {
  if (left === undefined) return 'unknown';
  if (left > 0) return 'open';
  if (fine === undefined) return 'unknown';
  return fine > 0 ? 'fined' : 'paid';
}

export function standingOf(installment: FeeInstallment) {
  const left = readRupees(installment.balance);
  const fine = fineFor(left || wholeOf(installment), installment);
  const known = readIfGiven(installment.balanceFineAmount) !== undefined;
  return {
    state: stateOf(left, known ? fine : undefined),
    /** What is taken for being late with the whole of it. */
    fine,
  };
}

/** Its fine comes only with a payment that names it, so it is paid before its fees are paid in any other way. */
export function isLate(installment: FeeInstallment) {
  const { state, fine } = standingOf(installment);
  return state === 'open' && fine > 0 && installment.installment_no !== undefined;
}
