import { earlierFee, TransactionLog } from '@/payments';
import { useAccount } from '@/storage';
import type { CertificateRequestRow } from '../records';
import { askedFor, certificateService, getTransactionLogs } from './payments';

/** The attempts to pay for a request. */
export function TransactionLogs({ row }: { row: CertificateRequestRow }) {
  const account = useAccount();
  const fee = askedFor(account, { certificateId: row.certificateid ?? '', requestId: row.uniqueid });
  return (
    <TransactionLog
      list={getTransactionLogs(account, row)}
      enquiryOf={(attempt) => earlierFee(certificateService, fee, attempt)}
    />
  );
}
