/*
 * Shows the certificate section of the learner's home: one banner that opens the list of
 * certificates when pressed.
 */
import { Section } from '@/components';
import picture from '@/images/certificatePic.png';
import { go } from '@/navigation';
import { Banner } from '../Banner';

export const CertificateBanner = () => (
  <Section title="Certificate">
    <Banner
      title="Certificate Hub:"
      text="Request and Download Your Achievements"
      picture={picture}
      onPress={() => void go('CertificateList')}
    />
  </Section>
);
