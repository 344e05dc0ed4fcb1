/*
 * Lists one's own leaves by month through MonthList, with a button to apply for a new one. The
 * leave service has to be known first, so its loading and failure are handed on as ready, and the
 * list waits for it. Pressing a card hands the whole leave to the screen that shows it.
 */
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getOwnLeaves } from '../requests';
import { unknownService, useLeaveService } from '../service';
import { LeaveCard } from './LeaveCard';
import { MonthList } from './MonthList';

/**
 * The spelling is part of the request, as the chosen string goes into the filter unchanged. The
 * team's list writes two of these with other capitals, so the arrays can't simply be merged.
 */
const statuses = [
  'Applied',
  'Approval in Progress',
  'Approved',
  'Rejected',
  'Provisional approve',
  'Cancellation in-progress',
  'Cancelled',
];

/** One's own leaves of a month. */
export default function MyLeaves() {
  const account = useAccount();
  const service = useLeaveService();
  return (
    <MonthList
      // Until the service is known nothing is asked of either.
      ready={{ loading: service.loading, failed: service.failed, refresh: service.refresh }}
      list={(filter) => getOwnLeaves(account, service.value ?? unknownService, filter)}
      statuses={statuses}
      monthIsWhole
      emptyText="Leave is not applied yet."
      renderRow={(leave) => (
        <LeaveCard leave={leave} onPress={() => void go('LeaveViewScreen', { leaveDetails: leave })} />
      )}
      add={{ label: 'Apply', onPress: () => void go('LeaveApplyScreen') }}
    />
  );
}
