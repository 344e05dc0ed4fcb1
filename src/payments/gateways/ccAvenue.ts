import { plainText, sameId, settings } from '@/basics';
import { isCancelled, stateOf } from '../verdict';
import { type Gateway, laterReturn } from './gateway';

const missing = ['', 'null'];

export const ccAvenue: Gateway = {
  order({ data, orderId, encVal, ccAvenueAccess }) {
    // Where the portal asks the gateway itself, its order has a shorter form.
    if (encVal)
      return {
        id: orderId,
        gatewayId: '',
        details: { enc_val: encVal, access_code: ccAvenueAccess, redirect_url: laterReturn },
      };
    return (data?.status_message ?? 'SUCCESS') === 'SUCCESS' && data?.enc_val
      ? { id: data.order_id, gatewayId: '', details: data }
      : undefined;
  },

  page: ({ id, details }) => ({
    source: {
      uri: settings.gateways.ccAvenue,
      fields: {
        command: 'initiateTransaction',
        encRequest: details.enc_val,
        access_code: details.access_code,
      },
    },
    isReturn: (url) => url === details.redirect_url || url === details.cancel_url,
    /** The page holds the gateway's answer as JSON. */
    read(html) {
      try {
        const response = JSON.parse(plainText(html));
        // What names no order may belong to any.
        if (response.order_id === undefined) return { written: html };
        if (!sameId(response.order_id, id)) return undefined;
        const state = stateOf(response.order_status);
        // "Awaited" and the like: the portal finds out what becomes of it.
        if (!state) return { written: html };
        const paid = state === 'paid';
        const reference = String(response.bank_ref_no ?? '');
        return {
          status: paid ? 'success' : 'failed',
          cancelled: isCancelled(response.order_status),
          reference: paid && !missing.includes(reference) ? reference : '',
          response,
          written: html,
          message: response.status_message ?? undefined,
        };
      } catch {
        return { written: html };
      }
    },
  }),
};
