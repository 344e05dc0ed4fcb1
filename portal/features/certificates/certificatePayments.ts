/*
 * Lets learners pay the fee of a certificate request and fetch the receipt. An attempt is first
 * added to the shared list of payments, then judged by its transaction id, and can afterwards be
 * read back as a log or a receipt. The steps common to service fees come from serviceFees; the
 * code here supplies the payment, the amount due and the way to store an attempt.
 */
import {
  addAttempt,
  attemptLog,
  encodedOrder,
  judgeAttempt,
  serviceAccounts,
  serviceOrder,
} from '#portal/features/payments/serviceFees';
import { type Handlers, ok, only, own, refused } from '#portal/handlers';
import { byId } from '#portal/lists';
import { readableDay } from '#portal/text';
import {
  attemptsFor,
  certificateOf,
  certificateRequestOf,
  feeOf,
  certificatePayments as payments,
} from './certificateData';

/**
 * Goes out with its placeholders unfilled; the receipt handler sends the values beside it as
 * separate fields, under names of their own.
 */
const receiptDesign = `<div style="font-family:sans-serif;padding:32px">
<p>{Organisation_logo}</p><h2>{Organisation_name}</h2>
<h3>Receipt {Receipt_series_name}-{Receipt_number}</h3>
<p>Received from <b>{Student_first_name} {Student_last_name}</b> (GRN {GRN}) on {Payment_date_dd_mm_yyyy}:</p>
<p style="font-size:28px"><b>₹ {paid_amount}</b></p><p>{paid_amount_in_words}</p>
<p>{certificate_title}<br>Transaction {Transaction_id}</p></div>`;

const register = 'api-app/certificate/Public/publicLink.php';

/** The fees of certificates and the register of their payments. */
export const certificatePayments: Handlers = {
  'api-app/certificate/certificatePaymentGateways.php': {
    GetCertificatesPaymentGatewayAccountList: only('student', serviceAccounts),
    certificateCCAvenueGetEncodedRequest: only('student', encodedOrder),
    certificateCheckTransactionStatus: only('student', (asked) => {
      const payment = byId(payments(asked.world), asked.payload.transactionHistoryId);
      // Somebody else's payment is treated just like an unknown one: both are passed on as
      // undefined with an amount of 0. Inside this callback the name hides the imported wrapper.
      const own = payment?.learnerId === asked.account.id ? payment : undefined;
      return judgeAttempt(asked, own, own?.amount ?? 0);
    }),
    certificateGetPaymentTransactionLogs: own('userId', ({ payload, world }) =>
      attemptLog(
        attemptsFor(world, String(payload.certificateRequestId)),
        feeOf(world, payload.certificateRequestId),
      ),
    ),
  },
  [register]: {
    certificateOpenPaymentGateway: own('userId', serviceOrder),
    certificateAddTransactionHistory: own('userId', (asked) => {
      const { payload, account, world } = asked;
      const request = certificateRequestOf(world, payload.certificateRequestId);
      // This covers an unknown request too, because undefined doesn't equal the account's id.
      if (request?.learnerId !== account.id) return refused('There is no such request.');
      // Looked up from the certificate and not read from the payload. The same figure is given as
      // due and stored with the attempt, and it is what judgeAttempt receives later.
      const amount = feeOf(world, request.id);
      // Ids continue the seeded 9101 to 9105, so the first new attempt gets 9106. They stay unique
      // only while nothing is removed from the list.
      return addAttempt(asked, {
        due: amount,
        id: String(9101 + payments(world).length),
        add: (attempt) =>
          payments(world).push({ ...attempt, amount, requestId: request.id, learnerId: account.id }),
      });
    }),
    certificateGetIndividualCollectionDetailsPublic: own('userId', ({ payload, account, world }) => {
      const payment = attemptsFor(world, String(payload.certificateRequestId)).find(
        ({ status }) => status === 'success',
      );
      if (!payment) return refused('This request is not paid.');
      const institute = world.institute(account.instituteId);
      // The stored paise are divided by 100 for the receipt, so 25050 is shown as "250.50".
      return ok({
        data: {
          designTemplate: receiptDesign,
          Organisation_logo: institute?.logo ? world.logoUrl(institute.logo) : null,
          Organisation_name: institute?.name,
          firstName: account.firstName,
          lastName: account.lastName,
          GRN: null,
          seriesName: 'CERT',
          referenceNumber: payment.id,
          paymentDateRaw: readableDay(payment.at),
          paidAmount: (payment.amount / 100).toFixed(2),
          certificateTitle: certificateOf(
            world,
            certificateRequestOf(world, payment.requestId)?.certificateId,
          )?.title,
          transactionId: payment.reference,
        },
      });
    }),
  },
};
