import { act, waitFor } from '@testing-library/react-native';
import { DomUtils, parseDocument } from 'htmlparser2';
import { gatewayPages } from '#portal/gatewayPages';
import { gatewayOrder, settleOrder } from '#portal/institute/gateways';
import type { Portal } from '#portal/portal';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { standInPage, type WebSource } from '@/platform/WebFrame';
import { press, said } from './press';

const asForm = (fields: Record<string, string>) => ({
  method: 'POST',
  headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  body: new URLSearchParams(fields).toString(),
});

function formOn(html: string) {
  const form = DomUtils.getElementsByTagName('form', parseDocument(html))[0];
  const fields = form ? DomUtils.getElementsByTagName('input', form) : [];
  return {
    action: form?.attribs.action ?? '',
    fields: Object.fromEntries(fields.map(({ attribs }) => [attribs.name, attribs.value ?? ''])),
  };
}

/**
 * Does on the gateway's page what a payer would. Tests draw no pages, so this goes from form to form until the payer is
 * back at the portal, and then shows that page in the frame; with `lost` the connection breaks before, and the payer leaves.
 */
export async function atGateway(
  portal: Portal,
  choice: 'paid' | 'failed' | 'cancelled',
  { lost = false } = {},
) {
  await waitFor(() => expect(standInPage.source()).toBeTruthy());
  const gateways = gatewayPages(portal.world);
  const source = standInPage.source() as Exclude<WebSource, { html: string }>;
  const opened = await gateways.request(source.uri, 'fields' in source ? asForm(source.fields) : {});
  const { fields } = formOn(await opened.text());
  await act(async () => standInPage.load());
  const form = asForm({ ...fields, state: choice });
  const headers = { ...form.headers, cookie: opened.headers.get('set-cookie') ?? '' };
  const answer = await gateways.request('/settle', { ...form, headers });
  if (lost) {
    await press('Back');
    await said('Do you really want to cancel this transaction?');
    await press('Yes, Exit');
    return;
  }

  let url = answer.headers.get('location') ?? '';
  let html = '';
  if (!url) {
    const back = formOn(await answer.text());
    const page = await portal.fetch(new Request(back.action, { ...asForm(back.fields), redirect: 'manual' }));
    url = new URL(page.headers.get('location') ?? back.action, back.action).href;
    html = /<body>([\s\S]*)<\/body>/.exec(await page.text())?.[1] ?? '';
  }
  await act(async () => {
    standInPage.goTo(url);
    standInPage.load(url, html);
  });
}

/** Gives the device Razorpay's own checkout, as phones have it, in which the payer does the same every time. */
export function phoneCheckout(portal: Portal, choice: 'paid' | 'failed' | 'cancelled') {
  razorpayCheckout.open = async ({ order_id, amount }) => {
    const order = gatewayOrder(portal.world, order_id);
    if (order?.amount !== amount) return undefined;
    settleOrder(order, choice);
    return choice === 'paid'
      ? { paid: true, response: { razorpay_order_id: order_id, razorpay_payment_id: order.reference } }
      : { paid: false, response: { error: { code: 'BAD_REQUEST_ERROR', description: `Payment ${choice}` } } };
  };
}
