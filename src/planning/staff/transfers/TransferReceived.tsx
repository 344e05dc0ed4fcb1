/*
 * Lists the requests made to the teacher, with Decline and Accept on those that wait. Decline goes
 * through the hook's own question, while Accept opens a dialog that sends its decision by decide.
 * Both share one deciding flag, which disables the buttons of every row.
 */
import { useState } from 'react';
import { Button, EmptyState, List, ProgressDialog, Screen } from '@/components';
import { AcceptTransfer } from './AcceptTransfer';
import { TransferCard } from './TransferCard';
import { isWaiting, type TransferRecord } from './transfers';
import { useTransfers } from './useTransfers';

/** The sessions that colleagues have offered to the teacher. */
export function TransferReceived() {
  const { list, decide, end, deciding } = useTransfers('received');
  const [chosen, setAccepting] = useState<TransferRecord>();
  // Prefers the row as the list holds it now: once a refresh brings another status, isWaiting
  // fails and the dialog goes away. A row no longer listed falls back to the one that was pressed.
  const accepting = list.rows.find(({ id }) => id === chosen?.id) ?? chosen;

  return (
    <Screen ownScroll>
      <List
        {...list}
        renderRow={(transfer) => (
          <TransferCard transfer={transfer} person={transfer.transfer_from_name}>
            <Button kind="plain" label="Decline" disabled={deciding} onPress={() => void end(transfer)} />
            <Button kind="tint" label="Accept" disabled={deciding} onPress={() => setAccepting(transfer)} />
          </TransferCard>
        )}
        empty={<EmptyState icon="exchange-alt" text="No Session Transfer Request Received" />}
      />
      <ProgressDialog open={deciding && !chosen} text="Please wait..." />
      {accepting && isWaiting(accepting) && (
        <AcceptTransfer transfer={accepting} decide={decide} onClose={() => setAccepting(undefined)} />
      )}
    </Screen>
  );
}
