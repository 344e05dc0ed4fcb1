import { addUp, type Paise, toPaise } from '@/basics';
import type { AmountDue } from './amountDue';
import { type EntryRules, openEntries } from './entries';
import {
  type BankPaymentGroup,
  commonAccounts,
  gatewayWiseHeadObject,
  type PaymentGatewayAccount,
  payableHeads,
} from './feeHeads';

export type PaymentMethod = 'onlinePayment' | 'neft' | 'dd';

/** What follows when the button of a group is pressed. */
export type NextStep =
  | { step: 'refused'; message: string }
  | { step: 'excess' }
  | { step: 'neft' | 'dd' }
  | { step: 'gateway'; accounts: Record<string, PaymentGatewayAccount> };

const refused = (message: string): NextStep => ({ step: 'refused', message });

/** An installment's minimum; a group that can't reach it is paid in full. */
function minimumOf(rules: EntryRules, { bankId, templates }: BankPaymentGroup): Paise {
  const { installment } = rules;
  if (installment?.is_min_amount !== 'yes') return 0;
  const share = gatewayWiseHeadObject(openEntries(rules).templates).find((one) => one.bankId === bankId);
  const balance = addUp(payableHeads(templates).map((head) => head.balance));
  const inFull = share?.totalAmount || Math.min(balance, toPaise(installment.balance));
  return Math.min(toPaise(installment.minimum_amount), inFull);
}

export function validatedFeeHead(
  rules: EntryRules,
  group: BankPaymentGroup,
  { due }: AmountDue,
  method: PaymentMethod | '',
): NextStep {
  if (due > 0) {
    if (!method) return refused('Please select a payment method to proceed.');
    if (method !== 'onlinePayment') return { step: method };
  }
  // No gateway takes less than a rupee.
  if (group.totalAmount < 100 || (due > 0 && due < 100))
    return refused('Kindly enter amount greater than 1 in fee head.');
  const minimum = minimumOf(rules, group);
  if (group.totalAmount < minimum)
    return refused(`Kindly enter amount greater than ${Math.round(minimum / 100)} in fee head.`);
  if (!group.bankId)
    return refused(
      'One of the selected fee head is not configured for online payment gateway. Please alter your selection and try again.',
    );
  const paying = payableHeads(group.templates).filter(({ currentPaidAmount }) => currentPaidAmount > 0);
  const accounts = commonAccounts(paying);
  if (Object.keys(accounts).length === 0)
    return refused(
      'Selected fee heads are configured with different payment gateway option. Please enter amount in only similar color heads to process for online payment.',
    );
  return due === 0 ? { step: 'excess' } : { step: 'gateway', accounts };
}
