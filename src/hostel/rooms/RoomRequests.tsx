/*
 * Lists the room requests of the account and opens one in a sheet. Pressing a card stores its id,
 * with which RoomSheet loads the request itself, and clearing the id closes the sheet. Parents see
 * the list without the button that leads to the request form.
 */
import { useState } from 'react';
import { useLoad } from '@/api';
import { Button, Card, EmptyState, List, Screen } from '@/components';
import { go } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { RoomFacts } from './RoomFacts';
import { RoomSheet } from './RoomSheet';
import { getRequests } from './requests';

/** Wishes for a room in the hostel; parents look at those of the child. */
export default function RoomRequests() {
  const account = useAccount();
  const requests = useLoad(getRequests(account));
  // Keeps the id rather than the record, so the sheet doesn't depend on the row still being in the
  // list. Undefined means that nothing is open.
  const [open, setOpen] = useState<Id>();
  const isParent = account.kind === 'parent';
  return (
    <Screen
      ownScroll
      footer={
        !isParent && (
          <Button full icon="plus" label="Request a Room" onPress={() => void go('HostelRoomRequest')} />
        )
      }
    >
      <List
        rows={requests.value ?? []}
        keyOf={({ uniqueId }) => String(uniqueId)}
        loading={requests.loading}
        failed={requests.failed}
        refresh={requests.refresh}
        refreshing={requests.refreshing}
        renderRow={(request) => (
          <Card onPress={() => setOpen(request.uniqueId)}>
            <RoomFacts request={request} />
          </Card>
        )}
        empty={
          <EmptyState
            icon="building"
            title="No room requested yet"
            text={
              isParent ? 'Requests of your child are listed here.' : 'Ask for a room with the button below.'
            }
          />
        }
      />
      <RoomSheet id={open} onClose={() => setOpen(undefined)} />
    </Screen>
  );
}
