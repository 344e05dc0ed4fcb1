import { makeApiCall, toLoad } from '@/api';
import { escapeHtml, formatDate } from '@/basics';
import type { Account } from '@/storage';
import { texts } from '../records';
import { reattemptScript } from './reattempt';
import { studyWords } from './requests';

/** What the learner has paid, or tried to pay, for taking a test again. */
export const getPayments = (account: Account, testId: string) =>
  toLoad(
    makeApiCall[account.kind],
    reattemptScript,
    'getReceiptDetailsForLMS',
    {
      institute_id: account.instituteId,
      userId: account.userId,
      examUniqueId: testId,
      userRole: 'learner',
    },
    ({ receiptDetails }) =>
      Object.values(receiptDetails ?? {}).map((payment) =>
        texts(payment as object, 'uid', 'amount', 'date', 'paymentStatus', 'referenceNo'),
      ),
    { accept: ({ success }) => String(success) === 'true', words: studyWords },
  );

export type ReattemptPaid = ReturnType<ReturnType<typeof getPayments>['read']>[number];

export const dayOf = ({ date }: ReattemptPaid) => formatDate(date.replaceAll('/', '-'), 'Do MMM, YYYY');

/** The receipt as a page to keep. */
export const receiptHtml = ({ amount, referenceNo }: ReattemptPaid, recipient: string) => `<html>
<body style="font-family: sans-serif; text-align: center; padding: 40px">
<h1 style="color: #15803d">Payment Success</h1>
<p>You've successfully paid the money.</p>
<p style="font-size: 32px; font-weight: bold; margin: 32px 0 0">₹ ${escapeHtml(amount)}</p>
<p>One time amount</p>
<div style="text-align: left; margin-top: 40px">
<p>Recipient  : <br><b>${escapeHtml(recipient)}</b></p>
<p>Reference No.  : <br><b>${escapeHtml(referenceNo)}</b></p>
</div>
</body>
</html>`;
