/*
 * Keeps the register of gateway payments up to date and reports from it. A payment is entered by
 * add once its order exists, and is then ended by a report from the portal (update or details) or
 * by enquire, which asks the gateway's order. These three go through ofRecord, which finds the
 * transaction and checks whose it is. The count and the history read the same register for one
 * learner and year.
 */
import { problemOf } from '#portal/features/fees/books';
import {
  type Asked,
  type Handler,
  type Handlers,
  notAllowed,
  ok,
  own,
  type Payload,
  refused,
} from '#portal/handlers';
import { gatewayOrder } from '#portal/institute/gateways';
import {
  addTransaction,
  endTransaction,
  findTransaction,
  type Transaction,
  transactions,
} from '#portal/institute/transactions';
import { listed, pageOf, sameId } from '#portal/lists';
import { day, dayAndTime } from '#portal/text';
import { part } from '#portal/world';

/** How often the gateways have no final answer yet when the portal asks what became of an order. */
export const gatewayPatience = part(() => ({ enquiries: 2 }));

const add = own(
  'student_id',
  ({ payload, world }) => {
    // The order has to be open at the gateway before the payment can be entered; the fee data are
    // checked only if it is.
    const problem = gatewayOrder(world, payload.order_id)
      ? problemOf(world, payload)
      : 'There is no such order.';
    if (problem) return refused(problem);
    return ok({ status: 'success', insertId: Number(addTransaction(world, payload).id) });
  },
  'parents',
);

/**
 * A parent may act for any of their children, and any other account just for itself.
 */
const belongsTo = ({ account }: Asked, { learnerId }: Transaction) =>
  account.kind === 'parent'
    ? account.children.some((child) => child.learnerId === learnerId)
    : account.id === learnerId;

/** For reports about one record, which name no learner. */
const ofRecord =
  (
    find: (asked: Asked) => Transaction | undefined,
    answer: (asked: Asked, found: Transaction) => object,
  ): Handler =>
  (asked) => {
    // The request names a record or an order but no learner, so the transaction must be found
    // before its owner can be checked.
    const found = find(asked);
    if (!found) return refused('There is no such transaction.');
    return belongsTo(asked, found) ? ok({ ...answer(asked, found) }) : notAllowed();
  };

/** How often a record says that its optional fee is paid. */
const timesIn = ({ feeHeadObj }: Payload) =>
  Object.values<Payload>(feeHeadObj ?? {})[0]?.feeheadList?.[0]?.no_of_times;

const update = ofRecord(
  ({ payload, world }) => findTransaction(world, { record: payload.unique_id }),
  ({ payload, world }, transaction) => {
    const times = timesIn(transaction.record);
    // The comparison happens only if both the stored record and the report give a number. On a
    // mismatch the transaction stays as it was, because this comes before endTransaction.
    if (times && payload.no_of_times && !sameId(times, payload.no_of_times))
      return refused(`This fee was to be paid ${times} times.`);
    // Capitals don't matter, so "SUCCESS" counts as paid. Any other status, a missing one
    // included, ends the transaction as failed.
    const paid = String(payload.transaction_status).toLowerCase() === 'success';
    endTransaction(world, transaction, paid ? 'success' : 'failed', String(payload.transaction_id ?? ''));
    return {
      status: 'success',
      message: paid ? 'Your payment has been received.' : 'The payment was not completed.',
    };
  },
);

/** What the gateway said, sent beside the report: it books a payment that isn't booked yet. */
const details = ofRecord(
  ({ payload, world }) =>
    findTransaction(world, {
      record: payload.transactionHistoryId,
      order: payload.thirdPartyResponse?.razorpay_order_id ?? payload.txnid,
    }),
  ({ payload, world }, transaction) => {
    // An error from the gateway is acknowledged but changes nothing here, so the transaction can
    // still be ended by another report.
    if (payload.thirdPartyResponse?.error) return { status: 'fail' };
    endTransaction(world, transaction, 'success');
    return { status: 'success' };
  },
);

