/*
 * Adds notices, payments and requests to a portal's world, nearly all of them for learner 4117.
 * The walk calls it between creating the portal and opening the application, so the rows are there
 * when the first screen asks. Each call pushes again, so it belongs to a fresh portal.
 */
import { allCourses, enrolmentOf } from '#portal/features/courses/courseData';
import { reattemptPayments } from '#portal/features/courses/reattempts';
import { sentPaymentRequests } from '#portal/features/fees/paymentRequests';
import { allNotices } from '#portal/features/notices/noticeData';
import { addTransaction } from '#portal/institute/transactions';
import type { Portal } from '#portal/portal';

/** A few rows of what a new institute has none of, so that no list is empty. */
export function addRows({ world, switches }: Portal) {
  switches.grant('faculty', 'manage_notice', 'manage_notice_category');
  for (const notice of allNotices(world).slice(0, 2)) notice.postedBy = '311';

  const [course] = allCourses(world);
  const enrolment = course && enrolmentOf(course, '4117');
  // Stops the walk at its setup when there is no course or the learner isn't enrolled in the first
  // one; after it, enrolment is surely defined.
  if (!enrolment) throw new Error('Nobody learns Python.');
  reattemptPayments(world).push({
    id: '1',
    orderId: 'ORV-1',
    learnerId: '4117',
    testId: '4106',
    enrolment,
    amount: 5000,
    status: 'success',
    reference: 'pay_1',
    at: world.now(),
  });

  const learner = { student_id: '4117', selectedAcaYr: '12' };
  for (const status of ['initiated', 'failed', 'success'] as const) {
    const record = { ...learner, order_id: `ORV-${status}`, amount: 500, gateway_source: 'RazorPay' };
    // The status is put on what addTransaction returns, not passed in the record.
    Object.assign(addTransaction(world, record), { status });
  }
  // Four facilities times two modes give eight requests, from academic-neft to other-cheque.
  for (const facility of ['academic', 'hostel', 'transport', 'other'])
    for (const payment_mode of ['neft', 'cheque'])
      sentPaymentRequests(world).push({
        id: `${facility}-${payment_mode}`,
        record: {
          ...learner,
          facility,
          payment_mode,
          amount: 500,
          installment_no: 2,
          transaction_date: '2027-01-05',
          utr_number: payment_mode === 'neft' ? 'N1' : '',
          cheque_dd_number: payment_mode === 'neft' ? '' : '1',
        },
        status: 'pending',
        files: ['proof.png'],
      });
}
