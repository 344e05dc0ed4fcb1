import { useState } from 'react';
import { View } from 'react-native';
import { FilterDateSelection, FilterPeriod, FilterRow, space, Text } from '@/components';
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
        <FilterPeriod
          from={fromDate}
          to={toDate}
          onFrom={(day) => change({ fromDate: day })}
          onTo={(day) => change({ toDate: day })}
          labels={['Leave From Date', 'Leave To Date']}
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
