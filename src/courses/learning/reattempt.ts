import { makeApiCall, type Reply } from '@/api';
import { formatDate } from '@/basics';
import type { GatewayAccount, Payment } from '@/payments';
import type { Account, Id } from '@/storage';
import type { TestOf } from './requests';

export const reattemptScript = 'api-app/lms/lmsPaymentGateway.php';
const path = reattemptScript;

/** The order alone tells what a re-attempt costs. */
export const orderReattempt = ({ kind, instituteId }: Account) =>
  makeApiCall[kind](path, 'getOrderIdForLMSCourse', { iid: instituteId });

/** Asks what became of an earlier payment. */
export const reattemptEnquiry = ({ instituteId }: Account, recordId: Id) => ({
  path,
  action: 'checkStatusForLMS',
  payload: { institute_id: instituteId, unique_id: recordId },
});

/** The order brings its own key. */
export const reattemptGateway: GatewayAccount = { id: '', company: 'RazorPay' };

/** Another attempt at a failed test: the portal opens it with the confirmed payment. */
export function reattemptPayment(account: Account, test: TestOf, ordered: Reply): Payment {
  const { amount } = ordered.data ?? {};
  const place = { institute_id: account.instituteId };
  return {
    due: Number(amount),
    title: 'Re-attempt Fee',
    name: 'Re-attempt Fee',
    paysFor: `test ${test.testId}`,
    backTo: 'CourseStudy',
    order: () => ({ ordered }),
    record: ({ id, gatewayId }) => ({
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
        amount,
        addedOn: formatDate(new Date(), 'YYYY-MM-DD HH:mm:ss'),
      },
    }),
    reports: ({ status, response }, { id }, recordId) => [
      {
        path,
        action: 'updateTransactionHistoryForLMSCourse',
        payload: {
          ...place,
          unique_id: recordId,
          amount,
          transaction_id: status === 'success' ? response.razorpay_payment_id : id,
          gateway_response: response,
          transaction_status: status,
        },
      },
    ],
    enquiry: (_order, recordId) => reattemptEnquiry(account, recordId),
  };
}
