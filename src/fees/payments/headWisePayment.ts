import { encodeToBase64, type Paise, toRupees } from '@/basics';
import type { Order, Payment } from '@/payments';
import type { Account, Id, LearnerRecord } from '@/storage';
import {
  answerOf,
  ccAvenueOrder,
  feeArea,
  feeEnquiry,
  feesOf,
  newFeesLearner,
  newOrder,
  recordOf,
  source,
} from './feeRequests';

interface HeadWiseFees {
  /** Entered amounts and fines together. */
  due: Paise;
  studentSid: Id;
  studentGid: Id;
  /** Only what is paid, each under the outer key "undefined". */
  installmentObj: object;
  feeStructureObj: object;
  /** The learner as stored: the names travel in Base64 twice. */
  record: Pick<LearnerRecord, 'firstName' | 'lastName' | 'email' | 'mobileNumber' | 'studentTextId'>;
}

/** A Razorpay order goes by its receipt here. */
const named = (order: Order): Order => ({ ...order, id: order.details.receipt ?? order.id });

/** Pays installments and fee structures head by head; RazorPay, Easebuzz and CCAvenue take it. */
export function headWisePayment(account: Account, fees: HeadWiseFees): Payment {
  const { due, record: learner } = fees;
  const studentDetails = {
    FirstName: encodeToBase64(learner.firstName),
    EmailId: learner.email,
    LastName: encodeToBase64(learner.lastName),
    phone: learner.mobileNumber,
    ErpId: learner.studentTextId,
  };
  return {
    due,
    title: 'Installment',
    name: 'Fees',
    ...feesOf(account),
    backTo: feeArea(account),
    takenBy: ['RazorPay', 'Easebuzz', 'CCAvenue'],
    order: (gateway) =>
      gateway.company === 'CCAvenue'
        ? ccAvenueOrder(account, due, gateway)
        : newOrder(account, due, gateway, studentDetails),
    record: (order) => ({
      path: newFeesLearner,
      action: 'addTransactionData',
      payload: {
        ...recordOf(account, named(order)),
        amount: toRupees(due),
        groupId: fees.studentGid,
        sid: fees.studentSid,
        isDirectPayment: 'no',
        source,
        headWiseDistributionSource: 'table',
        installmentObj: fees.installmentObj,
        feeStructureObj: fees.feeStructureObj,
        openPaymentGatewayOrOrderIdResponse: order.details,
      },
    }),
    reports: (answer, order, recordId) => [
      {
        path: newFeesLearner,
        action: 'updateTransactionData',
        payload: {
          ...answerOf(account, answer, named(order), recordId),
          gateway_response: answer.response,
          amount: toRupees(due),
          facility: 'academic',
          source,
        },
      },
    ],
    enquiry: (order) => feeEnquiry(account, named(order).id),
  };
}
