/*
 * Builds one tab for each side of a request that has something to show and hands each the same
 * row, which comes whole from the navigation parameters, so nothing is fetched here.
 */
import { capitalised } from '@/basics';
import { EmptyState, Tabs } from '@/components';
import { useParams } from '@/navigation';
import { DisplayCertificate } from './DisplayCertificate';
import { PaymentReceipt } from './paying/PaymentReceipt';
import { TransactionLogs } from './paying/TransactionLogs';
import { statusOf } from './standing';

/** One request from its sides: the certificate, the receipt of its fee, the attempts to pay it. */
export default function CertificateViewTab() {
  const row = useParams<'certificateViewTab'>();
  // Each entry is a tab or false, and the filter drops the false ones. A paid but unapproved
  // request with a transactionCount of 2 gets the receipt and the logs; a missing count becomes
  // NaN and drops the logs.
  const tabs = [
    statusOf(row) === 'Approved' && {
      name: 'Certificate',
      label: 'Certificate',
      render: () => <DisplayCertificate row={row} />,
    },
    row.payment_status === 'success' && {
      name: 'Fee Receipt',
      label: 'Fee Receipt',
      render: () => <PaymentReceipt row={row} />,
    },
    Number(row.transactionCount) > 0 && {
      name: 'Transaction Logs',
      label: (row.transactionLogsTitle || 'Transaction').split(' ').map(capitalised).join(' '),
      render: () => <TransactionLogs row={row} />,
    },
  ].filter((tab) => tab !== false);
  if (tabs.length === 0) return <EmptyState icon="certificate" text="Certificate not yet approved" />;
  return <Tabs tabs={tabs} />;
}
