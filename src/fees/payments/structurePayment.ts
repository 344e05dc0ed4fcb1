import { decodedName, type Paise, toPaise, toRupees } from '@/basics';
import type { Order, Payment } from '@/payments';
import type { Account, ChildRecord, Id } from '@/storage';
import type { Contact } from './contact';
import {
  answerOf,
  ccAvenueReport,
  feeArea,
  feeEnquiry,
  feeOrder,
  feesLearner,
  feesOf,
  recordOf,
} from './feeRequests';

interface StructureFees {
  feeStructureId: Id;
  structure: { templateName?: string; streamId: Id; groupId: Id; templateTotalAmount: number | string };
  /** Every head of the structure, those that owe nothing too. */
  heads: { type: string; feeHeadId: Id; amount: number | string; typeID: Id; due: Paise }[];
  due: Paise;
  contact: Contact;
  child: Pick<ChildRecord, 'studentFirstName' | 'studentLastName' | 'studentEmail'>;
}

/** This record goes by the gateway's own order id, where there is one. */
const named = (order: Order): Order => ({ ...order, id: order.gatewayId || order.id });

/** A parent pays all that one fee structure still owes, by RazorPay or CCAvenue. */
export function structurePayment(account: Account, fees: StructureFees): Payment {
  const { feeStructureId, structure, due, contact, child } = fees;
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
    due,
    title: 'installment',
    name: structure.templateName || 'Fees',
    ...feesOf(account),
    backTo: feeArea(account),
    takenBy: ['RazorPay', 'CCAvenue'],
    order: (gateway) => feeOrder(account, due, gateway),
    record: (order) => ({
      path: feesLearner,
      action: 'addTransactionHistory',
      payload: { ...recordOf(account, named(order)), amount, sid: streamId, groupId, feeHeadObj },
    }),
    reports: (answer, order, recordId) => {
      if (order.gateway.company === 'CCAvenue') return [ccAvenueReport(account, answer, recordId)];
      const { orderId: _, ...told } = answerOf(account, answer, order, recordId);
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
            iid: account.instituteId,
            student_id: account.learnerId,
            thirdPartyResponse: answer.response,
            feeHeadObj,
            StudentName: [child.studentFirstName, child.studentLastName].filter(Boolean).join(' '),
            mobileNo: contact.mobileNumber,
            acayr: account.yearId,
            amount,
            gatewayCompanyName: order.gateway.company,
            txnid: '',
            email: decodedName(child.studentEmail),
            firstname: child.studentFirstName,
            selectedGateWayId: order.gateway.id,
            RRN: '',
          },
        },
      ];
    },
    enquiry: (order) => feeEnquiry(account, named(order).id),
  };
}
