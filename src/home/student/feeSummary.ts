import type { Reply } from '@/api';

/** What a learner owes, in whole paise. */
export interface FeeSummary {
  installment: boolean;
  total: number;
  paid: number;
  balance: number;
  /** Of the installment, as readable text. */
  dueDate: string;
}

export const noFees: FeeSummary = { installment: false, total: 0, paid: 0, balance: 0, dueDate: '' };

const paise = (amount: unknown) => Math.round(Number(amount ?? 0) * 100) || 0;

/** The next installment where there is one, otherwise all fees of the year. */
export function feeSummary({ installment, AssignedFees }: Reply = {}): FeeSummary {
  if (Object.keys(installment ?? {}).length > 0) {
    const paid = paise(installment.Paid);
    const balance = paise(installment.Balance);
    const dueDate = installment.installmentDateReadable ?? '';
    return { installment: true, total: paid + balance, paid, balance, dueDate };
  }
  const total = paise(AssignedFees?.totalAmount);
  const balance = paise(AssignedFees?.balance);
  return { installment: false, total, paid: total - balance, balance, dueDate: '' };
}
