import { bookedCertificateFees } from '#portal/features/certificates/certificateData';
import { bookedEventFees } from '#portal/features/events/eventData';
import { bookedExamFees } from '#portal/features/exams/examFormData';
import { bookRecord, type Receipt, receipts, receiptTotal } from '#portal/features/fees/books';
import type { Payload } from '#portal/handlers';
import { sameId } from '#portal/lists';
import { part, type World } from '#portal/world';
import { gatewayOrder, gatewayOrders } from './gateways';

/** The portal's record of one attempt to pay through a gateway. */
export interface Transaction {
  id: string;
  orderId: string;
  learnerId: string;
  /** As the application sent it. */
  record: Payload;
  status: 'initiated' | 'success' | 'failed';
  /** The gateway's reference of the payment. */
  reference: string;
  at: Date;
  receipt?: Receipt;
}

export const transactions = part((): Transaction[] => []);

export function addTransaction(world: World, record: Payload) {
  const transaction: Transaction = {
    id: String(30_001 + transactions(world).length),
    orderId: String(record.order_id),
    learnerId: String(record.student_id),
    record,
    status: 'initiated',
    reference: '',
    at: world.now(),
  };
  transactions(world).push(transaction);
  return transaction;
}

/** Found by the record's id, or by the portal's or the gateway's number of the order. */
export function findTransaction(world: World, { record, order }: { record?: unknown; order?: unknown }) {
  const known = gatewayOrder(world, order);
  return transactions(world).findLast(
    ({ id, orderId }) => sameId(id, record) || [known?.id, known?.orderId].includes(orderId),
  );
}

/** Ends an attempt. What was paid is booked once, however often it is reported. */
export function endTransaction(
  world: World,
  transaction: Transaction,
  status: 'success' | 'failed',
  reference = '',
) {
  if (transaction.status === 'success') return;
  transaction.status = status;
  transaction.reference = reference || transaction.reference;
  if (status === 'success')
    transaction.receipt = bookRecord(world, transaction.record, { mode: 'online', reference });
}

/** The money that the gateways took, and what is booked: they must be the same. */
export const balance = (world: World) => ({
  taken: gatewayOrders(world)
    .filter(({ state }) => state === 'paid')
    .reduce((sum, { amount }) => sum + amount, 0),
  booked: receipts(world)
    .filter((receipt) => transactions(world).some((transaction) => transaction.receipt === receipt))
    .reduce(
      (sum, receipt) => sum + receiptTotal(receipt) - receipt.fromExcess,
      bookedExamFees(world) + bookedCertificateFees(world) + bookedEventFees(world),
    ),
});
