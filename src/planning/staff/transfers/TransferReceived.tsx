import { useState } from 'react';
import { confirm } from '@/basics';
import { Button, EmptyState, List, ProgressDialog, Screen } from '@/components';
import { AcceptTransfer } from './AcceptTransfer';
import { TransferCard } from './TransferCard';
import type { TransferRecord } from './transfers';
import { useTransfers } from './useTransfers';

/** The sessions that colleagues have offered to the teacher. */
export function TransferReceived() {
  const { list, decide, deciding } = useTransfers('received');
  const [accepting, setAccepting] = useState<TransferRecord>();

  async function decline(transfer: TransferRecord) {
    const sure = await confirm({
      title: 'Are you Sure?',
      message: `This transfer request was sent by ${transfer.transfer_from_name}. Once you decline the request it will not be revoked.`,
      yes: 'Decline',
      no: 'Close',
    });
    if (sure) void decide({ transfer, status: 'rejected' });
  }

  return (
    <Screen ownScroll>
      <List
        {...list}
        renderRow={(transfer) => (
          <TransferCard transfer={transfer} person={transfer.transfer_from_name}>
            <Button kind="plain" label="Decline" disabled={deciding} onPress={() => void decline(transfer)} />
            <Button kind="tint" label="Accept" disabled={deciding} onPress={() => setAccepting(transfer)} />
          </TransferCard>
        )}
        empty={<EmptyState icon="exchange-alt" text="No Session Transfer Request Received" />}
      />
      <ProgressDialog open={deciding && !accepting} text="Please wait..." />
      {accepting && (
        <AcceptTransfer transfer={accepting} decide={decide} onClose={() => setAccepting(undefined)} />
      )}
    </Screen>
  );
}
