/*
 * Opens orders at the payment gateways and answers with what the portal needs to send the payer
 * on. order checks the gateway account and the amount, opens the order, and lets the company's
 * entry in answers shape the reply, since the gateways differ in what they expect. CCAvenue has a
 * handler of its own, which also passes a page for cancelled payments. Amounts are handled in
 * paise and turned into rupees where a reply needs them.
 */
import { gatewayAccounts, inPaise, inRupees } from '#portal/features/fees/feeData';
import { type Asked, type Handlers, ok, own, type Reply, refused } from '#portal/handlers';
import {
  type Company,
  companies,
  type GatewayOrder,
  gatewaysAddress,
  openOrder,
} from '#portal/institute/gateways';
import { fullName } from '#portal/institute/people';
import { byId } from '#portal/lists';
import { returnPages } from '#portal/returnPages';
import { base64 } from '#portal/text';
import type { World } from '#portal/world';

export const merchant = 'ORVASTINE01';

/** The form that takes the payer to the bank, as the portal writes it. */
const bankForm = (world: World, order: GatewayOrder) =>
  `<form id="eazypayForm" method="post" action="${gatewaysAddress(world)}EazyPG">
<input type="hidden" name="merchantid" value="${merchant}">
<input type="hidden" name="Reference No" value="${order.orderId}">
</form>`;

/**
 * One reply form for each company that order can serve. The excluded two are turned away in order
 * before the lookup, so no entry is missing at run time.
 */
const answers: Record<
  Exclude<Company, 'CCAvenue' | 'razorpay_collectnow'>,
  (world: World, order: GatewayOrder) => Reply
> = {
  // The amount stays in paise here, as Razorpay counts in the smallest unit of the currency; the
  // Paytm entry below converts to rupees.
  RazorPay: (_world, { id, orderId, amount }) => ({
    orderId,
    key: 'rzp_standin',
    data: { id, entity: 'order', amount, currency: 'INR', receipt: orderId },
  }),
  Easebuzz: (world, { id, orderId }) => ({
    orderId,
    data: { status: 1, id, data: `${gatewaysAddress(world)}pay/${id}` },
  }),
  paytm: (_world, { id, orderId, amount, returnTo }) => ({
    t: {
      orderId,
      MID: merchant,
      body: { txnAmount: { value: inRupees(amount), currency: 'INR' }, callbackUrl: returnTo },
    },
    txnToken: id,
  }),
  eazypay: (world, order) => ({ orderId: order.orderId, payment_url: bankForm(world, order) }),
};

function order({ payload, world }: Asked) {
  const account = byId(gatewayAccounts, payload.gateWayId);
  // The company must be both the one of the chosen account and the one named in the request. An
  // unknown account gives no company and ends in the refusal below.
  const company = companies.find((name) => name === account?.company && name === payload.gateway);
  const amount = inPaise(payload.amount);
  if (!company || company === 'CCAvenue' || company === 'razorpay_collectnow')
    return refused('This payment gateway is not set up.');
  // 100 paise are one rupee, so 0.50 rupees, or 50 paise, is refused and exactly one rupee passes.
  if (amount < 100) return refused('The amount is too small for an online payment.');
  // The order is opened only after the checks, so a refused request leaves none behind. The return
  // page depends on the company.
  const answer = answers[company](
    world,
    openOrder(world, { company, amount }, { returnTo: returnPages[company] }),
  );
  const learner = byId(world.learners, payload.student_id);
  // The notes go into the data of the reply that was just built. Without a matching learner the
  // reply goes out without them.
  if (company === 'RazorPay' && learner)
    Object.assign(answer.data as object, {
      notes: {
        'Student Name': fullName(learner),
        'Student Contact': learner.mobileNumber,
        'Student Email': learner.email,
      },
    });
  return ok(answer);
}

/** Orders at the payment gateways for fees. */
export const paymentOrders: Handlers = {
  'api-app/fees/feesLearner.php': { OpenPaymentGateway: own('student_id', order, 'parents') },
  'api-app/fees/V1/feesLearner.php': { InitiatePaymentGateway: own('student_id', order, 'parents') },
  'api-app/paymentGateway/ccAvenueGateway.php': {
    ccAvenueGetEncodedRequest({ payload, world }) {
      const account = byId(gatewayAccounts, payload.gateway_id);
      if (account?.company !== 'CCAvenue') return refused('This payment gateway is not set up.');
      const { CCAvenue: returnTo, cancelled: cancelTo } = returnPages;
      const amount = inPaise(payload.amount);
      const made = openOrder(world, { company: 'CCAvenue', amount }, { returnTo, cancelTo });
      // enc_val packs the order id and the amount in rupees as JSON in base64. Both addresses are
      // read back from the opened order.
      return ok({
        data: {
          status_message: 'SUCCESS',
          order_id: made.orderId,
          enc_val: base64(JSON.stringify({ order_id: made.orderId, amount: inRupees(amount) })),
          access_code: 'AVSTANDIN',
          redirect_url: made.returnTo,
          cancel_url: made.cancelTo,
        },
      });
    },
  },
};
