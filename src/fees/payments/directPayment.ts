/*
 * Describes the payment of a single fee head as a Payment: the order, the record, the reports of
 * the gateway's answer and the enquiry. Nothing is sent from here directly; the object holds
 * functions that build each request when they are called. The same feeHeadObj goes into the record
 * and into the reports, so all of them name the same head and amount.
 */
import { type Paise, toPaise, toRupees } from '@/basics';
import type { Payment } from '@/payments';
import type { Account, Id } from '@/storage';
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

interface DirectFee {
  head: { feeStructureId: Id; type: string; typeId: Id; amount: number | string; feeHeadName?: string };
  department: { streamId: Id; groupId: Id };
  /** Who pays, for the office. */
  contact: Contact;
  /** At most what the head still owes. */
  due: Paise;
  /**
   * Only passed on in the reports. It does not multiply due, which must already cover all the
   * times.
   */
  numberOfTimes?: number;
  optional?: boolean;
  /**
   * Sent only for a fee that is not optional.
   */
  isInstallment?: boolean;
}

/** Pays one fee head from the dashboard, by RazorPay or CCAvenue. */
export function directPayment(account: Account, fee: DirectFee): Payment {
  const { head, department, contact, due, numberOfTimes = 1, optional = false, isInstallment = false } = fee;
  const amount = toRupees(due);
  // The learner may not have chosen a semester yet; without one the portal refuses the report.
  const semester = account.groupId === undefined ? department : account;
  // With a head of 1000 rupees and 400 due, currentPaidAmount is 400 and templateBalance 600. The
  // subtraction is done in paise and turned into rupees afterwards.
  const feeHeadObj = {
    [head.feeStructureId]: {
      feeheadList: [{ type: head.type, amount: head.amount, currentPaidAmount: amount, typeId: head.typeId }],
      streamId: department.streamId,
      groupId: department.groupId,
      templateTotalAmount: head.amount,
      templateBalance: toRupees(toPaise(head.amount) - due),
      templateCurrentAmount: amount,
    },
  };
  return {
    due,
    title: head.feeHeadName || 'installment',
    name: head.feeHeadName || 'Fees',
    ...feesOf(account, optional ? head : undefined),
    backTo: feeArea(account),
    takenBy: ['RazorPay', 'CCAvenue'],
    order: (gateway) => feeOrder(account, due, gateway),
    // Filed under the department of the fee, whereas a learner's report below uses the semester of
    // the account if there is one.
    record: (order) => ({
      path: feesLearner,
      action: 'addTransactionHistory',
      payload: {
        ...recordOf(account, order),
        amount,
        sid: department.streamId,
        groupId: department.groupId,
        feeHeadObj,
      },
    }),
    reports: (answer, order, recordId) => {
      // CCAvenue gets this one report in place of the two below.
      if (order.gateway.company === 'CCAvenue') return [ccAvenueReport(account, answer, recordId)];
      const details = {
        iid: account.instituteId,
        student_id: account.learnerId,
        thirdPartyResponse: answer.response,
        feeHeadObj,
        StudentName: contact.name,
        mobileNo: contact.mobileNumber,
        acayr: account.yearId,
        amount,
        no_of_times: numberOfTimes,
        gatewayCompanyName: order.gateway.company,
        txnid: '',
        email: contact.email,
        firstname: contact.firstName,
        selectedGateWayId: order.gateway.id,
        RRN: '',
      };
      // The first report updates the transaction with the gateway's answer and takes the heads as
      // a JSON string. The second updates the payment details, takes them as an object and is
      // marked once. An optional fee has its own action there, with the ids of head, department
      // and transaction added.
      return [
        {
          path: feesLearner,
          action: 'updateTransactionHistory',
          payload: {
            ...answerOf(account, answer, order, recordId),
            ...(account.kind === 'learner' && { stream_id: semester.streamId, group_id: semester.groupId }),
            no_of_times: numberOfTimes,
            fee_head_object: JSON.stringify(feeHeadObj),
          },
        },
        {
          path: feesLearner,
          once: true,
          action: optional ? 'updateDirectPaymentDetails' : 'updatePaymentDetails',
          payload: optional
            ? {
                ...details,
                templateId: head.feeStructureId,
                typeId: head.typeId,
                type: head.type,
                ...department,
                transactionHistoryId: recordId,
              }
            : { ...details, isInstallment },
        },
      ];
    },
    enquiry: (order) => feeEnquiry(account, order.id),
  };
}
