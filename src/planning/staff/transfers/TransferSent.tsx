/*
 * Lists the requests that the teacher has sent and lets a waiting one be cancelled. The button
 * calls end, which asks first and sends the decision only after a yes; the progress dialog then
 * stays open while deciding holds.
 */
import { Button, EmptyState, List, ProgressDialog, Screen } from '@/components';
import { TransferCard } from './TransferCard';
import { useTransfers } from './useTransfers';

/** The sessions that the teacher has offered to colleagues. */
export function TransferSent() {
  const { list, end, deciding } = useTransfers('sent');

  return (
    <Screen ownScroll>
      <List
        {...list}
        renderRow={(transfer) => (
          <TransferCard transfer={transfer} person={`To : ${transfer.transfer_to_name}`}>
            <Button kind="tint" label="Cancel Request" onPress={() => void end(transfer)} />
          </TransferCard>
        )}
        empty={<EmptyState icon="exchange-alt" text="No Session Transfer Request Sent" />}
      />
      <ProgressDialog open={deciding} text="Please wait..." />
    </Screen>
  );
}
