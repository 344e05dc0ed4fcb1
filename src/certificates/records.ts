import { isOneOf, type Paise, plainText, toPaise } from '@/basics';
import type { Id } from '@/storage';

/** A request of the learner's for a certificate, as the portal lists it. */
export interface CertificateRequestRow {
  uniqueid: Id;
  certificateid?: Id;
  templateid?: Id;
  /** The request's number as the learner knows it. */
  series_Text?: string;
  CertificateTitle?: string;
  /** "2027-01-31 14:05:00". */
  appliedOn?: string;
  /** "Pending", "Approval in progress", "Approved" or "Declined". */
  status?: string;
  /** "pending", "free" or "success"; others may come. */
  payment_status?: string;
  /** In rupees. */
  amount?: Id;
  /** Anything but "false" and nothing keeps the certificate at the office. */
  displayAfterApproval?: string;
  /** How often the learner has tried to pay. */
  transactionCount?: Id;
  transactionLogsTitle?: string;
  /** The issued certificate, a finished page. */
  certificate?: string;
}

/** A certificate that can be asked for. */
export interface CertificateCatalogueRow {
  uniqueId: Id;
  Title?: string;
  /** "free"; anything else costs its `amount` of rupees. */
  isPaid?: string;
  amount?: Id;
  issueType?: string;
  /** What the office wants to know, as JSON. */
  requirement?: string;
}

export const isFree = ({ isPaid }: CertificateCatalogueRow) => isOneOf(isPaid, 'free');

/** The fee of a request, as it is paid from the list of requests and right after a request was sent. */
export interface CertificateFee {
  requestId: Id;
  certificateId: Id;
  title: string;
  due: Paise;
  /** When the request was sent; nothing for one that has just been. */
  appliedOn?: string;
  /** The learner knows that the office has declined it. */
  isDeclined?: boolean;
}

export const titleOf = ({ Title, CertificateTitle }: { Title?: string; CertificateTitle?: string }) =>
  plainText(CertificateTitle ?? Title ?? '') || 'Certificate';

export const feeOfRequest = (row: CertificateRequestRow): CertificateFee => ({
  requestId: row.uniqueid,
  certificateId: row.certificateid ?? '',
  title: titleOf(row),
  due: toPaise(row.amount),
  appliedOn: row.appliedOn,
  isDeclined: row.status === 'Declined',
});

export const feeOfNewRequest = (row: CertificateCatalogueRow, requestId: Id): CertificateFee => ({
  requestId,
  certificateId: row.uniqueId,
  title: titleOf(row),
  due: toPaise(row.amount),
});
