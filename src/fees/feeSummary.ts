import type { Reply } from '@/api';
import { type Paise, readRupees } from '@/basics';

/** What a learner owes. Amounts that can't be read are missing. */
export interface FeeSummary {
  installment: boolean;
  total?: Paise;
  paid?: Paise;
  balance?: Paise;
  /** Of the installment, as readable text. */
  dueDate: string;
}

export const noFees: FeeSummary = { installment: false, total: 0, paid: 0, balance: 0, dueDate: '' };

/** The next installment where there is one, otherwise all fees of the year. */
export function feeSummary({ installment, AssignedFees }: Reply = {}): FeeSummary {
  if (Object.keys(installment ?? {}).length > 0) {
    const paid = readRupees(installment.Paid);
    const balance = readRupees(installment.Balance);
    const total = paid === undefined || balance === undefined ? undefined : paid + balance;
    return { installment: true, total, paid, balance, dueDate: installment.installmentDateReadable ?? '' };
  }
  const total = readRupees(AssignedFees?.totalAmount);
  const balance = readRupees(AssignedFees?.balance);
  const paid = total === undefined || balance === undefined ? undefined : total - balance;
  return { installment: false, total, paid, balance, dueDate: '' };
}
