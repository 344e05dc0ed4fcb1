/*
 * Describes the payment for a facility's fees, whole or by installment, as a Payment whose
 * functions build the order, the record, the report and the enquiry. The amounts come ready in
 * paise and are turned into rupees only as they enter a request. Whether a learner or a parent
 * pays decides which endpoint and actions are used.
 */
import { capitalised, toRupees } from '@/basics';
import type { Payment } from '@/payments';
import type { Account, Id } from '@/storage';
import {
  answerOf,
  ccAvenueReport,
  feeArea,
  feeEnquiry,
  feeOrder,
  feesLearner,
  feesOf,
  newFeesLearner,
  recordOf,
  source,
} from './feeRequests';

interface FacilityFees {
  facility: 'academic' | 'hostel' | 'transport' | 'other';
  /** What is paid by fee structure: only the heads that get something. */
  feeHeadObj: Record<string, { streamId: Id; groupId: Id; feeheadList: object[] }>;
  /** In whole paise: heads, fine and excess, and what is left to pay. */
  amount: { heads: number; fine: number; excess: number; due: number };
  /** The installment that is paid; none for the whole fees. */
  installment?: { installment_no: Id; fineHeadId?: Id; fineCalculationObject?: object };
}

/**
 * For these the recorded amount leaves out the excess: with heads of 1000 and an excess of 200
 * rupees, academic records 800 and transport 1000.
 */
const recordsLessExcess = ['academic', 'hostel'];

/** Pays one bank group of a facility's fees. */
export function facilityPayment(account: Account, fees: FacilityFees): Payment {
  const { facility, feeHeadObj, amount, installment } = fees;
  // The record and its later report must follow the same branch, since adding and updating a
  // transaction come in pairs of actions on one endpoint.
  const byLearner = account.kind === 'learner';
  // Its stream and group stand for the whole payment. Object.values lists integer-like keys in
  // ascending order, so this is the lowest such id, whatever was added first. Without any fee
  // structure both ids are undefined.
  const [first] = Object.values(feeHeadObj);
  return {
    due: amount.due,
    title: 'installment',
    name: [`${capitalised(facility)} Fees`, installment && `Installment ${installment.installment_no}`]
      .filter(Boolean)
      .join(', '),
    ...feesOf(account),
    backTo: feeArea(account),
    order: (gateway) => feeOrder(account, amount.due, gateway, { facility }),
    record: (order) => ({
      path: byLearner ? newFeesLearner : feesLearner,
      action: byLearner ? 'addTransactionData' : 'addTransactionHistory',
      payload: {
        ...recordOf(account, order),
        amount: toRupees(amount.heads - (recordsLessExcess.includes(facility) ? amount.excess : 0)),
        sid: first?.streamId,
        groupId: first?.groupId,
        feeHeadObj,
        applicableFineAmount: toRupees(amount.fine),
        fineHeadId: installment?.fineHeadId ?? 0,
        fineCalculationObject: { ...installment?.fineCalculationObject },
        installment_no: installment?.installment_no ?? 0,
        facility,
        openPaymentGatewayOrOrderIdResponse: order.details,
        isDirectPayment: 'no',
        source,
        ...(byLearner && { consumedExcessAmount: toRupees(amount.excess) }),
      },
    }),
    // One report for either kind of gateway. Its amount is what was due, while the record carries
    // the heads' amount and names the fine separately.
    reports: (answer, order, recordId) => [
      order.gateway.company === 'CCAvenue'
        ? ccAvenueReport(account, answer, recordId)
        : {
            path: byLearner ? newFeesLearner : feesLearner,
            action: byLearner ? 'updateTransactionData' : 'updateTransactionHistory',
            payload: {
              ...answerOf(account, answer, order, recordId),
              facility,
              amount: toRupees(amount.due),
              source,
            },
          },
    ],
    enquiry: (order) => feeEnquiry(account, order.id),
  };
}
