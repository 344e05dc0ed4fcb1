/*
 * Shows a paged list of requests under a month picker and filters, for whichever row type the
 * caller brings. One filter object holds the whole query: each control changes part of it, and the
 * next render builds the request from it through the caller's list function. The chosen month is
 * also kept apart from the filter, so that the Waiting pill can widen the range and later return
 * to it. Where ready is given, its loading and failure come before those of the list.
 */
import { type ReactElement, useState } from 'react';
import { View } from 'react-native';
import { type PagedList, usePagedList } from '@/api';
import {
  Button,
  Choice,
  EmptyState,
  FilterDateSelection,
  FilterPeriod,
  FilterPill,
  FilterRow,
  List,
  Screen,
  SearchField,
  space,
} from '@/components';
import { MonthPicker, monthOf } from '../MonthPicker';
import type { ListFilter } from '../requests';

interface Props<Row> {
  /**
   * Called on each render with the current filter, so it should only describe the request and
   * leave the asking to usePagedList.
   */
  list: (filter: ListFilter) => PagedList<Row>;
  /** What is known before the list can be asked for; its failure is told in the place of the rows. */
  ready?: { loading: boolean; failed: boolean; refresh: () => void };
  /**
   * Each string serves as both label and filter value; the empty status, shown as "All", is added
   * by the list itself.
   */
  statuses: readonly string[];
  /** Chosen when the list opens. */
  startStatus?: string;
  /** Another month is shown with all its states. */
  monthIsWhole?: boolean;
  /** Lets approvers look for a name and the day of the request. */
  ofTeam?: boolean;
  /** Also narrows by single days. */
  byDay?: boolean;
  /** How many wait for a decision in whatever month, and the status that finds them. */
  waiting?: { count?: number; status: string };
  emptyText: string;
  renderRow: (row: Row) => ReactElement;
  add?: { label: string; onPress: () => void };
}

/** From a year ago to a year ahead. */
const allMonths = () => ({ from: monthOf(new Date(), -12).from, to: monthOf(new Date(), 12).to });

/** The requests of one month, one's own or the team's. */
export function MonthList<Row>(props: Props<Row>) {
  const { ready, ofTeam, byDay, add, waiting } = props;
  const [month, setMonth] = useState(() => monthOf(new Date()));
  // The start status counts for the first render only; a later change of the prop doesn't reach
  // the filter.
  const [filter, setFilter] = useState<ListFilter>({
    status: props.startStatus ?? '',
    ...month,
    appliedOn: '',
    name: '',
  });
  // Merges into the filter of this render, so two calls in one handler would lose the first:
  // change({ from }) followed by change({ to }) keeps only the new end. Pass everything in one
  // call.
  const change = (some: Partial<ListFilter>) => setFilter({ ...filter, ...some });
  const isReady = !ready || (!ready.loading && !ready.failed);
  const hasAllMonths = filter.from === allMonths().from && filter.to === allMonths().to;
  // The condition stands after the spread and therefore overrides one that the caller's request
  // may carry.
  const list = usePagedList({ ...props.list(filter), when: isReady });
  // When what must be known first has failed, retry repeats that and not the list, which was never
  // asked for. The add button stays disabled for as long.
  return (
    <Screen
      ownScroll
      footer={add && <Button full icon="plus" label={add.label} disabled={!isReady} onPress={add.onPress} />}
    >
      <List
        {...list}
        loading={list.loading || ready?.loading}
        failed={list.failed || ready?.failed}
        retry={ready?.failed ? ready.refresh : list.retry}
        refresh={() => {
          ready?.refresh();
          list.refresh();
        }}
        header={
          <View style={{ gap: space.small }}>
            <MonthPicker
              value={month.from}
              text={hasAllMonths ? 'All months' : undefined}
              onChange={(next) => {
                // Only the picker moves the remembered month. The Waiting pill and the single days
                // change the filter alone, so clearing the pill leads back to the month picked
                // last.
                setMonth(next);
                change({ ...next, ...(props.monthIsWhole && { status: '' }) });
              }}
            />
            {ofTeam && (
              <SearchField
                placeholder="Enter employee name"
                value={filter.name}
                onChange={(name) => change({ name })}
              />
            )}
            <FilterRow>
              {!!waiting?.count && (
                <FilterPill
                  label="Waiting"
                  text={hasAllMonths ? String(waiting.count) : undefined}
                  placeholder={String(waiting.count)}
                  icon="hourglass-half"
                  onPress={() => change({ ...allMonths(), status: waiting.status })}
                  onClear={() => change(month)}
                />
              )}
              <Choice
                pill
                label="Status"
                placeholder="All"
                options={props.statuses.map((value) => ({ value, label: value }))}
                value={filter.status || undefined}
                onChange={(status) => change({ status })}
                onClear={() => change({ status: '' })}
              />
              {ofTeam && (
                <FilterDateSelection
                  label="Applied Date"
                  currentSelected={filter.appliedOn}
                  onSelect={(appliedOn) => change({ appliedOn })}
                />
              )}
              {byDay && (
                <FilterPeriod
                  from={filter.from}
                  to={filter.to}
                  onFrom={(from) => change({ from })}
                  onTo={(to) => change({ to })}
                />
              )}
            </FilterRow>
          </View>
        }
        renderRow={props.renderRow}
        empty={<EmptyState icon="calendar-times" text={props.emptyText} />}
      />
    </Screen>
  );
}
