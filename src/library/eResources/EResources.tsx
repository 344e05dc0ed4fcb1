import { useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { EmptyState, Filters, List, Screen, SearchField, space } from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { useAccount } from '@/storage';
import { Entries } from '../Entries';
import { EResourceCard } from './EResourceCard';
import { getEResources } from './requests';

const types = ['', 'PDF', 'Doc', 'Audio', 'Video', 'URL'].map((value) => ({
  value,
  label: value || 'All Type',
}));

/** What can be read, heard and seen of all linked libraries. */
export default function EResources() {
  const account = useAccount();
  const linked = useLinkedInstitutes();
  const [wish, setWish] = useState({ search: '', type: '' });
  const list = usePagedList(getEResources(account, linked.value, wish));
  const narrowed = wish.search !== '' || wish.type !== '';
  return (
    <Screen ownScroll>
      <List
        {...list}
        loading={list.loading || linked.loading}
        refresh={() => {
          void linked.refresh();
          void list.refresh();
        }}
        header={
          <View style={{ gap: space.small }}>
            <SearchField
              placeholder="Search by E-Resource or Author Name"
              value={wish.search}
              onChange={(search) => setWish({ ...wish, search })}
            />
            <Filters
              label="Resource Type"
              options={types}
              value={wish.type}
              onChange={(type) => setWish({ ...wish, type })}
            />
            <Entries title="E-Resources" count={list.beside} />
          </View>
        }
        renderRow={(resource) => <EResourceCard resource={resource} />}
        empty={
          <EmptyState
            icon="book"
            title="No e-Resource Found"
            text={
              narrowed
                ? 'We couldn’t find any results based on the filters you applied or search criteria.'
                : 'No e-Resources were found. Please check back later.'
            }
          />
        }
      />
    </Screen>
  );
}
