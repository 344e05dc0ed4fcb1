import { Hono } from 'hono';
import { messagePage } from './pages';

/** Where the payment gateways send the payer back to the portal. */
export const returnPages = {
  RazorPay: 'modules/fees/razorpayResponse.php',
  Easebuzz: 'modules/fees/easebuzzResponse.php',
  paytm: 'modules/fees/paytmResponse.php',
  eazypay: 'modules/fees/eazypayResponse.php',
  CCAvenue: 'modules/fees/ccavResponse.php',
  cancelled: 'modules/fees/ccavCancel.php',
  examFees: 'severfunction/paymentGateway/ccAvePostResp.php?ccAvenue=113-99',
};

const thanks = messagePage(
  'Thank you',
  'Your payment is being confirmed. You may go back to the application.',
);

const pageWith = (text: string) =>
  `<!doctype html><html><body>${text.replace(/&/g, '&amp;').replace(/</g, '&lt;')}</body></html>`;

export const gatewayReturns = new Hono();

/** Of the gateways' answers only this one can be read on the page. */
for (const page of [returnPages.CCAvenue, returnPages.cancelled]) {
  gatewayReturns.post(page, async (c) => {
    const { encResp } = await c.req.parseBody();
    const answer = Buffer.from(String(encResp), 'base64').toString('utf8');
    return c.html(pageWith(answer));
  });
}
/** The services for certificates and events write down what the gateway has told them. */
for (const page of [
  'api-app/certificate/certificate_pg_resp_handler.php',
  'api-app/event/event_pg_resp_handler.php',
])
  gatewayReturns.post(page, async (c) => c.html(pageWith(JSON.stringify(await c.req.parseBody()))));
gatewayReturns.post(returnPages.eazypay, (c) => c.redirect('/modules/fees/#/', 303));
for (const page of [returnPages.RazorPay, returnPages.Easebuzz, returnPages.paytm, returnPages.examFees])
  gatewayReturns.post(page.replace(/\?.*/, ''), (c) => c.html(thanks));
// The page where every payment may end; the application names it to gateways that ask for an address.
gatewayReturns.all('modules/fees/', (c) => c.html(thanks));
