import { appConfig, type Paise, toRupees } from '@/basics';
import type { GatewayAccount, GatewayAnswer, Order, PortalRequest, Report } from '@/payments';
import type { Id } from '@/storage';
import type { FeePayer } from './feePayer';

export const source = appConfig.appVersion;
export const feesLearner = 'api-app/fees/feesLearner.php';
export const newFeesLearner = 'api-app/fees/V1/feesLearner.php';

const nobody = { FirstName: '', EmailId: '', LastName: '', phone: '', ErpId: '' };

/** Asks for an order at the newer script, which also serves the bank's own gateway. */
export const newOrder = (
  { instituteId, studentId }: FeePayer,
  due: Paise,
  { id, company }: GatewayAccount,
  studentDetails: Record<keyof typeof nobody, string> = nobody,
): PortalRequest => ({
  path: newFeesLearner,
  action: 'InitiatePaymentGateway',
  payload: {
    gateWayId: id,
    iid: instituteId,
    student_id: studentId,
    amount: toRupees(due),
    gateway: company,
    directIndirect: 'indirect',
    studentDetails,
  },
});

export const ccAvenueOrder = (
  { instituteId }: FeePayer,
  due: Paise,
  { id }: GatewayAccount,
): PortalRequest => ({
  path: 'api-app/paymentGateway/ccAvenueGateway.php',
  action: 'ccAvenueGetEncodedRequest',
  payload: { institute_id: instituteId, amount: toRupees(due), gateway_id: id },
});

/** Asks for an order; `more` goes to the gateways that answer inside the application. */
export function feeOrder(
  payer: FeePayer,
  due: Paise,
  account: GatewayAccount,
  more: { facility?: string } = {},
): PortalRequest {
  if (account.company === 'CCAvenue') return ccAvenueOrder(payer, due, account);
  if (account.company.toLowerCase() === 'eazypay') return newOrder(payer, due, account);
  return {
    path: feesLearner,
    action: 'OpenPaymentGateway',
    payload: {
      gateWayId: account.id,
      iid: payer.instituteId,
      student_id: payer.studentId,
      amount: toRupees(due),
      gateway: account.company,
      ...more,
      studentDetails: {},
    },
  };
}

export const feeEnquiry = ({ instituteId }: FeePayer, orderId: Id): PortalRequest => ({
  path: 'api-app/fees/paymentGatewayStatusCheckAPICall.php',
  action: 'transactionStatusEnquiry',
  payload: { institute_id: instituteId, order_id: orderId },
});

const orNothing = (value: unknown) => (['', 'null'].includes(String(value ?? '')) ? 0 : value);

/** How the gateway's hosted page ended, in its own words; what it leaves out is left out. */
export function ccAvenueReport(payer: FeePayer, { response }: GatewayAnswer, recordId: Id): Report {
  const { bank_ref_no, order_status, amount } = response;
  return {
    path: feesLearner,
    action: 'updateTransactionHistory',
    payload: {
      institute_id: payer.instituteId,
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
export const recordOf = ({ instituteId, studentId, yearId }: FeePayer, { id, account }: Order) => ({
  institute_id: instituteId,
  order_id: id,
  student_id: studentId,
  gateway_source: account.company,
  selectedGateWayId: account.id,
  selectedAcaYr: yearId,
});

/** What every report of a fee payment says about the gateway's answer. */
export const answerOf = (
  { instituteId }: FeePayer,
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

export const feeArea = { learner: 'FeesBottomNavigator', parent: 'ParentFeeBottomNavigator' } as const;
