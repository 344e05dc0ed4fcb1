import { useState } from 'react';
import { View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import {
  Choice,
  Choices,
  Dialog,
  FilterPeriod,
  FilterPill,
  FilterRow,
  optionsFrom,
  SearchField,
  space,
  TextField,
} from '@/components';
import { getDepartments, getStaff } from '@/institute';
import { useAccount } from '@/storage';
import { getAccessionSeries, getLocations } from '../catalogue/requests';
import type { ScanFilter } from './requests';

const statuses = ['Verified', 'Newly Found'].map((value) => ({ value, label: value }));

interface Props {
  filter: ScanFilter;
  onChange: (filter: ScanFilter) => void;
}

/** Title and author are typed in a dialog of their own. */
function BookFilter({ filter, onChange }: Props) {
  const [typed, setTyped] = useState<Pick<ScanFilter, 'title' | 'author'>>();
  const { title, author } = filter;
  const close = () => setTyped(undefined);
  const apply = () => {
    if (typed) onChange({ ...filter, title: typed.title.trim(), author: typed.author.trim() });
    close();
  };
  return (
    <>
      <FilterPill
        label="Title, author"
        text={[title, author].filter(Boolean).join(', ')}
        placeholder="Any"
        icon="chevron-down"
        onPress={() => setTyped({ title, author })}
        onClear={() => onChange({ ...filter, title: '', author: '' })}
      />
      <Dialog
        open={typed !== undefined}
        title="Title and Author"
        onClose={close}
        action={{ label: 'Apply', onPress: apply }}
        cancel={{ label: 'Cancel', onPress: close }}
      >
        <TextField
          label="Title"
          value={typed?.title ?? ''}
          onChange={(value) => typed && setTyped({ ...typed, title: value })}
        />
        <TextField
          label="Author"
          value={typed?.author ?? ''}
          onChange={(value) => typed && setTyped({ ...typed, author: value })}
        />
      </Dialog>
    </>
  );
}

/** Narrows what was scanned: by book, by place, by day, by who did it. */
export function ScanFilters({ filter, onChange }: Props) {
  const account = useAccount();
  const change = (some: Partial<ScanFilter>) => onChange({ ...filter, ...some });
  const series = useLoad(getAccessionSeries(account, account.instituteId));
  const departments = useLoad(getDepartments(account));
  const locations = useLoad(getLocations(account, account.instituteId));
  const [search, setSearch] = useState<string>();
  const staff = usePagedList({
    ...getStaff(account, { search: search ?? '' }, {}),
    when: search !== undefined,
  });
  return (
    <View style={{ gap: space.small }}>
      <SearchField
        placeholder="Search by Accession Number"
        value={filter.accessionNumber}
        onChange={(accessionNumber) => change({ accessionNumber })}
      />
      <FilterRow>
        <BookFilter filter={filter} onChange={onChange} />
        <Choice
          pill
          label="Status"
          placeholder="All"
          options={statuses}
          value={filter.status || undefined}
          onChange={(status) => change({ status })}
          onClear={() => change({ status: '' })}
        />
        <Choices
          pill
          label="Series"
          placeholder="All"
          {...optionsFrom(series)}
          value={filter.series}
          onChange={(ids) => change({ series: ids })}
        />
        <Choices
          pill
          label="Department"
          placeholder="All"
          {...optionsFrom(departments)}
          value={filter.departments}
          onChange={(ids) => change({ departments: ids })}
        />
        <Choices
          pill
          label="Location"
          placeholder="All"
          {...optionsFrom(locations)}
          value={filter.locations}
          onChange={(ids) => change({ locations: ids })}
        />
        <Choice
          pill
          people
          label="Scanned by"
          placeholder="Anybody"
          searchLabel="Search Faculty"
          {...staff}
          options={staff.rows}
          onSearch={setSearch}
          value={filter.scannedBy || undefined}
          onChange={(scannedBy) => change({ scannedBy })}
          onClear={() => change({ scannedBy: '' })}
        />
        <FilterPeriod
          from={filter.from}
          to={filter.to}
          onFrom={(from) => change({ from })}
          onTo={(to) => change({ to })}
        />
      </FilterRow>
    </View>
  );
}
