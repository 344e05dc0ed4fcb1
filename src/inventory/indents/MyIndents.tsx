/*
 * Lists the user's own indents page by page, filtered by status, and holds the selection that both
 * bulk actions work on. There is no separate flag for the selection mode: it lasts as long as
 * something is selected. In that mode the footer offers the bulk actions, and a tap toggles a card
 * where it would otherwise open the details. A finished withdrawal or receipt empties the
 * selection and so leads back to the plain list.
 */
import { useState } from 'react';
import { usePagedList } from '@/api';
import { show, toast } from '@/basics';
import { Button, EmptyState, List, Screen } from '@/components';
import { go } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { mayReceive } from '../records';
import { useInventoryRoles } from '../roles';
import { IndentCard } from './IndentCard';
import { Receipt } from './Receipt';
import { type Activity, getOwnIndents } from './requests';
import { StatusFilter } from './StatusFilter';
import { useWithdrawal } from './useWithdrawal';

/** What one has asked the stores for. A long press chooses several, to withdraw or to receive them at once. */
export default function MyIndents() {
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  const [status, setStatus] = useState<Activity>('active');
  // The request carries own, so it waits until the roles are ready; the list below counts as
  // loading for that time too.
  const indents = usePagedList({ ...getOwnIndents(account, own, status), when: isReady });
  const [selected, setSelected] = useState<Id[]>([]);
  const [receives, setReceives] = useState(false);
  const isSelecting = selected.length > 0;
  const withdrawal = useWithdrawal(() => setSelected([]));

  // With [7, 9] selected, toggling 9 leaves [7]; toggling 7 as well leaves [] and thereby ends the
  // selection mode.
  const toggle = (id: Id) =>
    setSelected(selected.includes(id) ? selected.filter((one) => one !== id) : [...selected, id]);

  const receive = () => {
    // Only loaded rows can be judged. If three are selected and two are found, the lengths differ
    // and the toast comes up, just as it does when one of the rows may not be received.
    const known = indents.rows.filter(({ uniqueId }) => selected.includes(uniqueId));
    if (known.length === selected.length && known.every(mayReceive)) setReceives(true);
    else show(toast('Please select the indent with issued quantity only.', 'long'));
  };

  return (
    <Screen
      ownScroll
      footer={
        isSelecting ? (
          <>
            <Button full label="Receive Assets" disabled={withdrawal.running} onPress={receive} />
            <Button
              full
              kind="tint"
              label="Mark as Inactive"
              loading={withdrawal.running}
              onPress={() => void withdrawal.ask(selected)}
            />
          </>
        ) : (
          <Button full icon="plus" label="Raise Indent" onPress={() => void go('CreateIndentRequest', {})} />
        )
      }
    >
      <List
        {...indents}
        loading={indents.loading || !isReady}
        header={
          <StatusFilter
            value={status}
            onChange={(next) => {
              setStatus(next);
              // The selected ids belong to the list that is being left; kept, they would still
              // feed the footer's actions while the other list is shown.
              setSelected([]);
            }}
          />
        }
        renderRow={(indent) => {
          const { uniqueId } = indent;
          return (
            <IndentCard
              indent={indent}
              {...(isSelecting
                ? { selected: selected.includes(uniqueId), onSelect: () => toggle(uniqueId) }
                : {
                    // A long press is offered on active indents alone, so no selection can start
                    // among the inactive ones.
                    onPress: () =>
                      void go(account.kind === 'learner' ? 'StudentIndentDetails' : 'IndentDetails', {
                        indent,
                        isInactive: status === 'inactive',
                      }),
                    onLongPress: status === 'active' ? () => setSelected([uniqueId]) : undefined,
                  })}
            />
          );
        }}
        empty={
          <EmptyState
            icon="clipboard-list"
            text={
              status === 'active' ? 'You have not asked for anything yet.' : 'No indent was made inactive.'
            }
          />
        }
      />
      {receives && (
        <Receipt
          indentIds={selected}
          onClose={() => setReceives(false)}
          onDone={() => {
            // Closing by hand keeps the selection for another try; only a finished receipt clears
            // it too.
            setReceives(false);
            setSelected([]);
          }}
        />
      )}
    </Screen>
  );
}
