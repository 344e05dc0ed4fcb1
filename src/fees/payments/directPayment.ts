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
} from './feeRequests';

interface DirectFee {
  head: { feeStructureId: Id; type: string; typeId: Id; amount: number | string; feeHeadName?: string };
  department: { streamId: Id; groupId: Id };
  /** At most what the head still owes. */
  due: Paise;
  numberOfTimes?: number;
  optional?: boolean;
  isInstallment?: boolean;
  /** The learner's own stream and semester; a parent's payment names none. */
  semester?: { streamId?: Id; groupId?: Id };
}

/** Pays one fee head from the dashboard, by RazorPay or CCAvenue. */
export function directPayment(payer: FeePayer, fee: DirectFee): Payment {
  const { head, department, due, numberOfTimes = 1, optional = false, isInstallment = false, semester } = fee;
  const amount = toRupees(due);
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
    payer: payer.kind,
    due,
    title: head.feeHeadName || 'installment',
    backTo: feeArea[payer.kind],
    takenBy: ['RazorPay', 'CCAvenue'],
    order: (account) => feeOrder(payer, due, account),
    record: (order) => ({
      path: feesLearner,
      action: 'addTransactionHistory',
      payload: {
        ...recordOf(payer, order),
        amount,
        sid: department.streamId,
        groupId: department.groupId,
        feeHeadObj,
      },
    }),
    reports: (answer, order, recordId) => {
      if (order.account.company === 'CCAvenue') return [ccAvenueReport(payer, answer, recordId)];
      const details = {
        iid: payer.instituteId,
        student_id: payer.studentId,
        thirdPartyResponse: answer.response,
        feeHeadObj,
        StudentName: payer.name,
        mobileNo: payer.mobileNumber,
        acayr: payer.yearId,
        amount,
        no_of_times: numberOfTimes,
        gatewayCompanyName: order.account.company,
        txnid: '',
        email: payer.email,
        firstname: payer.firstName,
        selectedGateWayId: order.account.id,
        RRN: '',
      };
      return [
        {
          path: feesLearner,
          action: 'updateTransactionHistory',
          payload: {
            ...answerOf(payer, answer, order, recordId),
            ...(semester && { stream_id: semester.streamId, group_id: semester.groupId }),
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
    enquiry: (order) => feeEnquiry(payer, order.id),
  };
}
