import { type ReactElement, type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { type PagedList, usePagedList } from '@/api';
import {
  Button,
  Choice,
  type ChoiceProps,
  EmptyState,
  FilterRow,
  List,
  Screen,
  SearchField,
  space,
} from '@/components';
import { go } from '@/navigation';
import type { SharedFilter } from './requests';

interface PillProps extends Omit<ChoiceProps<string>, 'onClear'> {
  value: string;
}

/** One of the filters; an empty text leaves everything in. */
export const Pill = ({ value, ...choice }: PillProps) => (
  <Choice pill {...choice} value={value || undefined} onClear={() => choice.onChange('')} />
);

interface Props<Row, Filter> {
  tab: 'Opening' | 'Training';
  /** Leaves everything in. */
  start: Filter;
  list: (filter: Filter) => PagedList<Row>;
  /** The portal's word for what one can still apply for. */
  notApplied: string;
  /** Those that only this list has. */
  filters: (filter: Filter, choose: (some: Partial<Filter>) => void) => ReactNode;
  renderRow: (row: Row) => ReactElement;
}

/** What the institute offers, and what the learner has added. */
export function PlacementList<Row, Filter extends SharedFilter>({
  tab,
  start,
  list,
  notApplied,
  filters,
  renderRow,
}: Props<Row, Filter>) {
  const [filter, setFilter] = useState(start);
  const choose = (some: Partial<Filter>) => setFilter((now) => ({ ...now, ...some }));
  const chooseShared = (some: Partial<SharedFilter>) => choose(some as Partial<Filter>);
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label={`Add ${tab}`} onPress={() => void go(`Add${tab}`)} />}
    >
      <List
        {...usePagedList(list(filter))}
        renderRow={renderRow}
        header={
          <View style={{ gap: space.small }}>
            <SearchField
              placeholder={`Search ${tab}`}
              value={filter.search}
              onChange={(search) => chooseShared({ search })}
            />
            <FilterRow>
              <Pill
                label="Status"
                options={[
                  { value: 'applied', label: 'Applied' },
                  { value: notApplied, label: 'Not yet Applied' },
                ]}
                value={filter.status}
                onChange={(status) => chooseShared({ status })}
              />
              <Pill
                label="Added by"
                options={[
                  { value: 'learner', label: 'Self' },
                  { value: 'institute', label: 'Institute' },
                ]}
                value={filter.addedBy}
                onChange={(addedBy) => chooseShared({ addedBy })}
              />
              {filters(filter, choose)}
            </FilterRow>
          </View>
        }
        empty={
          <EmptyState
            icon={tab === 'Opening' ? 'briefcase' : 'chalkboard-teacher'}
            text={`No ${tab.toLowerCase()}s found.`}
          />
        }
      />
    </Screen>
  );
}
