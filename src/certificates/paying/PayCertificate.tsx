import { GatewayChoice, useServiceAccounts } from '@/payments';
import { useAccount } from '@/storage';
import type { CertificateFee } from '../records';
import { certificatePayment, certificateService } from './payments';

interface Props {
  /** What is to be paid; nothing keeps the dialog closed. */
  fee: CertificateFee | undefined;
  /** Shows the earlier attempts, where there are any. */
  onTransactions?: () => void;
  /** Runs when the dialog is left, and just before a gateway opens. */
  onClose: () => void;
}

/** Pays the fee of a request for a certificate. */
export function PayCertificate({ fee, ...dialog }: Props) {
  const account = useAccount();
  const gateways = useServiceAccounts(certificateService, fee && account.instituteId);
  return (
    <GatewayChoice
      {...dialog}
      {...gateways}
      about={fee?.title}
      payment={fee && certificatePayment(account, fee)}
    />
  );
}
