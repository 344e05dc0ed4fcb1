import { useState } from 'react';
import { instituteNow, useLoad } from '@/api';
import { formatDate } from '@/basics';
import { Choice, DateField, Dialog, FilterPill, FilterRow, Filters } from '@/components';
import { useAccount } from '@/storage';
import { type Period, periodsAround } from './days';
import { type EventFilter, type EventList, getCategories, typeOptions } from './requests';

const entryOptions = [
  { label: 'Free', value: 'free' as const },
  { label: 'Paid', value: 'paid' as const },
];

interface Props {
  list: EventList;
  filter: EventFilter;
  onChange: (some: Partial<EventFilter>) => void;
}

/** What narrows a list of events. */
export function EventFilters({ list, filter, onChange }: Props) {
  const account = useAccount();
  const categories = useLoad(getCategories(account));
  return (
    <FilterRow>
      <Choice
        pill
        label="Entry Type"
        placeholder="No Filter"
        options={entryOptions}
        value={filter.entry}
        onChange={(entry) => onChange({ entry })}
        onClear={() => onChange({ entry: '' })}
      />
      <Choice
        pill
        label="Event Type"
        placeholder="All Type"
        options={typeOptions}
        value={filter.type}
        onChange={(type) => onChange({ type })}
        onClear={() => onChange({ type: '' })}
      />
      <Choice
        pill
        label="Event Category"
        placeholder="All Category"
        emptyText="No categories found."
        options={categories.value ?? []}
        loading={categories.loading}
        failed={categories.failed}
        refresh={categories.refresh}
        value={filter.category}
        onChange={(category) => onChange({ category })}
        onClear={() => onChange({ category: '' })}
      />
      {list !== 'today' && (
        <PeriodPill
          periods={periodsAround(instituteNow(), list === 'completed' && account.kind !== 'parent')}
          from={filter.from}
          to={filter.to}
          onChange={onChange}
        />
      )}
    </FilterRow>
  );
}

interface PeriodProps {
  periods: Period[];
  from: string;
  to: string;
  onChange: (period: { from: string; to: string }) => void;
}

const written = (day: string) => formatDate(day, 'DD/MM/YYYY') || 'DD/MM/YYYY';

/** The days between which events lie: a usual period, or a first and a last day. */
function PeriodPill({ periods, from, to, onChange }: PeriodProps) {
  const [working, setWorking] = useState<{ from: string; to: string }>();
  const { from: first = '', to: last = '' } = working ?? {};
  const chosen = periods.find((period) => period.from === first && period.to === last);
  return (
    <>
      <FilterPill
        label="Date"
        text={from || to ? `${written(from)} - ${written(to)}` : undefined}
        placeholder="DD/MM/YYYY - DD/MM/YYYY"
        icon="calendar-alt"
        onPress={() => setWorking({ from, to })}
        onClear={() => onChange({ from: '', to: '' })}
      />
      <Dialog
        open={working !== undefined}
        title="Date"
        onClose={() => setWorking(undefined)}
        action={{
          label: 'Apply',
          onPress: () => {
            setWorking(undefined);
            onChange({ from: first, to: last });
          },
        }}
      >
        <Filters
          label="Period"
          options={periods.map(({ label }) => ({ label, value: label }))}
          value={chosen?.label ?? ''}
          onChange={(label) => {
            const period = periods.find((one) => one.label === label);
            if (period) setWorking({ from: period.from, to: period.to });
          }}
        />
        <DateField
          label="Start Date"
          value={first}
          to={last || undefined}
          onChange={(day) => setWorking({ from: day, to: last })}
        />
        <DateField
          label="End Date"
          value={last}
          from={first || undefined}
          onChange={(day) => setWorking({ from: first, to: day })}
        />
      </Dialog>
    </>
  );
}
