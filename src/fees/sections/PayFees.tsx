import { useEffect } from 'react';
import { useLoad } from '@/api';
import { show, snackbar } from '@/basics';
import { Loaded } from '@/components';
import { network } from '@/platform/network';
import { useAccount } from '@/storage';
import { FeesGate } from '../area/FeesGate';
import { HeadWiseFees } from '../headWise/HeadWiseFees';
import { type FeesConfiguration, getHeadWiseFees } from '../requests';
import { FacilityInstallments } from './FacilityInstallments';

async function checkInternetSpeed() {
  const { connected, slow } = await network.now();
  if (connected && slow) show(snackbar('Your network speed is slow. Please be patient.', 'long'));
}

/** Where a learner pays: head by head, if that is how the institute collects the year's fees, else by facility. */
export default function PayFees() {
  useEffect(() => void checkInternetSpeed(), []);
  return <FeesGate>{(configuration) => <Fees configuration={configuration} />}</FeesGate>;
}

function Fees({ configuration }: { configuration: FeesConfiguration }) {
  const load = useLoad(getHeadWiseFees(useAccount()));
  return (
    <Loaded page load={load}>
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
