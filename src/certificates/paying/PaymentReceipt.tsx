import { ReceiptDocument } from '@/payments';
import { useAccount } from '@/storage';
import type { CertificateRequestRow } from '../records';
import { getReceipt } from './payments';

/** The receipt for the fee of a request. */
export const PaymentReceipt = ({ row }: { row: CertificateRequestRow }) => (
  <ReceiptDocument receipt={getReceipt(useAccount(), row)} />
);
