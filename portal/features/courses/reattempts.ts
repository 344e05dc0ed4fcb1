/*
 * Lets a learner take a test again, at once where the course allows it for free, or after a
 * payment. The paid way takes several requests: an order is opened, a payment is recorded for it
 * as initiated, and a report or a status check then ends that payment. Success removes the test's
 * result and progress from the enrolment, which opens the test again. The payments stay in one
 * list in the world, from which receipts are written too.
 */
import { type Asked, type Handler, type Handlers, notAllowed, ok, own, refused } from '#portal/handlers';
import { gatewayOrder, openOrder } from '#portal/institute/gateways';
import { byId, sameId } from '#portal/lists';
import { returnPages } from '#portal/returnPages';
import { day } from '#portal/text';
import { part } from '#portal/world';
import { enrolled } from './courseAccess';
import { type Enrolment, newId, reattemptFee } from './courseData';

/** What a learner pays to take a failed test again. */
interface ReattemptPayment {
  id: string;
  orderId: string;
  learnerId: string;
  testId: string;
  /**
   * Reopening changes this very object, so it has to be the enrolment that the course holds and
   * not a copy.
   */
  enrolment: Enrolment;
  /** In paise. */
  amount: number;
  /**
   * `success` is final, while `failed` can still become `success` through a later report.
   */
  status: 'initiated' | 'success' | 'failed';
  /**
   * Empty while the payment is initiated.
   */
  reference: string;
  at: Date;
}

export const reattemptPayments = part((): ReattemptPayment[] => []);

/** The failed answers go, so that the test is open again wherever the learner continues. */
const reopen = ({ tests, progress }: Enrolment, testId: string) => {
  delete tests[testId];
  // The check is needed because `indexOf` gives -1 for a missing id, and `splice(-1, 1)` would
  // remove the last studied item instead.
  if (progress.includes(testId)) progress.splice(progress.indexOf(testId), 1);
};

/** A payment counts once, however often it is reported. */
function end(payment: ReattemptPayment, status: 'success' | 'failed', reference = '') {
  // Without this stop, a repeated report would wipe the result that the learner has earned since
  // the test was reopened. A failed payment passes, so a late success still reopens the test.
  if (payment.status === 'success') return;
  Object.assign(payment, { status, reference });
  if (status === 'success') reopen(payment.enrolment, payment.testId);
}

const ofPayment =
  (answer: (asked: Asked, payment: ReattemptPayment) => ReturnType<Handler>): Handler =>
  (asked) => {
    const payment = byId(reattemptPayments(asked.world), asked.payload.unique_id);
    // An unknown payment id leaves `payment` undefined, so it is turned away just like somebody
    // else's payment.
    return payment?.learnerId === asked.account.id ? answer(asked, payment) : notAllowed();
  };

/** Taking a failed test again, for nothing or for a fee. */
export const reattempts: Handlers = {
  'api-app/lms/lmsStudentAccount.php': {
    removeTestUserAnswers: enrolled('learner_unique_id', ({ payload, course, enrolment }) => {
      if (course.reattempt !== 'free') return refused('This test can be taken again for a fee.');
      reopen(enrolment, String(payload.exam_unique_id));
      return ok({ message: 'You can take the test again.' });
    }),
  },
  'api-app/lms/lmsPaymentGateway.php': {
    getOrderIdForLMSCourse: ({ world }) => {
      // The price comes from `reattemptFee` and not from the request.
      const { id, orderId, amount } = openOrder(
        world,
        { company: 'RazorPay', amount: reattemptFee },
        { returnTo: returnPages.RazorPay },
      );
      return ok({
        orderId,
        key: 'rzp_standin',
        data: { id, entity: 'order', amount, currency: 'INR', receipt: orderId },
      });
    },
    addTransactionHistoryForLMSCourse: enrolled(
      'lms_userCoursesUniqueId',
      ({ payload, account, enrolment, world }) => {
        const order = gatewayOrder(world, payload.order_id);
        // The amount sent must match the order, and the order's amount is the one stored. It stays
        // in paise until the receipt divides it by 100, so 25000 is shown as `250`.
        if (!order || !sameId(order.amount, payload.amount)) return refused('There is no such order.');
        const id = newId(world);
        reattemptPayments(world).push({
          id,
          orderId: order.orderId,
          learnerId: account.id,
          testId: String(payload.examUniqueId),
          enrolment,
          amount: order.amount,
          status: 'initiated',
          reference: '',
          at: world.now(),
        });
        return ok({ status: 'success', insertId: Number(id) });
      },
    ),
    updateTransactionHistoryForLMSCourse: ofPayment(({ payload }, payment) => {
      const paid = payload.transaction_status === 'success';
      end(payment, paid ? 'success' : 'failed', String(payload.transaction_id));
      return ok({
        status: 'success',
        message: paid ? 'Your payment has been received.' : 'The payment was not completed.',
      });
    }),
    checkStatusForLMS: ofPayment(({ world }, payment) => {
      const order = gatewayOrder(world, payment.orderId);
      // An open order changes nothing, so the learner can ask again later; a state other than open
      // or paid ends the payment as failed. This has to run before the status is read below, or
      // the answer would lag one request behind.
      if (order?.state === 'paid') end(payment, 'success', order.reference);
      else if (order && order.state !== 'open') end(payment, 'failed', order.reference);
      const paid = payment.status === 'success';
      // This script doesn't say `success`.
      return {
        status: paid ? 'success' : payment.status === 'failed' ? 'failed' : 'pending',
        message: paid ? 'Your payment has been received.' : 'The payment has not been received.',
      };
    }),
    getReceiptDetailsForLMS: own('userId', ({ payload, account, world }) =>
      ok({
        receiptDetails: reattemptPayments(world)
          .filter(({ learnerId, testId }) => learnerId === account.id && sameId(testId, payload.examUniqueId))
          .map(({ id, amount, at, status, reference }) => ({
            uid: id,
            amount: String(amount / 100),
            date: day(at).replaceAll('-', '/'),
            paymentStatus: status,
            referenceNo: reference,
          })),
      }),
    ),
  },
};
