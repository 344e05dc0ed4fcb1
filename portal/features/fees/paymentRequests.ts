/*
 * Keeps the requests in which learners report payments made elsewhere, and books the approved
 * ones. Sending appends a pending request to a list held in the world, after checking that its
 * number isn't in use. A later decision moves the pending ones to approved or rejected, and the
 * fees pages read the same list with the current status.
 */
import { type Asked, failed, type Handlers, ok, own, type Payload } from '#portal/handlers';
import { sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import { part, type World } from '#portal/world';
import { bookRecord } from './books';
import type { Facility } from './feeData';

interface PaymentRequest {
  id: string;
  /** As the application sent it. */
  record: Payload;
  status: 'pending' | 'approved' | 'rejected';
  files: string[];
}

const folder = 'pictures/paymentRequests';

export const sentPaymentRequests = part<PaymentRequest[]>(() => []);

/**
 * The UTR number wins over the cheque number. `addRequest` picks its number in the same order, and
 * the duplicate check works only while the two agree.
 */
const numberOf = ({ record }: PaymentRequest): string => record.utr_number || record.cheque_dd_number;

/**
 * Requests are appended as they arrive, so reversing puts the newest first. It reverses the new
 * array made by `filter` and `map`, not the stored list.
 */
export const paymentRequestsOf = (
  world: World,
  { learnerId, yearId, facility }: { learnerId: string; yearId: string; facility: Facility },
) =>
  sentPaymentRequests(world)
    .filter(
      ({ record }) =>
        sameId(record.student_id, learnerId) &&
        sameId(record.selectedAcaYr, yearId) &&
        record.facility === facility,
    )
    .map(({ record, status, files }) => ({
      amount: record.amount,
      payment_mode: record.payment_mode,
      request_status: status,
      installment_no: record.installment_no,
      transactionDateReadable: record.transaction_date && readableDay(new Date(record.transaction_date)),
      UTR_number: record.utr_number,
      cheque_dd_number: record.cheque_dd_number,
      attachment_object: JSON.stringify(files),
      attachmentPath: world.url(folder),
    }))
    .reverse();

/** The accounts office has found the money, or not. */
export function decidePaymentRequests(world: World, approved = true) {
  // Only pending requests are taken, so calling this again doesn't book a payment twice.
  for (const request of sentPaymentRequests(world).filter(({ status }) => status === 'pending')) {
    request.status = approved ? 'approved' : 'rejected';
    if (approved)
      bookRecord(world, request.record, {
        mode: request.record.payment_mode || 'neft',
        reference: numberOf(request),
        collector: 'Prakash Gaikwad',
      });
  }
}

/**
 * A rejected request frees its number for another try. An empty number never counts as used, so
 * requests without one don't block each other.
 */
const isUsed = (world: World, number: unknown) =>
  Boolean(number) &&
  sentPaymentRequests(world).some(
    (request) => request.status !== 'rejected' && numberOf(request) === String(number),
  );

function addRequest({ payload, files, world }: Asked) {
  const number = payload.utr_number || payload.cheque_dd_number;
  if (isUsed(world, number)) return failed('A request with this number has been sent already.');
  // Ids follow the length of the list, 601 for the first and 602 for the second, and stay unique
  // because nothing is removed. The folder and its slash are cut from each path, as
  // `attachmentPath` supplies them again: 'pictures/paymentRequests/a.pdf' is held as 'a.pdf'.
  sentPaymentRequests(world).push({
    id: String(601 + sentPaymentRequests(world).length),
    record: payload,
    status: 'pending',
    files: files.map((file) => world.keepFile(file, folder).slice(folder.length + 1)),
  });
  return ok({ status: 'success', message: 'Your payment request has been sent to the accounts office.' });
}

/** Payments made outside the application, of which it tells the institute. */
export const paymentRequests: Handlers = {
  'api-app/fees/feesPaymentRequest.php': {
    validateNeftTransactionId: ({ payload, world }) =>
      isUsed(world, payload.transactionId)
        ? failed('This number has been used already.')
        : ok({ status: 'success' }),
    feesAddPaymentRequests: own('student_id', addRequest, 'parents'),
  },
};