const enquire = ofRecord(
  ({ payload, world }) => findTransaction(world, { order: payload.order_id }),
  ({ world }, transaction) => {
    const order = gatewayOrder(world, transaction.orderId);
    if (order && transaction.status === 'initiated') {
      order.enquiries += 1;
      // With a patience of 2, a settled order is withheld at the first and second enquiry and
      // answered at the third. Enquiries made while the order is still open count as well, so the
      // answer may come at once after it settles.
      if (order.state === 'open' || order.enquiries <= gatewayPatience(world).enquiries)
        return refused('The gateway has not confirmed this payment yet.');
      endTransaction(world, transaction, order.state === 'paid' ? 'success' : 'failed', order.reference);
    }
    // A bank may approve what the payer has cancelled already.
    if (order?.state === 'paid') endTransaction(world, transaction, 'success', order.reference);
    // Read after the calls above, since they may have ended the transaction. Without a gateway
    // order the stored status decides, and one that is still initiated is reported as failed.
    const paid = transaction.status === 'success';
    return {
      status: paid ? 'success' : 'failed',
      message: paid ? 'Your payment has been received.' : 'The payment was not completed.',
    };
  },
);

/**
 * The learner and the year are those of the stored record, where the year is called selectedAcaYr,
 * while requests call it aca_yr.
 */
const isOf = ({ record }: Transaction, { student_id, aca_yr }: Payload) =>
  sameId(record.student_id, student_id) && sameId(record.selectedAcaYr, aca_yr);

/** The register of payments through gateways, for the older and the newer requests alike. */
export const paymentRecords: Handlers = {
  'api-app/fees/feesLearner.php': {
    addTransactionHistory: add,
    updateTransactionHistory: update,
    updatePaymentDetails: details,
    updateDirectPaymentDetails: details,
  },
  'api-app/fees/V1/feesLearner.php': { addTransactionData: add, updateTransactionData: update },
  'api-app/fees/paymentGatewayStatusCheckAPICall.php': { transactionStatusEnquiry: enquire },
  'api-app/fees/feesCollect.php': {
    getInprogressTransactionsCount: own(
      'student_id',
      ({ payload, world }) => {
        const open = transactions(world).filter(
          (transaction) => isOf(transaction, payload) && transaction.status === 'initiated',
        );
        return ok({ data: { totalInitiatedCount: open.length } });
      },
      'parents',
    ),
    getTransactionHistoryLog: own(
      'student_id',
      ({ payload, world }) => {
        const {
          filter_status,
          transactionFilterOrderID: order,
          filter_from_date: from,
          filter_to_date: to,
        } = payload;
        // The status filter knows two sides: "success" shows the successful payments, and any
        // other value or none shows the initiated and failed ones together. Both dates are
        // inclusive. reverse works on the filtered copy, so the register keeps its order.
        const found = transactions(world)
          .filter((transaction) => isOf(transaction, payload))
          .filter(
            ({ orderId, status, at }) =>
              (filter_status === 'success') === (status === 'success') &&
              (!order || orderId.toLowerCase().includes(String(order).toLowerCase())) &&
              (!from || day(at) >= from) &&
              (!to || day(at) <= to),
          )
          .reverse();
        // showCheckStatus is "true" for failed payments too, because enquire can still turn one
        // into a success if the gateway's order was paid after all.
        const rows = pageOf(found, payload.page_index, payload.limit).map((transaction) => ({
          id: transaction.id,
          orderId: transaction.orderId,
          transactionId: transaction.reference,
          transactionDate: dayAndTime(transaction.at),
          amount: transaction.record.amount,
          gatewaySource: transaction.record.gateway_source,
          transactionStatus: transaction.status,
          showCheckStatus: String(transaction.status !== 'success'),
        }));
        return ok({ status: 'success', ...listed(rows, 'id') });
      },
      'parents',
    ),
  },
};
