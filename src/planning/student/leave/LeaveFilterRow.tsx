import { useState } from 'react';
import { View } from 'react-native';
import { FilterDateSelection, FilterRow, space, Text } from '@/components';
import { LeaveTypeSelection } from './LeaveTypeSelection';
import { type LeaveFilters, noFilters } from './requests';

const isComplete = ({ fromDate, toDate }: LeaveFilters) => !fromDate === !toDate;

/** The dates of a leave filter as a pair: until both are chosen the list stays as it was. */
export function LeaveFilterRow({ onChange }: { onChange: (filters: LeaveFilters) => void }) {
  const [filters, setFilters] = useState(noFilters);
  const { fromDate, toDate, leaveRequestDate, leaveTypeId } = filters;

  const change = (more: Partial<LeaveFilters>) => {
    const next = { ...filters, ...more };
    setFilters(next);
    if (isComplete(next)) onChange(next);
  };

  return (
    <View style={{ gap: space.small }}>
      <FilterRow>
        <LeaveTypeSelection
          selected={String(leaveTypeId)}
          onSelect={(type) => change({ leaveTypeId: type })}
        />
        <FilterDateSelection
          label="Leave From Date"
          currentSelected={fromDate}
          maxDate={toDate}
          onSelect={(day) => change({ fromDate: day })}
        />
        <FilterDateSelection
          label="Leave To Date"
          currentSelected={toDate}
          minDate={fromDate}
          onSelect={(day) => change({ toDate: day })}
        />
        <FilterDateSelection
          label="Leave Requested Date"
          currentSelected={leaveRequestDate}
          onSelect={(day) => change({ leaveRequestDate: day })}
        />
      </FilterRow>
      {!isComplete(filters) && <Text tone="quiet">Select both dates to see the leaves between them.</Text>}
    </View>
  );
}
