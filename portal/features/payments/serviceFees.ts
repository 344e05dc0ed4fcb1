/*
 * Takes a payment for a service of the portal from the order to the verdict. An order is opened
 * first, by encodedOrder for CCAvenue or by serviceOrder for the other companies; addAttempt then
 * enters a pending attempt for it, and judgeAttempt later settles that attempt by the state of the
 * gateway's order. The register stays with the caller, which passes in the attempt, the amount due
 * and the way to add one. Amounts are compared in paise, while the records and the encoded order
 * show rupees.
 */
import { gatewayAccounts, inPaise, inRupees } from '#portal/features/fees/feeData';
import { type Asked, ok, type Reply, refused } from '#portal/handlers';
import { gatewayOrder, gatewaysAddress, openOrder } from '#portal/institute/gateways';
import { fullName } from '#portal/institute/people';
import { byId, listed, sameId } from '#portal/lists';
import { returnPages } from '#portal/returnPages';
import { base64, dayAndTime } from '#portal/text';
import { gatewayPatience } from './paymentRecords';

/** An attempt to pay a service of the portal, such as that for certificates, in the service's own register. */
export interface ServiceAttempt {
  id: string;
  orderId: string;
  company: string;
  /**
   * judgeAttempt moves this on from pending; an attempt that is settled keeps its status however
   * often it is asked about.
   */
  status: 'pending' | 'success' | 'failed';
  /** The gateway's reference of the payment. */
  reference: string;
  at: Date;
}

export const serviceAccounts = ({ payload }: Asked) =>
  ok({
    data: Object.fromEntries(
      gatewayAccounts
        .filter(({ instituteId }) => sameId(instituteId, payload.iid))
        .map(({ id, company, name }) => [id, { accountName: name, paymentGatewayCompany: company }]),
    ),
  });

/** An order at CCAvenue. */
export function encodedOrder({ payload, world }: Asked) {
  // An unknown account id gives undefined here and so meets the same refusal as an account at
  // another company.
  const company = byId(gatewayAccounts, payload.gateway_id)?.company;
  if (company !== 'CCAvenue') return refused('This payment gateway is not set up.');
  const { CCAvenue: returnTo, cancelled: cancelTo } = returnPages;
  const order = openOrder(world, { company, amount: inPaise(payload.amount) }, { returnTo, cancelTo });
  return ok({
    data: {
      order_id: order.orderId,
      enc_val: base64(JSON.stringify({ order_id: order.orderId, amount: inRupees(order.amount) })),
      access_code: 'AVSTANDIN',
      redirect_url: order.returnTo,
      cancel_url: order.cancelTo,
    },
  });
}

/** An order at any other gateway. */
export function serviceOrder({ payload, account, world }: Asked) {
  const company = byId(gatewayAccounts, payload.gateWayId)?.company;
  const known = company === 'RazorPay' || company === 'Easebuzz' || company === 'razorpay_collectnow';
  // The company comes from the account, and the name the client sends must agree with it, so an
  // order can not be opened at one gateway and claimed for another.
  if (!known || company !== payload.gateway) return refused('This payment gateway is not set up.');
  // razorpay_collectnow has no page of its own here and comes back to that of RazorPay.
  const returnTo = returnPages[company === 'Easebuzz' ? company : 'RazorPay'];
  const { id, orderId, amount } = openOrder(
    world,
    { company, amount: inPaise(payload.amount) },
    { returnTo },
  );
  // Easebuzz gets an address at which to pay; the other two get the key, the amount in paise and
  // the notes.
  if (company === 'Easebuzz') return ok({ orderId, data: { data: `${gatewaysAddress(world)}pay/${id}` } });
  const notes = {
    'user Name': fullName(account),
    'user Contact': account.mobileNumber,
    'user Email': account.email,
  };
  return ok({ orderId, key: 'rzp_standin', amount, data: { id, notes } });
}

/** Enters an attempt in the register. */
export function addAttempt(
  { payload, world }: Asked,
  { due, id, add }: { due: number; id: string; add: (attempt: ServiceAttempt) => unknown },
): Reply {
  const order = gatewayOrder(world, payload.order_id);
  if (!order) return refused('There is no such order.');
  // Both the order and the amount sent must match the fee. As due is in paise, a fee of 500 rupees
  // arrives as 50000.
  if (order.amount !== due || inPaise(payload.amount) !== due) return refused('This is not the fee.');
  add({
    id,
    orderId: String(payload.order_id),
    company: String(payload.gateway_source),
    status: 'pending',
    reference: '',
    at: world.now(),
  });
  // The id has to be numeric text, or the client would get no usable number.
  return ok({ insertId: Number(id) });
}

const gatewayRecord = (attempt: ServiceAttempt, amount: number) => ({
  reference_no: attempt.reference,
  order_no: attempt.orderId,
  order_amt: inRupees(amount).toFixed(2),
  order_currncy: 'INR',
  order_date_time: dayAndTime(attempt.at),
  order_status: attempt.status === 'success' ? 'SUCCESS' : 'FAILURE',
});

/** Asks the gateway what became of an attempt, and books it. */
export function judgeAttempt({ payload, world }: Asked, attempt: ServiceAttempt | undefined, due: number) {
  if (!attempt || attempt.orderId !== payload.order_id || attempt.company !== payload.gatewayName)
    return refused('There is no such transaction.');
  const order = gatewayOrder(world, attempt.orderId);
  if (order && attempt.status === 'pending') {
    order.enquiries += 1;
    // The count goes up before this comparison. With a patience of 2, the first two enquiries
    // answer pending even for a paid order, and the third settles it. An open order stays pending
    // at any count.
    if (order.state === 'open' || order.enquiries <= gatewayPatience(world).enquiries)
      return ok({ status: 'pending', paymentResponse: 'pending' });
    attempt.status = order.state === 'paid' ? 'success' : 'failed';
    attempt.reference = order.state === 'paid' ? order.reference : '';
  }
  const paid = attempt.status === 'success';
  // The outer status says that the enquiry was answered; how the payment ended is in
  // paymentResponse.
  return ok({
    status: 'success',
    paymentResponse: paid ? 'success' : 'fail',
    message: paid ? 'Your payment has been received.' : 'The payment was not completed.',
    gateway_response: gatewayRecord(attempt, due),
  });
}

/** The latest ten, as the registers list them. */
export const attemptLog = (attempts: readonly ServiceAttempt[], due: number) =>
  ok(
    listed(
      attempts
        .slice(-10)
        .reverse()
        .map((attempt) => ({
          uniqueId: attempt.id,
          timestamp: dayAndTime(attempt.at),
          order_id: attempt.orderId,
          transaction_id: attempt.reference,
          gateway_source: attempt.company,
          amount: inRupees(due).toFixed(2),
          transaction_status: attempt.status,
        })),
      'uniqueId',
    ),
  );
