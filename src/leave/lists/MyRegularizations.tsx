/*
 * Lists one's own attendance corrections through MonthList, by month or by single days. No service
 * has to be found first, so the list is asked for at once and the add button is enabled from the
 * start.
 */
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getOwnRegularizations } from '../requests';
import { MonthList } from './MonthList';
import { RegularizationCard } from './RegularizationCard';

/** Days whose attendance one has asked to correct. */
export default function MyRegularizations() {
  const account = useAccount();
  return (
    <MonthList
      byDay
      list={(filter) => getOwnRegularizations(account, filter)}
      statuses={['Applied', 'Approved', 'Rejected', 'Provisional approve']}
      emptyText="Regularization is not applied yet."
      renderRow={(row) => (
        <RegularizationCard
          row={row}
          onPress={() => void go('RegularizationViewScreen', { regularizationDetails: row })}
        />
      )}
      add={{
        label: 'Add Regularization',
        // The form page opens for the team only on 'TeamRegularization'; this value, sent without
        // any details, gives an empty form for oneself.
        onPress: () => void go('RegularizationApplyScreen', { screen: 'RegularizationScreen' }),
      }}
    />
  );
}
