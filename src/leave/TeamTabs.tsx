/*
 * Shows the team's requests in two top tabs and writes the number of waiting ones into their
 * labels.
 */
import { useLoad } from '@/api';
import { TopTabs } from '@/navigation';
import { useAccount } from '@/storage';
import { getWaiting } from './requests';

const leaves = { name: 'TeamLeave', load: () => import('./lists/TeamLeaves') };
const regularizations = { name: 'TeamRegularization', load: () => import('./lists/TeamRegularizations') };

/**
 * Gives "Leave (3)" for 3 and plain "Leave" for 0 or for a count that isn't known yet.
 */
const counted = (label: string, count = 0) => (count > 0 ? `${label} (${count})` : label);

/** What the team has asked for, with how many requests wait for a decision. */
export default function TeamTabs() {
  const waiting = useLoad(getWaiting(useAccount())).value;
  return (
    <TopTabs
      tabs={[
        { ...leaves, label: counted('Leave', waiting?.leaves) },
        { ...regularizations, label: counted('Regularization', waiting?.regularizations) },
      ]}
    />
  );
}
