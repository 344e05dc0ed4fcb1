/*
 * Lists the e-resources of the linked libraries with a search field and a type filter. Both values
 * are state here and go into getEResources on each render, so a change of either gives
 * usePagedList a new request. SearchList draws what comes back, with a card for each row.
 */
import { useState } from 'react';
import { usePagedList } from '@/api';
import { Filters } from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { useAccount } from '@/storage';
import { SearchList } from '../SearchList';
import { EResourceCard } from './EResourceCard';
import { getEResources } from './requests';

/**
 * The values have to match the spelling of resourceType. An empty one stands for no filter and,
 * being falsy, takes the label "All Type".
 */
const types = ['', 'PDF', 'Doc', 'Audio', 'Video', 'URL'].map((value) => ({
  value,
  label: value || 'All Type',
}));

/** What can be read, heard and seen of all linked libraries. */
export default function EResources() {
  const account = useAccount();
  const linked = useLinkedInstitutes();
  const [search, setSearch] = useState('');
  // Starts empty, which narrowed also tests for: going back to "All Type" no longer counts as
  // narrowed.
  const [type, setType] = useState('');
  return (
    <SearchList
      list={usePagedList(getEResources(account, linked.value, { search, type }))}
      linked={linked}
      title="E-Resources"
      placeholder="Search by E-Resource or Author Name"
      search={search}
      onSearch={setSearch}
      filters={<Filters label="Resource Type" options={types} value={type} onChange={setType} />}
      narrowed={type !== ''}
      emptyTitle="No e-Resource Found"
      emptyText="No e-Resources were found. Please check back later."
      renderRow={(resource) => <EResourceCard resource={resource} />}
    />
  );
}
