/*
 * Serves the payment pages at which the payer presses a button to decide how an order ends. The
 * entry routes look the order up in the world, and all but the unknown, used or mismatched orders
 * lead to a page with three buttons, while a cookie notes which order was opened. The settle route
 * compares that cookie with the posted order, records the outcome, and answers with a form that
 * posts itself back to the portal in the shape that the order's company uses. An order therefore
 * has to be opened in the browser before it can be settled there.
 */
import { type Context, Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { inRupees } from './features/fees/feeData';
import { type GatewayOrder, gatewayOrder, settleOrder } from './institute/gateways';
import { escaped } from './text';
import type { World } from './world';

const hidden = (fields: Record<string, unknown>) =>
  Object.entries(fields)
    .map(([name, value]) => `<input type="hidden" name="${escaped(name)}" value="${escaped(value)}">`)
    .join('');

/**
 * Puts the body in as it stands, so callers escape whatever they insert. Within this module the
 * name means this function; only the script text in the settle route speaks of the browser's own
 * `document`.
 */
const document = (body: string) => `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>Payment gateway</title>
<style>body{font:16px/1.5 system-ui,sans-serif;max-width:24rem;margin:2rem auto;padding:0 1rem;color:#172033}
h1{font-size:1.1rem}b{display:block;font-size:2rem;margin:1rem 0}
button{display:block;width:100%;min-height:48px;margin:.75rem 0;font:inherit;border:1px solid #5f6b80;border-radius:12px;background:#fff}
button[value=paid]{background:#172033;color:#fff}</style></head><body>${body}</body></html>`;

const problem = (text: string) => document(`<h1>Payment gateway</h1><p>${escaped(text)}</p>`);

function paymentPage(order: GatewayOrder | undefined) {
  if (!order) return problem('This order does not exist.');
  // A settled order gets no buttons, so reloading or reopening its page can't offer a second
  // outcome.
  if (order.state !== 'open') return problem('This order has already been used.');
  // The three buttons share one name, and a browser submits only the value of the one pressed;
  // that is how the settle route learns the choice.
  return document(`<h1>${escaped(order.company)}, for trying out</h1>
<p>Order ${escaped(order.orderId)}</p><b>₹ ${inRupees(order.amount).toFixed(2)}</b>
<form method="post" action="/settle">${hidden({ order: order.id })}
<button name="state" value="paid">Pay</button>
<button name="state" value="failed">Fail</button>
<button name="state" value="cancelled">Cancel</button></form>`);
}

/**
 * Only this company's reply tells a cancelled payment from a failed one. `open` is listed so that
 * every state has an entry; the settle route has moved the order out of that state before it asks.
 */
const ccAvenueStatus = { open: '', paid: 'Success', failed: 'Failure', cancelled: 'Aborted' };

/** What a gateway tells the page to which it sends the payer. */
function answer({ company, id, orderId, amount, state, reference }: GatewayOrder): Record<string, unknown> {
  const paid = state === 'paid';
  if (company === 'RazorPay' || company === 'razorpay_collectnow')
    return paid
      ? { razorpay_payment_id: reference, razorpay_order_id: id, razorpay_signature: 'standin' }
      : { 'error[code]': 'BAD_REQUEST_ERROR', 'error[description]': 'Payment failed' };
  if (company === 'Easebuzz')
    return { status: paid ? 'success' : 'failure', txnid: orderId, easepayid: reference };
  if (company === 'paytm')
    return {
      ORDERID: orderId,
      RESPCODE: paid ? '01' : '227',
      STATUS: paid ? 'TXN_SUCCESS' : 'TXN_FAILURE',
      BANKTXNID: reference,
    };
  if (company === 'eazypay') return { ReferenceNo: orderId, Response_Code: paid ? 'E000' : 'E008' };
  // Every other company has returned by now, so what follows is for CCAvenue alone.
  const reply = {
    order_id: orderId,
    order_status: ccAvenueStatus[state],
    status_message: paid ? 'Approved & settled' : 'Declined by the bank',
    bank_ref_no: paid ? reference : null,
    amount: inRupees(amount).toFixed(2),
  };
  // The fields travel as one value, JSON in base64, the same wrapping that the transaction route
  // unpacks from `encRequest`.
  return { encResp: Buffer.from(JSON.stringify(reply)).toString('base64') };
}

/** Gateways and banks know the payer by a cookie, which browsers may keep from a framed page. */
const session = 'session';

/** Pages like those of the five payment gateways, where whoever tries the application out decides what happens. */
export function gatewayPages(world: World) {
  const app = new Hono();
  // Matches the gateway's number or the portal's, so each route may pass on whichever its form
  // carries. A missing field turns into the text "undefined" and finds no order.
  const find = (id: unknown) => gatewayOrder(world, id);
  const begin = (c: Context, id: unknown) => {
    const order = find(id);
    // The cookie holds one order at a time: opening a second one replaces the first, which then
    // can't be settled until its page is opened again. It has to be set before the response is
    // made.
    if (order) setCookie(c, session, order.id, { sameSite: 'Lax' });
    return c.html(paymentPage(order));
  };

  app.post('/v1/checkout/embedded', async (c) => {
    const form = await c.req.parseBody();
    const order = find(form.order_id);
    // Both sides are in whole paise; the form sends text, hence the conversion. An unknown order
    // passes this check and gets its message from `begin`.
    if (order && Number(form.amount) !== order.amount)
      return c.html(problem('The amount is not that of the order.'), 400);
    // These addresses replace the ones given when the order was opened, and the settle route reads
    // them later.
    if (order) Object.assign(order, { returnTo: form.callback_url, cancelTo: form.cancel_url });
    return begin(c, form.order_id);
  });
  app.get('/pay/:id', (c) => begin(c, c.req.param('id')));
  app.post('/theia/api/v1/showPaymentPage', async (c) => begin(c, (await c.req.parseBody()).txnToken));
  app.post('/transaction/transaction.do', async (c) => {
    const { encRequest } = await c.req.parseBody();
    const { order_id } = JSON.parse(Buffer.from(String(encRequest), 'base64').toString('utf8'));
    return begin(c, order_id);
  });
  app.post('/EazyPG', async (c) => begin(c, (await c.req.parseBody())['Reference No']));
  app.get('/EZYPGcancel.action', (c) => c.html(problem('You have cancelled the payment.')));

  app.post('/settle', async (c) => {
    const { order: id, state } = await c.req.parseBody();
    const order = find(id);
    if (!order) return c.html(problem('This order does not exist.'), 400);
    if (getCookie(c, session) !== order.id) return c.html(problem('Your session has expired.'), 400);
    // Any value but the two named counts as cancelled. An order that is already settled keeps its
    // first state, so the code below reads `order.state` and not the posted one, and a repeated
    // post gives the first outcome again.
    settleOrder(order, state === 'paid' || state === 'failed' ? state : 'cancelled');
    // Here the payer stays with the gateway and the portal is sent nothing. Status 303 makes the
    // browser fetch the next page with GET.
    if (order.company === 'eazypay' && order.state === 'cancelled')
      return c.redirect('/EZYPGcancel.action', 303);
    const target = order.state === 'cancelled' ? order.cancelTo : order.returnTo;
    // The portal expects the fields in a POST, which a redirect couldn't fill with new values, so
    // the page carries them in a form and submits it on loading.
    return c.html(
      document(`<form id="back" method="post" action="${escaped(target)}">${hidden(answer(order))}</form>
<script>document.getElementById('back').submit()</script>`),
    );
  });
  return app;
}
