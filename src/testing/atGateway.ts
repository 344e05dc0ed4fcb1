import { act, waitFor } from '@testing-library/react-native';
import { DomUtils, parseDocument } from 'htmlparser2';
import { gatewayPages } from '#portal/gatewayPages';
import type { Portal } from '#portal/portal';
import { standInPage, type WebSource } from '@/platform/WebFrame';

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
 * back at the portal, and then shows that page in the frame; with `lost` the connection breaks before.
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
  const answer = await gateways.request('/settle', asForm({ ...fields, state: choice }));
  if (lost) return;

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
