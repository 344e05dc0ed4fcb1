/*
 * Shows the certificate of a paid event by filling the institute's design with the participant's
 * values. The two come from separate requests that are joined into one load, and the page appears
 * when both have brought something.
 */
import { together, useLoad } from '@/api';
import { HtmlDocument, Loaded } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { Participation } from '../records';
import { certificateHtml, getCertificateDesign, getCertificateValues } from './documents';
import { Unavailable } from './Unavailable';

/** The participant's certificate, once the event is paid for. */
export default function EventCertificate() {
  const part = useParams<'EventCertificate'>();
  // `Certificate` is a component of its own so that its loads start with it: for an unpaid part
  // nothing is requested.
  if (part.isPaid) return <Certificate part={part} />;
  return (
    <Unavailable
      title="Payment Pending."
      text="Certificate will be accessible only upon completion of the payment."
    />
  );
}

function Certificate({ part }: { part: Participation }) {
  const account = useAccount();
  const load = together({
    design: useLoad(getCertificateDesign(account, part)),
    values: useLoad(getCertificateValues(account, part)),
  });
  const { design, values } = load.value ?? {};
  // A load can succeed and still bring an empty design or null values, which counts as unavailable
  // too.
  if (load.failed || (load.value && !(design && values)))
    return <Unavailable title="Certificate is not Available." onRefresh={load.refresh} />;
  return (
    <Loaded page load={load} count={1} height={480}>
      {() => design && values && <HtmlDocument html={certificateHtml(design, values)} name="Certificate" />}
    </Loaded>
  );
}
