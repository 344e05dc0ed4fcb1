import { toPaise, toRupees } from '@/basics';
import type { Id } from '@/storage';

interface AssignedFee {
  typeId?: Id;
  type?: string;
  amount?: Id;
  amountPaid?: Id;
}

export interface FeePayment {
  paymentDate?: string;
  paymentMode?: string;
  amount?: Id;
  referenceNumber?: Id;
  receiptSeriesId?: Id;
}

/** A learner's fees and payments of one year. */
export interface FeeStatementData {
  data: Record<
    string,
    {
      streamData?: { streamName?: string; parentGroupName?: string };
      assignedFeeData?: AssignedFee[] | Record<string, AssignedFee>;
    }
  >;
  /** Fee heads by their ids. */
  typeData?: Record<string, { title?: string }>;
  feesData?: Record<string, FeePayment>;
  studentCustomData?: Record<string, unknown>;
  FirstName?: string;
  LastName?: string;
  erpId?: Id;
}

export interface Institute {
  InstituteName?: string;
  Logo?: string;
  [field: string]: unknown;
}

export type ReceiptSeries = Record<string, { seriestext?: string }>;

/** The heads of one section, or of all, with what they come to. */
export function feeTable(fees: AssignedFee[]) {
  const rows = fees.map((fee) => {
    const total = toPaise(fee.amount);
    const paid = toPaise(fee.amountPaid);
    return { ...fee, total, paid, balance: total - paid };
  });
  const sum = (column: 'total' | 'paid' | 'balance') =>
    toRupees(rows.reduce((whole, row) => whole + row[column], 0));
  return { rows, total: sum('total'), paid: sum('paid'), balance: sum('balance') };
}

/** "REC - 45": the receipt's number, with its series where that is known. */
export function referenceText(payment: FeePayment, series: ReceiptSeries, missing = '') {
  const name = series[String(payment.receiptSeriesId)]?.seriestext;
  const number = payment.referenceNumber || missing;
  return name ? `${name} - ${number}` : String(number);
}
