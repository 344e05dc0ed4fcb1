import { useLoad } from '@/api';
import { TopTabs } from '@/navigation';
import { useAccount } from '@/storage';
import { getWaiting } from './requests';

const counted = (label: string, count = 0) => (count > 0 ? `${label} (${count})` : label);

/** What the team has asked for, with how many requests wait for a decision. */
export default function TeamTabs() {
  const waiting = useLoad(getWaiting(useAccount())).value;
  return (
    <TopTabs
      tabs={[
        {
          name: 'TeamLeave',
          label: counted('Leave', waiting?.leaves),
          load: () => import('./lists/TeamLeaves'),
        },
        {
          name: 'TeamRegularization',
          label: counted('Regularization', waiting?.regularizations),
          load: () => import('./lists/TeamRegularizations'),
        },
      ]}
    />
  );
}
