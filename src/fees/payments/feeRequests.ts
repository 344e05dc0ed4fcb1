import { appConfig, type Paise, toRupees } from '@/basics';
import type { GatewayAccount, GatewayAnswer, Order, Payment, PortalRequest, Report } from '@/payments';
import type { Account, Id } from '@/storage';
import { getLatestAttempts } from '../requests';

export const source = appConfig.appVersion;
export const feesLearner = 'api-app/fees/feesLearner.php';
export const newFeesLearner = 'api-app/fees/V1/feesLearner.php';

const nobody = { FirstName: '', EmailId: '', LastName: '', phone: '', ErpId: '' };

/** Asks for an order at the newer script, which also serves the bank's own gateway. */
export const newOrder = (
  { instituteId, learnerId }: Account,
  due: Paise,
  { id, company }: GatewayAccount,
  studentDetails: Record<keyof typeof nobody, string> = nobody,
): PortalRequest => ({
  path: newFeesLearner,
  action: 'InitiatePaymentGateway',
  payload: {
    gateWayId: id,
    iid: instituteId,
    student_id: learnerId,
    amount: toRupees(due),
    gateway: company,
    directIndirect: 'indirect',
    studentDetails,
  },
});

export const ccAvenueOrder = (
  { instituteId }: Account,
  due: Paise,
  { id }: GatewayAccount,
): PortalRequest => ({
  path: 'api-app/paymentGateway/ccAvenueGateway.php',
  action: 'ccAvenueGetEncodedRequest',
  payload: { institute_id: instituteId, amount: toRupees(due), gateway_id: id },
});

/** Asks for an order; `more` goes to the gateways that answer inside the application. */
export function feeOrder(
  account: Account,
  due: Paise,
  gateway: GatewayAccount,
  more: { facility?: string } = {},
): PortalRequest {
  if (gateway.company === 'CCAvenue') return ccAvenueOrder(account, due, gateway);
  if (gateway.company.toLowerCase() === 'eazypay') return newOrder(account, due, gateway);
  return {
    path: feesLearner,
    action: 'OpenPaymentGateway',
    payload: {
      gateWayId: gateway.id,
      iid: account.instituteId,
      student_id: account.learnerId,
      amount: toRupees(due),
      gateway: gateway.company,
      ...more,
      studentDetails: {},
    },
  };
}

export const feeEnquiry = ({ instituteId }: Account, orderId: Id): PortalRequest => ({
  path: 'api-app/fees/paymentGatewayStatusCheckAPICall.php',
  action: 'transactionStatusEnquiry',
  payload: { institute_id: instituteId, order_id: orderId },
});

const orNothing = (value: unknown) => (['', 'null'].includes(String(value ?? '')) ? 0 : value);

/** How the gateway's hosted page ended, in its own words; what it leaves out is left out. */
export function ccAvenueReport(account: Account, { response }: GatewayAnswer, recordId: Id): Report {
  const { bank_ref_no, order_status, amount } = response;
  return {
    path: feesLearner,
    action: 'updateTransactionHistory',
    payload: {
      institute_id: account.instituteId,
      unique_id: recordId,
      transaction_id: bank_ref_no === undefined ? undefined : orNothing(bank_ref_no),
      gateway_response: JSON.stringify(response),
      transaction_status: order_status === undefined ? undefined : orNothing(order_status),
      amount,
      source,
    },
  };
}

/** What every record of a fee payment says about its order. */
export const recordOf = ({ instituteId, learnerId, yearId }: Account, { id, gateway }: Order) => ({
  institute_id: instituteId,
  order_id: id,
  student_id: learnerId,
  gateway_source: gateway.company,
  selectedGateWayId: gateway.id,
  selectedAcaYr: yearId,
});

/** What every report of a fee payment says about the gateway's answer. */
export const answerOf = (
  { instituteId }: Account,
  { reference, response, status }: GatewayAnswer,
  order: Order,
  recordId: Id,
) => ({
  institute_id: instituteId,
  unique_id: recordId,
  transaction_id: reference,
  orderId: order.id,
  gateway_response: JSON.stringify(response),
  transaction_status: status,
});

/**
 * Payments of one year may be for the same fees, in whatever way they name them; an optional fee stands for itself. The
 * portal's register doesn't tell them apart.
 */
export const feesOf = (
  account: Account,
  optional?: { feeStructureId: Id; typeId: Id },
): Pick<Payment, 'paysFor' | 'registered'> => {
  const { learnerId, yearId } = account;
  const names = optional ? [optional.feeStructureId, optional.typeId] : [];
  return {
    paysFor: ['fees', learnerId, yearId, ...names].join(' '),
    registered: () => getLatestAttempts(account),
  };
};

/** Where the result of a fee payment leads back to. */
export const feeArea = ({ kind }: Account) =>
  kind === 'parent' ? 'ParentFeeBottomNavigator' : 'FeesBottomNavigator';
