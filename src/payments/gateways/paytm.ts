import { settings } from '@/basics';
import { type Gateway, isPortal } from './gateway';

export const paytm: Gateway = {
  order: (answer) =>
    answer.t?.orderId && answer.txnToken
      ? { id: answer.t.orderId, gatewayId: '', details: answer }
      : undefined,

  page({ answer: { t, txnToken } }) {
    const mid = String(t.MID);
    const orderId = String(t.orderId);
    const { callbackUrl = '' } = t.body ?? {};
    return {
      source: {
        uri: `${settings.gateways.paytm}?${new URLSearchParams({ mid, orderId })}`,
        fields: { mid, orderId, txnToken },
      },
      isReturn: (url) => isPortal(url) || (callbackUrl !== '' && url.startsWith(callbackUrl)),
    };
  },
};
