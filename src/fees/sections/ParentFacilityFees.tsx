import { useRoute } from '@react-navigation/native';
import { FeePage } from '../area/FeePage';
import { FeesGate } from '../area/FeesGate';
import { FacilityFeeSection } from './FacilityFeeSection';
import type { WantedInstallment } from './lateInstallment';
import { facilities, facilityRoutes, feeSection } from './sections';

/** The child's fees of the facility whose tab this is. */
export default function ParentFacilityFees() {
  const { name, params } = useRoute();
  const facility = facilities.find((one) => facilityRoutes[one] === name) ?? 'academic';
  return (
    <FeesGate>
      {(configuration) => (
        <FeePage>
          <FacilityFeeSection
            section={feeSection('parent', facility)}
            configuration={configuration}
            wanted={params as WantedInstallment | undefined}
          />
        </FeePage>
      )}
    </FeesGate>
  );
}
