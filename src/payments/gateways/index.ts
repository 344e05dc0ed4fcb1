import type { Reply } from '@/api';
import type { GatewayAccount, Payment } from '../types';
import { ccAvenue } from './ccAvenue';
import { easebuzz } from './easebuzz';
import { eazypay } from './eazypay';
import type { Gateway } from './gateway';
import { paytm } from './paytm';
import { collectNow, razorpay } from './razorpay';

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

/** Those of the portal's services for certificates and events, where any spelling counts. */
const serviceGateways = new Map<string, Gateway>([
  ['razorpay', razorpay],
  ['easebuzz', easebuzz],
  ['ccavenue', ccAvenue],
  ['razorpay_collectnow', collectNow],
]);

export function gatewayOf({
  company,
  ofService,
}: Pick<GatewayAccount, 'company' | 'ofService'>): Gateway | undefined {
  const lower = company.toLowerCase();
  if (ofService) return serviceGateways.get(lower);
  return gateways.get(anyCase.includes(lower) ? lower : company);
}

/** The accounts by their ids, as the portal sends them: only those through which the payment can start. */
export function gatewayAccounts(
  accounts: Record<string, Reply> | undefined,
  { takenBy }: Pick<Payment, 'takenBy'> = {},
): GatewayAccount[] {
  return Object.entries(accounts ?? {})
    .map(([id, { paymentGatewayCompany = '', key }]) => ({ id, company: String(paymentGatewayCompany), key }))
    .filter(({ company }) => gatewayOf({ company }) && (!takenBy || takenBy.includes(company)));
}
