import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { EmptyState, List, Screen, SearchField, space } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { EventCard } from './EventCard';
import { EventFilters } from './EventFilters';
import { type EventList, eventLists, getEvents, noFilter, titleOf } from './requests';

const named = (screenName: string) =>
  (Object.keys(eventLists) as EventList[]).find((list) => eventLists[list].screenName === screenName) ??
  'upcoming';

/** One list of events in full. */
export default function EventListing() {
  const list = named(useParams<'EventListing'>().screenName);
  const account = useAccount();
  const navigation = useNavigation();
  const title = titleOf(account, list);
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const [filter, setFilter] = useState(noFilter);
  const change = (some: Partial<typeof filter>) => setFilter({ ...filter, ...some });
  const events = usePagedList(getEvents(account, list, filter));
  return (
    <Screen ownScroll>
      <List
        {...events}
        header={
          <View style={{ gap: space.small }}>
            <EventFilters list={list} filter={filter} onChange={change} />
            <SearchField
              placeholder="Search by Event Title"
              value={filter.search}
              onChange={(search) => change({ search })}
            />
          </View>
        }
        renderRow={(event) => <EventCard event={event} list={list} />}
        empty={<EmptyState icon="calendar-times" text="No events found." />}
      />
    </Screen>
  );
}
