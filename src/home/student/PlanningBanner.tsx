import { go } from '@/app/navigation';
import { Button } from '@/components/Button';
import picture from '@/images/academicPlanning.png';
import { Banner } from '../Banner';

export const PlanningBanner = () => (
  <Banner
    title="Elevate Your Education with Profound Learning"
    text="Access your lectures with Convenience"
    picture={picture}
  >
    <Button kind="tint" arrow label="View" onPress={() => void go('StudentAcademicPlanning')} />
  </Banner>
);
