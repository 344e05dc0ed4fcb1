import type { Reply } from '@/api';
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
  once?: true;
  due: Paise;
  /** When it began, in milliseconds. */
  at: number;
  enquiry: Enquiry;
  /** What the gateway said; nothing while it hasn't. */
  said?: 'success' | 'failed' | 'cancelled';
  /** Its own words for the payer. */
  words?: string;
  /** What the gateway answered, for a portal that judges that itself. */
  answer?: unknown;
  /** What the portal hasn't confirmed yet. */
  reports: (Report & { sent?: boolean; refused?: number })[];
}

const place = 'payment.';

export const newAttempt = (account: Account, payment: Payment, order: Order, recordId: Id): Attempt => ({
  account,
  orderId: order.id,
  recordId,
  name: payment.name,
  paysFor: payment.paysFor,
  once: payment.once,
  due: payment.due,
  at: Date.now(),
  enquiry: payment.enquiry(order, recordId),
  reports: [],
});

const dayLength = 86_400_000;

/** How long ago it began, in days. */
export const ageOf = ({ at }: Pick<Attempt, 'at'>) => (Date.now() - at) / dayLength;

/** The order's number as the portal is asked after it, and as its registers have it. */
export const numberOf = ({ payload }: Enquiry) => {
  const { order_id, unique_id } = payload as Reply;
  return String(order_id ?? unique_id ?? '');
};

/** The numbers of all that was begun on this device since the sign-in. */
const begun = new Set<string>();
export const isBegunHere = (number: string) => begun.has(`${store.session()} ${number}`);

export function keep(attempt: Attempt) {
  begun.add(`${store.session()} ${numberOf(attempt.enquiry)}`);
  return kept.write(attempt.account, place + attempt.orderId, attempt);
}
/** Once somebody has paid, the portal is told even where the device has no room left to note it. */
export const keepIfPossible = (attempt: Attempt) => keep(attempt).catch(crashReports.error);
export const forget = ({ account, orderId }: Attempt) => kept.remove(account, place + orderId);

/** The account's attempts of which the portal doesn't know the end yet, the oldest first. */
export async function openAttempts(): Promise<Attempt[]> {
  const account = accountOf(store.now());
  const found = account ? Object.values(await kept.all<Attempt>(account, place)) : [];
  return found.sort((one, other) => one.at - other.at);
}
