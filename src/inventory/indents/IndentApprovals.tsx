import { useState } from 'react';
import { usePagedList } from '@/api';
import { EmptyState, List, Screen } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { useInventoryRoles } from '../roles';
import { IndentCard } from './IndentCard';
import { type Activity, getIndentsToApprove } from './requests';
import { StatusFilter } from './StatusFilter';

/** What colleagues and learners ask for, for those who decide about it. */
export default function IndentApprovals() {
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  const [status, setStatus] = useState<Activity>('active');
  const indents = usePagedList({ ...getIndentsToApprove(account, own, status), when: isReady });
  return (
    <Screen ownScroll>
      <List
        {...indents}
        loading={indents.loading || !isReady}
        header={<StatusFilter value={status} onChange={setStatus} />}
        renderRow={(indent) => (
          <IndentCard
            indent={indent}
            onPress={() =>
              void go('IndentDetails', { indent, isApproverList: true, isInactive: status === 'inactive' })
            }
          />
        )}
        empty={
          <EmptyState
            icon="clipboard-check"
            title="It seems you haven't received a request for approval."
            text="The system will display the information once an indent is raised."
          />
        }
      />
    </Screen>
  );
}
