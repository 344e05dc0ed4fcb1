import { type Paise, toPaise, toRupees } from '@/basics';
import type { Payment } from '@/payments';
import type { Id } from '@/storage';
import type { FeePayer } from './feePayer';
import {
  answerOf,
  ccAvenueReport,
  feeArea,
  feeEnquiry,
  feeOrder,
  feesLearner,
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
export function optionalPayment(payer: FeePayer, fee: OptionalFee): Payment {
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
    payer: payer.kind,
    due,
    title: head.feeHeadName || 'installment',
    backTo: feeArea[payer.kind],
    order: (account) => feeOrder(payer, due, account),
    record: (order) => ({
      path: feesLearner,
      action: 'addTransactionHistory',
      payload: {
        ...recordOf(payer, order),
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
      order.account.company === 'CCAvenue'
        ? ccAvenueReport(payer, answer, recordId)
        : {
            path: feesLearner,
            action: 'updateTransactionHistory',
            payload: {
              ...answerOf(payer, answer, order, recordId),
              no_of_times: numberOfTimes,
              amount,
              source,
              facility,
            },
          },
    ],
    enquiry: (order) => feeEnquiry(payer, order.id),
  };
}
