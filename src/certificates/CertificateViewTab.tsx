import { EmptyState, Tabs } from '@/components';
import { useParams } from '@/navigation';
import { DisplayCertificate } from './DisplayCertificate';
import { statusOf } from './standing';

/** One request from its sides: the certificate, the receipt of its fee, the attempts to pay it. */
export default function CertificateViewTab() {
  const row = useParams<'certificateViewTab'>();
  const tabs = [
    statusOf(row) === 'Approved' && {
      name: 'Certificate',
      label: 'Certificate',
      render: () => <DisplayCertificate row={row} />,
    },
  ].filter((tab) => tab !== false);
  if (tabs.length === 0) return <EmptyState icon="certificate" text="Certificate not yet approved" />;
  return <Tabs tabs={tabs} />;
}
