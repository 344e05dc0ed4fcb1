/*
 * Lists what a learner paid for new attempts at one test, and writes the receipt for one such
 * payment. The portal's records become rows of the transaction log, and receiptHtml takes such a
 * row. The request names no page: everything comes in one reply, hence the endless page size.
 */
import { acceptTrue, makeApiCall, toList } from '@/api';
import { escapeHtml, listIn } from '@/basics';
import type { TransactionLogRow } from '@/payments';
import type { Account } from '@/storage';
import { texts } from '../records';
import { reattemptScript } from './reattempt';
import { studyWords } from './requests';

export interface ReattemptPaid extends TransactionLogRow {
  /**
   * Kept as the portal's text and printed on the receipt unchanged, apart from escaping.
   */
  amount: string;
  /** The reference number, as the receipt names it. */
  transaction_id: string;
}

const readPayment = (payment: object): ReattemptPaid => {
  const { uid, amount, date, paymentStatus, referenceNo } = texts(
    payment,
    'uid',
    'amount',
    'date',
    'paymentStatus',
    'referenceNo',
  );
  // Slashes in the date become dashes: 05/01/2026 turns into 05-01-2026. An empty status is shown
  // as "not confirmed" and not left blank.
  return {
    uniqueId: uid,
    timestamp: date.replaceAll('/', '-'),
    transaction_id: referenceNo,
    amount,
    transaction_status: paymentStatus || 'not confirmed',
  };
};

/** What the learner has paid, or tried to pay, for taking a test again. */
export const getPayments = (account: Account, testId: string) =>
  toList<ReattemptPaid>(
    makeApiCall[account.kind],
    reattemptScript,
    'getReceiptDetailsForLMS',
    () => ({
      institute_id: account.instituteId,
      userId: account.userId,
      examUniqueId: testId,
      userRole: 'learner',
    }),
    {
      accept: acceptTrue,
      // listIn stands between the reply and the rows, as receiptDetails is not typed as a list.
      rows: ({ receiptDetails }) => listIn<object>(receiptDetails).map(readPayment),
      keyOf: ({ uniqueId }) => String(uniqueId),
      pageSize: Number.POSITIVE_INFINITY,
      words: studyWords,
    },
  );

/** The receipt as a page to keep. */
export const receiptHtml = ({ amount, transaction_id }: ReattemptPaid, recipient: string) => `<html>
<body style="font-family: sans-serif; text-align: center; padding: 40px">
<h1 style="color: #15803d">Payment Success</h1>
<p>You've successfully paid the money.</p>
<p style="font-size: 32px; font-weight: bold; margin: 32px 0 0">₹ ${escapeHtml(amount)}</p>
<p>One time amount</p>
<div style="text-align: left; margin-top: 40px">
<p>Recipient  : <br><b>${escapeHtml(recipient)}</b></p>
<p>Reference No.  : <br><b>${escapeHtml(transaction_id)}</b></p>
</div>
</body>
</html>`;
