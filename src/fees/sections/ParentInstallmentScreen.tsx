import { TopTabs } from '@/navigation';
import { facilities, facilityRoutes, feeSection } from './sections';
import { useSlowNetworkHint } from './useSlowNetworkHint';

const load = () => import('./ParentFacilityFees');
const tabs = facilities.map((facility) => ({
  name: facilityRoutes[facility],
  label: feeSection('parent', facility).title,
  load,
}));

/** The child's fees, a tab for each facility. */
export default function ParentInstallmentScreen() {
  useSlowNetworkHint();
  return <TopTabs swipes tabs={tabs} />;
}
