import { part, type World } from '#portal/world';

export const companies = [
  'RazorPay',
  'Easebuzz',
  'paytm',
  'CCAvenue',
  'eazypay',
  'razorpay_collectnow',
] as const;
export type Company = (typeof companies)[number];

/** What the payment gateways know: an order fixes its amount, and is paid once or not at all. */
export interface GatewayOrder {
  /** The gateway's number. */
  id: string;
  /** The portal's number. */
  orderId: string;
  company: Company;
  /** In whole paise. */
  amount: number;
  state: 'open' | 'paid' | 'failed' | 'cancelled';
  /** The gateway's reference of the payment. */
  reference: string;
  /** Where the gateway sends the payer afterwards. */
  returnTo: string;
  cancelTo: string;
  /** How often the portal has asked what became of it. */
  enquiries: number;
}

export const gatewayOrders = part((): GatewayOrder[] => []);

export const gatewayOrder = (world: World, id: unknown) =>
  gatewayOrders(world).find((order) => [order.id, order.orderId].includes(String(id)));

/** The stand-in gateways listen beside the portal, on the next port. To a browser they are another site, as real ones are. */
export function gatewaysAddress({ address }: World) {
  const url = new URL(address);
  if (url.hostname === 'localhost') url.hostname = '127.0.0.1';
  url.port = String(Number(url.port || 80) + 1);
  return url.href;
}

export function openOrder(
  world: World,
  { company, amount }: Pick<GatewayOrder, 'company' | 'amount'>,
  { returnTo, cancelTo = returnTo }: { returnTo: string; cancelTo?: string },
): GatewayOrder {
  const number = gatewayOrders(world).length + 1;
  const mark = `${world.now().getTime().toString(36)}${number}`;
  const order: GatewayOrder = {
    id: `order_${mark}`,
    orderId: `ORV${mark}`.toUpperCase(),
    company,
    amount,
    state: 'open',
    reference: '',
    returnTo: world.url(returnTo),
    cancelTo: world.url(cancelTo),
    enquiries: 0,
  };
  gatewayOrders(world).push(order);
  return order;
}

/** What the payer does at the gateway; the first time counts. */
export function settleOrder(order: GatewayOrder, state: 'paid' | 'failed' | 'cancelled') {
  if (order.state !== 'open') return;
  order.state = state;
  order.reference = `pay_${order.id.slice(6)}`;
}

/** What the gateways took for attempts that a register counts as paid. */
export const takenFor = (world: World, attempts: readonly { orderId: string; status: string }[]) =>
  attempts
    .filter(({ status }) => status === 'success')
    .reduce((sum, { orderId }) => sum + (gatewayOrder(world, orderId)?.amount ?? 0), 0);
