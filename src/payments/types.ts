import type { Reply } from '@/api';
import type { Paise } from '@/basics';
import type { RouteName } from '@/navigation';
import type { Id } from '@/storage';

/** One account of the institute at a payment gateway. */
export interface GatewayAccount {
  id: Id;
  /** The gateway's company as the portal spells it. */
  company: string;
  /** One of a service's own, such as that for events, which has its own gateways. */
  ofService?: true;
  /** What the payer chooses by; the company unless given. */
  label?: string;
  /** Where the order brings no key of its own. */
  key?: string;
}

/** A request as plain data, so that it can wait on the device. */
export interface PortalRequest {
  path: string;
  action: string;
  payload: object;
}

/** What tells the portal how the gateway answered. */
export interface Report extends PortalRequest {
  /** The portal would book it twice: once it may have arrived, it is never sent again. */
  once?: boolean;
}

/** Asks what became of an order. */
export interface Enquiry extends PortalRequest {
  /**
   * Where the portal only passes on what the gateway says: the request that has it book the payment, to which
   * `transaction_id`, `gateway_response` and `transaction_status` are added.
   */
  booking?: PortalRequest;
  /** Where the answer then has the gateway's word: beside its record, or in it. */
  saidIn?: 'gatewayResponse' | 'data';
  /**
   * Where the portal judges by itself what the gateway has answered: the enquiry takes the answer along as
   * `thirdPartyResponse`, and `paymentResponse` tells how the payment stands.
   */
  judges?: true;
  /** Where the answer to a question that was understood has no `success`, only `status`. */
  answersPlainly?: true;
}

/** The order that the portal made at the gateway. */
export interface Order {
  gateway: GatewayAccount;
  /** The portal's number of the order. */
  id: Id;
  /** The gateway's own number; empty where it has none. */
  gatewayId: string;
  /** The order as the portal's record of the attempt repeats it. */
  details: Reply;
  /** The portal's whole answer. */
  answer: Reply;
}

export interface GatewayAnswer {
  status: 'success' | 'failed';
  /** The payer has thought better of it. */
  cancelled?: boolean;
  /** The gateway's reference of the payment; empty where it gave none. */
  reference: string;
  /** Everything that it said. */
  response: Reply;
  /** What of it is for the payer. */
  message?: string;
  /** The same as it came, where a portal that judges by itself wants it so. */
  written?: unknown;
}

/** An answer that only the portal can read. */
export interface UnreadAnswer {
  written: unknown;
  response?: undefined;
}

/** An attempt to pay as the portal's register tells of it. */
export interface RegisteredAttempt {
  orderId?: Id;
  /** When it began, by the institute's clock. */
  at?: string;
  amount?: Id;
  /** "success", "initiated" and the like. */
  status?: string;
}

/**
 * What is being paid, and what the portal is told about it. Everything else is the same for every payment and
 * the engine's work: `pay(payment, gateway)`.
 */
export interface Payment {
  /** Worked out once: the button, the order, the gateway and every report name this amount. */
  due: Paise;
  /** Where only the order tells what is due. */
  dueIn?: (order: Order) => Paise;
  /** Said at the gateway. */
  title: string;
  /** What the payer knows it by. */
  name: string;
  /** What the money is for, such as a learner's fees of a year: of two open payments for the same one may be too much. */
  paysFor: string;
  /**
   * Asked just before it is paid: false when it may be paid by now, such as by the other parent. `waiting` has been
   * paid for it some other way, such as by a transfer, and the office hasn't found it yet.
   */
  stillDue?: () => Promise<boolean | { waiting: Paise }>;
  /** The latest attempts to pay for the same as the portal knows them: another device may have made some. */
  registered?: () => Promise<RegisteredAttempt[]>;
  /** The gateways that can take it; without it all can. */
  takenBy?: readonly string[];
  /** Has the portal make an order at the chosen account. */
  order(gateway: GatewayAccount): PortalRequest;
  /**
   * Adds the portal's record of the attempt, or gives its id where the order has brought one. No gateway opens before
   * the id has come.
   */
  record(order: Order): PortalRequest | Id | undefined;
  reports(answer: GatewayAnswer, order: Order, recordId: Id): Report[];
  enquiry(order: Order, recordId: Id): Enquiry;
  /** For a gateway that reports to the portal's own pages: who collects, and where the payer comes back to. */
  collector?(order: Order): { name: string; paid: string; failed: string };
  /** The screen that shows the result, where it has a name of its own. */
  result?: RouteName;
  /** The screen to which the result leads back. */
  backTo: RouteName;
}

export interface Outcome {
  /** "unconfirmed" may still become paid: it is followed up and never called failed. */
  state: 'paid' | 'failed' | 'cancelled' | 'unconfirmed';
  message?: string;
  /** The portal's whole answer, where it was asked. */
  answer?: Reply;
  /** Nobody has known it for so long that the device doesn't ask any more. */
  givenUp?: true;
}
