/** Which records are listed: of one academic year, and between two days ("YYYY-MM-DD") if both are given. */
export interface Period {
  /** Without one it is the year that the account works in. */
  year?: string;
  from: string;
  to: string;
}

export const noPeriod: Period = { from: '', to: '' };

export interface TransactionFilter extends Period {
  orderId: string;
  status: 'success' | 'others';
}
