import type { Reply } from '@/api';
import { type Paise, toPaise } from '@/basics';

/** What a learner owes. */
export interface FeeSummary {
  installment: boolean;
  total: Paise;
  paid: Paise;
  balance: Paise;
  /** Of the installment, as readable text. */
  dueDate: string;
}

export const noFees: FeeSummary = { installment: false, total: 0, paid: 0, balance: 0, dueDate: '' };

/** The next installment where there is one, otherwise all fees of the year. */
export function feeSummary({ installment, AssignedFees }: Reply = {}): FeeSummary {
  if (Object.keys(installment ?? {}).length > 0) {
    const paid = toPaise(installment.Paid);
    const balance = toPaise(installment.Balance);
    const dueDate = installment.installmentDateReadable ?? '';
    return { installment: true, total: paid + balance, paid, balance, dueDate };
  }
  const total = toPaise(AssignedFees?.totalAmount);
  const balance = toPaise(AssignedFees?.balance);
  return { installment: false, total, paid: total - balance, balance, dueDate: '' };
}
