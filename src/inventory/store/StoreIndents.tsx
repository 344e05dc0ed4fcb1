/*
 * Lists the indents raised with the stores that the user keeps, narrowed by a search and three
 * filters, and leads from a tapped one to handing out or taking back. The data comes in a chain:
 * the roles give the institutes, these give the stores, and only with the stores can the indents
 * be asked for. The filter is part of that last request. A tapped indent is held in state, which
 * opens the dialog, and travels on whole as the parameter of the next screen.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import { show, toast } from '@/basics';
import {
  Button,
  Choice,
  Dialog,
  EmptyState,
  FilterRow,
  List,
  Screen,
  SearchField,
  space,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { IndentCard } from '../indents/IndentCard';
import { getKeptStores, getLinkedDepartments } from '../lookups';
import { type Indent, number, receiverOf, storeState } from '../records';
import { useInventoryRoles } from '../roles';
import { getStoreIndents, noFilter } from './requests';

/**
 * The label is also the value, so the words on the screen are the very ones sent as the filter;
 * rewording one changes what is asked.
 */
const asOptions = (values: string[]) => values.map((value) => ({ value, label: value }));
const issueStates = asOptions(['Issued', 'Pending']);
const returnStates = asOptions(['Returned', 'Partially Returned']);

/** Nothing is said of 0. */
const counted = (text: string, count: unknown) => `${text} ${number(count) || ''}`.trim();

/** What is asked of the stores that the user keeps: to hand it out and to take it back. */
export default function StoreIndents() {
  const account = useAccount();
  const { stores: institutes, isReady } = useInventoryRoles();
  // These are the stores' ids, and they go into each request for indents, so this load comes
  // before the list.
  const stores = useLoad({ ...getKeptStores(account, institutes), when: isReady });
  const [filter, setFilter] = useState(noFilter);
  // Replaces only the given part: choosing a department leaves the search text and both states as
  // they were.
  const change = (some: Partial<typeof noFilter>) => setFilter({ ...filter, ...some });
  // Waits for at least one store. For a user who keeps none nothing is asked, and the list stays
  // without rows.
  const indents = usePagedList({
    ...getStoreIndents(account, institutes, stores.value ?? [], filter),
    when: !!stores.value?.length,
  });
  const departments = usePagedList({ ...getLinkedDepartments(account, institutes), when: isReady });
  // The dialog is there as long as this holds an indent; clearing it is what closes the dialog.
  const [tapped, setTapped] = useState<Indent>();

  // The tapped indent is cleared before leaving, so the dialog isn't standing open when the keeper
  // comes back. The quantities passed along are those of this list; the next screen reads them
  // again before it sends.
  const open = (name: 'IssueQuantity' | 'ReturnQuantity', indent: Indent) => {
    setTapped(undefined);
    void go(name, { indentDetails: indent });
  };
  // The list and the stores behind it are shown as one: either of them loading or failing counts
  // for both. A retry goes to the stores if they failed, because without them the indents can't be
  // asked for at all.
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          icon="plus"
          label="Raise indent"
          onPress={() => void go('CreateIndentRequest', { forOthers: true })}
        />
      }
    >
      <List
        {...indents}
        loading={indents.loading || stores.loading || !isReady}
        failed={indents.failed || stores.failed}
        retry={stores.failed ? () => void stores.refresh() : indents.retry}
        header={
          <View style={{ gap: space.small }}>
            <SearchField
              placeholder="Search by asset name"
              value={filter.assetName}
              onChange={(assetName) => change({ assetName })}
            />
            <FilterRow>
              <Choice
                pill
                {...departments}
                label="Department"
                placeholder="All"
                options={departments.rows}
                value={filter.department || undefined}
                onChange={(department) => change({ department })}
                onClear={() => change({ department: '' })}
              />
              <Choice
                pill
                label="Issue Status"
                placeholder="All"
                options={issueStates}
                value={filter.issueStatus || undefined}
                onChange={(issueStatus) => change({ issueStatus })}
                onClear={() => change({ issueStatus: '' })}
              />
              <Choice
                pill
                label="Return Status"
                placeholder="All"
                options={returnStates}
                value={filter.returnStatus || undefined}
                onChange={(returnStatus) => change({ returnStatus })}
                onClear={() => change({ returnStatus: '' })}
              />
            </FilterRow>
          </View>
        }
        renderRow={(indent) => (
          <IndentCard
            indent={indent}
            state={storeState(indent)}
            lines={[
              indent.raisedOn ?? '',
              receiverOf(indent),
              `Required Qty : ${indent.requestedQuantity ?? ''}`,
              `Approved Qty : ${indent.approvedQuantity || '-'}`,
            ]}
            onPress={() => setTapped(indent)}
          />
        )}
        empty={
          <EmptyState
            icon="clipboard-list"
            title="The indent has not been raised yet."
            text="The system will display the information once an indent is raised."
          />
        }
      />
      {tapped && (
        <Dialog
          open
          title="Choose Action"
          message={receiverOf(tapped)}
          closeOnPressMask
          onClose={() => setTapped(undefined)}
        >
          <Button
            full
            kind="tint"
            icon="arrow-right"
            label={counted('Issue Qty', tapped.issuedQuantity)}
            onPress={() => open('IssueQuantity', tapped)}
          />
          <Button
            full
            kind="tint"
            icon="arrow-left"
            label={counted('Return Qty', tapped.returnedQuantity)}
            onPress={() => {
              // Asks only whether anything was ever issued, not whether some is still out. With 2
              // issued and 2 returned the next screen still opens and shows both as returned.
              if (number(tapped.issuedQuantity) > 0) return open('ReturnQuantity', tapped);
              // `open` closes the dialog itself; on this path, which stays on the screen, it has
              // to be done here before the toast.
              setTapped(undefined);
              show(toast('Cannot return the asset as issued quantity is 0.'));
            }}
          />
        </Dialog>
      )}
    </Screen>
  );
}
