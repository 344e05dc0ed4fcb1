import { decodedName, type Paise, toPaise, toRupees } from '@/basics';
import type { Order, Payment } from '@/payments';
import type { ChildRecord, Id } from '@/storage';
import type { FeePayer } from './feePayer';
import {
  answerOf,
  ccAvenueReport,
  feeArea,
  feeEnquiry,
  feeOrder,
  feesLearner,
  recordOf,
} from './feeRequests';

interface StructureFees {
  feeStructureId: Id;
  structure: { streamId: Id; groupId: Id; templateTotalAmount: number | string };
  /** Every head of the structure, those that owe nothing too. */
  heads: { type: string; feeHeadId: Id; amount: number | string; typeID: Id; due: Paise }[];
  due: Paise;
  child: Pick<ChildRecord, 'studentFirstName' | 'studentLastName' | 'studentEmail'>;
}

/** This record goes by the gateway's own order id, where there is one. */
const named = (order: Order): Order => ({ ...order, id: order.gatewayId || order.id });

/** A parent pays all that one fee structure still owes, by RazorPay or CCAvenue. */
export function structurePayment(payer: FeePayer, fees: StructureFees): Payment {
  const { feeStructureId, structure, due, child } = fees;
  const amount = toRupees(due);
  const { streamId, groupId, templateTotalAmount } = structure;
  const feeHeadObj = {
    [feeStructureId]: {
      feeheadList: fees.heads.map(({ due: paid, ...head }) => ({
        ...head,
        currentPaidAmount: toRupees(paid),
      })),
      streamId,
      groupId,
      templateTotalAmount,
      templateBalance: toRupees(toPaise(templateTotalAmount) - due),
      templateCurrentAmount: amount,
    },
  };
  return {
    payer: payer.kind,
    due,
    title: 'installment',
    backTo: feeArea[payer.kind],
    takenBy: ['RazorPay', 'CCAvenue'],
    order: (account) => feeOrder(payer, due, account),
    record: (order) => ({
      path: feesLearner,
      action: 'addTransactionHistory',
      payload: { ...recordOf(payer, named(order)), amount, sid: streamId, groupId, feeHeadObj },
    }),
    reports: (answer, order, recordId) => {
      if (order.account.company === 'CCAvenue') return [ccAvenueReport(payer, answer, recordId)];
      const { orderId: _, ...told } = answerOf(payer, answer, order, recordId);
      return [
        {
          path: feesLearner,
          action: 'updateTransactionHistory',
          payload: {
            ...told,
            stream_id: streamId,
            group_id: groupId,
            fee_head_object: JSON.stringify(feeHeadObj),
          },
        },
        {
          path: feesLearner,
          once: true,
          action: 'updatePaymentDetails',
          payload: {
            iid: payer.instituteId,
            student_id: payer.studentId,
            thirdPartyResponse: answer.response,
            feeHeadObj,
            StudentName: [child.studentFirstName, child.studentLastName].filter(Boolean).join(' '),
            mobileNo: payer.mobileNumber,
            acayr: payer.yearId,
            amount,
            gatewayCompanyName: order.account.company,
            txnid: '',
            email: decodedName(child.studentEmail),
            firstname: child.studentFirstName,
            selectedGateWayId: order.account.id,
            RRN: '',
          },
        },
      ];
    },
    enquiry: (order) => feeEnquiry(payer, named(order).id),
  };
}
