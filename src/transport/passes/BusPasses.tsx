import { useState } from 'react';
import { usePagedList } from '@/api';
import { Button, EmptyState, Filters, List, Screen } from '@/components';
import { go } from '@/navigation';
import { type AccountKind, useAccount } from '@/storage';
import { PassCard } from './PassCard';
import { getPasses } from './requests';

const request: Record<AccountKind, 'BusPassRequestScreen' | 'ParentBusPassRequest' | undefined> = {
  learner: 'BusPassRequestScreen',
  parent: 'ParentBusPassRequest',
  // The office gives staff theirs.
  faculty: undefined,
};

const emptyTexts: Record<AccountKind, { title?: string; text: string }> = {
  learner: {
    title: "It seems you haven't opted for Transport yet.",
    text: "If you'd like to choose a Transport Facility, please click the button below and request for bus pass.",
  },
  parent: { text: 'No bus pass has been requested yet.' },
  faculty: { text: 'We regret to inform you that the routes are currently unavailable.' },
};

/** One's own bus passes, or the child's. */
export default function BusPasses() {
  const account = useAccount();
  const { kind } = account;
  const [status, setStatus] = useState('');
  const passes = usePagedList(getPasses(account, status));
  const counts = passes.beside;
  const screen = request[kind];
  return (
    <Screen
      ownScroll
      footer={screen && <Button full icon="plus" label="Request" onPress={() => void go(screen)} />}
    >
      <List
        {...passes}
        header={
          kind === 'parent' ? (
            <Filters
              label="Status"
              options={[
                { value: '', label: 'All' },
                { value: 'issued', label: `Issued ${counts?.issued || ''}`.trim() },
                { value: 'pending', label: `Pending ${counts?.pending || ''}`.trim() },
                { value: 'cancelled', label: `Cancelled ${counts?.cancelled || ''}`.trim() },
              ]}
              value={status}
              onChange={setStatus}
            />
          ) : undefined
        }
        renderRow={(pass) => (
          <PassCard pass={pass} onPress={() => void go('BussPassDetails', { busPass: pass })} />
        )}
        empty={<EmptyState icon="bus" {...emptyTexts[kind]} />}
      />
    </Screen>
  );
}
