import { go } from '@/app/navigation';
import { Section } from '@/components/Section';
import picture from '@/images/certificatePic.png';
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
