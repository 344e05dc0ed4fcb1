/*
 * Takes a learner through paying for an exam form: choosing a gateway, opening an order, asking
 * how it went and recording the result. The order belongs to the gateways, while the exam section
 * keeps its own payment record, joined to it by orderId. Recording a success is what moves the
 * application from "Payment Configured" to "Payment Completed".
 */
import { gatewayAccounts, inPaise, inRupees } from '#portal/features/fees/feeData';
import { gatewayPatience } from '#portal/features/payments/paymentRecords';
import { type Handlers, ok, only, own, refused } from '#portal/handlers';
import { gatewayOrder, gatewaysAddress, openOrder } from '#portal/institute/gateways';
import { byId } from '#portal/lists';
import { returnPages } from '#portal/returnPages';
import { base64 } from '#portal/text';
import { examFeePayments, examFormOf, feeOf } from './examFormData';

/**
 * The check below answers open and failed orders before it looks here, so only the words for paid
 * and cancelled are sent.
 */
const words = { open: '', paid: 'success', failed: 'failure', cancelled: 'userCancelled' };

/** The exam section books only what it is told. */
export const examFormPayments: Handlers = {
  'api-app/fees/feesPaymentGateway.php': {
    GetFeesPaymentGatewayAccountList: only('student', ({ account }) =>
      ok({
        data: Object.fromEntries(
          gatewayAccounts
            .filter(({ instituteId }) => instituteId === account.instituteId)
            .map(({ id, company, name }) => [
              id,
              { paymentGatewayCompany: company, accountName: name, isDefault: id === '9' ? 'yes' : 'no' },
            ]),
        ),
      }),
    ),
  },
  'api-app/assessment/paymentGateway/paymentGateway.php': {
    generatePaymentOrderId: own('studentId', ({ payload, account, world }) => {
      const form = examFormOf(world, payload.form_Id);
      const company = byId(gatewayAccounts, payload.selected_gateway_id)?.company;
      if (company !== 'CCAvenue' && company !== 'Easebuzz')
        return refused('This payment gateway is not set up.');
      // Covers an unknown form, one not yet sent, one waiting for approval and one already paid.
      // Past this line the form is known to exist.
      if (form?.applications[account.id]?.state !== 'Payment Configured')
        return refused('Nothing is to be paid for this form.');
      // Compared in whole paise, where sums are exact: heads of 1250.50 and 200 rupees make
      // 145050.
      const amount = inPaise(payload.amount);
      if (amount !== feeOf(form)) return refused('The fee of this form has changed. Please open it again.');
      const returnTo = company === 'CCAvenue' ? returnPages.examFees : returnPages.Easebuzz;
      const { id, orderId } = openOrder(world, { company, amount }, { returnTo });
      // Numbers follow the length of the list, 701 first and then 702, so they stay unique only as
      // long as no payment is removed.
      const payment = {
        id: String(701 + examFeePayments(world).length),
        orderId,
        formId: form.id,
        learnerId: account.id,
        status: 'initiated',
      };
      examFeePayments(world).push(payment);
      // The insertId is what updateAssessmentTransactionHistory expects back as unique_id.
      // CCAvenue gets the order as encoded JSON in rupees, Easebuzz the address of the payment
      // page.
      return ok({
        orderId,
        gateway: company,
        paymentTransaction: { insertId: Number(payment.id) },
        ...(company === 'CCAvenue'
          ? {
              encVal: base64(JSON.stringify({ order_id: orderId, amount: inRupees(amount) })),
              ccAvenueAccess: 'AVSTANDIN',
            }
          : { data: { status: 1, data: `${gatewaysAddress(world)}pay/${id}` } }),
      });
    }),
    assessmentCheckTransactionStatus: only('student', ({ payload, world }) => {
      const order = gatewayOrder(world, payload.order_id);
      if (!order || order.company !== payload.gatewayName) return refused('There is no such order.');
      // Counted before the comparison, so with a patience of 2 the first two enquiries hear
      // "pending" and the third gets the outcome.
      order.enquiries += 1;
      if (order.state === 'open' || order.enquiries <= gatewayPatience(world).enquiries)
        return ok({ status: 'pending' });
      if (order.state === 'failed')
        return ok({ status: 'fail', message: 'The bank has declined the payment.' });
      // A cancelled payment also goes out under the status "success"; only the inner word tells it
      // from a paid one.
      const word = words[order.state];
      return ok({
        status: 'success',
        data: { msg: { status: word, bank_ref_num: order.state === 'paid' ? order.reference : '' } },
        ...(order.company === 'CCAvenue' && { gatewayResponse: word }),
      });
    }),
    updateAssessmentTransactionHistory: own('studentId', ({ payload, world }) => {
      const payment = byId(examFeePayments(world), payload.unique_id);
      const form = examFormOf(world, payment?.formId);
      if (!payment || !form) return refused('There is no such transaction.');
      payment.status = payload.transaction_status;
      // Found through the learner and form stored with the payment, not through the payload.
      const application = form.applications[payment.learnerId];
      // Any other status is noted on the payment alone, so the application stays payable and a new
      // order can be opened.
      if (application && payment.status === 'success') application.state = 'Payment Completed';
      return ok({ status: 'success', message: 'The transaction has been updated.' });
    }),
  },
};
