import { type Paise, toPaise, toRupees } from '@/basics';
import type { Payment } from '@/payments';
import type { Account, Id } from '@/storage';
import {
  answerOf,
  ccAvenueReport,
  feeEnquiry,
  feeOrder,
  feesLearner,
  feesOf,
  recordOf,
  source,
} from './feeRequests';

export interface OptionalFeeHead {
  feeStructureId: Id;
  feeHeadName?: string;
  amount: number | string;
  type: string;
  typeId: Id;
  facility?: string;
}

interface OptionalFee {
  head: OptionalFeeHead;
  numberOfTimes: number;
  note: string;
  /** The department and semester that the payment belongs to. */
  department: { streamId: Id; groupId: Id };
}

export const optionalFeeDue = ({ head, numberOfTimes }: Pick<OptionalFee, 'head' | 'numberOfTimes'>): Paise =>
  toPaise(head.amount) * numberOfTimes;

/** Pays an optional fee head one or several times. */
export function optionalPayment(account: Account, fee: OptionalFee): Payment {
  const { head, numberOfTimes, note, department } = fee;
  const due = optionalFeeDue(fee);
  const amount = toRupees(due);
  const facility = head.facility ?? '';
  const paid = {
    type: head.type,
    amount: head.amount,
    currentPaidAmount: amount,
    no_of_times: numberOfTimes,
    note,
    typeId: head.typeId,
    facility,
  };
  return {
    due,
    title: head.feeHeadName || 'installment',
    name: head.feeHeadName || 'Optional Fees',
    ...feesOf(account, head),
    // Who hasn't paid finds the form there as it was.
    backTo: account.kind === 'parent' ? 'OptionalFeesForParent' : 'OptionalFees',
    order: (gateway) => feeOrder(account, due, gateway),
    record: (order) => ({
      path: feesLearner,
      action: 'addTransactionHistory',
      payload: {
        ...recordOf(account, order),
        amount,
        sid: department.streamId,
        groupId: department.groupId,
        feeHeadObj: {
          [head.feeStructureId]: {
            feeheadList: [paid],
            streamId: department.streamId,
            groupId: department.groupId,
            templateCurrentAmount: amount,
            updatedTotalAmount: amount,
            facility,
          },
        },
        openPaymentGatewayOrOrderIdResponse: order.details,
        isDirectPayment: 'yes',
        facility,
        source,
      },
    }),
    reports: (answer, order, recordId) => [
      order.gateway.company === 'CCAvenue'
        ? ccAvenueReport(account, answer, recordId)
        : {
            path: feesLearner,
            action: 'updateTransactionHistory',
            payload: {
              ...answerOf(account, answer, order, recordId),
              no_of_times: numberOfTimes,
              amount,
              source,
              facility,
            },
          },
    ],
    enquiry: (order) => feeEnquiry(account, order.id),
  };
}
