/*
 * Shows the items issued for the given indents as rows to tick, and reports the ticked ones as
 * received in a single request. The same loader feeds the list and the later check of whether that
 * request took effect. Items that are received already appear ticked and locked, but they are not
 * part of the user's choice.
 */
import { useState } from 'react';
import { readNow, useAction, useLoad } from '@/api';
import { isYes, plainText, show, toast } from '@/basics';
import { Button, EmptyState, FullPage, List, Screen } from '@/components';
import { type Id, useAccount } from '@/storage';
import { ItemRow } from '../assets/ItemRow';
import type { IssuedItem } from '../records';
import { useInventoryRoles } from '../roles';
import { actionWords } from '../words';
import { getIssuedItems, indentChanges, receiveItems } from './requests';

const isReceived = ({ receiveStatus }: IssuedItem) => isYes(receiveStatus);
/**
 * The choice is compared with includes, which is strict, so the ids are made strings: 6016 and
 * "6016" then name the same item.
 */
const idOf = ({ subAssetId }: IssuedItem) => String(subAssetId);

interface Props {
  /** What they were issued for. */
  indentIds: Id[];
  onClose: () => void;
  onDone: () => void;
}

/** The requester confirms, thing by thing, what the store has handed out. */
export function Receipt({ indentIds, onClose, onDone }: Props) {
  const account = useAccount();
  const { own } = useInventoryRoles();
  // Kept apart from useLoad because readNow needs the same request again in arrived.
  const issued = getIssuedItems(account, own, indentIds);
  const load = useLoad(issued);
  const [chosen, setChosen] = useState<string[]>([]);
  const items = load.value ?? [];

  const receiving = useAction({
    ask: (ids: string[]) =>
      receiveItems(
        account,
        indentIds,
        items.filter((item) => ids.includes(idOf(item))),
      ),
    // Success alone isn't enough: the reply must also hold at least one entry in
    // CanceledIndentIds, so a successful reply with none there is not accepted.
    accept: ({ success, CanceledIndentIds }) =>
      success === 'true' && Object.keys(CanceledIndentIds ?? {}).length > 0,
    arrived: async (ids) => {
      // Reads the items afresh and looks for all the ids sent. If two were sent and one is marked
      // as received, the result is undefined. The {} for success has no message, so done falls
      // back to its own text.
      const received = (await readNow(issued)).filter(isReceived).map(idOf);
      return ids.every((id) => received.includes(id)) ? {} : undefined;
    },
    changes: indentChanges,
    done: ({ message }) => {
      // The fallback counts indents, not items: two items of one indent are told as 1.
      show(toast(message || `${indentIds.length} indent(s) asset received Successfully.`, 'long'));
      onDone();
    },
    words: actionWords('Something went wrong while receiving the Indent'),
  });

  return (
    <FullPage open title="Issued Assets" onClose={onClose}>
      <Screen
        ownScroll
        footer={
          <Button
            full
            label="Mark as Received"
            disabled={chosen.length === 0}
            loading={receiving.running}
            onPress={() => void receiving.run(chosen)}
          />
        }
      >
        <List
          rows={items}
          keyOf={idOf}
          loading={load.loading}
          failed={load.failed}
          refresh={load.refresh}
          refreshing={load.refreshing}
          renderRow={(item) => {
            const id = idOf(item);
            // Received items look ticked without being in chosen, so they alone don't enable the
            // button.
            const isChosen = chosen.includes(id);
            return (
              <ItemRow
                title={[item.seriesText, item.seriesNumber].filter(Boolean).join(' ') || 'Asset'}
                lines={[
                  plainText(item.assetName ?? ''),
                  `Issued Quantity : ${item.issuedQuantity ?? ''}`,
                  isReceived(item) ? 'Received' : '',
                ]}
                chosen={isChosen || isReceived(item)}
                disabled={isReceived(item) || receiving.running}
                onPress={() => setChosen(isChosen ? chosen.filter((one) => one !== id) : [...chosen, id])}
              />
            );
          }}
          empty={<EmptyState icon="box-open" text="The store has not issued anything yet." />}
        />
      </Screen>
    </FullPage>
  );
}
