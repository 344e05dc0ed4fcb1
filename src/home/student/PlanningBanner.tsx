import { Button } from '@/components';
import picture from '@/images/academicPlanning.png';
import { go } from '@/navigation';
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
