import { type Gateway, isPortal } from './gateway';

/** Each order names its own page. */
export const easebuzz: Gateway = {
  order: ({ orderId, data }) =>
    /^https?:/.test(data?.data) ? { id: orderId, gatewayId: data.id ?? '', details: data } : undefined,
  page: ({ details }) => ({ source: { uri: details.data }, isReturn: isPortal }),
};
