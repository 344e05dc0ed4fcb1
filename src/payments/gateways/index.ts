import type { Reply } from '@/api';
import type { GatewayAccount, Payment } from '../types';
import { ccAvenue } from './ccAvenue';
import { easebuzz } from './easebuzz';
import { eazypay } from './eazypay';
import type { Gateway } from './gateway';
import { paytm } from './paytm';
import { razorpay } from './razorpay';

export type { Gateway, GatewayEnd, GatewayPage } from './gateway';

/** As the portal spells the companies; the last two come in any letter case. */
const gateways = new Map<string, Gateway>([
  ['RazorPay', razorpay],
  ['Easebuzz', easebuzz],
  ['CCAvenue', ccAvenue],
  ['paytm', paytm],
  ['eazypay', eazypay],
]);
const anyCase = ['paytm', 'eazypay'];

export function gatewayOf(company: string): Gateway | undefined {
  const lower = company.toLowerCase();
  return gateways.get(anyCase.includes(lower) ? lower : company);
}

/** The accounts by their ids, as the portal sends them: only those through which the payment can start. */
export function gatewayAccounts(
  accounts: Record<string, Reply> | undefined,
  { takenBy }: Pick<Payment, 'takenBy'> = {},
): GatewayAccount[] {
  return Object.entries(accounts ?? {})
    .map(([id, { paymentGatewayCompany = '', accountName, key }]) => ({
      id,
      company: String(paymentGatewayCompany),
      name: accountName,
      key,
    }))
    .filter(({ company }) => gatewayOf(company) && (!takenBy || takenBy.includes(company)));
}
