import type { Reply } from '@/api';
import { settings } from '@/basics';
import { type CheckoutEnd, razorpayCheckout } from '@/platform/razorpayCheckout';
import type { GatewayAnswer, Order } from '../types';
import { feePage, type Gateway } from './gateway';

const currency = 'INR';

/** Whom the gateway greets, where the order says it. */
function payerOf({ details }: Order) {
  const { notes = {} } = details;
  return { name: notes['Student Name'], contact: notes['Student Contact'], email: notes['Student Email'] };
}

const keyOf = ({ answer, gateway }: Order): string => answer.key || gateway.key || '';

function answerOf({ paid, response }: CheckoutEnd, { gatewayId }: Order): GatewayAnswer {
  const { code, description }: Reply = response.error ?? response;
  return {
    status: paid ? 'success' : 'failed',
    reference: gatewayId,
    response,
    message: paid ? undefined : [code, description].filter(Boolean).join('\n'),
  };
}

const returned = `${feePage}?payment=returned`;
const cancelled = `${feePage}?payment=cancelled`;

export const razorpay: Gateway = {
  order: ({ orderId, data, key }, gateway) =>
    data?.id && (key || gateway.key)
      ? { id: orderId ?? data.receipt ?? data.id, gatewayId: data.id, details: data }
      : undefined,

  page(order, { due, title }) {
    const { name = '', contact = '', email = '' } = payerOf(order);
    return {
      source: {
        uri: settings.gateways.razorpay,
        fields: {
          key_id: keyOf(order),
          amount: String(due),
          currency,
          order_id: order.gatewayId,
          name: title,
          'prefill[name]': name,
          'prefill[contact]': contact,
          'prefill[email]': email,
          callback_url: returned,
          cancel_url: cancelled,
        },
      },
      isReturn: (url) => url.startsWith(returned),
      isCancel: (url) => url.startsWith(cancelled),
    };
  },

  checkout: (order, { due, title }) =>
    razorpayCheckout
      .open?.({
        currency,
        key: keyOf(order),
        amount: due,
        name: title,
        order_id: order.gatewayId,
        prefill: payerOf(order),
        theme: { color: '#F37254' },
      })
      .then((end) => end && answerOf(end, order))
      .then((answer) => answer ?? 'unanswered'),
};
