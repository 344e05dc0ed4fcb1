import type { Reply } from '@/api';
import { settings } from '@/basics';
import { type CheckoutEnd, razorpayCheckout } from '@/platform/razorpayCheckout';
import type { GatewayAnswer, Order } from '../types';
import { isCancelled } from '../verdict';
import { feePage, type Gateway } from './gateway';

const currency = 'INR';

/** Whom the gateway greets, where the order says it. */
function payerOf({ details: { notes = {} } }: Order) {
  const note = (name: string): string | undefined => notes[`Student ${name}`] ?? notes[`user ${name}`];
  return { name: note('Name'), contact: note('Contact'), email: note('Email') };
}

const keyOf = ({ answer, gateway }: Order): string => answer.key || gateway.key || '';

function answerOf({ paid, response }: CheckoutEnd, { gatewayId }: Order): GatewayAnswer {
  const { code, description, reason }: Reply = response.error ?? response;
  return {
    status: paid ? 'success' : 'failed',
    cancelled: !paid && isCancelled([code, description, reason]),
    reference: gatewayId,
    response,
    message: paid ? undefined : [code, description].filter(Boolean).join('\n'),
  };
}

interface PageWish {
  amount: unknown;
  orderId: string;
  /** Who asks for the money. */
  name: string;
  paid: string;
  cancelled: string;
}

function checkoutPage(order: Order, { amount, orderId, name, paid, cancelled }: PageWish) {
  const payer = payerOf(order);
  return {
    uri: settings.gateways.razorpay,
    fields: {
      key_id: keyOf(order),
      amount: String(amount),
      currency,
      order_id: orderId,
      name,
      'prefill[name]': payer.name ?? '',
      'prefill[contact]': payer.contact ?? '',
      'prefill[email]': payer.email ?? '',
      callback_url: paid,
      cancel_url: cancelled,
    },
  };
}

const returned = `${feePage}?payment=returned`;
const cancelled = `${feePage}?payment=cancelled`;

export const razorpay: Gateway = {
  order: ({ orderId, data, key }, gateway) =>
    data?.id && (key || gateway.key)
      ? { id: orderId ?? data.receipt ?? data.id, gatewayId: data.id, details: data }
      : undefined,

  page: (order, { due, title }) => ({
    source: checkoutPage(order, {
      amount: due,
      orderId: order.gatewayId,
      name: title,
      paid: returned,
      cancelled,
    }),
    isReturn: (url) => url.startsWith(returned),
    isCancel: (url) => url.startsWith(cancelled),
  }),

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

/** The same gateway, reporting to a page of the portal whose text says how it ended. */
export const collectNow: Gateway = {
  order: ({ orderId, order_id, data, key }) =>
    key && (orderId ?? order_id)
      ? { id: orderId ?? order_id, gatewayId: '', details: data ?? {} }
      : undefined,

  page(order, payment) {
    const { name, paid, failed } = payment.collector?.(order) ?? {};
    if (!name || !paid || !failed) return undefined;
    const { amount } = order.answer;
    return {
      source: checkoutPage(order, { amount, orderId: String(order.id), name, paid, cancelled: failed }),
      isReturn: (url) => url === paid,
      isCancel: (url) => url === failed,
      read: (html) => ({ written: { data: html } }),
    };
  },
};
