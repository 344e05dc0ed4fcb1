/*
 * Describes the fee for another attempt at a failed test in the form that the common payment code
 * works through. The order supplies the amount and its own id, the record notes both at the portal
 * before the outcome is known, and the report adds the outcome. Report and enquiry find that
 * record again by its id, sent as unique_id.
 */
import { readNow } from '@/api';
import { formatDate } from '@/basics';
import type { Enquiry, GatewayAccount, Payment } from '@/payments';
import type { Account, Id } from '@/storage';
import { standingIn } from '../player/standing';
import { getMyCourse, type TestOf } from './requests';

/**
 * Exported because the payment history asks the same script.
 */
export const reattemptScript = 'api-app/lms/lmsPaymentGateway.php';
const path = reattemptScript;

/** Asks what became of an earlier payment. */
export const reattemptEnquiry = ({ instituteId }: Account, recordId: Id): Enquiry => ({
  path,
  action: 'checkStatusForLMS',
  payload: { institute_id: instituteId, unique_id: recordId },
  answersPlainly: true,
});

/** The order brings its own key. */
export const reattemptGateway: GatewayAccount = { id: '', company: 'RazorPay' };

/** Another attempt at a failed test: the portal opens it with the confirmed payment. */
export function reattemptPayment(account: Account, test: TestOf): Payment {
  const place = { institute_id: account.instituteId };
  return {
    due: 0,
    // The fee is not known before the order is made, hence the 0 above; it comes as text or number
    // in the details.
    dueIn: ({ details }) => Number(details.amount),
    title: 'Re-attempt Fee',
    name: 'Re-attempt Fee',
    paysFor: `test ${test.testId}`,
    backTo: 'CourseStudy',
    // What is on the screen may be older than the last payment.
    stillDue: async () =>
      standingIn(await readNow(getMyCourse(account, test.courseId)), test.testId) === 'failed',
    // This action calls the institute iid, so the shared place can't be used here.
    order: () => ({ path, action: 'getOrderIdForLMSCourse', payload: { iid: account.instituteId } }),
    record: ({ id, gatewayId, details }) => ({
      path,
      action: 'addTransactionHistoryForLMSCourse',
      payload: {
        ...place,
        lms_userCoursesUniqueId: test.course.learnerUid,
        entryFrom: 'exam_re_attempt',
        gatewayOrderId: gatewayId,
        examUniqueId: test.testId,
        student_id: account.userId,
        courseId: test.courseId,
        userRole: 'learner',
        order_id: id,
        amount: details.amount,
        addedOn: formatDate(new Date(), 'YYYY-MM-DD HH:mm:ss'),
      },
    }),
    // Only a successful payment has an id from the gateway; otherwise the order's own id stands in
    // as the transaction.
    reports: ({ status, response }, { id, details }, recordId) => [
      {
        path,
        action: 'updateTransactionHistoryForLMSCourse',
        payload: {
          ...place,
          unique_id: recordId,
          amount: details.amount,
          transaction_id: status === 'success' ? response.razorpay_payment_id : id,
          gateway_response: response,
          transaction_status: status,
        },
      },
    ],
    // The record's id is enough to ask by, so the order is ignored.
    enquiry: (_order, recordId) => reattemptEnquiry(account, recordId),
  };
}
