import { getCurrentServerTime, type Reply } from '@/api';
import type { Paise } from '@/basics';
import { crashReports } from '@/platform/crashReports';
import { type Account, accountOf, type Id, kept, store } from '@/storage';
import type { Enquiry, Order, Payment, Report } from './types';

/**
 * One attempt to pay, as the device keeps it from before the gateway opens until the portal knows how it ended:
 * beyond a restart and a sign-out, and only for its own account.
 */
export interface Attempt {
  /** Who pays; nobody else's requests ever speak of it. */
  account: Account;
  orderId: Id;
  /** The portal's record of it. */
  recordId: Id;
  name: string;
  paysFor: string;
  due: Paise;
  /** When it began, in milliseconds; the device's own date may be wrong. */
  at: number;
  enquiry: Enquiry;
  /** What the gateway said; nothing while it hasn't, or where the portal judges that itself. */
  said?: 'success' | 'failed' | 'cancelled';
  /** Its own words for the payer. */
  words?: string;
  /** What the gateway answered, for a portal that judges that itself. */
  answer?: unknown;
  /** What the portal hasn't confirmed yet. */
  reports: (Report & { sent?: boolean; refused?: boolean })[];
}

const place = 'payment.';

export const newAttempt = (account: Account, payment: Payment, order: Order, recordId: Id): Attempt => ({
  account,
  orderId: order.id,
  recordId,
  name: payment.name,
  paysFor: payment.paysFor,
  due: payment.due,
  at: getCurrentServerTime().getTime(),
  enquiry: payment.enquiry(order, recordId),
  reports: [],
});

export const keep = (attempt: Attempt) => kept.write(attempt.account, place + attempt.orderId, attempt);
/** Once somebody has paid, the portal is told even where the device has no room left to note it. */
export const keepIfPossible = (attempt: Attempt) => keep(attempt).catch(crashReports.error);
export const forget = ({ account, orderId }: Attempt) => kept.remove(account, place + orderId);

/** The account's attempts of which the portal doesn't know the end yet, the oldest first. */
export async function openAttempts(): Promise<Attempt[]> {
  const account = accountOf(store.now());
  const found = account ? Object.values(await kept.all<Attempt>(account, place)) : [];
  return found.sort((one, other) => one.at - other.at);
}

const dayLength = 86_400_000;

/** How long ago it began, in days. */
export const ageOf = ({ at }: Attempt) => (getCurrentServerTime().getTime() - at) / dayLength;

/** The order's number as the portal is asked after it, and as its registers have it. */
export const numberOf = ({ payload }: Enquiry) => {
  const { order_id, unique_id } = payload as Reply;
  return String(order_id ?? unique_id ?? '');
};

const begun = 'begunOrders';
/** More than anybody begins in a day. */
const remembered = 20;

/** The numbers of what was begun on this device, the latest first. */
export async function begunHere(): Promise<string[]> {
  const account = accountOf(store.now());
  return (account && (await kept.read<string[]>(account, begun))) ?? [];
}

/** Before the portal's register can know of it: what is found there and not here was begun on another device. */
export const noteBegun = async (account: Account, enquiry: Enquiry) =>
  kept.write(account, begun, [numberOf(enquiry), ...(await begunHere())].slice(0, remembered));
