import type { Catalogue } from '../contract';

/** Payment gateways and requests for payments made elsewhere. */
export const payments: Catalogue = {
  'api-app/fees/V1/Setting/feesPaymentGateway.php': {
    FetchFeesPaymentGatewayAccountList: { 'learner, parent': 'iid, defaultPaymentGateway: true' },
  },
  'api-app/fees/feesPaymentGateway.php': {
    GetFeesPaymentGatewayAccountList: { learner: 'iid, bankDetailRequired=true' },
  },
  'api-app/fees/feesPaymentRequest.php': {
    validateNeftTransactionId: {
      learner: 'iid, transactionId',
      parent: 'iid, transactionId: text',
    },
    feesAddPaymentRequests: {
      learner: [
        `
          institute_id, student_id, amount, sid, groupId, selectedAcaYr, feeHeadObj: record,
          applicableFineAmount, fineHeadId, installment_no, fineCalculationObject,
          payment_mode=neft|rtgs|dd|cheque|, utr_number, cheque_dd_number, drawee_bank_name,
          transaction_date: text, facility=academic|hostel, amountFromPreviousExcess, file[]: file`,
        `
          institute_id, student_id, amount: number, sid, groupId, selectedAcaYr, feeHeadObj: record,
          applicableFineAmount: number, fineHeadId, fineCalculationObject: record, installment_no,
          payment_mode=neft|rtgs|dd|cheque|, utr_number: text, cheque_dd_number: text,
          drawee_bank_name: text, transaction_date: text, facility=academic|hostel|transport|other,
          amountFromPreviousExcess: number, file[]: file`,
      ],
      parent: `
        institute_id, student_id, amount: number, sid?, groupId?, selectedAcaYr, feeHeadObj: record,
        applicableFineAmount: number, fineHeadId, fineCalculationObject: record, installment_no,
        payment_mode=neft|rtgs|dd|cheque|, utr_number: text, cheque_dd_number: text,
        drawee_bank_name: text, transaction_date: text, facility=academic|hostel|transport|other,
        file[]: file`,
    },
  },
  'api-app/fees/paymentGatewayStatusCheckAPICall.php': {
    transactionStatusEnquiry: {
      'learner, parent': 'institute_id, order_id',
      parent: 'institute_id, order_id, source: version',
    },
  },
  'api-app/paymentGateway/ccAvenueGateway.php': {
    ccAvenueGetEncodedRequest: { 'learner, parent': 'institute_id, amount, gateway_id' },
  },
};
