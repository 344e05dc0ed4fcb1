import { confirm } from '@/basics';
import { Button, EmptyState, List, ProgressDialog, Screen } from '@/components';
import { TransferCard } from './TransferCard';
import type { TransferRecord } from './transfers';
import { useTransfers } from './useTransfers';

/** The sessions that the teacher has offered to colleagues. */
export function TransferSent() {
  const { list, decide, deciding } = useTransfers('sent');

  async function cancelTranferRequest(transfer: TransferRecord) {
    const sure = await confirm({
      title: 'Are you Sure?',
      message: `This transfer request was sent to ${transfer.transfer_to_name}. Once you cancel the request it will not be revoked.`,
      yes: 'Cancel Request',
      no: 'Close',
    });
    if (sure) void decide({ transfer, status: 'cancelled' });
  }

  return (
    <Screen ownScroll>
      <List
        {...list}
        renderRow={(transfer) => (
          <TransferCard transfer={transfer} person={`To : ${transfer.transfer_to_name}`}>
            <Button kind="tint" label="Cancel Request" onPress={() => void cancelTranferRequest(transfer)} />
          </TransferCard>
        )}
        empty={<EmptyState icon="exchange-alt" text="No Session Transfer Request Sent" />}
      />
      <ProgressDialog open={deciding} text="Please wait..." />
    </Screen>
  );
}
