import type { Reply } from '@/api';
import { appConfig } from '@/basics';
import type { GatewayAccount, GatewayAnswer, Order, Payment, UnreadAnswer } from '../types';

/** What the engine knows when a gateway has done its part: its answer, or only that the payer is back. */
export type GatewayEnd = GatewayAnswer | UnreadAnswer | 'cancelled' | 'unanswered';

/** A page of the gateway on which the payer pays. */
export interface GatewayPage {
  source: { uri: string; fields?: Record<string, string> };
  /** Whether the payer has come back to an address that ends the payment. */
  isReturn(url: string): boolean;
  /** Whether the gateway says by the address that nothing was paid. */
  isCancel?(url: string): boolean;
  /** What a return page says; nothing when it doesn't tell. */
  read?(html: string): GatewayAnswer | UnreadAnswer | undefined;
  /** A page with these words ends the payment too. */
  errorText?: string;
}

/** One payment gateway. */
export interface Gateway {
  /** The order as the portal answered it; nothing when the gateway can't be opened with it. */
  order(answer: Reply, gateway: GatewayAccount): Omit<Order, 'gateway' | 'answer'> | undefined;
  page(order: Order, payment: Payment): GatewayPage | undefined;
  /** Opens the gateway's own checkout; nothing where the device has none. */
  checkout?(order: Order, payment: Payment): Promise<GatewayEnd> | undefined;
}

/** The gateways send the payer back to a page of the portal; this one every portal has. */
export const feePage = `${appConfig.URL}modules/fees/`;
/** Back here the payer learns the result from the portal only. */
export const laterReturn = `${appConfig.URL}severfunction/paymentGateway/ccAvePostResp.php?ccAvenue=113-99`;
export const isPortal = (url: string) => url.startsWith(appConfig.URL);
