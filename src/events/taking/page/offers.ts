/*
 * Decides what a user can do or see for an event, from the kind of account and the standing. Both
 * functions build a record of offers with conditions and keep those that hold, so the buttons and
 * the menu follow the order in which the offers are written.
 */
import type { IconName } from '@/components';
import type { AccountKind } from '@/storage';
import type { Standing } from '../../records';

export type Offer = 'certificate' | 'register' | 'ticket' | 'pay' | 'receipt' | 'transactions' | 'attendance';

export const offerWords: Record<Offer, { label: string; icon?: IconName; arrow?: boolean }> = {
  certificate: { label: 'Show Certificate', icon: 'award' },
  register: { label: 'Register', arrow: true },
  ticket: { label: 'Show Ticket', icon: 'ticket-alt' },
  pay: { label: 'Pay Now', arrow: true },
  receipt: { label: 'Show Receipt', icon: 'receipt' },
  transactions: { label: 'Show Transaction', icon: 'receipt' },
  attendance: { label: 'Mark Attendance', icon: 'qrcode' },
};

/**
 * Object.keys returns text keys in the order they were written, so moving a line in the records
 * below moves its button or menu entry.
 */
const those = (offers: Partial<Record<Offer, boolean>>) =>
  (Object.keys(offers) as Offer[]).filter((offer) => offers[offer]);

/** The next steps, as buttons. Parents only look on. */
export function nextSteps(kind: AccountKind, standing: Standing): Offer[] {
  // A certificate needs a paid or free event and takes the place of the ticket: a learner who has
  // paid and has both gets the certificate alone as a step, while the menu still lists the ticket.
  const { certificate, paid, free, registered, ticket, owes } = standing;
  const parent = kind === 'parent';
  return those({
    certificate: certificate && (paid || free),
    register: !registered && !parent,
    ticket: ticket && !certificate && !parent,
    pay: owes && !parent,
  });
}

/** All that there is to see, and the work of those who organise the event. */
export function menuOf(kind: AccountKind, standing: Standing, organises: boolean): Offer[] {
  const { certificate, registered, fee, paid, ticket, transactions } = standing;
  if (kind === 'parent') return those({ certificate });
  // A receipt and the transactions exclude each other. A paid fee of 250 with 1 transaction gives
  // the receipt; the same fee unpaid after 2 attempts gives the transactions. A fee of 0 has no
  // receipt.
  const receipt = registered && fee !== 0 && paid;
  const payments = { receipt, transactions: !receipt && transactions > 0 };
  return kind === 'faculty'
    ? those({ certificate, ...payments, ticket, attendance: organises })
    : those({ ...payments, certificate, ticket });
}
