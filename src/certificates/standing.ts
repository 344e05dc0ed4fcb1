import { formatDate, isOneOf, textIn, textsIn, toPaise } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';
import type { CertificateRequestRow } from './records';

export const statuses = ['Pending', 'Approval in progress', 'Approved', 'Declined'] as const;

/** A request as the screens take it, whatever the portal sends for its texts and however it spells the words. */
export const readRequest = (id: Id, row: CertificateRequestRow): CertificateRequestRow => ({
  ...textsIn(row as unknown as Record<string, unknown>),
  uniqueid: row.uniqueid ?? id,
  status: statuses.find((status) => isOneOf(row.status, status)) ?? textIn(row.status),
  payment_status: textIn(row.payment_status).toLowerCase(),
  displayAfterApproval: row.displayAfterApproval,
});

const tones: Record<string, Tone> = { Pending: 'amber', Approved: 'green', Declined: 'red' };

export const statusOf = ({ status }: CertificateRequestRow) => status || 'Pending';

/** How far the office has come, as a word on its colour. */
export function standingOf(row: CertificateRequestRow): { word: string; tone: Tone } {
  const status = statusOf(row);
  return {
    word: status === 'Approval in progress' ? 'In Progress' : status,
    tone: tones[status] ?? 'blue',
  };
}

const payments: Record<string, string> = { pending: 'Pending | Pay Now', free: 'Free', success: 'Paid' };

export const paymentOf = ({ payment_status: payment = '' }: CertificateRequestRow) => ({
  word: payments[payment] ?? payment,
  tone: payment === 'pending' ? ('blue' as const) : ('green' as const),
});

export const appliedOn = (row: CertificateRequestRow) => formatDate(row.appliedOn, 'DD MMM, YY | hh:mm A');

/** Some certificates are only handed out at the office. */
export const isRestricted = ({ displayAfterApproval: kept }: CertificateRequestRow) =>
  !!kept && String(kept) !== 'false';

/** What a request is opened for; nothing where there is nothing to see or to do. */
export function purposeOf(row: CertificateRequestRow): 'view' | 'restricted' | 'wait' | 'pay' | undefined {
  const status = statusOf(row);
  const known = (statuses as readonly string[]).includes(status);
  if (row.payment_status === 'success') return known ? 'view' : undefined;
  if (row.payment_status === 'free') {
    if (status === 'Approved') return isRestricted(row) ? 'restricted' : 'view';
    return status === 'Pending' ? 'wait' : undefined;
  }
  return toPaise(row.amount) > 0 ? 'pay' : undefined;
}
