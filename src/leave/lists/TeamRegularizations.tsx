/*
 * Lists the attendance corrections of the team through MonthList, with search by name, day of
 * request and single days. It opens with all states, and the pill with the separately loaded count
 * narrows to 'Applied' over the wider range of months.
 */
import { useLoad } from '@/api';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getTeamRegularizations, getWaiting } from '../requests';
import { MonthList } from './MonthList';
import { RegularizationCard } from './RegularizationCard';

/** Days that the team has asked to correct; one may also be added for somebody. */
export default function TeamRegularizations() {
  const account = useAccount();
  // The same request also brings the count of leaves; only the part for regularizations is read
  // here.
  const count = useLoad({ ...getWaiting(account), asKnown: true, onReturn: false }).value?.regularizations;
  return (
    <MonthList
      ofTeam
      byDay
      list={(filter) => getTeamRegularizations(account, filter)}
      statuses={['Added', 'Applied', 'Approved', 'Rejected']}
      waiting={{ count, status: 'Applied' }}
      emptyText="As per the applied filter, none of your team members have applied for regularization."
      renderRow={(row) => (
        <RegularizationCard
          ofTeam
          row={row}
          onPress={() => void go('TeamRegularizationViewScreen', { regularizationDetails: row })}
        />
      )}
      add={{
        label: 'Add Regularization',
        // This value makes the form ask for an employee and keep its draft apart from one's own.
        onPress: () => void go('RegularizationApplyScreen', { screen: 'TeamRegularization' }),
      }}
    />
  );
}
