/*
 * Shows the HTML of a certificate, or a notice in its place when the row is restricted or carries
 * no document.
 */
import { colors, EmptyState, HtmlDocument, Icon } from '@/components';
import { type CertificateRequestRow, titleOf } from './records';
import { isRestricted } from './standing';

/** The issued certificate, unless the institute hands it out only at the office. */
export function DisplayCertificate({ row }: { row: CertificateRequestRow }) {
  // Must come before the look at the document: a restricted row may carry its certificate as well,
  // and would otherwise be shown.
  if (isRestricted(row))
    return (
      <EmptyState
        picture={<Icon name="ban" size={48} color={colors.red} />}
        title="Certificate is restricted."
        text="View access to the certificate is restricted. Contact your respective faculty for guidance and support."
      />
    );
  if (!row.certificate)
    return <EmptyState icon="certificate" text="The office has not added the document yet." />;
  return <HtmlDocument html={row.certificate} name={titleOf(row)} />;
}
