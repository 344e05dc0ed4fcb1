/*
 * Shows a card with the number of unconfirmed payments and a button to the transactions tab,
 * opened with the status "others".
 */
import { useLoad } from '@/api';
import { Button, Card, Text } from '@/components';
import { goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { getInprogressTransactionsCount } from '../requests';
import { feeTabsOf } from './feeTabs';

/** Reminds of payments that may still go through, before somebody pays again. */
export function InProgress() {
  const account = useAccount();
  // While the count is loading, or if it can't be loaded, it is taken as 0 and the card stays
  // away.
  const count = useLoad(getInprogressTransactionsCount(account)).value ?? 0;
  if (count === 0) return null;
  return (
    <Card>
      <Text tone="amber">
        {count === 1 ? 'A payment is not confirmed yet.' : `${count} payments are not confirmed yet.`} Please
        check the status before you pay again.
      </Text>
      <Button
        kind="tint"
        label="Check Status"
        onPress={() =>
          void goToTab(feeTabsOf(account).transactions, {
            status: 'others',
          })
        }
      />
    </Card>
  );
}
