/*
 * Edits a filter that the parent owns: each change goes up as a copy of the value with the changed
 * fields replaced. Title and status go up at once, while the period passes through local state
 * first.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { show, toast } from '@/basics';
import { FilterPeriod, FilterRow, Filters, SearchField, space, Text } from '@/components';
import type { RequestFilter } from './requests';
import { statuses } from './standing';

interface Props {
  value: RequestFilter;
  /** How many requests there are in each state. */
  counts?: Record<string, number>;
  onChange: (filter: RequestFilter) => void;
}

/** Narrows the requests. The two dates belong together: until both are chosen the list stays as it was. */
export function RequestFilters({ value, counts, onChange }: Props) {
  // Taken from the value on the first render only; dates that the parent changes later don't reach
  // this copy.
  const [dates, setDates] = useState({ from: value.from, to: value.to });
  const change = (more: Partial<typeof dates>) => {
    // Put together here because setDates doesn't alter dates until the next render, and the check
    // below needs the new pair.
    const next = { ...dates, ...more };
    setDates(next);
    // True when both dates are set or both are empty. A start alone gives false === true and isn't
    // sent; clearing the start empties the end too, so the pair goes up and lifts the period.
    if (!next.from === !next.to) onChange({ ...value, ...next });
  };
  return (
    <View style={{ gap: space.small }}>
      <SearchField
        placeholder="Search by certificate name"
        value={value.title}
        onChange={(title) => onChange({ ...value, title })}
      />
      <Filters
        label="Status"
        options={[
          { value: '', label: 'All Certificates' },
          ...statuses.map((status) => ({
            value: status as string,
            label: counts?.[status] ? `${status} (${counts[status]})` : status,
          })),
        ]}
        value={value.status}
        onChange={(status) => onChange({ ...value, status })}
      />
      <FilterRow>
        <FilterPeriod
          from={dates.from}
          to={dates.to}
          onFrom={(from) => change(from ? { from } : { from, to: '' })}
          onTo={(to) =>
            to && !dates.from ? show(toast('Select start date before end date')) : change({ to })
          }
        />
      </FilterRow>
      {!dates.from !== !dates.to && <Text tone="quiet">From & To Date Should not be empty.</Text>}
    </View>
  );
}
