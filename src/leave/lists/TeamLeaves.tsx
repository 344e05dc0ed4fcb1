/*
 * Lists the team's leaves through MonthList, opening on those that wait for one's own decision in
 * the current month. The number waiting is loaded separately from the rows and feeds the pill that
 * searches the wider range of months.
 */
import { useLoad } from '@/api';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getTeamLeaves, getWaiting } from '../requests';
import { unknownService, useLeaveService } from '../service';
import { LeaveCard } from './LeaveCard';
import { MonthList } from './MonthList';

/**
 * 'Pending From Me' is repeated below as start status and as the pill's status; change all three
 * together, or the status field holds a value that isn't among its options.
 */
const statuses = [
  'Applied',
  'Approval in progress',
  'Approved',
  'Rejected',
  'Provisional Approve',
  'Cancellation in-progress',
  'Cancelled',
  'Cancel request',
  'Pending From Me',
  'Approved By Me',
];

/** Leaves of the team; those that wait for oneself come first. */
export default function TeamLeaves() {
  const account = useAccount();
  const service = useLeaveService();
  // Undefined until it has loaded, and the pill is hidden then, just as it is for a count of 0.
  const count = useLoad({ ...getWaiting(account), asKnown: true, onReturn: false }).value?.leaves;
  return (
    <MonthList
      ofTeam
      ready={{ loading: service.loading, failed: service.failed, refresh: service.refresh }}
      list={(filter) => getTeamLeaves(account, service.value ?? unknownService, filter)}
      statuses={statuses}
      startStatus="Pending From Me"
      waiting={{ count, status: 'Pending From Me' }}
      emptyText="As per the applied filter, none of your team members have applied for leave."
      renderRow={(leave) => (
        <LeaveCard ofTeam leave={leave} onPress={() => void go('TeamLeaveView', { leaveDetails: leave })} />
      )}
    />
  );
}
