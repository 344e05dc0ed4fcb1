import { DomUtils, parseDocument } from 'htmlparser2';
import { appConfig } from '@/basics';
import { feePage, type Gateway } from './gateway';

/** The bank's form, which the portal writes as markup, as an address and its fields. */
function bankForm(markup: string) {
  const forms = DomUtils.getElementsByTagName('form', parseDocument(markup));
  const form = forms.find(({ attribs }) => attribs.id === 'eazypayForm') ?? forms[0];
  if (!form?.attribs.action) return undefined;
  const inputs = DomUtils.getElementsByTagName('input', form);
  return {
    uri: new URL(form.attribs.action, appConfig.URL).href,
    fields: Object.fromEntries(
      inputs.flatMap(({ attribs: { name, value = '' } }) => (name ? [[name, value]] : [])),
    ),
  };
}

export const eazypay: Gateway = {
  order: (answer) =>
    answer.orderId && bankForm(String(answer.payment_url ?? ''))
      ? { id: answer.orderId, gatewayId: '', details: answer }
      : undefined,

  page({ answer }) {
    const source = bankForm(answer.payment_url);
    return (
      source && {
        source,
        isReturn: (url) => url.startsWith(feePage),
        isCancel: (url) => url.includes('/EZYPGcancel.action'),
        errorText: 'Response code: E',
      }
    );
  },
};
