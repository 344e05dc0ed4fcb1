import { useLastKnown, useLoad } from '@/api';
import { Loaded } from '@/components';
import { useAccount } from '@/storage';
import { FeesGate } from '../area/FeesGate';
import { HeadWiseFees } from '../headWise/HeadWiseFees';
import { type FeesConfiguration, getHeadWiseFees } from '../requests';
import { FacilityInstallments } from './FacilityInstallments';
import { useSlowNetworkHint } from './useSlowNetworkHint';

/** Where a learner pays: head by head, if the portal tells the year's fees so, else by facility. */
export default function PayFees() {
  useSlowNetworkHint();
  const { learnerId, yearId } = useAccount();
  return (
    <FeesGate>
      {(configuration) => <Fees key={`${learnerId} ${yearId}`} configuration={configuration} />}
    </FeesGate>
  );
}

function Fees({ configuration }: { configuration: FeesConfiguration }) {
  const load = useLoad(getHeadWiseFees(useAccount()));
  const isUntold = load.failed && load.value === undefined;
  // What is typed on the page for facilities stays while the portal is asked again.
  const value = useLastKnown(isUntold ? null : load.value);
  return (
    <Loaded page load={{ ...load, value }}>
      {(data) =>
        data ? (
          <HeadWiseFees configuration={configuration} load={load} data={data} />
        ) : (
          <FacilityInstallments configuration={configuration} />
        )
      }
    </Loaded>
  );
}
